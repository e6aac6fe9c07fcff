#include "tests/soak/Run.h"

#include <malloc.h>
#include <unistd.h>

#include <climits>
#include <csignal>
#include <fstream>
#include <iostream>

#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/outside/Relay.h"
#include "framework/core/battle/Health.h"
#include "framework/ui/pages/Dialog.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/GameDatabase.h"
#include "game/menus/missions/DailyMission.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/player/DailyMissionData.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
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

// Deeds.
constexpr int Stretch = 100; // until he wants to go home
constexpr int LongStretch = 300;
constexpr int DeedsToVictory = 150; // on an average

constexpr double MostGrowth = 20; // megabytes, in the second half

bool IsQuitting() { return World::Current().quitting(); }

double ResidentMegabytes() {
    malloc_trim(0);
    double whole = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> whole >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

// One in each of as many equal parts of his life.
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
      deathAt_(MomentOfDeath(plan, life)) {
    wanderer_.tells = plan.tells;
    wanderer_.afterDeed = [this] { ChangeLine(); };
    game_.beforeCall = [this](const std::string& call) {
        if (isSlow_) game_.Delay(call, 1 + static_cast<double>(chance_() % 8));
        if (isCut_ && call != "Report") game_.Fail(call); // that one would rightly log an error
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
}

// ---- Starts ----

void Run::Begin() {
    const auto rank = static_cast<uint32_t>(life_.rank());
    game_.Prepare({.rank = life_.rank(), .cash = 10'000 * rank, .gold = 100 * rank, .hasArmy = rank > 1});
    game_.OpenMenu();
    UserData& player = *SaveGame::profile().player(); // the next rank is near, and a season has begun well
    player.xp = static_cast<int64_t>(GameDatabase::instance()->MaxXpOfRank(life_.rank())) - 1;
    player.medals = player.allTimeMedals = 10 * life_.rank();
    GameSaver::SaveNow(true);
}

void Run::Return() {
    game_.Open();
    player_.WaitUntil(&SaveGame::myInstance, "the save is loaded");
    const Savings stored = Savings::Of(*Testing::StoredProfile());
    const bool isOlder = stored.played < life_.saved.played;
    if (isOlder || (stored.played == life_.saved.played && stored != life_.saved)) {
        throw Stuck("The last save is gone. " + life_.saved.LossIn(stored));
    }

    const auto isIn = [] { return BattleManager::instance() || Wanderer::isHome(); };
    Testing::FirstHour(game_, player_).WaitUntil(isIn, "he is on the main page or in the boot camp");
    SaveGame::myInstance()->Save(false); // with what the running game has
    const std::string loss = stored.LossIn(Savings::Of(SaveGame::profile()));
    if (!loss.empty()) throw Stuck("The game has lost what was saved. " + loss);
}

// ---- What happens to him ----

void Run::Wander() {
    ++life_.deeds;
    if (BattleManager::battleEnable && chance_() % DeedsToVictory == 0) Win();
    wanderer_.DoAnything();
    Note();
}

// By luck, since who taps at random never wins.
void Run::Win() {
    if (!ActorManager::mainEnemy()) return;
    Health& enemy = *ActorManager::mainEnemy()->health();
    enemy.invincible = false;
    enemy.Kill();
}

// Every state lasts for up to a minute: the game has different ideas of how long it waits.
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

// He fights most battles to their end.
void Run::GoOn() {
    if (BattleManager::instance() && chance_() % 4 > 0) return;
    wanderer_.GoHome();
    if (!Wanderer::isHome() || IsQuitting()) return;
    MendLine();
    OpenABattle();
}

// Not by taps, so that all of them come often enough.
void Run::OpenABattle() {
    constexpr auto Maps = static_cast<uint32_t>(BattleScene::Max) - 1; // the first is no map
    const auto number = life_.seed + static_cast<uint32_t>(life_.battles);
    const auto kind = chance_() % 5;
    if (kind < 2) {
        game_.OpenBattle(static_cast<BattleScene>(1 + number % Maps));
    } else if (kind == 2 && GameDatabase::instance()->rank() >= DailyMission::UnlockRank) {
        game_.OpenMission(static_cast<DailyMissionBattleType>(number % 4));
    } else if (kind == 3 && !life_.isInvaded && SaveGame::profile().player()->squadId().empty()) {
        life_.isInvaded = true; // his squad can be founded only once
        game_.OpenInvasion();
    } else {
        return;
    }
    ++life_.battles;
    player_.WaitUntil(&BattleManager::instance, "the battlefield is there");
}

// In the middle of a call to the service, such as that of a save, or else within a second.
void Run::Die() {
    game_.beforeCall = [this](const std::string&) { Kill(); };
    if (chance_() % 2 == 0) GameSaver::SaveNow(true);
    player_.Wait(static_cast<double>(chance_() % 50) * Testing::Player::FrameSeconds);
    Kill();
}

void Run::Kill() {
    life_.seconds = start_ + player_.clock.runningSeconds;
    std::raise(SIGKILL);
}

void Run::Note() {
    life_.seconds = start_ + player_.clock.runningSeconds;
    if (testing::UnitTest::GetInstance()->ad_hoc_test_result().Failed()) throw Stuck("There is an error in the log");
    if (seen_.insert(Wanderer::screen()).second) {
        std::ofstream(plan_.screens, std::ios::app) << Wanderer::screen() + "\n";
    }
    if (!SaveGame::myInstance()) return;
    const double played = SaveGame::profile().playerInfo()->stats.timePlayed();
    if (std::exchange(lastSave_, played) != played) life_.saved = Savings::Of(*Testing::StoredProfile());
}

// ---- Memory ----

void Run::MeasureMemory() {
    wanderer_.afterDeed = [this] { KeepOpen(); };
    Begin();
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
