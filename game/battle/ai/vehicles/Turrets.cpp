/*
 * Runs turrets that drop onto a cover, open, and then alternate between turning to a target and
 * firing bursts at it. The tree decides, while the base classes hold the gun, the descent and the
 * triggers. The rocket turret adds a visible rack: each shot of its weapon hides one rocket and
 * moves the spawn point to the next, and the last shot fills the rack again.
 */
#include "game/battle/ai/vehicles/Turrets.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/gameplay/weapons/aiming/WeaponDirector.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/ai/UnitBTree.h"

namespace Olvex::Game {

using namespace Framework::Weapons;
using Engine::Ref;
using Engine::Vector3;

namespace {

// Seconds.
constexpr float OpeningTime = 3.5f;
constexpr float RackTime = 2;

// TargetExist is checked beside the firing loop, so losing the target breaks the loop at any step.
// The GoTo outside the sequence brings the turret back to Idle when the sequence fails before its
// own.
class TurretBTree : public UnitBTree<Turret> {
public:
    std::string_view name() const override { return "TurretBTree"; }
    std::string_view defaultState() const override { return "Ground"; }

protected:
    States CreateTree() override {
        // clang-format off
        return {
            State("Ground").Of({
                Sequence("GroundSequence").Of({
                    Do("SelectCover", &My::SelectCover),
                    Do("GotoGround", &My::GoToGround),
                    GoTo("Idle"),
                }),
            }),
            State("Attack").Of({
                Sequence("AttackSequence").Of({
                    Do("SelectTarget", &My::SelectTarget),
                    Concurrent("AttackSequenceConcurrent").BreaksOnCondition().FailsOnOne().Of({
                        Check("TargetExist", &My::TargetExist),
                        Loop("AttackLoop").Of({
                            Do("RotateTarget", &My::RotateTarget),
                            Do("FireTarget", &My::FireTarget),
                            Do("WaitFireInterval", &My::WaitFireInterval),
                        }),
                    }),
                    GoTo("Idle"),
                }),
                GoTo("Idle"),
            }),
            State("Idle").Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("Attack")),
                Do("StayIdle", &My::StayIdle),
            }),
        };
        // clang-format on
    }
};

} // namespace

// ---- All turrets ----

Turret::Tree Turret::TakeTree() { return TreePool<TurretBTree>::Create(*this); }

void Turret::Reboot() {
    WithOneGun::Reboot();
    // Bullets leave along the barrel, which is why the tree waits for RotateTarget before each
    // burst.
    weapon->directBullets = Weapon::BulletDirectType::SpawnDirection;
}

void Turret::Operate() {
    FollowDescent(); // even while it has no cover
    WithOneGun::Operate();
}

Engine::Routine Turret::Unfold() {
    // A model without an animator still waits out the opening time.
    if (auto* animator = object().FindBelow<Engine::Animator>()) animator->Trigger("Open");
    co_await Engine::Seconds(OpeningTime);
}

void Turret::EnableDirectors(bool on) {
    for (const Ref<WeaponDirector>& director : directors) director->setEnabled(on);
}

Turret::Result Turret::SelectCover() {
    // Keeps a cover it already has. Otherwise a middle one is preferred, then any.
    if (currentCover()) return Result::Success;
    Cover* middle = CoverHost::GetRandomVisible(playerSide(), nullptr, {CoverPosition::Middle});
    return RequestFirstCover(middle ? middle : CoverHost::GetRandomVisible(playerSide(), nullptr, {}));
}

Turret::Result Turret::FireTarget(bool begin) { return begin ? BeginBurst(fireTime.Random()) : ContinueWholeBurst(); }

Turret::Result Turret::WaitFireInterval(Framework::AI::Action& sender, bool begin) {
    return Pause(sender, begin, fireInterval);
}

// ---- The rocket turret ----

void RocketTurretController::Initialize() {
    Turret::Initialize();
    // Must be read before the first FillRack, which moves the root away from this position.
    rackAtRest_ = rocketRoot->place().localPosition();
    // Added here and not in Reboot, which runs again for a reused turret and would add the handler
    // twice.
    weapon->shoot.Add(this, &RocketTurretController::HandleShoot);
}

void RocketTurretController::Reboot() {
    Turret::Reboot();
    // Zero seconds: the rack is full and in place at once, whatever the last life left of it.
    FillRack(0);
}

void RocketTurretController::FrameStep() {
    Turret::FrameStep();
    if (!rackPosition_.isEnabled()) return;
    // The position is still written in the frame in which the slide ends; after that the check
    // above skips it.
    if (rackPosition_.isOver()) rackPosition_.End();
    rocketRoot->place().setLocalPosition(rackPosition_.value());
}

void RocketTurretController::HandleShoot(Weapon&, const WeaponShootEventArgs&) {
    rockets.at(selectedRocket_)->setActive(false);
    // With 4 rockets, the shots of 0, 1 and 2 select the next one, and the shot of 3 fills the
    // rack.
    selectedRocket_ + 1 < rockets.size() ? SelectRocket(selectedRocket_ + 1) : FillRack(RackTime);
}

void RocketTurretController::FillRack(float seconds) {
    for (const Ref<Engine::Object>& rocket : rockets) rocket->setActive(true);
    // With a spawnOffset of 0.5 the rack starts 0.25 behind its place.
    rackPosition_.Begin(rackAtRest_ - Vector3::Forward * (spawnOffset / 2), rackAtRest_, seconds);
    SelectRocket(0);
}

void RocketTurretController::SelectRocket(size_t index) {
    selectedRocket_ = index;
    const Vector3 rocket = rockets.at(index)->place().localPosition();
    // Both positions are local, so the spawn point and the rockets need parents that share the
    // same space.
    weapon->selectedProjectile().spawnPoint->place().setLocalPosition(rocket + Vector3::Forward * spawnOffset);
}

} // namespace Olvex::Game
