/*
 * Judges by positions and timers whether a figure has come to a halt. Begin sets the point and
 * time from which progress is measured, and the two queries then restart their own timers from
 * what they are passed.
 */
#include "game/battle/actors/walking/WayProgress.h"

namespace Olvex::Game {

namespace {

constexpr float StuckTime = 2;          // seconds without progress
constexpr float SquaredProgress = 0.5f; // squared metres that count as progress
constexpr float NearCoverTime = 3;      // seconds

} // namespace

void WayProgress::Begin(const Engine::Vector3& position) {
    last_ = position;
    stuckWatch_.Begin(StuckTime);
    nearWatch_.End();
}

void WayProgress::End() {
    stuckWatch_.End();
    nearWatch_.End();
}

bool WayProgress::IsStuck(const Engine::Vector3& position) {
    // Squared 0.5 is about 0.71 metres from the last point, so small steps add up until they
    // count.
    if ((position - last_).squaredLength() > SquaredProgress) {
        last_ = position;
        stuckWatch_.Begin(StuckTime);
    }
    if (!stuckWatch_.isEnabledAndOver()) return false;
    stuckWatch_.Begin(StuckTime);
    return true;
}

bool WayProgress::IsKeptOut(bool isNear) {
    if (!isNear) {
        nearWatch_.End();
    } else if (!nearWatch_.isEnabled()) {
        nearWatch_.Begin(NearCoverTime);
    }
    // One call away from the cover ends the watch, so the three seconds must be unbroken.
    return nearWatch_.isEnabledAndOver();
}

} // namespace Olvex::Game
