// All weapons of the catalogue, and the four that the player has equipped.
#pragma once

#include "framework/core/Singleton.h"
#include "game/database/equipment/WeaponClass.h"
#include "game/state/StateRecord.h"

namespace Olvex::Game {

class UserData;

class Weapons : public WeaponContainer, public Framework::Singleton<Weapons> {
public:
    struct WeaponFactor {
        std::string name; // the name of the type
        WeaponType type = WeaponType::AssaultRifle;
        float attackDamageFactor = 0;
    };
    std::vector<WeaponFactor> factors;

    // ---- Finding ----

    // These return none if the catalogue has no such class or weapon.
    const std::vector<Engine::Ref<WeaponClass>>& classes() const { return classes_; }
    WeaponClass* GetClass(WeaponClassType classType) const;
    WeaponEntity* GetFirstWeapon(WeaponClassType classType) const;
    WeaponEntity* GetFirstWeapon(WeaponType weaponType) const;

    std::vector<WeaponEntity*> GetUnlockedByRank(int rank) const; // weapons that exactly this rank unlocks
    std::vector<WeaponEntity*> GetUnlockedByRank() const;         // weapons that the player's present rank unlocks
    static WeaponEntity* GetMostImportantWeapon();                // one whose finished upgrade waits, else a new one

    // ---- Equipped ----

    // If the player's record names no weapon of the class, it gets the first one.
    WeaponEntity* GetEquippedWeapon(WeaponClassType classType) const; // none for an unknown class
    WeaponEntity& primary() const { return Equipped(WeaponClassType::Primary); }
    WeaponEntity& special() const { return Equipped(WeaponClassType::Special); }
    WeaponEntity& explosive() const { return Equipped(WeaponClassType::Explosive); }
    WeaponEntity& handGun() const { return Equipped(WeaponClassType::Handgun); }

    int currentPower() const; // of the four weapons in the record

    static Saved<uint8_t>* SlotOf(UserData& player, WeaponClassType classType); // none for an unknown class

    // ---- Damage ----

    const WeaponFactor* GetFactor(WeaponType weaponType) const;
    float GetDamage(WeaponType weaponType, float attack) const; // 0, with a warning, for a type without a factor
    static float GetDamage(float factor, float attack) { return CutToTenths(factor * attack); }
    // Cuts a value to tenths. A whole number of tenths can lose one: 2.5 becomes 2.4. Both devices of a battle
    // calculate so.
    static float CutToTenths(float value);

    void Created() override;
    void ValuesEdited() override;

private:
    WeaponEntity& Equipped(WeaponClassType classType) const;

    std::vector<Engine::Ref<WeaponClass>> classes_;
};

} // namespace Olvex::Game
