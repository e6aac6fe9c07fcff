/*
 * Brings a machine's gun back to its built state at the start of each life, and offers a full stop
 * and the aiming error. The first Rearm copies the slots to the gun's object, and later ones put
 * that copy back.
 */
#include "game/battle/ai/BuiltInGun.h"

#include "engine/objects/Object.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "game/battle/actors/units/UnitActor.h"

namespace Olvex::Game {

using namespace Framework;

namespace {

// Keeps the gun's slots as they were built. Added to the gun's object in its first life.
struct BuiltSlots : Engine::Component {
    std::vector<Weapons::WeaponProjectile> slots;
};

} // namespace

void BuiltInGun::Rearm(Weapon& gun, UnitActor& unit, int slot) {
    Silence(gun);
    gun.CancelReload();
    gun.target.reset();
    if (const auto* built = gun.Find<BuiltSlots>()) {
        gun.projectiles = built->slots;
    } else {
        gun.object().Add<BuiltSlots>().slots = gun.projectiles;
    }
    // Comes after the copy is stored, so that this life's changes don't get into it.
    unit.ConfigWeapon(&gun, slot);
}

void BuiltInGun::Silence(Weapon& gun) {
    gun.StopFire();
    gun.ForceStopFire();
}

float BuiltInGun::AngleOff(const Weapon& gun, const Engine::Vector3& point) {
    const float wanted = MathHelper::HorizontalAngle(point - gun.spawnPosition());
    // Headings of 350 and 10 differ by 340, which wraps to -20 and gives 20.
    return std::abs(MathHelper::ClampAngle180(MathHelper::HorizontalAngle(gun.spawnDirection()) - wanted));
}

} // namespace Olvex::Game
