/*
 * Finds weapons by class, type or rank, and links the player's record to the catalogue. The record
 * holds one weapon id for each class; SlotOf gives access to that id, and GetEquippedWeapon turns
 * it into a weapon, repairing the record when the id does not fit. Damage is a type's factor times
 * the attack, cut to tenths. Created has to run before classes can be found.
 */
#include "game/database/equipment/Weapons.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/database/GameDatabase.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::Ref;

namespace {

// SlotOf uses the value of the class as index, so the order here must stay that of
// WeaponClassType.
constexpr Saved<uint8_t> UserData::* Slots[] = {&UserData::primaryWeapon, &UserData::specialWeapon,
                                                &UserData::explosiveWeapon, &UserData::handGunWeapon}; // by class

template <class T, class Condition>
T* FindFirst(const std::vector<Ref<T>>& list, const Condition& condition) {
    const auto found = std::ranges::find_if(list, [&](const Ref<T>& each) { return condition(*each); });
    return found == list.end() ? nullptr : found->get();
}

} // namespace

void Weapons::Created() {
    WeaponContainer::Created();
    Claim(*this);
    for (WeaponClass* each : object().FindAllBelow<WeaponClass>()) classes_.push_back(each);
}

void Weapons::ValuesEdited() {
    for (WeaponFactor& factor : factors) factor.name = NameOf(factor.type);
}

// ---- Finding ----

WeaponClass* Weapons::GetClass(WeaponClassType classType) const {
    return FindFirst(classes_, [=](const WeaponClass& each) { return each.type == classType; });
}

WeaponEntity* Weapons::GetFirstWeapon(WeaponClassType classType) const {
    return FindFirst(weapons(), [=](const WeaponEntity& each) { return each.weaponClass().type == classType; });
}

WeaponEntity* Weapons::GetFirstWeapon(WeaponType weaponType) const {
    return FindFirst(weapons(), [=](const WeaponEntity& each) { return each.type == weaponType; });
}

std::vector<WeaponEntity*> Weapons::GetUnlockedByRank(int rank) const {
    std::vector<WeaponEntity*> opened;
    for (const Ref<WeaponEntity>& weapon : weapons()) {
        // Equality, not "at most": weapons opened by earlier ranks are left out.
        if (weapon->realUnlockRank() == rank) opened.push_back(weapon.get());
    }
    return opened;
}

std::vector<WeaponEntity*> Weapons::GetUnlockedByRank() const {
    return GetUnlockedByRank(GameDatabase::instance()->rank());
}

WeaponEntity* Weapons::GetMostImportantWeapon() {
    // The upgrade sits on a child of the weapon's object, hence the search upwards.
    if (const auto* upgrade = WeaponUpgrades.FirstIfDue()) return upgrade->object().FindAbove<WeaponEntity>();
    for (WeaponEntity* weapon : Ref(instance())->GetUnlockedByRank()) {
        // Only weapons of the present rank are looked at, so unread news from an earlier rank is
        // not returned here.
        if (weapon->actionCount() > 0) return weapon;
    }
    return nullptr;
}

// ---- Equipped ----

Saved<uint8_t>* Weapons::SlotOf(UserData& player, WeaponClassType classType) {
    // A negative value becomes a huge index in the unsigned type, so the one comparison below
    // rejects it too.
    const auto index = static_cast<size_t>(classType);
    return index < std::size(Slots) ? &(player.*Slots[index]) : nullptr;
}

// Although const, this can write to the player's record. An id that is unknown, or that belongs to
// a weapon of another class, is replaced by the first weapon of the class. If the class has no
// weapon, the record stays as it was and the result is null.
WeaponEntity* Weapons::GetEquippedWeapon(WeaponClassType classType) const {
    Saved<uint8_t>* slot = SlotOf(*SaveGame::profile().player(), classType);
    if (!slot) return nullptr;
    WeaponEntity* weapon = GetWeapon((*slot)());
    if (weapon && weapon->weaponClass().type == classType) return weapon;
    weapon = GetFirstWeapon(classType);
    if (weapon) *slot = weapon->weaponId;
    return weapon;
}

WeaponEntity& Weapons::Equipped(WeaponClassType classType) const {
    WeaponEntity* weapon = GetEquippedWeapon(classType);
    if (!weapon) throw Engine::InvalidOperation("a class has no weapon for the player");
    return *weapon;
}

int Weapons::currentPower() const {
    const UserData& player = *SaveGame::profile().player();
    int sum = 0;
    for (const auto slot : Slots) {
        // Reads the ids directly, without the repair in GetEquippedWeapon: an id that matches no
        // weapon adds nothing to the sum.
        if (const WeaponEntity* weapon = GetWeapon((player.*slot)())) sum += weapon->currentPower();
    }
    return sum;
}

// ---- Damage ----

const Weapons::WeaponFactor* Weapons::GetFactor(WeaponType weaponType) const {
    const auto found = std::ranges::find(factors, weaponType, &WeaponFactor::type);
    return found == factors.end() ? nullptr : &*found;
}

float Weapons::GetDamage(WeaponType weaponType, float attack) const {
    if (const WeaponFactor* factor = GetFactor(weaponType)) return GetDamage(factor->attackDamageFactor, attack);
    Engine::Log::Warning(Engine::NumberText::Format("Weapon factor for type {0} not defined", NameOf(weaponType)));
    return 0;
}

// Subtracts the remainder: for 2.57 it is about 0.07, which leaves 2.5. The remainder has the sign
// of the value, so negative values are cut towards zero.
float Weapons::CutToTenths(float value) { return value - std::fmod(value, 0.1f); }

} // namespace Olvex::Game
