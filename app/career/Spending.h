// What a regular player does with his cash, within the rules of the menus. He spends no gold.
#pragma once

#include <optional>

#include "game/database/Economy.h"

namespace Olvex::Game {
class UnitEntity;
class WeaponEntity;
} // namespace Olvex::Game

namespace Olvex::App::Spending {

// Weapons are worked on one at a time, and so are units with their abilities. Nothing is bought meanwhile.
enum class Workshop : uint8_t { Weapons, Units };

// A purchase or an upgrade.
struct Wish {
    float standsFor = 0; // the rank of what he has now
    Workshop workshop = Workshop::Weapons;
    bool buys = false;
    Engine::Ref<Game::Entity> item;                   // a unit, the ability of one, or a weapon
    Engine::Ref<Game::UnitEntity> replaced = nullptr; // whose place in the army a bought unit takes

    Game::Price price() const;
};

// What lags most: a unit for an empty slot, else the lowest level among the units, abilities and weapons that he takes
// into battle. He replaces an item where a new one is cheaper than bringing the old one as far. While a unit trains,
// only the weapons are in the running, and the other way round.
std::optional<Wish> GreatestWish();

// He takes the upgrades that are done and the promotions that are open, and then pays for his greatest wish as long as
// he can. Else he saves for it.
void Spend();

std::optional<float> SecondsToNextUpgrade(); // until one of those that run is done

// Pay the price, and take the item into battle.
void Buy(Game::UnitEntity& unit);
void Buy(Game::WeaponEntity& weapon);

float StandsFor(const Game::WeaponEntity& weapon); // the rank that its level stands for
float MedianUnitLevel();                           // in the middle of his army

} // namespace Olvex::App::Spending
