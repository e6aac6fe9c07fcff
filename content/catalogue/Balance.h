// The formulas from which the catalogue works out strengths, prices and durations. A row of a table holds only what
// tells an item from its siblings.
//
// All are on one scale: `x` is the rank that a level stands for, from 0 to 70, and `u` the rank at which an item opens.
#pragma once

#include <cmath>

#include "engine/math/Round.h"
#include "framework/core/values/MinMax.h"
#include "framework/managers/EntityUpgrade.h"

namespace Olvex::Content::Balance {

// ---- Strength ----

constexpr int LastRank = 70;

constexpr double Growth(double x) { return 1 + x / 35; }   // everything is three times as strong at the last rank
constexpr double Quality(double u) { return 1 + u / 350; } // and what opens later is a little better

// At rank 0.
constexpr double Hit = 22;             // of an assault rifle, on the chest
constexpr double RiflemanHealth = 100; // five such hits
constexpr double Power = 100;          // of a unit or weapon
constexpr double AttackPerDamage = 10; // the screens show so many times the damage

// From the level that stands for `x` to the last, for an item that has `value` at rank 0.
inline Framework::MinMaxInt Range(double value, double x = 0) {
    return {Engine::Round::HalfAway(value * Growth(x)), Engine::Round::HalfAway(value * Growth(LastRank))};
}

// ---- Prices and durations ----

inline int InStepsOf(int step, double value) { return step * Engine::Round::HalfAway(value / step); }

constexpr double StepCash(double x) { return 600 + 75 * x + 7 * x * x; }
// Units train one at a time. Were it longer, a regular player's army would wait, and his cash go into weapons alone.
constexpr double StepSeconds(double x) { return 8 + 0.02 * x * x; }

// The upgrade that leads to a level.
inline Framework::Managers::EntityUpgrade::UpgradeLevel Step(double x) {
    return {.duration = static_cast<float>(std::round(StepSeconds(x))),
            .price = {InStepsOf(10, StepCash(x)), Framework::Managers::CurrencyType::Cash}};
}

// So many of them, which lead evenly from `x` to the last rank.
inline std::vector<Framework::Managers::EntityUpgrade::UpgradeLevel> Steps(int count, double x = 0) {
    std::vector<Framework::Managers::EntityUpgrade::UpgradeLevel> steps;
    for (int level = 1; level <= count; ++level) steps.push_back(Step(x + (LastRank - x) * level / count));
    return steps;
}

// For cash or for gold. In cash, the second rifle costs as much as two upgrades, and the last ones as much as four: were
// it much more, nobody would ever replace his old weapon.
inline Framework::Managers::Price BuyPrice(int u, Framework::Managers::CurrencyType currency) {
    const bool forGold = currency == Framework::Managers::CurrencyType::Gold;
    return {forGold ? 10 * u : InStepsOf(100, StepCash(u) * (1 + 4.0 * u / (u + 12))), currency};
}

} // namespace Olvex::Content::Balance
