/*
 * Swings a pop-up target between lying at 90 degrees and standing at 0. Open and Close only start
 * the timed turn, and FrameStep applies it until it is over; a death event leads to Close.
 */
#include "game/hud/controls/HumanTarget.h"

#include "engine/objects/Object.h"
#include "framework/core/battle/Health.h"

namespace Olvex::Game {

namespace {

constexpr float Folded = 90;     // degrees when it lies down
constexpr float FoldTime = 0.3f; // seconds for the way up or down

} // namespace

void HumanTarget::Open() {
    fold_.Begin(Folded, 0.0f, FoldTime);
    health->Reset(1);
}

void HumanTarget::Close() { fold_.Begin(0, Folded, FoldTime); }

void HumanTarget::Created() {
    DynamicBehaviour::Created();
    // Set directly, because no fold is running yet and FrameStep would leave the angle alone.
    rotator->place().setLocalEulerAngles({0, 0, Folded});
}

void HumanTarget::GetReferences() {
    DynamicBehaviour::GetReferences();
    health = Find<Framework::Health>();
}

void HumanTarget::HookEvents() {
    DynamicBehaviour::HookEvents();
    // Without an event manager the target doesn't fold when it dies.
    if (events()) events()->die.Add(this, &HumanTarget::OnDie);
}

void HumanTarget::FrameStep() {
    if (!fold_.isEnabled()) return;
    // Applied before the check for the end, so that the last step still sets the final angle.
    rotator->place().setLocalEulerAngles({0, 0, fold_.value()});
    if (fold_.isOver()) fold_.End();
}

} // namespace Olvex::Game
