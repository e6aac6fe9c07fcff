// What a regular player does with his cash, within the rules of the menus. He spends no gold.
#pragma once

#include <optional>

namespace Olvex::Game {
class UnitEntity;
class WeaponEntity;
} // namespace Olvex::Game

namespace Olvex::App::Spending {

// He takes the upgrades that are done and the promotions that are open, and then pays for what lags most: a unit for an
// empty slot, else the lowest level among the units, abilities and weapons that he takes into battle. He replaces an
// item where a new one is cheaper than bringing the old one as far. What he can't pay for he saves for. While a unit
// trains, only the weapons are in the running, and the other way round.
void Spend();

std::optional<float> SecondsToNextUpgrade(); // until one of those that run is done

// Pay the price, and take the item into battle.
void Buy(Game::UnitEntity& unit);
void Buy(Game::WeaponEntity& weapon);

float StandsFor(const Game::WeaponEntity& weapon); // the rank that its level stands for

} // namespace Olvex::App::Spending
