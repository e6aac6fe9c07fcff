// The leaderboards and the squad's bests, with a hundred players.
#include "content/catalogue/MadeUpArmies.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/persian/Persian.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/boards/BestSquadUsers.h"
#include "game/menus/boards/BestWinnerUsers.h"
#include "game/menus/boards/ScoreBoards.h"
#include "game/menus/boards/SquadBests.h"
#include "game/menus/boards/SquadWar.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/wire/Encoder.h"
#include "game/wire/service/LeaderBoards.h"
#include "game/wire/service/LeagueRecords.h"
#include "game/wire/service/SquadRecords.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using namespace Zub::Service;
using Framework::UniversalTime;
using Framework::IO::SaveUtil;
using ServerEncoding::Encoder;

namespace {

constexpr int Players = 100;
constexpr const char* Names[] = {"Sand Viper", "کاوه آهنگر", "Ironside", "Night Falcon", "سردار شرق",
                                 "Marta",      "Old Guard",  "آرش",      "Rust & Dust",  "Colonel Quill"};
constexpr const char* SquadNames[] = {"Desert Foxes", "عقاب‌های البرز", "Last Light", "Iron Tide",
                                      "Night Owls"};

// Who is listed at a place, from 0; the player himself at his own.
struct Crowd {
    int own = -1;

    std::string IdAt(int place) const {
        return place == own ? SaveGame::profile().userId() : "M" + std::to_string(place);
    }
    std::vector<uint8_t> RecordAt(int place) const {
        static const Content::MadeUpArmies armies;
        if (place == own) return SaveUtil::SaveToBinaryContent(SaveGame::profile().player());
        const auto seed = static_cast<uint32_t>(place);
        const std::string name =
            Framework::Persian::Convert(Names[place % 10] + (place < 10 ? "" : " " + std::to_string(place)));
        return SaveUtil::SaveToBinaryContent(armies.Make(name, 5 + (Players - place) / 2, seed));
    }
};

int64_t In(double days) { return (UniversalTime::now() + TimeSpan::FromDays(days)).toBinary(); }

LeagueData WeeklyLeague(const Crowd& crowd, LeagueId id, int count = Players) {
    LeagueData league{.id = id, .isEnable = true, .endTime = In(3)};
    for (int i = 0; i < count; ++i) {
        league.users.push_back({crowd.IdAt(i), id, 3 * (count - i) - 12, 9000 - 80 * i, i % 3 == 0, crowd.RecordAt(i)});
    }
    return league;
}

DivisionData Division(const Crowd& crowd, const std::string& squadId, int members = 20) {
    DivisionData division{.id = DivisionId::Division5, .endTime = In(12), .isEnabled = true};
    division.playerSquad = {
        .squadId = squadId, .points = 4200, .name = SquadNames[3], .division = division.id, .icon = 44};
    for (int i = 0; i < 30; ++i) {
        const bool isOwn = i == 21;
        division.squads.push_back({.squadId = isOwn ? squadId : "S" + std::to_string(i),
                                   .name = Framework::Persian::Convert(SquadNames[i % 5]),
                                   .members = 10 + i % 7,
                                   .points = 9000 - 250 * i,
                                   .icon = 1 + 5 * i,
                                   .division = division.id});
    }
    for (int i = 0; i < members; ++i) {
        division.playerSquad.members.push_back({.userId = crowd.IdAt(i),
                                                .points = 900 - 45 * i,
                                                .isOnline = i % 2 == 0,
                                                .data = crowd.RecordAt(i),
                                                .lastOnTime = In(-0.2)});
    }
    return division;
}

BestSquadUserDataCollection BestMembers(const Crowd& crowd, int count = 50) {
    BestSquadUserDataCollection best;
    for (int i = 0; i < count; ++i) {
        best.users.push_back({.bestUserId = crowd.IdAt(i),
                              .bestUserPoints = 3000 - 40 * i,
                              .bestUserDegree = i % 4 == 0 ? SquadDegree::Leader : SquadDegree::Captain,
                              .squadId = "S" + std::to_string(i),
                              .squadPoints = 9000,
                              .squadName = Framework::Persian::Convert(SquadNames[i % 5]),
                              .squadIcon = 1 + 2 * i,
                              .userData = crowd.RecordAt(i),
                              .order = i});
    }
    return best;
}

BestWinnerUserDataCollection BestWinners(const Crowd& crowd, int count = Players) {
    BestWinnerUserDataCollection best;
    best.endTime = UniversalTime::now() + TimeSpan::FromDays(5);
    for (int i = 0; i < count; ++i) {
        const std::string id = crowd.IdAt(i);
        const std::vector<uint8_t> record = crowd.RecordAt(i);
        best.users.push_back({id, 120 - i, i % 3 == 0, record, i});
        best.absoluteUsers.push_back({id, 240 - i, i % 3 == 0, record, i});
        best.topUsers.push_back({id, 9000 - 80 * i, 140 - i, i, 260 - i, record});
    }
    return best;
}

template <class Base>
class AtTheBoards : public Base {
protected:
    using Base::game;
    using Base::player;

    Crowd crowd{.own = 16};
    LeagueId league = LeagueId::Gold2;
    int rivals = Players; // in it

    void Open(const Veteran& veteran = {.rank = 24, .cash = 5000, .gold = 60, .hasArmy = true}) {
        player.patience = 20;
        game.Prepare(veteran);
        game.beforeCall = [this](const std::string& call) { AnswerTo(call); };
        game.OpenMenu();
        SaveGame::profile().player()->squadId = "Own";
        LeagueManager::squad()->Reload();
    }
    void OpenBoard(const std::string& tab) {
        player.Tap("Leaderboards");
        player.Tap(tab);
        WaitForRows();
    }
    void WaitForRows() {
        player.WaitUntil([] { return !Rows().empty(); }, "the rows are there");
    }
    static std::vector<PlayerRow*> Rows() { return GameMainMenu::instance()->object().FindAllBelow<PlayerRow>(); }

private:
    void AnswerTo(const std::string& call) {
        if (call == "LoadPlayerLeague") game.AnswerOnce(call, Encoder::Encode(WeeklyLeague(crowd, league, rivals)));
        if (call == "LoadAllLeague") game.AnswerOnce(call, Encoder::Encode(WeeklyLeague({}, league)));
        if (call == "LoadDivision") game.AnswerOnce(call, Encoder::Encode(Division(crowd, "Own")));
        if (call == "GetBestSquadUsers") game.AnswerOnce(call, Encoder::Encode(BestMembers({})));
        if (call == "GetBestWinnerUsers") game.AnswerOnce(call, Encoder::Encode(BestWinners(crowd)));
    }
};

using BoardsTour = AtTheBoards<GameTour>;
using Boards = AtTheBoards<GameTest>;
TOUR(BoardsTour);

} // namespace

TEST_P(BoardsTour, EveryBoard) {
    Open();
    player.Look("Squad war button");
    player.Tap("Leaderboards");
    player.Look("League");
    player.Tap("SquadWar");
    player.Look("Squad war");
    player.Tap("TopSquadUsers");
    player.Look("Best squad members");
    player.Tap("TopWinStreaks");
    player.Look("Winners");
    player.Tap("TopWinStreaks tab/AllTime");
    player.Look("All-time winners");
    player.PressBack();
    player.Tap("Leaderboards");
    player.Tap("League");
    player.Tap("AllTime");
    player.Look("All time");
}

TEST_P(BoardsTour, AnOpenLeague) {
    league = LeagueId::Rookie2;
    crowd.own = 3;
    rivals = 12;
    Open({.rank = 4});
    player.Look("Locked squad war");
    player.Tap("Leaderboards");
    player.Look("Rookies");
}

} // namespace Olvex::Testing
