/*
 * Leads a rusher to a cover just before his target, running at first and walking once he is near.
 * SelectCover picks the place and starts coverWatch_, WaitReachCover sets the run mode on the way,
 * and FrameStep turns that mode into a speed. CheckChangeCover later reads the same watch to send
 * him on. Reboot resets the run and the watch for each life.
 */
#include "game/battle/ai/rushers/WalkingRusher.h"

#include "engine/objects/Object.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"

namespace Olvex::Game {

using enum Framework::AI::BehaviorResult;

void WalkingRusher::Reboot() {
    Rusher::Reboot();
    startRun_ = true;
    coverWatch_.End();
}

void WalkingRusher::FrameStep() {
    Rusher::FrameStep();
    if (isFighting()) walker().SetSpeed((input().runMode() ? runSpeed : walkSpeed) * speedFactor());
}

void WalkingRusher::ChooseTarget() {
    EndStartMode();
    Rusher::ChooseTarget();
}

void WalkingRusher::EndStartMode() { walker().animatorManager().startMode->setValue(false); }

// ---- On his way ----

void WalkingRusher::EnableWalk(bool enable) { input().setIsPaused(!enable); }

WalkingRusher::Result WalkingRusher::SelectCover() {
    const Actor* target = EnsureTarget();
    // Begun before the target is checked, so the interval also restarts when the search fails.
    coverWatch_.Begin(changeCoverInterval);
    if (!target) return Failure;
    const Engine::Vector3 goal = target->place().position();
    input().setChangeCover(FindCoverBefore(ApproachPlane(goal, coverMargin()), goal));
    return input().changeCover() ? Success : Failure;
}

WalkingRusher::Result WalkingRusher::WaitReachCover(bool begin) {
    if (Rusher::WaitReachCover(begin) == Success) return Success;
    if (const Cover* cover = walker().currentCover()) input().setRunMode(ShouldRun(DistanceTo(*cover)));
    return Running;
}

bool WalkingRusher::isFarFromPlace(float distanceToCover) const {
    return isBehindOfTarget() || distanceToCover > walkDistance;
}

bool WalkingRusher::ShouldRun(float distanceToCover) {
    if (!startRun_) return false;
    // Read before startRun_ changes. At 12 m he runs; at exactly 10 m he walks unless he is behind
    // the target, but may still run later; at 9 m startRun_ drops and later calls return false
    // until Reboot.
    const bool runs = isFarFromPlace(distanceToCover);
    startRun_ = distanceToCover >= walkDistance;
    if (!startRun_) OnSlowedDown();
    return runs;
}

bool WalkingRusher::IsWalking() const { return !input().runMode(); }

bool WalkingRusher::CheckChangeCover() {
    if (!targetActor()) return false;
    // Read before the restart below, which would wipe out the result. The restart makes this true
    // once per interval instead of on every call after it.
    const bool isTime = coverWatch_.isEnabledAndOver();
    if (coverWatch_.isOver()) coverWatch_.Begin(changeCoverInterval);
    return isTime || isOutOfPlace();
}

// ---- Firing ----

WalkingRusher::Result WalkingRusher::Fire(bool begin) {
    if (!begin) return ContinueBurst();
    input().setIsAim(true); // his walk has lowered the weapon
    return BeginBurst(fireTime.Random());
}

WalkingRusher::Result WalkingRusher::WaitFireInterval(bool begin) {
    return begin ? BeginPause(fireInterval.Random()) : ContinuePause();
}

} // namespace Olvex::Game
