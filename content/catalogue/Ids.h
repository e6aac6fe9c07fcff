// The ids by which saved games know the catalogue's items, and the names of the items' pictures.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/objects/Object.h"
#include "game/database/Icon.h"

namespace Olvex::Content {

// Saved games contain the numbers of both enumerations: no number may change or be used for something else.

// Kinds of items that have one table row each.
enum class Kind {
    Unit = 1,
    Ability = 2, // has the id of its unit
    WeaponClass = 3,
    Weapon = 4,
    Soldier = 5,
    Helmet = 6,
    Glasses = 7,
    Accessory = 8,
    Warcard = 9,
    Assignment = 10,
    StarterAssignment = 11,
    Achievement = 12,
    League = 13,
    Division = 14,
    Pack = 15,
    Map = 16,
};

// Items that exist once. The number is the id in the database.
enum class Single {
    Database = 1,
    Player = 2,
    Units = 3,
    Weapons = 4,
    Soldiers = 5,
    Helmets = 6,
    Glasses = 7,
    Accessories = 8,
    Warcards = 9,
    Offers = 10,
    BlackMarket = 11,
    DailyGold = 12,
    PiggyBank = 13,
    SubscriptionCard = 14,
    Dogtags = 15,
    InvasionDogtags = 16,
    Skirmishes = 17,
    Assignments = 18,
    NormalAssignments = 19,
    StarterAssignments = 20,
    Achievements = 21,
    Leagues = 22,
};

// Calculated from the row's own id (0 to 999), not from its position, so rows may be moved, added and removed. Upgrades
// and entities are looked up separately, so an upgrade can have the id of its entity.
int DatabaseId(Kind kind, int ownId);
constexpr int DatabaseId(Single single) { return static_cast<int>(single); }

// Adds an entity or upgrade on a new child object. The database finds it only if all objects above it have entities,
// too.
template <class Item>
Item& AddItem(Engine::Object& parent, std::string name, int databaseId) {
    Item& item = parent.MakeChild(std::move(name)).Add<Item>();
    item.id = databaseId;
    return item;
}

Game::Icon IconOf(Kind kind, int ownId);  // the sprite "Icons/Weapon/51"
Game::Icon IconOf(std::string_view name); // the sprite "Icons/VIP"

} // namespace Olvex::Content
