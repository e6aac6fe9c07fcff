/*
 * Runs the opening of a battle. The static mode values are set before the scene loads. Created
 * resets the shared flags and subscribes to the deaths, then Started launches the coroutine
 * Direct, which fixes the mode, checks the scene's sides, fills the unit pools, spawns the
 * commanders, plays the intro, waits for the other device and at last sets battleEnable. The
 * battle can end during these waits, so the steps after them look at battleEnded_ before they hand
 * over the controls.
 */
#include "game/battle/flow/BattleManager.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/picture/Camera.h"
#include "engine/time/Random.h"
#include "framework/core/app/Global.h"
#include "framework/gameplay/weapons/effects/MuzzleFlash.h"
#include "framework/ui/FadeScreen.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/cameras/ActionCamera.h"
#include "game/battle/actors/cameras/BattlePreviewCamera.h"
#include "game/battle/actors/cameras/TPSPlayerCamera.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/spawning/SceneSideSwitcher.h"
#include "game/database/MainMenu.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/net/LeagueCalls.h"
#include "game/net/Relay.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::Object;
using Engine::Ref;
using Engine::Routine;
using Engine::Seconds;

namespace {

// Compared with a random value, so about six in ten battles on one device start from the other
// end, unless PrepareMode forbids it.
constexpr float SwitchChance = 0.6f;

BootcampState Camp() { return SaveGame::profile().bootcamp(); }

void Show(const Ref<Object>& object, bool shown) {
    if (object) object->setActive(shown);
}

// Lends the main camera to the intro, and gives it back to the player.
class CameraLoan {
public:
    // The main camera's object must carry a TPSPlayerCamera, while the intro and action cameras
    // may be none. hadAction_ is read before Switch turns the action camera off, or its former
    // state would be lost.
    explicit CameraLoan(BattlePreviewCamera* intro)
        : intro_(intro),
          player_(&Engine::Camera::Main()->object().Need<TPSPlayerCamera>()),
          action_(player_->Find<ActionCamera>()),
          hadAction_(action_ && action_->enabled()) {
        Switch(true);
    }

    // Mode and aiming are set while the player's camera is still disabled, so its first frame
    // already uses them. Before Camp3 aimEnable is left as it was. No destructor does this, so a
    // coroutine that holds a loan must call it.
    void End() {
        player_->ChangeMode(TPSPlayerCamera::Mode::Run);
        if (Camp() >= BootcampState::Camp3) player_->aimEnable = true;
        Switch(false);
    }

private:
    void Switch(bool toIntro) {
        player_->setEnabled(!toIntro);
        // An action camera that was off before the loan stays off after it.
        if (action_) action_->setEnabled(hadAction_ && !toIntro);
        if (intro_) intro_->setEnabled(toIntro);
    }

    Ref<BattlePreviewCamera> intro_;
    Ref<TPSPlayerCamera> player_;
    Ref<ActionCamera> action_;
    bool hadAction_;
};

} // namespace

// ---- The kind of battle ----

void BattleManager::SetGameMode(GameMode mode, uint16_t player, uint16_t opponent, bool switched, bool equal) {
    // The values are static and outlive the scene, so each call replaces them all. A mission left
    // from an earlier battle is dropped unless the new mode is a daily mission or an invasion.
    gameMode = mode;
    playerId = player;
    opponentId = opponent;
    switchSide = switched;
    equalSettings = equal;
    if (!isDailyMissionOrInvasion()) dailyMission = nullptr;
}

void BattleManager::SetGameMode(std::shared_ptr<DailyMissionData::Mission> mission, bool coop) {
    // Player id 1 makes this device the server until other ids are set. The mission is stored
    // afterwards, in place of whatever the first overload kept.
    SetGameMode(coop ? GameMode::CoopDaily : GameMode::SoloDaily, 1, 2, false, false);
    dailyMission = std::move(mission);
}

// ---- Steps ----

void BattleManager::Created() {
    instance_ = this;
    // Static, so it could still hold the value of an earlier scene.
    battleEnable = false;
    Framework::Global::maxActiveLight = 0;
    Framework::Weapons::MuzzleFlash::gunLight = gunLight;
    for (const Ref<Object>& object : {input, battleHud, pauseMenu}) Show(object, false);

    GameEvents::playerKilled.Add(this, &BattleManager::OnPlayerKilled);
    GameEvents::opponentKilled.Add(this, &BattleManager::OnOpponentKilled);
    GameEvents::coopFriendKilled.Add(this, &BattleManager::OnCoopFriendKilled);
}

void BattleManager::Started() {
    // Must be set before Direct starts, since Direct reads it to choose between intro and
    // immediate start. Only Camp1 goes without one.
    startAnim_ = Camp() != BootcampState::Camp1;
    PrefsData::Save();
    Start(Direct());
}

void BattleManager::FrameStep() {
    FadeSound();
    // The other device is watched only while the battle runs. Before that, WaitForPeer does its
    // own check.
    if (battleEnable && !battleIgnored_ && isMultiplayer()) WatchPeer();
}

// The scene may be left in the middle of a battle, and the menu shows the player's own values.
void BattleManager::Destroyed() {
    // If another manager has already taken instance_, the flags belong to its battle and must stay
    // untouched.
    if (instance_ == this) battleEnable = equalSettings = false;
}

// ---- From the first frame to the first shot ----

Routine BattleManager::Direct() {
    // Comes first because the later steps rely on it: it makes sure that there is an opponent,
    // whose units are cached below, and settles switchSide, which ValidateScene gets next.
    PrepareMode();
    if (SceneSideSwitcher* switcher = SceneSideSwitcher::instance()) {
        switcher->ValidateScene(switchSide);
    } else {
        Engine::Log::Warning("Can not find any instance of SceneSideSwitcher", this);
    }
    CacheRequiredUnits();
    GameEvents::RaisePrepareBattle();
    if (gameMode == GameMode::RankedBattle && Camp() >= BootcampState::Completed) PutMedalsAtStake();

    Show(input, false);
    CameraLoan camera(object().FindBelow<BattlePreviewCamera>(true));
    SpawnCommanders();
    Actor::ResetIdGenerator();
    co_await Engine::NextFrame();

    if (Framework::FadeScreen* fade = Framework::FadeScreen::instance()) fade->FadeToZero(true);
    if (startAnim_) co_await PlayIntro();
    // Given back before the wait for the other device, so the player already looks through his own
    // camera while the waiting sign is shown.
    camera.End();
    if (isMultiplayer()) co_await WaitForPeer();
    if (startAnim_) co_await CallToFight();
    if (battleEnded_) co_return; // the player has given up meanwhile

    Show(input, true);
    Show(pauseMenu, true);
    Show(waitForOpponent, false);
    // Set before the event, so that listeners already find the battle enabled and isAhead() false.
    battleEnable = true;
    GameEvents::RaiseBattleStarted();
}

void BattleManager::PrepareMode() {
    using Page = MainMenu::StartUpPage;
    if (!GameBoard::opponent()) GameBoard::ValidateOpponent(); // even in a mission, since buddies are compared with him
    if (isInvasion()) {
        ApplyInvasionToOpponent();
        MainMenu::startUpPage = Page::Invasion;
    } else if (isDailyMission()) {
        // In a co-op mission only the host's menu will open on the missions. The guest keeps the
        // start page it had.
        if (isServer()) MainMenu::startUpPage = Page::DailyMissions;
    } else if (gameMode == GameMode::FriendBattle) {
        SaveGame::profile().RegisterBattle(GameBoard::opponent()->userId());
        MainMenu::startUpPage = Page::FriendBattle;
    } else {
        MainMenu::startUpPage = Page::Results;
    }
    if (isMultiplayer()) return; // the relay has set the ids

    playerId = 1;
    opponentId = 2;
    switchSide = Engine::Random::value() < SwitchChance;
    const SceneSideSwitcher* switcher = SceneSideSwitcher::instance();
    // Sides stay as they are through Camp3 and on maps whose switcher is disabled, whatever the
    // random value was.
    if (switcher && (switcher->disable || Camp() <= BootcampState::Camp3)) switchSide = false;
}

// If the player quits the game during the battle, he loses these medals at its next start.
void BattleManager::PutMedalsAtStake() {
    // Must be set before the save below, or a quit would leave nothing on disk to take away. The
    // report runs beside it, so the battle doesn't wait for the service.
    PrefsData::looseReward = GameBoard::MedalsAtStake();
    Start(ReportBattleStarted());
    PrefsData::Save();
}

// Stops at the battle's end, since a later report would leave the battle open at the service.
Routine BattleManager::ReportBattleStarted() {
    // A failed call is repeated after two seconds. The end is noticed only between calls, so one
    // that is already under way is still awaited.
    while (!battleEnded_) {
        ZubClient::BattleStarted call;
        co_await Answered(call);
        if (call.success()) break;
        co_await Seconds(2);
    }
}

// Needs a preview camera below this object. A mission takes 1.6 seconds and shows no captions of
// the commanders. Otherwise the waits add up to 1.2 + 1.3 + 0.8 + 1.4 + 1 = 5.7 seconds, and each
// caption is timed against the camera move begun before it, so change both together.
Routine BattleManager::PlayIntro() {
    const Ref<BattlePreviewCamera> camera = object().FindBelow<BattlePreviewCamera>(true);
    Show(battleHud, true);
    if (isDailyMissionOrInvasion()) {
        camera->MoveToPlayerSimple(1.5f);
        co_await Seconds(1.6);
        co_return;
    }
    camera->MoveToOpponent(1.5f);
    co_await Seconds(1.2);
    Hud::Get().ShowOpponent();
    co_await Seconds(1.3);
    camera->MoveToPlayer(2);
    co_await Seconds(0.8);
    Hud::Get().ShowVS();
    co_await Seconds(1.4);
    Hud::Get().ShowPlayer();
    co_await Seconds(1);
}

// If the other player or the connection is gone, the battle begins too, and ends in its first frame.
Routine BattleManager::WaitForPeer() {
    // Listens before it reports the loaded scene, so that a quick answer can't be missed.
    Relay::startBattle.Add(this, &BattleManager::OnStartBattle);
    if (Relay::current) Relay::current->BattleSceneLoaded();
    Framework::TimeWatch patience;
    patience.Begin(1);
    // Asks ten times a second, so the start is noticed at most about 0.1 seconds late. The waiting
    // sign appears only after a full second, which keeps it from flashing up in short waits.
    while (!serverStartBattle_ && Relay::isPeerThere()) {
        if (patience.isOver()) Show(waitForOpponent, true);
        co_await Seconds(0.1);
    }
    Relay::startBattle.Remove(this, &BattleManager::OnStartBattle);
    Show(waitForOpponent, false);
    if (!serverStartBattle_ && gameMode == GameMode::FriendBattle) Dogtags::instance()->AddFree();
}

Routine BattleManager::CallToFight() {
    // Missions and invasions showed no opponents in PlayIntro, so there is nothing to hide, and
    // the call takes two seconds instead of four.
    if (!isDailyMissionOrInvasion()) {
        Hud::Get().HideOpponents();
        co_await Seconds(2);
    }
    Hud::Get().ShowFight();
    co_await Seconds(1);
    Hud::Get().FlashOutFight();
    // The controls come a second before battleEnable is set. If the battle has ended during the
    // waits above, they stay hidden.
    Show(input, !battleEnded_);
    co_await Seconds(1);
    Hud::Get().HideFight();
}

} // namespace Olvex::Game
