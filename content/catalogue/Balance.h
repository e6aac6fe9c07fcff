// The formulas for the catalogue's strengths, prices and durations. A row of a table holds only what distinguishes an
// item from similar ones.
//
// All formulas use the scale of ranks, 0 to 70: `x` is the rank for which a level is made, and `u` the rank at which an
// item is unlocked.
#pragma once

#include <cmath>

#include "engine/math/Round.h"
#include "framework/core/values/MinMax.h"
#include "framework/managers/EntityUpgrade.h"

namespace Olvex::Content::Balance {

// ---- Strength ----

constexpr int LastRank = 70;

constexpr double Growth(double x) { return 1 + x / 35; }   // everything is three times as strong at the last rank
constexpr double Quality(double u) { return 1 + u / 350; } // items that are unlocked later are a little better

// Values at rank 0.
constexpr double Hit = 22;             // damage of an assault rifle's hit on the chest
constexpr double RiflemanHealth = 100; // five such hits kill a rifleman
constexpr double Power = 100;          // of a unit or a weapon
constexpr double AttackPerDamage = 10; // the attack that the screens show for each point of damage

// The range from the level made for rank `x` to the last level, for an item that has `value` at rank 0.
inline Framework::MinMaxInt Range(double value, double x = 0) {
    return {Engine::Round::HalfAway(value * Growth(x)), Engine::Round::HalfAway(value * Growth(LastRank))};
}

// ---- Prices and durations ----

inline int InStepsOf(int step, double value) { return step * Engine::Round::HalfAway(value / step); }

constexpr double StepCash(double x) { return 600 + 75 * x + 7 * x * x; }
// Units are trained one at a time. With longer times a regular player could not keep his army up to date, and would
// spend his cash on weapons alone.
constexpr double StepSeconds(double x) { return 8 + 0.02 * x * x; }

// The price and duration of the upgrade to a level that is made for rank `x`.
inline Framework::Managers::EntityUpgrade::UpgradeLevel Step(double x) {
    return {.duration = static_cast<float>(std::round(StepSeconds(x))),
            .price = {InStepsOf(10, StepCash(x)), Framework::Managers::CurrencyType::Cash}};
}

// The upgrades to all levels, which lead evenly from rank `x` to the last rank.
inline std::vector<Framework::Managers::EntityUpgrade::UpgradeLevel> Steps(int count, double x = 0) {
    std::vector<Framework::Managers::EntityUpgrade::UpgradeLevel> steps;
    for (int level = 1; level <= count; ++level) steps.push_back(Step(x + (LastRank - x) * level / count));
    return steps;
}

// The ranks 2 and 3 open what the boot camp sells. Together it costs just the cash with which a new player begins, so
// he ends the boot camp with what he has earned there.
constexpr int LastCampRank = 3;
constexpr int CampCash = 400; // for each rank

// The price of an item that is unlocked at rank `u`. In cash, the second rifle costs as much as two upgrades, and the
// last ones as much as four. If they cost much more, nobody would replace his old weapon.
inline Framework::Managers::Price BuyPrice(int u, Framework::Managers::CurrencyType currency) {
    const bool forGold = currency == Framework::Managers::CurrencyType::Gold;
    if (!forGold && u <= LastCampRank) return {CampCash * u, currency};
    return {forGold ? 10 * u : InStepsOf(100, StepCash(u) * (1 + 4.0 * u / (u + 12))), currency};
}

} // namespace Olvex::Content::Balance
