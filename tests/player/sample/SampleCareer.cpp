/*
 * Puts the game's shared state into that of a player well into his career, with made-up web
 * answers in place of a server's. BeginSampleCareer opens the game, raises the player's own
 * figures, then passes a league and a squad through the game's own loaders as encoded answers. The
 * steps write to singletons and to one replaced Http handler, so their order counts: the database
 * and the profile are loaded before they are changed. MakeSamplePlayer derives the looks of other
 * players from a number, so the same number gives the same look.
 */
#include "tests/player/sample/SampleCareer.h"

#include "content/catalogue/Catalogue.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/time/DeviceClock.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/Encoding.h"
#include "framework/io/SaveUtil.h"
#include "game/app/remote/RemoteTable.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/equipment/Weapons.h"
#include "game/net/GameSettings.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/leagues/Loaded.h"
#include "game/wire/Encoder.h"
#include "game/wire/service/LeagueRecords.h"

using namespace Engine;
using namespace Olvex::Game;
using namespace Zub::Service;

namespace Olvex::Testing {

namespace {

constexpr int Rank = 18;
constexpr const char* OwnId = "4810-2277";

// Gives this answer to all requests but those for the time.
void Serve(const Http::Answer& answer) {
    // The handler keeps its own copy of the answer, because it still runs after Serve has
    // returned. A later call to Serve puts a new handler in its place.
    Http::Replace([answer](const Http::Question& question) {
        if (question.address.find("/Time/") == std::string::npos) return answer;
        const int64_t now = (DeviceClock::utcNow() - DateTime::UnixEpoch).ticks() / TimeSpan::TicksPerMillisecond;
        return Http::Answer{200, "<timestamp time=\"" + std::to_string(now) + "\"/>"};
    });
}

void AwaitAnswers() {
    for (int frame = 0; frame < 5; ++frame) World::Current().RunFrame(0);
}

template <class Record>
void Load(LeagueLoaderBase& loader, const Record& record) {
    // The answer has to be in place before Reload sends its request, and the frames have to run
    // before 503 takes its place. In the other order the loader would get the failure instead of
    // the record.
    Serve({200, Framework::IO::ToBase64(ServerEncoding::Encoder::Encode(record))});
    loader.Reload();
    AwaitAnswers();
    Serve({503});
}

int64_t SeasonsEnd() { return (DeviceClock::utcNow() + TimeSpan::FromHours(62.5)).toBinary(); }

void OpenGame() {
    GameSettings::instance().serverAddress = "http://service/";
    GameSettings::instance().serverKey = "key";
    Serve({503});
    Scenes::Register("Lasting objects", &Content::BuildLastingObjects);
    Scenes::Load("Lasting objects");
    // The tables are switched off before AwaitAnswers runs the first frames below.
    for (auto* table : World::Current().FindAll<ServerControl::RemoteTable>()) table->setEnabled(false);
    Framework::UniversalTime::instance()->Sync();
    AwaitAnswers();
    SaveGame::myInstance()->LoadDatabase();
}

void Rise() {
    GameDatabase& database = *GameDatabase::instance();
    database.SetCurrencyCount(CurrencyType::Cash, 24'860);
    database.SetCurrencyCount(CurrencyType::Gold, 385);
    Profile& profile = SaveGame::profile();
    UserData& player = *profile.player();
    profile.userId = OwnId;
    player.userId = OwnId;
    player.playerName = "Kaveh";
    player.selectedHelmet = 4;
    // This is 60% of the way from the XP limit of rank 17 to that of rank 18. The cast drops the
    // fraction.
    player.xp = static_cast<int64_t>(std::lerp(database.MaxXpOfRank(Rank - 1), database.MaxXpOfRank(Rank), 0.6));
    player.allTimeMedals = 2140;
    Weapons::instance()->primary(); // this call equips the first weapon
    GameBoard::battleWinMedalReward = 24;
    GameBoard::battleLoseMedalReward = -9;
    Statistics& stats = profile.playerInfo()->stats;
    stats.totalBattles = 157;
    stats.totalLoses = 61;
    stats.kills = 1893;
    stats.accuracy = 4350;
    stats.bestLeagueId = static_cast<uint8_t>(LeagueId::Gold1);
}

void JoinSquad() {
    DivisionData division{.id = DivisionId::Division4, .endTime = SeasonsEnd(), .isEnabled = true};
    SquadData& squad = division.playerSquad;
    squad = {.squadId = "foxes", .wins = 6, .battleWins = 912, .battleLosses = 540, .name = "Desert Foxes"};
    squad.leaderUserId = OwnId;
    squad.bestPoints = 3120;
    squad.power = 38'400;
    squad.totalMedals = 16'750;
    squad.icon = 57;
    squad.xp = (DivisionDesc::GetXP(3) + DivisionDesc::GetXP(4)) / 2;
    for (int i = 0; i < 9; ++i) {
        // Index 2 is the player himself, with 400 - 60 = 340 points. The last index, 8, still has
        // 160 points and 7160 damage; from index 10 on, the damage would be negative.
        SquadUserData member{.userId = i == 2 ? OwnId : "mate " + std::to_string(i), .points = 400 - 30 * i};
        member.data = Framework::IO::SaveUtil::SaveToBinaryContent(MakeSamplePlayer(i));
        member.damage = 48'200 - 5130 * i;
        squad.members.push_back(member);
    }
    SaveGame::profile().player()->squadId = squad.squadId;
    Load(*LeagueManager::squad(), division);
}

} // namespace

void BeginSampleCareer() {
    OpenGame();
    Rise();
    Load(*LeagueManager::player(), LeagueData{LeagueId::Gold2, true, SeasonsEnd(), {{.userId = OwnId}}});
    JoinSquad();
}

std::shared_ptr<UserData> MakeSamplePlayer(int number) {
    constexpr const char* names[] = {"Arash", "Rostam", "Sohrab", "<b>Sam", "Bahram", "Dariush", "Farhad"};
    const auto record = UserData::CreateUserData();
    // The number must not be negative, as it picks the array element. The seven names repeat, but
    // the looks have other cycles: 7 is "Arash" again like 0, yet with character 8 instead of 1,
    // helmet 21 % 11 = 10 and glasses 3.
    record->playerName = names[number % std::ssize(names)];
    record->selectedCharacter = static_cast<uint8_t>(1 + number % 8);
    record->selectedHelmet = static_cast<uint8_t>(number * 3 % 11);
    record->selectedGlasses = static_cast<uint8_t>(number % 3 == 1 ? number % 4 : 0);
    record->hairColor = static_cast<uint8_t>(number % 4);
    return record;
}

} // namespace Olvex::Testing
