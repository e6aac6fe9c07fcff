/*
 * Merges the reports of one frame into a single body state, which EndFrame publishes; a frame
 * without reports keeps the previous one.
 */
#include "game/battle/actors/walking/BodyReports.h"

#include <utility>

namespace Olvex::Game {

void BodyReports::Add(const BodyState& state) {
    constexpr int MostReports = 3;
    if (count_ == MostReports) return;
    // The first report replaces last frame's merge. Of those counted, the latest decides posture
    // and direction.
    if (count_++ == 0) reported_ = state;
    reported_.isRun |= state.isRun;
    reported_.isReloading |= state.isReloading;
    reported_.isVault |= state.isVault;
    reported_.isTruning |= state.isTruning;
    reported_.isAim &= state.isAim;
    reported_.isInCover &= state.isInCover;
    reported_.readyFire &= state.readyFire;
    reported_.posture = state.posture;
    reported_.direction = state.direction;
}

void BodyReports::EndFrame() {
    if (std::exchange(count_, 0) > 0) body_ = reported_;
}

} // namespace Olvex::Game
