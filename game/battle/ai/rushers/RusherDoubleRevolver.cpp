/*
 * Drives a soldier who fires two revolvers while he walks and while he stands. The tree switches
 * firing on and off in his input, FrameStep passes that to the animator, and the clips answer with
 * calls of Shoot, so no shot comes straight from the tree. LateStep turns his head and arms to the
 * same target point, with a weight that FrameStep smooths.
 */
#include "game/battle/ai/rushers/RusherDoubleRevolver.h"

#include "engine/animation/BodyPoser.h"
#include "engine/objects/Object.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/ai/UnitBTree.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

// While he changes cover, walking and firing run side by side, and his arrival ends both. The
// firing loop checks first that he is walking, so he doesn't start a new round once he has
// stopped. In FireTarget, the wish to change cover comes before the next shots, and his lock on
// the target is released before he leaves.
class RusherDoubleRevolverBTree : public UnitBTree<RusherDoubleRevolver> {
public:
    std::string_view name() const override { return "RusherDoubleRevolverBTree"; }
    std::string_view defaultState() const override { return ChangeCoverState; }

protected:
    States CreateTree() override {
        // clang-format off
        return {
            State(ChangeCoverState).AtLeast(1).Of({
                Sequence("ChangeCoverSq").Of({
                    Do("SelectCover", &My::SelectCover),
                    Concurrent("WaitConcurrent").SucceedsOnOne().Of({
                        Do("WaitReachCover", &My::WaitReachCover).AtLeast(1).UntilSuccess(),
                        Loop("WalkAndFire").Of({
                            Check("IsWalking", &My::IsWalking),
                            Do("LockAtTarget", &My::LockAtTarget).AtLeast(1),
                            Do("Fire", &My::Fire).AtLeast(1),
                            Do("StopLockingTarget", &My::StopLockingTarget),
                            Do("WaitFireInterval", &My::WaitFireInterval).AtLeast(1),
                        }),
                    }),
                    GoTo("FireTarget"),
                }),
            }),
            State("FireTarget").AtLeast(1).Of({
                Sequence("CheckChangeCover").StartsIf(&My::CheckChangeCover).Of({
                    Again("StopLockingTarget"),
                    GoTo(ChangeCoverState),
                }),
                Loop("FireTargeLoop").Of({
                    Do("SelectTarget", &My::SelectTarget),
                    If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                    Again("LockAtTarget"),
                    Again("Fire"),
                    Again("StopLockingTarget"),
                    Again("WaitFireInterval"),
                }),
            }),
            State("Idle").AtLeast(1).Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("FireTarget")),
                Do("StayIdle", &My::StayIdle),
            }),
        };
        // clang-format on
    }
};

} // namespace

RusherDoubleRevolver::Tree RusherDoubleRevolver::TakeTree() {
    return TreePool<RusherDoubleRevolverBTree>::Create(*this);
}

void RusherDoubleRevolver::Reboot() {
    WalkingRusher::Reboot();
    // Both revolvers must be set, as they are used here and in Shoot without a check.
    for (GameWeapon* revolver : {leftWeapon.get(), rightWeapon.get()}) {
        ConfigWeapon(revolver, 0);
        PrepareStrongShots(*revolver);
    }
    walker().EnableLeftHand(false);
    walker().setRecoverIfStuck(false);
    // His arms start each life in the pose of the clip and rise from there.
    handWeight_.Reset(0);
}

// ---- His revolvers ----

void RusherDoubleRevolver::Shoot(int side) { ShootWP(side < 1 ? *leftWeapon : *rightWeapon); }

// A revolver that isn't ready doesn't fire, and then there is no shot to choose. It may be so on one device only.
void RusherDoubleRevolver::ShootWP(GameWeapon& revolver) {
    // Read before StartFire, which can change both answers.
    const bool fires = revolver.canFire() && !revolver.isFiring();
    revolver.target = input().target();
    revolver.StartFire();
    // The shot has already been started, so this choice is for the following one.
    if (fires) ChooseNextShot(revolver);
}

// Without this, his clip would go on firing.
void RusherDoubleRevolver::StopBattle() { input().setIsFiring(false); }

// ---- His hands ----

void RusherDoubleRevolver::FrameStep() {
    WalkingRusher::FrameStep();
    walker().animatorManager().isFiring->setValue(input().isFiring());
    const BodyState& body = walker().bodyState();
    // Reloading, vaulting and running need the arms for their own clips, so his reach fades out
    // for as long as they last.
    handWeight_.target = body.isReloading || body.isVault || input().runMode() ? 0 : 1;
    handWeight_.Update(walker().aimSmoothing);
}

void RusherDoubleRevolver::LateStep() {
    auto* poser = Find<BodyPoser>();
    if (!poser) return;
    const Vector3 point = input().target();
    poser->look.weight = handWeight_.current();
    for (const LimbName hand : {LimbName::LeftHand, LimbName::RightHand}) {
        BodyPoser::Limb& arm = poser->limb(hand);
        // Each hand points along the line from its own upper arm to the target, so the two
        // revolvers converge on one point.
        arm.target = {.position = point, .rotation = Quaternion::LookRotation(point - arm.upper->place().position())};
        // The target is usually far beyond his reach, so a full position weight would stretch his
        // arms straight. At full aim the default gives 0.35 for position but 1 for rotation: the
        // hands move part of the way and still point exactly.
        arm.positionWeight = handModifier * handWeight_.current();
        arm.rotationWeight = handWeight_.current();
    }
}

} // namespace Olvex::Game
