/*
 * Supplies points of a figure to aim at, one of which is made on demand and then moved each frame
 * to the midpoint of chest and neck.
 */
#include "game/battle/actors/commanders/HumanTargets.h"

#include "engine/objects/Object.h"
#include "game/battle/actors/units/UnitActor.h"

namespace Olvex::Game {

Engine::Object& HumanTargets::middleNeck() {
    if (!middleNeck_) middleNeck_ = &object().MakeChild("MiddleNeck");
    return *middleNeck_;
}

void HumanTargets::Created() {
    unit = Find<UnitActor>();
    ValuesEdited();
}

void HumanTargets::ValuesEdited() {
    // A neck that is already set is kept.
    if (!neck && chest) neck = chest->Child("Neck");
}

void HumanTargets::FrameStep() {
    if (!middleNeck_ || !chest || !neck) return;
    middleNeck_->place().setPosition((chest->place().position() + neck->place().position()) * 0.5f);
}

} // namespace Olvex::Game
