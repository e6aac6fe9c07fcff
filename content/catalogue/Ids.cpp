/*
 * Turns an item's kind and own id into one database id and a picture's name, so that helmet 12
 * becomes 6012 and Icons/Helmet/12.
 */
#include "content/catalogue/Ids.h"

namespace Olvex::Content {

namespace {

// Kinds begin with 1, so the numbers below 1000 stay free for Single.
constexpr int IdsOfAKind = 1000;

// In the order of the enumeration, which begins with 1.
constexpr std::string_view KindNames[] = {
    "Unit",    "Ability",    "WeaponClass",       "Weapon",      "Soldier", "Helmet",   "Glasses", "Accessory",
    "Warcard", "Assignment", "StarterAssignment", "Achievement", "League",  "Division", "Pack",    "Map"};

std::string NameOf(Kind kind) { return std::string(KindNames[static_cast<size_t>(kind) - 1]); }

} // namespace

int DatabaseId(Kind kind, int ownId) {
    // Weapon 1000 would be 4 * 1000 + 1000 = 5000, the id of soldier 0.
    if (ownId < 0 || ownId >= IdsOfAKind) {
        throw Engine::OutOfRange(NameOf(kind) + " " + std::to_string(ownId) + " would take the id of another kind");
    }
    return static_cast<int>(kind) * IdsOfAKind + ownId;
}

Game::Icon IconOf(Kind kind, int ownId) { return IconOf(NameOf(kind) + "/" + std::to_string(ownId)); }

Game::Icon IconOf(std::string_view name) { return {"Icons/" + std::string(name)}; }

} // namespace Olvex::Content
