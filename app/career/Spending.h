// How a regular player spends his cash. He follows the rules of the menus, and spends no gold.
#pragma once

#include <optional>

#include "game/database/Economy.h"

namespace Olvex::Game {
class UnitEntity;
class WeaponEntity;
} // namespace Olvex::Game

namespace Olvex::App::Spending {

// The two kinds of upgrades that can run at the same time. Units and their abilities share one. Nothing is bought while
// one runs.
enum class Workshop : uint8_t { Weapons, Units };

// A purchase or an upgrade that the player would like.
struct Wish {
    float standsFor = 0; // the rank that corresponds to the present item
    Workshop workshop = Workshop::Weapons;
    bool buys = false;
    Engine::Ref<Game::Entity> item;                   // a weapon, a unit, or a unit's ability
    Engine::Ref<Game::UnitEntity> replaced = nullptr; // the unit in the army that a bought one replaces

    Game::Price price() const;
};

// What is most urgent: a unit for an empty slot, else an upgrade of whatever has the lowest level among the units,
// abilities and weapons that he takes into battle. Instead of upgrading he buys a new item if that gets him as far for
// less. While a unit is being trained only weapons are considered, and the other way round.
std::optional<Wish> GreatestWish();

// Collects finished upgrades and possible promotions. Then he pays for the most urgent wish, again and again, until he
// can't afford it and saves for it.
void Spend();

std::optional<float> SecondsToNextUpgrade(); // until the first running upgrade is done; none if none runs

// Pays the price, and puts the item into the army or the weapon slot.
void Buy(Game::UnitEntity& unit);
void Buy(Game::WeaponEntity& weapon);

float StandsFor(const Game::WeaponEntity& weapon); // the rank that its level corresponds to
float MedianUnitLevel();                           // the median of his army's levels

} // namespace Olvex::App::Spending
