/*
 * Collects the weapons below its object, in separate lists for the player and the computer, and
 * answers searches, counts and saving from them. GetWeapon looks through both lists, while the
 * favourite, the sums and the saved states use the player's alone. The lists are filled in
 * Created, or earlier if GetWeapon is called before that.
 */
#include "game/database/equipment/WeaponContainer.h"

#include "engine/objects/Object.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/database/EntityCurves.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/WeaponNames.h"
#include "game/state/player/InventoryStates.h"

namespace Olvex::Game {

using Engine::Ref;

void WeaponContainer::Created() {
    Entity::Created();
    FindWeapons();
}

void WeaponContainer::FindWeapons() const {
    // Both lists are emptied first, because a second run would otherwise enter each weapon twice.
    weapons_.clear();
    aiWeapons_.clear();
    for (WeaponEntity* weapon : object().FindAllBelow<WeaponEntity>()) {
        (weapon->onlyUseByAI ? aiWeapons_ : weapons_).push_back(weapon);
    }
}

EntityCurves& WeaponContainer::curves() const {
    if (!curves_) curves_ = object().FindAbove<EntityCurves>();
    return *curves_;
}

WeaponEntity* WeaponContainer::GetWeapon(uint8_t weaponId) const {
    // Lets a search work before Created has run. While the player's list stays empty, each call
    // searches the objects again.
    if (weapons_.empty()) FindWeapons();
    for (const List* list : {&weapons_, &aiWeapons_}) {
        for (const Ref<WeaponEntity>& weapon : *list) {
            if (weapon->weaponId == weaponId) return weapon.get();
        }
    }
    return nullptr;
}

uint8_t WeaponContainer::DefaultWeaponId(WeaponClassType classType) {
    using enum WeaponNames;
    // In the order of WeaponClassType, which serves as the index; a type beyond the end gets 0,
    // which stands for no weapon.
    constexpr WeaponNames Defaults[] = {Ak47, Springfield, Grenade, PM};
    const auto index = static_cast<size_t>(classType);
    return index < std::size(Defaults) ? static_cast<uint8_t>(Defaults[index]) : 0;
}

WeaponEntity* WeaponContainer::GetDefaultWeapon(WeaponClassType classType) const {
    const uint8_t weaponId = DefaultWeaponId(classType);
    // Asks the container of all weapons and not this one, so the default is found even if its
    // class isn't the one held here.
    return weaponId == 0 ? nullptr : Weapons::instance()->GetWeapon(weaponId);
}

WeaponEntity* WeaponContainer::GetFavorite() const {
    // Among equals the first wins, so while no weapon has been used this gives the first in the
    // list.
    const auto most = std::ranges::max_element(weapons_, {}, &WeaponEntity::useCount);
    return most == weapons_.end() ? nullptr : most->get();
}

std::vector<WeaponState> WeaponContainer::GetStatesOfBoughtWeapons() const {
    std::vector<WeaponState> states;
    for (const Ref<WeaponEntity>& weapon : weapons_) {
        // Weapons that aren't bought get no entry, and UpdateStates leaves a weapon without an
        // entry as it is.
        if (weapon->isBought()) states.push_back(weapon->GetState());
    }
    return states;
}

void WeaponContainer::UpdateStates(std::span<const WeaponState> states) {
    for (const WeaponState& state : states) {
        if (WeaponEntity* weapon = GetWeapon(state.id())) weapon->UpdateState(state);
    }
}

int WeaponContainer::numberOfUnlockedWeapons() const {
    return static_cast<int>(std::ranges::count_if(weapons_, &WeaponEntity::isBought));
}

int WeaponContainer::numberOfUpgrades() const {
    int sum = 0;
    for (const Ref<WeaponEntity>& weapon : weapons_) sum += weapon->upgrade().levelCount();
    return sum;
}

int WeaponContainer::numberOfUnlockedUpgrades() const {
    int sum = 0;
    // Adds up the levels reached, whereas numberOfUpgrades adds up all levels there are; both
    // include weapons that aren't bought.
    for (const Ref<WeaponEntity>& weapon : weapons_) sum += weapon->upgrade().currentLevel();
    return sum;
}

} // namespace Olvex::Game
