/*
 * Scales a new unit's health by two timed percentages: the one for the next units starts its clock
 * when the first unit takes it, the super one as soon as it is set.
 */
#include "game/battle/actors/units/UnitHealthModifier.h"

namespace Olvex::Game {

namespace {

constexpr float GroupTime = 3; // seconds

float Raised(float health, int percent) { return health + health * static_cast<float>(percent) * 0.01f; }

} // namespace

void UnitHealthModifier::SetNext(int percent) {
    nextPercent_ = percent;
    nextWatch_.End();
}

void UnitHealthModifier::SetSuper(int percent, int duration) {
    superPercent_ = percent;
    superWatch_.Begin(static_cast<float>(duration));
}

float UnitHealthModifier::Apply(float health) {
    if (nextWatch_.isEnabledAndOver()) SetNext(0);
    if (nextPercent_ != 0) {
        if (!nextWatch_.isEnabled()) nextWatch_.Begin(GroupTime);
        health = Raised(health, nextPercent_);
    }
    // Both compound: 100 with 50 and 20 percent becomes 150, then 180.
    return superPercent_ > 0 && !superWatch_.isOver() ? Raised(health, superPercent_) : health;
}

} // namespace Olvex::Game
