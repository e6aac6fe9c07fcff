// A branch of the catalogue with weapons below it: all of them, or those of one class.
#pragma once

#include <span>
#include <vector>

#include "game/database/equipment/WeaponEntity.h"

namespace Olvex::Game {

class EntityCurves;
enum class WeaponNames : uint8_t;

// Weapons that only the computer's commanders carry are found by their ids, and all other operations ignore them.
class WeaponContainer : public Entity {
public:
    using List = std::vector<Engine::Ref<WeaponEntity>>;

    // In the order of their objects in the catalogue.
    const List& weapons() const { return weapons_; }
    const List& aiWeapons() const { return aiWeapons_; }
    List::const_iterator begin() const { return weapons_.begin(); }
    List::const_iterator end() const { return weapons_.end(); }

    EntityCurves& curves() const; // the nearest, on its own object or above it

    // These return none if there is no such weapon.
    WeaponEntity* GetWeapon(uint8_t weaponId) const;
    WeaponEntity* GetWeapon(WeaponNames name) const { return GetWeapon(static_cast<uint8_t>(name)); }
    WeaponEntity* GetDefaultWeapon(WeaponClassType classType) const;
    WeaponEntity* GetFavorite() const; // the one used most

    static uint8_t DefaultWeaponId(WeaponClassType classType); // 0 for an unknown class

    std::vector<WeaponState> GetStatesOfBoughtWeapons() const;
    void UpdateStates(std::span<const WeaponState> states); // skips those of unknown weapons

    int numberOfWeapons() const { return static_cast<int>(weapons_.size()); }
    int numberOfUnlockedWeapons() const;  // bought
    int numberOfUpgrades() const;         // of all weapons together
    int numberOfUnlockedUpgrades() const; // levels that the player has reached

    void Created() override;

private:
    void FindWeapons() const;

    mutable List weapons_;
    mutable List aiWeapons_;
    mutable Engine::Ref<EntityCurves> curves_;
};

} // namespace Olvex::Game
