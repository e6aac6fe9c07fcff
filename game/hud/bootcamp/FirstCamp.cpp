// The script of the boot camp's first battle.
#include "engine/objects/Object.h"
#include "engine/picture/Display.h"
#include "engine/time/Time.h"
#include "framework/core/battle/Health.h"
#include "framework/gameplay/bullets/Bullet.h"
#include "framework/gameplay/input/InputManager.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/cameras/ChangeSideCamera.h"
#include "game/battle/actors/cameras/TPSPlayerCamera.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/ai/soldiers/ExplosiveGrenadeSoldier.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/spawning/OpponentUnitSpawner.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/SceneUnitState.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/database/army/Units.h"
#include "game/hud/bootcamp/LessonAids.h"
#include "game/hud/bootcamp/SceneTutorialManager.h"
#include "game/hud/bootcamp/SceneTutorialTitle.h"
#include "game/hud/controls/CoverSelectPlayerInput.h"
#include "game/hud/controls/TargetPicker.h"
#include "game/hud/units/UnitSpawnerHud.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::IO::InputManager;

namespace {

constexpr float CloseUp = 10;            // metres between the camera and the soldier with the RPG
constexpr float RocketAlarm = 17;        // metres between the rocket and the commander at which the lesson begins
constexpr float TrainerHealth = 200;     // the opponent's health in this battle
constexpr double EnergyLessonAfter = 10; // seconds

PlayerController& Player() { return *Ref(GameActorManager::player()); }
WalkerInput& Orders() { return Player().walker().input(); }
OpponentController& Opponent() { return *Ref(GameActorManager::opponent()); }
TargetPicker& Picker() { return *Ref(TargetPicker::instance()); }

void AllowTouches(bool allow) { InputManager::instance()->setEnabled(allow); }

bool IsSettled(const WalkerLocomotion& walker) { return walker.bodyState().isInCover && !walker.isGoingToCover(); }

// An enemy who has not appeared yet counts as not settled, so a loop on this goes on waiting for
// him.
bool HasSettled(UnitNames enemy) {
    const WalkerUnit* soldier = SceneTutorialManager::GetEnemy(enemy);
    return soldier && IsSettled(soldier->walker());
}

// False while there is no rocket, so the lesson can poll this before the shot is fired.
bool IsNearPlayer(const Framework::Weapons::Bullet* rocket) {
    return rocket && Vector3::Distance(rocket->place().position(), Player().place().position()) < RocketAlarm;
}

// On a display 1920 wide this covers x from 0 to 960. Only touches that are moving count, so a
// resting finger is not a drag.
bool IsDraggingOnTheLeft() {
    const Rect leftHalf(0, 0, Display::area().width / 2, Display::area().height);
    return InputManager::instance()->GetTouches(TouchPhase::Moved, leftHalf).first();
}

void SetThrowingInterval(float least, float most) {
    for (auto* grenadier : ActorManager::GetEnemyFriends<ExplosiveGrenadeSoldier>(true)) {
        grenadier->fireInterval = {least, most};
    }
}

} // namespace

// Runs the lessons strictly one after another, because each builds on what the earlier ones left
// behind. DodgeRocket creates the preview camera that MeetOpponent uses and DeployUnit destroys,
// LookAround leaves its spawner for DeployUnit, and each lesson unlocks only the controls that it
// teaches.
Routine SceneTutorialManager::Camp1() {
    // Comes before the first wait, so the player has no moment in which he could act ahead of the
    // script.
    TakeControlsAway();
    SpawnEnemy(UnitNames::ExplosiveRpgSoldier);
    co_await RealSeconds(0.5);
    EnableUnits(false);
    co_await Tell(Texts::Tut_Welcome(), Position::WideCenter);
    EnableUnits(true);

    co_await DodgeRocket();
    co_await DodgeGrenade();
    co_await LookAround();
    co_await PickTarget();
    co_await FireAndDuck();
    co_await MeetOpponent();
    co_await DeployUnit();
    co_await RunOutOfEnergy();
}

// ---- What the lessons share ----

void SceneTutorialManager::TakeControlsAway() {
    GlobalSettings::setAutoAimDown(false);
    // With the automatic spawner off, the enemies of the lessons come from the script alone.
    // RunOutOfEnergy switches it and the opponent on again.
    Opponent().object().Need<AutoUnitSpawner>().setEnabled(false);
    Opponent().setEnabled(false);
    for (const Part& part : {healthBar, fireButton, cursor, unitSelectOpponentIcon}) part->setActive(false);
    for (const Part& weapon : weapons) weapon->setActive(false);
    unitSelect->object().setActive(false);

    AllowTouches(false);
    AllowCoverChange(false);
    camera_->aimEnable = camera_->leanEnable = false;
    Picker().setEnabled(false);
    // Switched off separately from the picker itself: PickTarget enables the picker while the
    // opponent still cannot be chosen, which DeployUnit allows later.
    Picker().explosiveEnable = Picker().opponentEnable = false;
}

void SceneTutorialManager::AllowCoverChange(bool allow) {
    camera_->coverEnable = allow;
    // With smart cover the player swipes, so the cover buttons are left as they are.
    if (!GlobalSettings::smartCover()) coverSelect->object().setActive(allow);
}

void SceneTutorialManager::SpawnEnemy(UnitNames id) {
    // The spawner is kept, because DeployUnit sends another soldier from the one used last.
    spawner_ = SceneSpawners::instance()->GetSpawner(static_cast<uint8_t>(id), false);
    spawner_->SpawnUnit(id, 1);
}

// Starts a lesson with a single step to tick off. EndTask has to follow with the same hand, or the
// hand stays on the screen.
void SceneTutorialManager::BeginTask(std::string_view task, std::string_view text, Position position,
                                     const Part& hand) {
    title->Show(task, 1);
    ShowInfo(text, position, false);
    hand->setActive(true);
}

void SceneTutorialManager::EndTask(const Part& hand) {
    hand->setActive(false);
    Continue();
    title->SetChecked(1);
    title->Hide();
}

// ---- Changing cover ----

// Game time stands still until the player has given the order to change cover.
Routine SceneTutorialManager::AwaitCoverChange(Part hand) {
    // A running commander ignores the order, and would never arrive while time stands still.
    while (Player().walker().isGoingToCover()) co_await NextFrame();
    AllowCoverChange(true);
    hand->setActive(true);
    Time::setScale(0);
    AllowTouches(true);
    // The cover he stands in now is the one to leave. An older order is cleared next, so that only
    // one given from here on can end the loop.
    const Ref<Cover> left = Player().walker().currentCover();
    Orders().setChangeCover(nullptr);
    // Ends when the commander is already in another cover, or when he has been ordered to one. An
    // order back to the present cover does not count.
    while (Player().walker().currentCover() == left.get() &&
           (!Orders().changeCover() || left == Orders().changeCover())) {
        // Counts in real time, since a wait in game time would never end at scale 0.
        co_await RealSeconds(0.1);
    }

    hand->setActive(false);
    // The selection may still be open after the order, so it is closed before touches are blocked.
    coverSelect->Close();
    Continue();
    AllowTouches(false);
    // Clears the field, so that the next lesson starts with only the enemy it spawns itself.
    ActorManager::KillAllEnemyFriends(false);
}

Routine SceneTutorialManager::DodgeRocket() {
    // Two steps under one title: the rocket ticks the first, the grenade the second. Therefore the
    // title is hidden only at the end of DodgeGrenade.
    title->Show(Texts::ChangeCover(), 2);
    while (!HasSettled(UnitNames::ExplosiveRpgSoldier)) co_await Seconds(0.1);

    camera_->setEnabled(false);
    // Works on the same object as the player's camera, so that one is disabled first; otherwise
    // both would move it.
    preview_ = &camera_->object().Add<ChangeSideCamera>();
    preview_->positionDamping = 3;
    preview_->rotationSpeed = 130;
    // Has to come before GoTo, since GoToSaved returns to this place.
    preview_->SavePosition();
    const Vector3 head = GetEnemy(UnitNames::ExplosiveRpgSoldier)->GetTargetPosition(Framework::HitBone::Head);
    // A point on the line from the head to the present camera. If the camera is 25 metres from the
    // head, it moves 15 metres closer and keeps its rotation.
    preview_->GoTo(head + (camera_->place().position() - head).normalized() * CloseUp, camera_->place().rotation());
    co_await Seconds(1);
    while (!IsNearPlayer(rocket_.get())) co_await Seconds(0.1);

    // The rocket hangs in the air from here until the player has chosen a cover. The way back of
    // the camera is therefore timed in real seconds.
    Time::setScale(0);
    preview_->GoToSaved();
    co_await RealSeconds(2);
    // Only disabled, not destroyed, because MeetOpponent needs it again.
    preview_->setEnabled(false);
    camera_->setEnabled(true);

    const bool swipes = GlobalSettings::smartCover();
    ShowInfo(swipes ? Texts::Tut_ChangeCover() : Texts::Tut_ChangeCoverByButton(), Position::Center, false);
    co_await AwaitCoverChange(changeCoverRightAnimation);
    title->SetChecked(1);
    // Locks the covers until the grenade is in the air. After DodgeGrenade they stay unlocked for
    // the rest of the battle.
    AllowCoverChange(false);
}

Routine SceneTutorialManager::DodgeGrenade() {
    // Waits until the commander stands still. Otherwise he would be gone when the grenade lands.
    while (!IsSettled(Player().walker())) co_await Seconds(0.1);
    SpawnEnemy(UnitNames::ExplosiveGrenadeSoldier);
    co_await Seconds(0.1);
    // Set after a short wait, since only grenadiers who are already there are changed. The
    // interval of half a second brings the first throw quickly.
    SetThrowingInterval(0.5f, 0.5f);
    while (!grenade_) co_await Seconds(0.1);
    // One grenade is enough for the lesson, so the usual slower pace returns as soon as it exists.
    SetThrowingInterval(4, 6);
    EnableUnits(false);
    // Game time has to run here, so that the grenade flies some way before AwaitCoverChange stops
    // it.
    co_await Seconds(1.2);

    co_await AwaitCoverChange(changeCoverLeftAnimation);
    title->SetChecked(2);
    title->Hide();
}

// ---- Fighting ----

Routine SceneTutorialManager::LookAround() {
    SpawnEnemy(UnitNames::ShooterLMGSoldier);
    co_await RealSeconds(2);
    // Looks him up anew at each call, because he may not have appeared yet when the loop below
    // begins.
    const auto soldier = [] { return GetEnemy(UnitNames::ShooterLMGSoldier); };
    while (!Player().walker().bodyState().isInCover || !soldier()) co_await RealSeconds(0.1);

    // Turns the cover to which the enemy runs out of view, so that there is somebody to find. He will come in from the
    // side that the player's cover leaves open.
    camera_->LookBeside(soldier()->walker().destination(),
                        Player().walker().animatorManager().coverDir->value() < 0 ? -55 : 55);
    title->Show(Texts::TargetOpponent(), 1);
    co_await RealSeconds(1);

    ShowInfo(Texts::Tut_HowToLook(), Position::Right, false);
    howToLookAnimation->setActive(true);
    AllowTouches(true);
    camera_->aimEnable = true;
    co_await Until(&IsDraggingOnTheLeft); // in each frame, because a flick can take less than a tenth of a second
    // The next lesson is to pick the enemy, so he has to be in view.
    const Ref<PlaceHandOnTarget> guide = howToLookAnimation->Find<PlaceHandOnTarget>();
    while (IsDraggingOnTheLeft() || guide->sight() == PlaceHandOnTarget::Sight::OutOfView) co_await RealSeconds(0.2);
    EndTask(howToLookAnimation);
    co_await RealSeconds(2);
}

Routine SceneTutorialManager::PickTarget() {
    // Enabled only now, so that the drags of the previous lesson could not pick a target.
    Picker().setEnabled(true);
    BeginTask(Texts::PickTarget(), Texts::Tut_HotToPickTarget(), Position::Center, pickTargetAnimation);
    // Shows the task for at least two seconds, even if a target has been picked at once.
    co_await RealSeconds(2);
    while (!TargetPicker::hasTarget()) co_await RealSeconds(0.2);
    EndTask(pickTargetAnimation);
    co_await RealSeconds(2);
}

Routine SceneTutorialManager::FireAndDuck() {
    camera_->leanEnable = true;
    BeginTask(Texts::FireOpponent(), Texts::Tut_HowToFire(), Position::Left, aimUpAnimation);
    co_await RealSeconds(2);
    while (!Orders().isAim()) co_await RealSeconds(0.1);
    EndTask(aimUpAnimation);
    // The first wait follows game time, the second real time; at normal speed that makes four
    // seconds of firing.
    co_await Seconds(2);
    co_await RealSeconds(2);

    BeginTask(Texts::CoverBack(), Texts::Tut_HowToCoverDown(), Position::Left, aimDownAnimation);
    co_await RealSeconds(2);
    while (Orders().isAim()) co_await RealSeconds(0.1);
    EndTask(aimDownAnimation);
    // Blocks touches while the camera shows the opponent; DeployUnit allows them again.
    AllowTouches(false);
    co_await Seconds(2);
}

// ---- The opponent, and the player's own units ----

Routine SceneTutorialManager::MeetOpponent() {
    camera_->setEnabled(false);
    // Saved anew, because the player has changed cover since the rocket lesson and the old place
    // is out of date.
    preview_->SavePosition();
    // Two metres along each axis put the camera about 3.5 metres from him, the root of 12.
    preview_->GoTo(Opponent().place().position() + Vector3(2, 2, 2), Quaternion::Euler(20, 200, 0));
    co_await RealSeconds(2);

    healthBar->setActive(true);
    // Hidden for the length of the text, so that the opponent's health is what the player looks
    // at.
    playerHealthBar->setActive(false);
    co_await Tell(Texts::Tut_ShowOpponent(), Position::Left);
    preview_->GoToSaved();
    co_await RealSeconds(2);
    playerHealthBar->setActive(true);
}

Routine SceneTutorialManager::DeployUnit() {
    const int cost = Units::instance()->GetUnit(UnitNames::ShooterLMGSoldier)->energyCost;
    // The lesson waits for a unit that the player sends himself, so none may be sent for him.
    unitSelect->EnableAutoDeploy(false);
    unitSelect->object().setActive(true);
    // Exactly the price of one soldier, so the first deployment can be paid.
    SceneUnitState::instnace()->SetEnergy(cost, cost);
    unitSelect->UpdateBars();
    // Has to precede the event below, or the first offer could be another unit than the one that
    // was paid for.
    ForceCandidate(UnitNames::ShooterLMGSoldier);
    GameEvents::RaiseBattleStarted(); // makes the bar of units show its first offer
    co_await RealSeconds(2);

    spawner_->SpawnUnit(UnitNames::ShooterLMGSoldier, 1);
    // The preview is gone before the player's camera takes over; nothing may use preview_ after
    // this.
    preview_->Destroy();
    camera_->setEnabled(true);
    AllowTouches(true);
    // From here on the player can aim at the opponent and win, so the remaining loops also test
    // battleEnable. Without that they could wait forever.
    Picker().opponentEnable = true;
    BeginTask(Texts::DeployUnit(), Texts::Tut_HowToDeployUnits(), Position::Center, unitSelectAnimation);
    co_await RealSeconds(2);
    while (BattleManager::battleEnable && ActorManager::playerFriendAliveCount() < 1) co_await RealSeconds(0.1);
    EndTask(unitSelectAnimation);
    ForceCandidate(UnitNames::ShooterLMGSoldier);
    co_await RealSeconds(2);
}

Routine SceneTutorialManager::RunOutOfEnergy() {
    if (!BattleManager::battleEnable) co_return; // the player may already have won
    EnableUnits(true);
    Opponent().setEnabled(true);
    Opponent().object().Need<AutoUnitSpawner>().setEnabled(true);
    // Undoes the damage from the previous lesson, so that the fight starts at 200 of 200.
    Opponent().health()->Reset(TrainerHealth, TrainerHealth);
    co_await Seconds(EnergyLessonAfter);
    while (BattleManager::battleEnable && SceneUnitState::instnace()->playerUnits() > 0) co_await RealSeconds(0.1);
    // The loop ends for two reasons, and only running out of units calls for the lesson on energy.
    if (!BattleManager::battleEnable) co_return;

    enrgyIcon->setActive(true);
    getEnergyAnimation->setActive(true);
    // Stops the fight while the player reads; the icon and the hand go once Tell has ended.
    Time::setScale(0);
    co_await Tell(Texts::Tut_YouNeedEnergy());
    enrgyIcon->setActive(false);
    getEnergyAnimation->setActive(false);
}

} // namespace Olvex::Game
