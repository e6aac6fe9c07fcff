// How the director ends a battle and leaves its scene.
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/core/battle/Health.h"
#include "framework/core/scenes/SceneLoadManager.h"
#include "framework/core/sequences/SlowMotionController.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/ai/commanders/CoopFriendController.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/net/LeagueCalls.h"
#include "game/net/Relay.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/state/saving/ServiceState.h"

namespace Olvex::Game {

using Engine::RealSeconds;
using Engine::Routine;
using Framework::Global;
using Framework::SlowMotionController;

namespace {

constexpr const char* MenuScene = "BackToMainMenu";
constexpr float SlowMotion = 0.1f; // time scale at an end in which nobody dies
constexpr int ReportTries = 5;
constexpr double Patience = 20; // seconds after which the scene is left even if something hangs

// The commanders who are in the battle.
std::vector<Actor*> Commanders() {
    std::vector<Actor*> all{ActorManager::mainPlayer(), ActorManager::mainEnemy()};
    if (BattleManager::gameMode == GameMode::CoopDaily) all.push_back(GameActorManager::coopFriend());
    // A commander may be missing, and the callers use the pointers unchecked.
    std::erase(all, nullptr);
    return all;
}

// The last battle of the boot camp ends it, won or lost. After that, the first win takes the final step.
void AdvanceBootcamp(bool won) {
    Saved<BootcampState>& step = SaveGame::profile().bootcamp;
    // A loss in Camp3 moves on one step, but a loss in an earlier step changes nothing. Once the
    // step is past Completed, further wins leave it alone.
    if ((won || step() == BootcampState::Camp3) && step() <= BootcampState::Completed) {
        step = BootcampState(static_cast<int>(step()) + 1);
    }
}

} // namespace

// ---- Causes ----

void BattleManager::OnPlayerKilled(PlayerController& commander) { EndWithDeath(commander); }

void BattleManager::OnOpponentKilled(OpponentController& commander) { EndWithDeath(commander); }

void BattleManager::OnCoopFriendKilled(CoopFriendController& commander) { EndWithDeath(commander); }

// Whichever commander dies, the end is the same; End finds out by itself whether somebody is dead.
void BattleManager::EndWithDeath(const Engine::Component& commander) {
    SpawnThrowBlocker(commander.place().position());
    LoadMenu();
}

void BattleManager::SpawnThrowBlocker(const Engine::Vector3& position) const {
    if (throwBlocker) throwBlocker->Copy(position, Engine::Quaternion::Identity);
}

void BattleManager::Forfeit() {
    // Leaves the relay even if the battle has already ended.
    if (isMultiplayer() && Relay::current) Relay::current->LeaveBattle();
    if (!battleEnded_) GameBoard::instance()->Forfeit(); // a battle that has ended and been paid keeps its result
    IgnoreBattle();
}

void BattleManager::WatchPeer() {
    if (Relay::isPeerThere()) return;
    GameBoard::instance()->RejectBattle();
    IgnoreBattle();
}

void BattleManager::IgnoreBattle() {
    battleIgnored_ = true;
    LoadMenu();
}

void BattleManager::BreakBattle() {
    // Nobody may die after the break, or End would treat it as an end with a death.
    for (Actor* commander : Commanders()) commander->health()->invincible = true;
    LoadMenu();
}

// ---- The end ----

void BattleManager::LoadMenu() {
    // The first cause wins. A second death or a forfeit during the end sequence stops here, so the
    // routines below start only once.
    if (std::exchange(battleEnded_, true)) return;
    if (isMultiplayer() && isServer() && Relay::current) Relay::current->SendFinalHit();
    // Read before the fade starts, because FadeSound writes its results into the same settings.
    savedFxVolume = Global::instance()->settings().fxVolume();
    savedVoiceVolume_ = Global::instance()->settings().voiceVolume();
    soundFade_.Begin(1, 0, 1, true);
    battleEnable = false;

    // Started first, so that the scene is left even if a handler of the event or the end sequence
    // gets stuck.
    Start(LeaveInAnyCase());
    GameEvents::RaiseBattleEnded();
    Start(End());
}

void BattleManager::FadeSound() {
    if (!soundFade_.isEnabled()) return;
    Framework::Settings& settings = Global::instance()->settings();
    // Multiplies the saved volume, not the current one, which would shrink faster with each frame:
    // 0.8 at a fade of 0.25 gives 0.2.
    settings.fxVolume = savedFxVolume * soundFade_.value();
    settings.voiceVolume = savedVoiceVolume_ * soundFade_.value();
    // Ended only after the last value has been written.
    if (soundFade_.isOver()) soundFade_.End();
}

Routine BattleManager::End() {
    const Engine::Ref<GameBoard> board = GameBoard::instance();
    const bool isAnyKilled = std::ranges::any_of(Commanders(), &Actor::isDead);
    const bool hasKillZoom = board->battleStatus == BattleStatus::Normal && !isDailyMissionOrInvasion();
    // The waits add up to 12 seconds with a kill zoom and a death, and to 3.5 with neither.
    const float untilBanner = hasKillZoom ? 6 : 1;
    const float bannerTime = isAnyKilled ? 6 : 2.5f;
    // Clears any time scale left from the battle before the slow motion sets its own.
    Engine::Time::setScale(1);
    if (!isAnyKilled) {
        const float seconds = untilBanner + bannerTime;
        SlowMotionController::RaiseSlowAll(this, {.duration = seconds, .timeScale = SlowMotion, .pitch = 1});
    }

    // Real seconds, because at a time scale of 0.1 scaled ones would last ten times as long.
    co_await RealSeconds(untilBanner);
    if (board->battleStatus != BattleStatus::Rejected) Hud::Get().ShowWinLose();
    co_await RealSeconds(bannerTime);

    const bool won = board->results.isLocalPlayerWon;
    // Comes before the check below, so a battle that brings the boot camp to Completed already
    // passes it.
    AdvanceBootcamp(won);
    const bool counts =
        gameMode == GameMode::RankedBattle && SaveGame::profile().bootcamp() >= BootcampState::Completed;
    // The return to the menu reports the result too, so without a connection it is not tried here.
    if (counts && ServiceState::isConnectionFine) co_await ReportBattleFinished(won);
    Leave();
}

Routine BattleManager::ReportBattleFinished(bool won) {
    // The first try is made at once and the others a second apart, until one succeeds. After the
    // last failure it gives up quietly and the scene is left anyway.
    for (int tried = 0; tried < ReportTries; ++tried) {
        if (tried > 0) co_await Engine::Seconds(1);
        ZubClient::BattleFinished call(won ? 1 : -1);
        co_await Answered(call);
        if (call.success()) break;
    }
}

Routine BattleManager::LeaveInAnyCase() {
    // Leaves time for the report after the waits in End; if that takes longer, the scene is left
    // without it.
    co_await Engine::Seconds(Patience);
    Leave();
}

void BattleManager::Leave() {
    // End and LeaveInAnyCase both arrive here, and only the first may load the menu.
    if (std::exchange(menuLoaded_, true)) return;
    // Without a loader the engine loads the scene directly.
    if (Framework::SceneLoadManager* loader = Framework::SceneLoadManager::instance()) {
        loader->Load(MenuScene);
    } else {
        Engine::Scenes::Load(MenuScene);
    }
}

} // namespace Olvex::Game
