/*
 * Runs an endless attack cycle as a behaviour tree: choose a target, fly to a point near it, turn,
 * fire and pause, then fly again until the target is lost. The steps write destination, heading
 * and height to the flyer's input and return Running until its movement or angle shows that they
 * are done. Derived classes supply the target search, the length of a burst and the triggers. The
 * destination also links the two devices: its x gives the attack number, and its change event
 * tells the guest's device that an attack begins.
 */
#include "game/battle/ai/flyers/HoverAttacker.h"

#include <bit>

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/presentation/behaviours/SceneFlyBounds.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;
using enum AI::BehaviorResult;

namespace {

constexpr float FarthestAside = 8;         // metres from the middle of the field
constexpr float HighestAtCommander = 3.5f; // metres; higher up, the commander could not see it
constexpr float SettleTime = 0.5f;         // seconds
constexpr float NearEnough = 10;           // degrees off its target

bool IsCommander(const Actor& actor) {
    return actor.actorType() == ActorType::Player || actor.actorType() == ActorType::Enemy;
}

class HoverAttackerBTree : public UnitBTree<HoverAttacker> {
public:
    std::string_view name() const override { return "HoverAttackerBTree"; }
    std::string_view defaultState() const override { return "Idle"; }

protected:
    // NoTarget runs beside the loop, so that losing the target also ends a flight or a burst. It
    // needs NeverFails because the Concurrent fails as soon as one child does, and an existing
    // target would otherwise end the attack at once.
    States CreateTree() override {
        // clang-format off
        return {
            State("Idle").AtLeast(1).Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("Attack")),
                Do("StayIdle", &My::StayIdle),
            }),
            State("Attack").AtLeast(2).Of({
                Sequence("AttackSequence").Of({
                    Do("SelectTarget", &My::SelectTarget),
                    Concurrent("AttackConcurrent").FailsOnOne().Of({
                        If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                        Loop("AttackLoop").Of({
                            Do("GotoAttackPosition", &My::GotoAttackPosition),
                            If("IsBehindOfTarget", &My::IsBehindOfTarget).NeverFails()
                                .Then(Again("GotoAttackPosition")),
                            Do("RotateTarget", &My::RotateTarget).OnReset(&My::BreakOff),
                            Do("FireTarget", &My::FireTarget).OnReset(&My::BreakOff),
                            Do("WaitFireInterval", &My::WaitFireInterval),
                        }),
                    }),
                }),
                GoTo("Idle"),
            }),
        };
        // clang-format on
    }
};

} // namespace

HoverAttacker::Tree HoverAttacker::TakeTree() { return TreePool<HoverAttackerBTree>::Create(*this); }

void HoverAttacker::HookEvents() {
    ArmedMachine::HookEvents();
    object().Need<FlyerInput>().destinationChanged.Add(this, &HoverAttacker::FollowOrder);
}

void HoverAttacker::Reboot() {
    ArmedMachine::Reboot();
    // An angle left over from the last life would make IsTurnedWithin answer for a turn that is no
    // longer going on.
    angleToTarget_.reset();
}

// ---- Its target ----

HoverAttacker::Result HoverAttacker::SelectTarget() {
    // The partner's target is left out only in the search for ground units. A commander may be
    // attacked by both.
    const std::array taken{PartnersTarget()};
    Actor* unit = FindGroundUnit(taken);
    return Choose(unit ? unit : Foes::RandomCommander(playerSide()));
}

// Also returns a dead target while that is still on the field.
Actor* HoverAttacker::PartnersTarget() const {
    // Only the first two in the list look at each other. With A, B and C, A avoids the target of
    // B, B avoids that of A, and C avoids none.
    std::vector<UnitActor*> kind = ActorManager::GetActor<UnitActor>(ActorManager::Friends(playerSide()), false);
    std::erase_if(kind, [this](const UnitActor* unit) { return !IsOfItsKind(*unit); });
    if (kind.size() < 2) return nullptr;
    if (kind[0] == this) return kind[1]->targetActor();
    return kind[1] == this ? kind[0]->targetActor() : nullptr;
}

// ---- Flying there ----

Vector3 HoverAttacker::GetAttackPosition() const {
    if (!isTargetAlive()) return place().position();
    const Cover* cover = targetWalkerLocomotion() ? targetWalkerLocomotion()->currentCover() : nullptr;
    const Vector3 away = cover ? cover->place().forward() : fightDirection();
    // With a direction of (0, 0, 1), a distance of 6 and a target at x 7, z 10, the point gets z
    // 4, or 3 for a commander. A sideways shift of 2 would give x 9, which is cut to 8.
    Vector3 point = targetActor()->place().position() - away * (attackDistance + (IsCommander(*targetActor()) ? 1 : 0));
    point.x = std::clamp(point.x + static_cast<float>(Engine::Random::Range(-3, 3)), -FarthestAside, FarthestAside);
    return SceneFlyBounds::MakeInside(point);
}

HoverAttacker::Result HoverAttacker::GotoAttackPosition(bool begin) {
    if (begin) {
        // The watch stays enabled after a flight, so it must be ended here, or the next flight
        // would skip its settling time. It starts again at the first step in which the flyer
        // stands still.
        settleWatch_.End();
        if (!isTargetAlive()) return Failure;
        SetOff();
        return Running;
    }
    if (flyer().isMoving()) return Running;
    if (!settleWatch_.isEnabled()) settleWatch_.Begin(SettleTime);
    return settleWatch_.isOver() ? Success : Running;
}

void HoverAttacker::SetOff() {
    FlyerInput& input = flyer().input();
    input.setIsFiring(false);
    input.setHeading(targetActor()->place().position());
    input.setDestination(GetAttackPosition());
    const float height = initialHeight + Engine::Random::Range(-1.0f, 1.0f) * heightVariance;
    // With the default values the height lies between 3 and 7 metres. A draw of 4.2 becomes 3.5 in
    // front of a commander.
    input.setFlyHeight(IsCommander(*targetActor()) ? std::clamp(height, 0.0f, HighestAtCommander) : height);
    // Comes last because attack() reads the destination: called earlier, it would still give the
    // number of the previous attack.
    OnSetOff();
}

// For the guest's device. The first destination in a life is the unit's own position, and no attack.
void HoverAttacker::FollowOrder(const Vector3& destination) {
    constexpr float Nowhere = 0.1f; // metres
    // The device that steers the unit calls OnSetOff in SetOff, so it is left out here and doesn't
    // react twice.
    if (!isLocalPlayer() && MathHelper::HorizontalDistance(destination, place().position()) > Nowhere) OnSetOff();
}

// Takes the bits of the float as a whole number, so 1.0 gives 1065353216. Both devices must hold
// exactly the same x, and two attacks with the same x share a number.
int HoverAttacker::attack() const { return std::bit_cast<int>(flyer().input().destination().x); }

HoverAttacker::Result HoverAttacker::RotateTarget() {
    // Cleared first, so that an angle remains only while the step returns Running. At 15 degrees
    // it is stored and IsTurnedWithin(20) holds; at 9 the step succeeds and none is left.
    angleToTarget_.reset();
    if (!targetActor()) return Failure;
    const Vector3 there = targetActor()->place().position();
    flyer().input().setHeading(there);
    const float angle = MathHelper::HorizontalAngle(place().forward(), there - place().position());
    if (angle < NearEnough) return Success;
    angleToTarget_ = angle;
    return Running;
}

// ---- Firing ----

HoverAttacker::Result HoverAttacker::FireTarget(bool begin) {
    // The length is drawn once, when the burst begins.
    return begin ? BeginBurst(DrawBurst()) : ContinueBurst();
}

HoverAttacker::Result HoverAttacker::WaitFireInterval(AI::Action& sender, bool begin) {
    return Pause(sender, begin, attackInterval);
}

// Serves as the reset of both the turning and the firing step, so it clears the state of both,
// whichever was interrupted.
void HoverAttacker::BreakOff() {
    angleToTarget_.reset();
    firingInput().setIsFiring(false);
}

} // namespace Olvex::Game
