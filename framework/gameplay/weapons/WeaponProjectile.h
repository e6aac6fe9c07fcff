// One of the things that a weapon can fire, with its ammunition.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Ref.h"
#include "engine/math/Quaternion.h"
#include "engine/objects/LayerMask.h"
#include "framework/core/battle/HitEventArgs.h"

namespace Olvex::Framework::Dynamics {
class ExplosionParams;
}

namespace Olvex::Framework::Weapons {

class WeaponDamageTrigger;
class WeaponFlame;

enum class ProjectileType : int32_t {
    StraightLine, // the bullet finds its target by touching it
    Raycast,      // by a ray
    Curve,        // it is thrown
    Flame,        // no bullets: a volume hurts what is in it
};

// How a thrown bullet is turned when it sets off.
enum class InitialCurveProjectileRotation : int32_t {
    Identity,
    Forward,        // along the muzzle
    AbsoluteCustom, // by `rotation`
    RelativeCustom, // like the weapon, then by `rotation`
};

struct CurveProjectileParams {
    float throwAngle = 45; // degrees above the ground
    float torque = 0;
    InitialCurveProjectileRotation initialRotation = InitialCurveProjectileRotation::Identity;
    Engine::Quaternion rotation;

    float sin2ThrowAngle() const { return std::sin(2 * throwAngle * Engine::Math::RadiansPerDegree); }
    float tangentThrowAngle() const { return std::tan(throwAngle * Engine::Math::RadiansPerDegree); }
};

// A slot of a weapon.
class WeaponProjectile {
public:
    std::string name;
    ProjectileType type = ProjectileType::StraightLine;
    Engine::Ref<Engine::Object> spawnPoint;   // the muzzle, which looks along its z axis
    Engine::Ref<Engine::Object> bulletPrefab; // a template
    float initialSpeed = 30;                  // metres a second
    float range = 50;
    float accuracy = 1;     // the chance that a shot is not spread
    Engine::Vector2 spread; // at most: degrees of pitch and yaw; for a curve shot metres along x and z
    CurveProjectileParams curveParams;

    // ---- Hits ----

    float instantHitDamage = 20;     // of one bullet, or of a flame in each interval
    HitType hitType = HitType::None; // on top of the bullet's own
    PainDegree pain = PainDegree::Small;
    bool inheritWeaponTag = true;                           // bullets take the tag of the weapon
    Engine::LayerMask layerMask{0x0FFF'FFFF};               // what rays hit, and what a flame doesn't get past
    bool hitAtSpawn = false;                                // a ray-cast shot hits at once; its bullet is only seen
    Engine::Ref<Dynamics::ExplosionParams> explosionParams; // none: those on the weapon's object
    Engine::Ref<WeaponDamageTrigger> flameTrigger;
    Engine::Ref<WeaponFlame> flameParticle;

    // ---- Pace, in seconds ----

    int automatic = 0; // shots for each pull of the trigger; 0: for as long as it is held
    float fireInterval = 0;
    float reloadTime = 1;            // with something left in the clip
    float completeReloadTime = 1.2f; // of an empty one
    float equipTime = 0;             // of changing away from this slot

    // ---- Ammunition ----

    int clipSize = 30;
    int maxAmmo = 270;        // clip and spare together
    int defaultAmmo = 200;    // the same, at first
    bool infinitClip = false; // reloading takes nothing from the spare
    bool infinitAmmo = false; // shooting takes nothing from the clip

    int clipAmmo() const { return clipAmmo_; }
    void setClipAmmo(int count);       // no more than the clip holds
    int ammo() const { return ammo_; } // the spare
    void setAmmo(int count);           // no more than the present clip leaves of the maximum
    int totalAmmo() const { return clipAmmo_ + ammo_; }
    float normalizedClipAmmo() const; // 0 to 1
    void setNormalizedClipAmmo(float share);
    bool isInfinite() const { return infinitClip || infinitAmmo; }

    WeaponProjectile Clone() const; // all but the accuracy

private:
    int clipAmmo_ = 0;
    int ammo_ = 0;
};

} // namespace Olvex::Framework::Weapons
