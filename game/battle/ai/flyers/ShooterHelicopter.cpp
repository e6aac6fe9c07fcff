/*
 * Flies an attack helicopter through a cycle of firing from a hover, making a run over its target
 * and returning. A behaviour tree calls the step methods; a call with begin set gives the flyer's
 * input a destination, a heading or an aim, and later calls wait or correct the course. The
 * input's noTarget flag links the tree to the guns: GotoAttackPosition sets it, AimAtChest clears
 * it, and FollowRun changes fire rate and spread when it flips. Reboot must have stored the guns'
 * normal values before that, since the factors apply to those.
 */
#include "game/battle/ai/flyers/ShooterHelicopter.h"

#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/time/Random.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/props/DropBox.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/ai/BuiltInGun.h"
#include "game/battle/ai/SceneAISettings.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/cards/WeaponCards.h"

namespace Olvex::Game {

using Engine::Random;
using Engine::Vector3;
using Framework::MinMax;
using enum Framework::AI::BehaviorResult;

namespace {

// Metres.
constexpr float HalfWidth = 12, HalfDepth = 25; // half the size of the area from which it fires
constexpr float LineWidth = 4;                  // to either side of a run; no enemy helicopter may hover there
constexpr float Overshoot = 6;                  // metres by which a run goes on beyond its target
constexpr float MedkitLine = 1;                 // it drops its kit this far before the middle of the field
constexpr float BelowHull = 0.5f;

// During a run.
constexpr float RunFireRate = 0.5f, RunSpread = 3.5f;               // factors
constexpr float OpenFireAt = 0.3f, CeaseFireAt = 0.95f;             // shares of the run's time
const MinMax GrenadeDelay{1.5f, 2.5f}, GrenadeInterval{0.4f, 0.8f}; // seconds

// In picks a target and a position and leads to Attack. There three pauses and bursts take 3 × (2
// + 0.8) = 8.4 to 3 × (5 + 1.2) = 18.6 seconds with the default ranges. A completed run goes on to
// GetAround and then Idle. If the key or the line is taken, Attack falls through to Idle at once,
// and a target leads from there back to In.
class ShooterHelicopterBTree : public UnitBTree<ShooterHelicopter> {
public:
    std::string_view name() const override { return "ShooterHelicopterBTree"; }
    std::string_view defaultState() const override { return "In"; }

protected:
    States CreateTree() override {
        // Static, so that the trees of all these helicopters count against one key. A key made for
        // each tree would let them all run at once.
        static const auto attacker = std::make_shared<Framework::AI::CounterLimitAccessKey>("Attacker", 1);
        // clang-format off
        return {
            State("Idle").AtLeast(1).Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("In")),
                Do("StayIdle", &My::StayIdle),
            }),
            State("Attack").AtLeast(2).ResumesRunningChild().Of({
                Sequence("AttackSequence").Of({
                    Loop("FireLoop").Times(3).Of({
                        Do("WaitFireInterval", &My::WaitFireInterval),
                        Do("FireTarget", &My::FireTarget),
                    }),
                    Holding("AccessDecorator", attacker, &My::IsLineFree).Then(
                        Sequence("FireLineSq").Of({
                            Do("SelectTarget", &My::SelectTarget),
                            Do("GotoAttackPosition", &My::GotoAttackPosition),
                            Do("AcquireFireLine", &My::AcquireFireLine),
                            Do("AttackFireLine", &My::AttackFireLine),
                            GoTo("GetAround"),
                        })),
                }),
                GoTo("Idle"),
            }),
            State("GetAround").Of({
                Sequence("GetAroundSequence").Of({
                    Do("MoveOut", &My::MoveOut),
                    Do("MoveBack", &My::MoveBack),
                    Again("SelectTarget"),
                    Do("GotoFirePosition", &My::GotoFirePosition),
                    GoTo("Idle"),
                }),
            }),
            State("In").Of({
                Sequence("InSequence").Of({
                    Again("SelectTarget"),
                    Again("GotoFirePosition"),
                    GoTo("Attack"),
                }),
            }),
        };
        // clang-format on
    }
};

} // namespace

ShooterHelicopter::Tree ShooterHelicopter::TakeTree() { return TreePool<ShooterHelicopterBTree>::Create(*this); }

FlyerInput& ShooterHelicopter::input() const { return flyer().input(); }

// ---- Its target ----

ShooterHelicopter::Result ShooterHelicopter::SelectTarget() {
    setTargetActor(RandomCommanderOrUnit());
    return Success;
}

Vector3 ShooterHelicopter::attackPosition() const {
    if (!targetActor()) return place().position();
    // It stays on its own side of the target. With a fight direction of +z and a target at z = 10,
    // it hovers at z = -10; a target at z = -10 would put it at -30, which the clamp turns into
    // -25.
    Vector3 point = targetActor()->place().position() - fightDirection() * attackDistance;
    point.z = std::clamp(point.z, -HalfDepth, HalfDepth);
    return point;
}

Vector3 ShooterHelicopter::DrawFirePosition() const {
    Vector3 point = attackPosition();
    // The random shift keeps several helicopters with one target from choosing the same spot. A
    // target at x = 10 and a shift of 4 give 14, which is cut to 12.
    point.x = std::clamp(point.x + static_cast<float>(Random::Range(-5, 5)), -HalfWidth, HalfWidth);
    return point;
}

void ShooterHelicopter::FaceTarget() {
    if (targetActor()) input().setHeading(targetActor()->place().position());
}

void ShooterHelicopter::AimAtChest() {
    if (!targetActor()) return;
    input().setTarget(targetActor()->GetTargetPosition(Framework::HitBone::Chest));
    input().setNoTarget(false); // needed if the target has not moved since before the run
}

// ---- Firing from a distance ----

ShooterHelicopter::Result ShooterHelicopter::GotoFirePosition(bool begin) {
    // SelectTarget succeeds even when it finds nobody, so this step may begin without a target. It
    // then sets no new destination and waits on the old one.
    if (!begin || !targetActor()) return WaitReachPosition(false);
    FaceTarget();
    input().setDestination(DrawFirePosition());
    // This also marks the end of a run: it clears noTarget, and FollowRun then restores the normal
    // fire rate and spread.
    AimAtChest();
    StopGrenades();
    return Running;
}

ShooterHelicopter::Result ShooterHelicopter::WaitFireInterval(Framework::AI::Action& sender, bool begin) {
    if (!begin) FaceTarget();
    return Pause(sender, begin, fireInterval);
}

ShooterHelicopter::Result ShooterHelicopter::FireTarget(bool begin) {
    begin ? AimAtChest() : FaceTarget();
    return begin ? BeginBurst(fireTime.Random()) : ContinueBurst();
}

// ---- A run ----

bool ShooterHelicopter::IsLineFree() const {
    const auto foes = ActorManager::GetActor<ShooterHelicopter>(ActorManager::Friends(!playerSide()), true);
    // Only the sideways distance counts, because a run goes along the depth of the field. With the
    // other helicopter at x = 2 and this one at x = -1 the gap is 3 metres, less than 4, so the
    // run has to wait.
    return foes.empty() || std::abs(foes.front()->place().position().x - place().position().x) >= LineWidth;
}

ShooterHelicopter::Result ShooterHelicopter::GotoAttackPosition(bool begin) {
    if (begin) {
        FaceTarget();
        input().setDestination(attackPosition());
        // From here on FollowRun treats the helicopter as being on a run, before it has reached
        // the start of its line.
        input().setNoTarget(true);
    }
    return WaitReachPosition(begin);
}

ShooterHelicopter::Result ShooterHelicopter::AcquireFireLine(bool begin) {
    if (begin) {
        if (!abilityInfo().isLocked) dropsMedkit_ = true;
        FaceTarget();
        lockWatch_.Begin(lockTime);
    }
    // Renewed on every step, unlike in GotoAttackPosition, so that it keeps level with a moving
    // target while it hovers.
    input().setDestination(attackPosition());
    return lockWatch_.isOver() ? Success : Running;
}

ShooterHelicopter::Result ShooterHelicopter::AttackFireLine(bool begin) {
    // BeginFireLine and FollowFireLine use the target without a check of their own, so this test
    // has to come first on every step.
    if (!isTargetAlive()) return StayIdle();
    if (begin) BeginFireLine();
    if (grenadeWatch_.isEnabledAndOver()) ThrowGrenades();
    FollowFireLine();
    FireAlongLine();
    if (!fireLineWatch_.isOver()) return Running;
    input().setNoHeading(true);
    return StayIdle();
}

void ShooterHelicopter::BeginFireLine() {
    input().setIsFiring(false);
    side_ = Random::value() < 0.5f ? -1 : 1;
    // With the default distance this is 20 + 6 = 26 metres, measured from where the helicopter is
    // now and not from the target.
    const float length = attackDistance + Overshoot;
    const Vector3 here = place().position();
    fireLineEnd_ = here + (targetActor()->place().position() - here).normalized() * length;
    // The line starts out shifted by a metre to one side. FollowFireLine then eases it towards the
    // target's own x plus the same shift.
    fireLineX_.Reset(fireLineEnd_.x + side_);
    // The run ends by time, not by arrival. At a top speed of 13 metres per second, 26 metres take
    // 2 seconds, and FireAlongLine fires from 0.6 to 1.9 seconds.
    fireLineWatch_.Begin(length / flyer().speed.max);
    if (!BattleManager::isMultiplayer()) grenadeWatch_.Begin(GrenadeDelay.Random());
}

void ShooterHelicopter::FollowFireLine() {
    // Only x follows the target. The depth of the end point stays as BeginFireLine set it, so a
    // target that walks forwards or back does not change the length of the run.
    fireLineX_.target = targetActor()->place().position().x + side_;
    fireLineEnd_.x = fireLineX_.current();
    input().setHeading(fireLineEnd_);
    input().setDestination(fireLineEnd_);
}

void ShooterHelicopter::FireAlongLine() {
    const float passed = fireLineWatch_.percent();
    if (passed > CeaseFireAt && input().isFiring()) input().setNoHeading(true);
    input().setIsFiring(passed > OpenFireAt && passed <= CeaseFireAt);
}

ShooterHelicopter::Result ShooterHelicopter::MoveOut(bool begin) {
    if (!begin) return WaitReachPosition(begin);
    StopGrenades();
    input().setNoHeading(true);
    if (!targetActor()) return Running;
    const SceneAISettings* scene = SceneAISettings::instance();
    const float edge = scene ? scene->sceneWitdh : SceneAISettings::UsualWidth;
    const Vector3 here = place().position();
    // It leaves by the nearer side and keeps its depth; at exactly x = 0 it takes the positive
    // side.
    input().setDestination({here.x >= 0 ? edge : -edge, here.y, here.z});
    return Running;
}

ShooterHelicopter::Result ShooterHelicopter::MoveBack(bool begin) {
    if (!begin) return WaitReachPosition(begin);
    input().setNoHeading(true);
    // It keeps its x, so it flies back along the edge to its firing depth. GotoFirePosition brings
    // it in from there.
    if (targetActor()) input().setDestination({place().position().x, 0, attackPosition().z});
    return Running;
}

// ---- A frame ----

void ShooterHelicopter::FrameStep() {
    if (isFighting()) {
        // FollowFireLine only sets the goal and reads the current value; the line moves sideways
        // here, once a frame.
        fireLineX_.Update(targetSmoothing);
    } else {
        StopFire();
    }
    ArmedMachine::FrameStep();
}

// Its guns have no target during a run. That is all that the guest's device hears of it.
void ShooterHelicopter::FollowRun() {
    const bool runs = input().noTarget();
    // The exchange stores the new state and returns the old one, so the code below runs only in
    // the frame in which a run begins or ends.
    if (std::exchange(isOnARun_, runs) == runs) return;
    SetFireRate(runs ? RunFireRate : 1);
    SetSpread(runs ? RunSpread : 1);
    if (!isLocalPlayer()) dropsMedkit_ = runs && !abilityInfo().isLocked;
}

void ShooterHelicopter::Operate() {
    FollowRun();
    for (const auto& gun : weapons) gun->target = input().aim();
    ArmedMachine::Operate();
    // The product measures depth along its own direction of attack, so one test serves both sides.
    // With a direction of -1, z = 3 gives -3 and it waits; z = 0.5 gives -0.5, which is above -1,
    // and it drops the kit.
    if (dropsMedkit_ && place().position().z * fightDirection().z > -MedkitLine) DropMedkit();
}

void ShooterHelicopter::DropMedkit() {
    // Cleared before the template is checked, so that a side without a kit does not try again in
    // every frame.
    dropsMedkit_ = false;
    const Engine::Ref<Engine::Object>& kit = playerSide() ? playerMedkit : opponentMedkit;
    if (!kit) return;
    Engine::Object& dropped = kit->Copy(place().position() + Vector3::Down * BelowHull, kit->place().rotation());
    // The ability counts in whole percent and the box in shares: 30 becomes 0.3.
    dropped.Need<DropBox>().percent = static_cast<float>(abilityInfo().percent) * 0.01f;
    for (Engine::Collider* box : dropped.FindAllBelow<Engine::Collider>()) { // the kit appears inside the hull
        for (Engine::Collider* hull : object().FindAllBelow<Engine::Collider>()) Engine::Physics::Ignore(*box, *hull);
    }
}

// ---- Its guns ----

void ShooterHelicopter::PullTriggers() {
    for (const auto& gun : weapons) gun->StartFire();
}

void ShooterHelicopter::ReleaseTriggers() {
    for (const auto& gun : weapons) gun->StopFire();
}

void ShooterHelicopter::SetFireRate(float factor) {
    // fireRates_ runs parallel to weapons, so a gun added or removed after Reboot would break the
    // pairing. A factor of 0.5 turns 0.2 seconds between shots into 0.1, which doubles the rate.
    for (size_t i = 0; i < weapons.size(); ++i) weapons[i]->selectedProjectile().fireInterval = fireRates_[i] * factor;
}

void ShooterHelicopter::SetSpread(float factor) {
    // All guns share the spread of the first one, as stored by Reboot.
    for (const auto& gun : weapons) gun->selectedProjectile().spread = spread_ * factor;
}

// ---- Its grenades ----

// The level of its hand grenades depends on its owner's rank, not on its own level.
void ShooterHelicopter::ConfigGrenades() {
    BuiltInGun::Rearm(*grenadeWeapon, *this);
    // The flag is also true on the other side when the board has no opponent, so that no rank is
    // asked of an opponent who isn't there.
    grenadeWeapon->Apply(GrenadeInfoOf(playerSide() || !GameBoard::opponent()), playerSide());
}

void ShooterHelicopter::ThrowGrenades() {
    // Ending the watch makes this happen once a run, as AttackFireLine asks only for a watch that
    // is enabled and over.
    grenadeWatch_.End();
    if (!grenadeWeapon) return;
    auto& slot = grenadeWeapon->selectedProjectile();
    slot.fireInterval = GrenadeInterval.Random();
    slot.automatic = Random::Range(3, 6);
    grenadeWeapon->autoStopFire = true;
    // Turned before the first grenade; OnGrenadeShot turns it again after each shot, so the
    // grenades scatter.
    TurnLauncher();
    grenadeWeapon->StartFire();
}

void ShooterHelicopter::StopGrenades() {
    // The launcher is held apart from weapons, so ReleaseTriggers does not reach it and it has to
    // be stopped here.
    if (grenadeWeapon) grenadeWeapon->StopFire();
}

void ShooterHelicopter::TurnLauncher() {
    // Degrees around 180, so the grenades leave towards the rear, up to 50 degrees to one side and
    // 40 to the other.
    grenadeWeapon->place().setLocalEulerAngles({0, static_cast<float>(Random::Range(130, 220)), 0});
}

void ShooterHelicopter::OnGrenadeShot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs&) {
    TurnLauncher();
}

// ---- A life ----

void ShooterHelicopter::Initialize() {
    ArmedMachine::Initialize();
    if (grenadeWeapon) grenadeWeapon->shoot.Add(this, &ShooterHelicopter::OnGrenadeShot);
}

void ShooterHelicopter::Reboot() {
    ArmedMachine::Reboot();
    isOnARun_ = dropsMedkit_ = false;
    grenadeWatch_.End();
    fireRates_.clear();
    for (const auto& gun : weapons) {
        BuiltInGun::Rearm(*gun, *this);
        // Read after the gun is rearmed and before any run, so that the factors start from the
        // values of this life.
        fireRates_.push_back(gun->selectedProjectile().fireInterval);
    }
    if (!weapons.empty()) spread_ = weapons.front()->selectedProjectile().spread;
    if (grenadeWeapon) ConfigGrenades();
}

void ShooterHelicopter::HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) {
    ArmedMachine::HandleCached(sender, args);
    StopGrenades();
}

} // namespace Olvex::Game
