/*
 * Works out the common limits of a class by going once through its weapons.
 */
#include "game/database/equipment/WeaponClass.h"

namespace Olvex::Game {

void WeaponClass::Started() {
    for (const Engine::Ref<WeaponEntity>& weapon : *this) {
        // The fields start at the opposite extremes, so the first weapon replaces them. Attacks of
        // 20 to 50 and 10 to 40 give 10 and 50.
        minAttack_ = std::min(minAttack_, weapon->minAttack());
        maxAttack_ = std::max(maxAttack_, weapon->maxAttack());
        maxPower_ = std::max(maxPower_, weapon->maxPower());
        maxAmmo_ = std::max(maxAmmo_, weapon->maxAmmo());
        maxMagazine_ = std::max(maxMagazine_, weapon->maxMagazine());
        maxDamage_ = std::max(maxDamage_, weapon->maxDamage());
        minReload_ = std::min(minReload_, weapon->minReload());
        maxReload_ = std::max(maxReload_, weapon->maxReload());
    }
}

} // namespace Olvex::Game
