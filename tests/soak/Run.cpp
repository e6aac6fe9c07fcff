#include "tests/soak/Run.h"

#include <malloc.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <iostream>

#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/outside/Relay.h"
#include "engine/picture/MovieScreen.h"
#include "engine/storage/Files.h"
#include "framework/core/battle/Health.h"
#include "framework/ui/pages/Dialog.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/menus/missions/DailyMission.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/player/DailyMissionData.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "tests/player/FirstHour.h"

namespace Olvex::Soak {

using namespace Game;
using Engine::World;
using Framework::Health;
using Testing::Stuck;
using Testing::Wanderer;

namespace {

constexpr int Ranks[] = {1, 10, 30, 70};

// All in deeds.
constexpr int Stretch = 100; // after so many deeds he goes to the main page
constexpr int LongStretch = 300;
constexpr int DeedsToVictory = 150; // on average

// All in frames.
constexpr uint32_t LongestStart = 1'500;
constexpr uint32_t LongestDeal = 800;
constexpr uint32_t SoonAfter = 40;

// In seconds, for a film.
constexpr double LongestLoading = 10;
constexpr double LongestFilm = 90;

constexpr double MostGrowth = 20; // in megabytes, during the second half

bool IsQuitting() { return World::Current().quitting(); }

double ResidentMegabytes() {
    malloc_trim(0);
    double whole = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> whole >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

// His deeds are divided into as many equal parts as there are kills. Each part has one kill, at a random deed.
int MomentOfDeath(const Plan& plan, const Life& life) {
    if (life.kills >= plan.kills) return INT_MAX;
    const int part = plan.deeds / plan.kills;
    std::mt19937 chance(life.seed * 1'000 + static_cast<uint32_t>(life.kills));
    return life.kills * part + static_cast<int>(chance() % static_cast<uint32_t>(part));
}

} // namespace

int Life::rank() const { return Ranks[seed % std::size(Ranks)]; }

Run::Run(const Plan& plan, Life& life, Testing::Player& player, Testing::TestGame& game)
    : plan_(plan),
      life_(life),
      player_(player),
      game_(game),
      wanderer_(player, life.seed * 1'000 + static_cast<uint32_t>(life.runs)),
      chance_(life.seed * 1'000 + 500 + static_cast<uint32_t>(life.runs)),
      start_(life.seconds),
      deathAt_(MomentOfDeath(plan, life)),
      diesAgain_(life.kills % 3 == 2 && life.kills < plan.kills),
      keeper_(plan.tells),
      deals_(game, player, book_) {
    wanderer_.tells = plan.tells;
    wanderer_.afterDeed = [this] { ChangeLine(); };
    game_.beforeCall = [this](const std::string& call) {
        if (isSlow_) game_.Delay(call, 1 + static_cast<double>(chance_() % 8));
        if (isCut_ && call != "Report") game_.Fail(call); // a failed report would log an error, as it should
    };
}

void Run::Play() {
    life_.runs == 0 ? Begin() : Return();
    while (life_.deeds < plan_.deeds && !IsQuitting()) {
        if (life_.deeds >= deathAt_) Die();
        if (life_.deeds % Stretch == 0) GoOn();
        Wander();
    }
    life_.isOver = life_.deeds >= plan_.deeds;
    book_.Write(BookFile());
}

// ---- Starts ----

void Run::Begin() {
    const auto rank = static_cast<uint32_t>(life_.rank());
    game_.Prepare({.rank = life_.rank(), .cash = 10'000 * rank, .gold = 100 * rank, .hasArmy = rank > 1});
    game_.OpenMenu();
    // The player is close to the next rank, and already has some medals in this season.
    UserData& player = *SaveGame::profile().player();
    player.xp = static_cast<int64_t>(GameDatabase::instance()->MaxXpOfRank(life_.rank())) - 1;
    player.medals = player.allTimeMedals = 10 * life_.rank();
    GameSaver::SaveNow(true);
    player_.WaitUntil([] { return !SaveGame::myInstance()->savingBusy(); }, "all is saved");
    player_.afterFrame = [this] { Watch(); };
}

void Run::Return() {
    book_.Read(BookFile());
    player_.afterFrame = [this] { Watch(); };
    if (diesAgain_) fuse_ = 1 + static_cast<int>(chance_() % LongestStart);
    game_.Open();
    player_.WaitUntil([this] { return keeper_.hasBegun(); }, "the save is loaded");

    const bool hasFled = PrefsData::looseReward() != 0; // he has left a ranked battle, which costs medals
    const int64_t season = SaveGame::profile().playerInfo()->activeLeague().endTime();
    const auto isIn = [] { return BattleManager::instance() || Wanderer::isHome(); };
    Testing::FirstHour(game_, player_).WaitUntil(isIn, "he is on the main page or in the boot camp");
    Holdings found = keeper_.found();
    const bool isNewSeason = season != LeagueManager::player()->endTime().toBinary();
    if (hasFled || isNewSeason) found.items.erase("medals");
    const std::string loss = Holdings::Now().LossSince(found);
    if (!loss.empty()) throw Stuck("The start has lost what was saved. " + loss);
    if (book_.isSharing()) deals_.Finish();
}

// ---- What happens to him ----

void Run::Wander() {
    ++life_.deeds;
    if (BattleManager::battleEnable && chance_() % DeedsToVictory == 0) Win();
    wanderer_.DoAnything();
    Note();
}

// Random taps never win a battle, so the enemy's commander is killed now and then.
void Run::Win() {
    if (!ActorManager::mainEnemy()) return;
    Health& enemy = *ActorManager::mainEnemy()->health();
    enemy.invincible = false;
    enemy.Kill();
}

// Changes between a good, a slow and a broken connection. Each state lasts up to a minute, so that all of the game's
// time limits are reached now and then.
void Run::ChangeLine() {
    const double now = player_.clock.runningSeconds;
    if (now < nextChange_) return;
    nextChange_ = now + 5 + static_cast<double>(chance_() % 55);
    const auto state = chance_() % 4;
    isCut_ = state == 0;
    isSlow_ = state == 1;
    Engine::RelayServer::CutInMemory(isCut_);
}

void Run::MendLine() {
    isCut_ = isSlow_ = false;
    Engine::RelayServer::CutInMemory(false);
}

// In most cases he stays in his battle until it ends.
void Run::GoOn() {
    if (BattleManager::instance() && chance_() % 4 > 0) return;
    wanderer_.GoHome();
    if (!Wanderer::isHome() || IsQuitting()) return;
    MendLine();
    OpenABattle();
}

// Opens a battle directly, because random taps would hardly ever reach some kinds.
void Run::OpenABattle() {
    constexpr auto Maps = static_cast<uint32_t>(BattleScene::Max) - 1; // the first value isn't a map
    const auto number = life_.seed + static_cast<uint32_t>(life_.battles);
    const auto kind = chance_() % 5;
    if (kind < 2) {
        game_.OpenBattle(static_cast<BattleScene>(1 + number % Maps));
    } else if (kind == 2 && GameDatabase::instance()->rank() >= DailyMission::UnlockRank) {
        game_.OpenMission(static_cast<DailyMissionBattleType>(number % 4));
    } else if (kind == 3 && !life_.isInvaded && SaveGame::profile().player()->squadId().empty()) {
        life_.isInvaded = true; // the squad for this can be founded only once
        game_.OpenInvasion();
    } else {
        return;
    }
    ++life_.battles;
    player_.WaitUntil(&BattleManager::instance, "the battlefield is there");
}

// ---- His end ----

void Run::Die() {
    if (chance_() % 4 > 0) DieInADeal();
    // Kills the game at the next call to the service, which may be that of a save, or within a second.
    game_.beforeCall = [this](const std::string&) { Kill(); };
    if (chance_() % 2 == 0) GameSaver::SaveNow(true);
    player_.Wait(static_cast<double>(chance_() % 50) * Testing::Player::FrameSeconds);
    Kill();
}

// The game is killed right after a screen has named the deal, during one of the deal's calls, or at any other moment of
// it.
void Run::DieInADeal() {
    wanderer_.GoHome();
    if (!Wanderer::isHome() || IsQuitting()) return;
    MendLine();
    CloseFilm();
    if (IsQuitting()) return; // because of one of the last taps
    Testing::FirstHour(game_, player_).GoHome();
    deals_.Make(chance_(), life_.runs > 0, [this] {
        const auto moment = chance_() % 4;
        if (moment == 0) aims_ = true;
        if (moment == 1)
            game_.beforeCall = [this](const std::string&) {
                if (chance_() % 3 == 0) Kill();
            };
        if (moment > 1) fuse_ = 1 + static_cast<int>(chance_() % LongestDeal);
    });
}

// His last tap may have started a film, which must be loaded first.
void Run::CloseFilm() {
    const double patience = std::exchange(player_.patience, LongestFilm);
    player_.Wait(LongestLoading);
    player_.WaitUntil([] { return !Engine::MovieScreen::showing(); }, "the film is over");
    player_.patience = patience;
    if (player_.CanTap("End card/Close")) player_.Tap("End card/Close");
}

void Run::Kill() {
    keeper_.Look(); // the game may have saved in this frame
    life_.seconds = start_ + player_.clock.runningSeconds;
    life_.isWaiting = book_.isSharing();
    book_.Write(BookFile());
    if (plan_.tells) std::cout << "  is killed" << (book_.isDealing() ? " during " + book_.deal() : "") << std::endl;
    std::raise(SIGKILL);
}

std::string Run::BookFile() { return Engine::Files::persistentFolder() + "/Book"; }

void Run::Watch() {
    keeper_.Look();
    if (aims_ && book_.isDealing()) {
        aims_ = false;
        fuse_ = 1 + static_cast<int>(chance_() % SoonAfter);
    }
    if (fuse_ > 0 && --fuse_ == 0) Kill();
}

void Run::Note() {
    life_.seconds = start_ + player_.clock.runningSeconds;
    if (testing::UnitTest::GetInstance()->ad_hoc_test_result().Failed()) throw Stuck("There is an error in the log");
    if (seen_.insert(Wanderer::screen()).second) {
        std::ofstream(plan_.screens, std::ios::app) << Wanderer::screen() + "\n";
    }
}

// ---- Memory ----

void Run::MeasureMemory() {
    wanderer_.afterDeed = [this] { KeepOpen(); };
    Begin();
    player_.afterFrame = {};
    const double half = MemoryAfter(plan_.hours / 2), whole = MemoryAfter(plan_.hours);
    std::cout << "Seed " << life_.seed << ": " << std::lround(half) << " MB after " << plan_.hours / 2 << " h, "
              << std::lround(whole) << " MB after " << plan_.hours << " h" << std::endl;
    if (whole > half + MostGrowth) throw Stuck("The game takes more and more memory");
    life_.isOver = true;
}

double Run::MemoryAfter(double hours) {
    while (player_.clock.runningSeconds < hours * 3'600) {
        OpenABattle();
        for (int deed = 0; deed < LongStretch; ++deed) Wander();
        wanderer_.GoHome();
    }
    return ResidentMegabytes();
}

void Run::KeepOpen() {
    if (IsQuitting()) throw Stuck("The game has ended by itself");
    if (const GameMainMenu* menu = GameMainMenu::instance()) {
        menu->quitDialog->object().FindNamed("Yes")->setActive(false);
    }
}

} // namespace Olvex::Soak
