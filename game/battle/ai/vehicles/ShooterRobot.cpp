/*
 * Runs a walking machine with a minigun and a rocket launcher. The behaviour tree only decides: it
 * chooses targets, covers and bursts, and leaves orders such as changeCover and fireRocket in the
 * unit's input. Operate reads that input each frame and turns it into aim, rotation, a path and
 * clips, so both devices can show the same robot from the same orders. Rockets take a longer way:
 * the order starts a clip, and the clip calls back FireRocket. Cover changes are timed by one
 * watch, which the tree's checks restart.
 */
#include "game/battle/ai/vehicles/ShooterRobot.h"

#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/core/Utility.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/gameplay/weapons/aiming/WeaponDirector.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/ai/BuiltInGun.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/battle/ai/vehicles/ShooterRobotAnimatorManager.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;
using enum Weapons::Weapon::BulletDirectType;

namespace {

constexpr float RocketDamageFactor = 4;
constexpr float WidestAim = 30; // degrees off the barrel within which bullets still fly to their target

// Seconds; the lengths of its clips.
constexpr float LandingTime = 1;
constexpr float UnfoldingTime = 2;
constexpr float RocketTime = 2;

// The robot lands in Ground, passes to Idle, and then goes back and forth between FireTarget and
// ChangeCover, falling back to Idle when it has no target. In ChangeCover the walk and the firing
// loop run side by side, and Again takes up actions that earlier states have declared.
class ShooterRobotBTree : public UnitBTree<ShooterRobot> {
public:
    std::string_view name() const override { return "ShooterRobotBTree"; }
    std::string_view defaultState() const override { return "Ground"; }

protected:
    States CreateTree() override {
        // clang-format off
        return {
            State("FireTarget").AtLeast(1).Of({
                Concurrent("FireAndLook").Of({
                    Loop("FireTargeLoop").Of({
                        Do("SelectTarget", &My::SelectTarget),
                        If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                        Do("Fire", &My::Fire).AtLeast(1),
                        If("CheckChangeCover", &My::CheckChangeCover).NeverFails().Then(GoTo("ChangeCover")),
                        Do("WaitFireInterval", &My::WaitFireInterval).AtLeast(1),
                        If("CheckRocketFire", &My::CheckRocketFire).NeverFails().Then(
                            Do("RocketFire", &My::RocketFire).AtLeast(4)),
                    }),
                }),
            }),
            State("Idle").AtLeast(1).Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("FireTarget")),
                Do("StayIdle", &My::StayIdle),
            }),
            State("Ground").Of({
                Sequence("GroundSequence").Of({
                    Do("SelectCover", &My::SelectCover),
                    Do("GoToGround", &My::GoToGround),
                    GoTo("Idle"),
                }),
            }),
            State("ChangeCover").AtLeast(1).Of({
                Concurrent("ChangeCoverAndFire").Of({
                    Sequence("ChangeCoverSequence").Of({
                        Again("SelectCover"),
                        Do("WaitReachCover", &My::WaitReachCover).AtLeast(1).UntilSuccess(),
                        Do("WaitIfFire", &My::WaitIfFire),
                        GoTo("FireTarget"),
                    }),
                    Loop("FireWhileChangeCover").Of({
                        Again("SelectTarget"),
                        Again("WaitFireInterval"),
                        Again("Fire"),
                    }),
                }),
            }),
        };
        // clang-format on
    }
};

} // namespace

ShooterRobot::Tree ShooterRobot::TakeTree() { return TreePool<ShooterRobotBTree>::Create(*this); }

// The cast is unchecked, so the firing input of this unit must really be a ShooterRobotInput.
ShooterRobotInput& ShooterRobot::input() const { return static_cast<ShooterRobotInput&>(firingInput()); }

bool ShooterRobot::isAboutFiring() const { return input().isFiring(); }

Vector3 ShooterRobot::velocity() const { return agent_->desiredVelocity(); }

// ---- A life ----

void ShooterRobot::GetReferences() {
    DroppedMachine::GetReferences();
    animator_ = object().FindBelow<ShooterRobotAnimatorManager>();
    agent_ = &object().Need<Engine::NavigationAgent>();
    // TurnBody alone turns the robot, towards its target; if the agent turned it too, it could not
    // walk sideways while firing.
    agent_->turns = false;
    // Unfold enables it once the robot is on the ground.
    agent_->setEnabled(false);
}

void ShooterRobot::Reboot() {
    DroppedMachine::Reboot();
    // The robot is reused, so no watch may run on from its last life.
    changeCoverWatch_ = fireRocketWatch_ = {};
    BuiltInGun::Rearm(*minigun, *this);
    BuiltInGun::Rearm(*launcher, *this);
    // Only a first value, as AimGuns chooses again each frame. The launcher keeps its setting:
    // rockets fly to the target wherever the barrel points.
    minigun->directBullets = SpawnDirection;
    launcher->directBullets = DirectToTarget;

    Weapons::WeaponProjectile& rockets = launcher->selectedProjectile();
    // The factor is multiplied into the projectile's own values, after Rearm; applied twice to the
    // same values it would give 16 times the damage instead of 4.
    rockets.instantHitDamage *= RocketDamageFactor;
    if (rockets.explosionParams) rockets.explosionParams->damage *= RocketDamageFactor;
}

Engine::Routine ShooterRobot::Unfold() {
    agent_->setEnabled(true);
    // Starts the smoothing from where the robot faces now, or TurnBody would swing it round from
    // an old angle.
    angle_.Reset(MathHelper::HorizontalAngle(place().forward()));
    animator_->exit->Set();
    co_await Engine::Seconds(LandingTime);
    animator_->enter->Set();
    co_await Engine::Seconds(UnfoldingTime);
}

void ShooterRobot::EnableDirectors(bool on) { minigunDirector->setEnabled(on); }

// PullTriggers and ReleaseTriggers handle the minigun alone, so the launcher has to be silenced
// separately, here and in Halt.
void ShooterRobot::StopBattle() {
    DroppedMachine::StopBattle();
    BuiltInGun::Silence(*launcher);
}

void ShooterRobot::HandleDie(EventManager::Sender sender) {
    DroppedMachine::HandleDie(sender);
    Halt();
    animator_->dead->Set();
}

void ShooterRobot::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    DroppedMachine::HandleCached(sender, args);
    Halt();
    animator_->Rewind();
}

// Shared by death and the return to the pool. It clears the two boolean parameters, which keep
// their value until someone changes it; the triggers are left to Rewind.
void ShooterRobot::Halt() {
    BuiltInGun::Silence(*launcher);
    agent_->setEnabled(false);
    animator_->fire->setValue(false);
    animator_->walk->setValue(false);
}

// ---- Each frame, on either device ----

void ShooterRobot::Operate() {
    AimGuns();
    FollowCover();
    // Until it is equipped the robot neither turns nor shows its walk nor follows rocket orders,
    // but its aim and its cover are already up to date by then.
    if (!isEquipped()) return;
    TurnBody();
    ShowWalk();
    DroppedMachine::Operate();
    FollowRocketOrder();
}

void ShooterRobot::AimGuns() {
    minigun->target = launcher->target = input().target();
    // With the target 20 degrees off the barrel, bullets fly straight to it; at 30 or more they
    // leave along the barrel, so that they don't visibly bend away from the gun.
    const bool isAhead = BuiltInGun::AngleOff(*minigun, input().target()) < WidestAim;
    minigun->directBullets = isAhead ? DirectToTarget : SpawnDirection;
}

void ShooterRobot::TurnBody() {
    angle_.target = MathHelper::HorizontalAngle(input().target() - place().position());
    // The factor is inverted because a smart robot turns slowly: a smartFactor of 1 gives 10, and
    // 0 gives 15.
    place().setEulerAngles({0, angle_.Update(rotationSmooting.Lerp(1 - info().smartFactor)), 0});
}

void ShooterRobot::FollowCover() {
    Cover* wanted = input().changeCover();
    // Acts only when the order changes, so the path is requested once for each cover and not in
    // each frame.
    if (wanted == currentCover()) return;
    setCurrentCover(wanted);
    if (!wanted) return;
    agent_->Resume();
    agent_->setDestination(wanted->place().position());
}

void ShooterRobot::ShowWalk() {
    const bool walks = distanceToCover() > coverThreshold;
    animator_->walk->setValue(walks);
    // The distance is 0 without a cover, so below this line there is one to read the position
    // from.
    if (!walks) return;
    const float way = MathHelper::HorizontalAngle(currentCover()->place().position() - place().position());
    // Facing 0 with the way at 90 gives -90, which becomes 270.
    animator_->angle->setValue(MathHelper::ClampAngle360(angle_.current() - way));
}

// Carries out an order once: the first frame starts the clip and the watch, and when the watch is
// over the order is taken back. Ending the watch is what lets the next order start a clip again.
void ShooterRobot::FollowRocketOrder() {
    if (!input().fireRocket()) return;
    if (!fireRocketWatch_.isEnabled()) {
        animator_->rocket->Set();
        fireRocketWatch_.Begin(RocketTime);
    } else if (fireRocketWatch_.isOver()) {
        fireRocketWatch_.End();
        input().setFireRocket(false);
    }
}

// ---- Firing ----

void ShooterRobot::PullTriggers() { minigun->StartFire(); }

void ShooterRobot::ReleaseTriggers() { minigun->StopFire(); }

// A clip that fades out still raises its events.
void ShooterRobot::FireRocket() {
    if (isFighting()) launcher->StartFire();
}

// A smartFactor of 0.5 gives a burst of 1.5 seconds. The length is chosen on the first pass only.
ShooterRobot::Result ShooterRobot::Fire(bool begin) {
    return begin ? BeginBurst(fireTime.Lerp(info().smartFactor)) : ContinueWholeBurst();
}

// The first pass writes the length of the wait into the action, and later passes succeed at once,
// so minDuration alone decides how long it lasts: 1 second for a smartFactor of 1, 3 seconds for
// 0.
ShooterRobot::Result ShooterRobot::WaitFireInterval(AI::Action& sender, bool begin) {
    if (!begin) return Result::Success;
    sender.minDuration = fireInterval.Lerp(1 - info().smartFactor);
    return Result::Running;
}

// Lets a burst begun on the walk finish before the tree leaves ChangeCover.
ShooterRobot::Result ShooterRobot::WaitIfFire() { return input().isFiring() ? Result::Running : Result::Success; }

// The walk is checked first, so no chance is drawn while the robot is walking.
bool ShooterRobot::CheckRocketFire() { return !animator_->walk->value() && DrawAbility(); }

// Only places the order and succeeds. The tree holds this action for at least 4 seconds, longer
// than the 2 seconds after which FollowRocketOrder takes the order back.
ShooterRobot::Result ShooterRobot::RocketFire() {
    input().setFireRocket(true);
    return Result::Success;
}

// ---- Covers ----

float ShooterRobot::distanceToCover() const {
    const Cover* cover = currentCover();
    return cover ? MathHelper::HorizontalDistance(place().position(), cover->place().position()) : 0;
}

bool ShooterRobot::CheckChangeCover() {
    if (!changeCoverWatch_.isOver()) return false;
    // Begins a new interval with the yes, so the next check doesn't agree at once; WaitReachCover
    // begins it again on arrival.
    changeCoverWatch_.Begin(coverInterval.Random());
    return true;
}

ShooterRobot::Result ShooterRobot::SelectCover() {
    if (!currentCover()) return RequestFirstCover(FindFirstCover());
    // With no free neighbour the order stays as it is, and the robot remains in its cover. Success
    // is returned either way.
    if (Cover* next = FindNextCover()) input().setChangeCover(next);
    return Result::Success;
}

Cover* ShooterRobot::FindFirstCover() const {
    // Prefers the middle, then takes any position; both searches keep to the height limit, and the
    // result may be null.
    Cover* middle =
        CoverHost::GetRandomVisible(playerSide(), nullptr, {.position = CoverPosition::Middle, .maxY = MaxYCover});
    return middle ? middle : CoverHost::GetRandomVisible(playerSide(), nullptr, {.maxY = MaxYCover});
}

// Chooses a cover at the front only if no other is free.
Cover* ShooterRobot::FindNextCover() const {
    const CoverLink* neighbours = currentCover()->link();
    if (!neighbours) return nullptr;
    std::vector<Cover*> rear;
    std::vector<Cover*> front;
    for (const CoverLink::LinkAngle& link : neighbours->links) {
        // Skips links that lead to no visible cover and covers that somebody holds.
        if (!link.visible || link.visible->actor) continue;
        (link.visible->position == CoverPosition::Front ? front : rear).push_back(link.visible.get());
    }
    if (!rear.empty()) return Utility::Random(rear);
    return front.empty() ? nullptr : Utility::Random(front);
}

ShooterRobot::Result ShooterRobot::WaitReachCover(bool begin) {
    // The first pass must wait: FollowCover may not have taken up the new order yet, and the
    // distance to the old cover would look like an arrival.
    if (begin || (currentCover() && distanceToCover() >= coverThreshold)) return Result::Running;
    changeCoverWatch_.Begin(coverInterval.Random());
    return Result::Success;
}

} // namespace Olvex::Game
