// By what saves know the items of the catalogue, and by what the items know their pictures.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/objects/Object.h"
#include "game/database/Icon.h"

namespace Olvex::Content {

// Saves store the numbers of both enumerations: none may change, or be used again.

// What there is a row for each of.
enum class Kind {
    Unit = 1,
    Ability = 2, // by its unit's id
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

// What there is one of. The number is its id in the database.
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

// It follows from the row's own id, from 0 to 999, never from its place: rows may be moved, added and taken out.
// Upgrades are counted apart from entities, so an upgrade has the id of its entity.
int DatabaseId(Kind kind, int ownId);
constexpr int DatabaseId(Single single) { return static_cast<int>(single); }

// An entity or upgrade on a new child object. The database reaches only those that have entities all the way above
// them.
template <class Item>
Item& AddItem(Engine::Object& parent, std::string name, int databaseId) {
    Item& item = parent.MakeChild(std::move(name)).Add<Item>();
    item.id = databaseId;
    return item;
}

Game::Icon IconOf(Kind kind, int ownId);  // the sprite "Icons/Weapon/51"
Game::Icon IconOf(std::string_view name); // the sprite "Icons/VIP"

} // namespace Olvex::Content
