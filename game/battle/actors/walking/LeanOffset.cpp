/*
 * Shifts a figure along its cover's right axis: Enter blends from 0 to the lean's offset, Exit
 * back from the value reached, and FrameStep places the figure while a blend lasts.
 */
#include "game/battle/actors/walking/LeanOffset.h"

#include "engine/objects/Object.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"

namespace Olvex::Game {

void LeanOffset::Created() { walker_ = Find<WalkerLocomotion>(); }

void LeanOffset::Enter(LeanType type) {
    const auto lean = std::ranges::find(leans, type, &LeanData::type);
    if (lean == leans.end()) return;
    currentLean_ = *lean;
    offset_.Begin(0, lean->offset, lean->duration);
}

void LeanOffset::Exit() {
    constexpr float Quicker = 0.9f;
    if (currentLean_) offset_.Begin(offset_.value(), 0, currentLean_->duration * Quicker);
}

void LeanOffset::FrameStep() {
    if (!offset_.isEnabled()) return;
    if (const Cover* cover = walker_->currentCover()) {
        place().setPosition(cover->place().position() + cover->place().right() * offset_.value());
    }
    // Checked after the move, so the frame in which the blend runs out still places the figure.
    if (offset_.isOver()) offset_.End();
}

} // namespace Olvex::Game
