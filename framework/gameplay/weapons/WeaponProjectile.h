// A slot of a weapon: one kind of projectile with its ammunition.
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
    StraightLine, // bullets that hit with their collider
    Raycast,      // bullets that hit with rays
    Curve,        // bullets that are thrown in an arc
    Flame,        // no bullets: damages everything inside a volume
};

// The rotation of a thrown bullet at the start.
enum class InitialCurveProjectileRotation : int32_t {
    Identity,
    Forward,        // along the muzzle
    AbsoluteCustom, // `rotation` in world space
    RelativeCustom, // `rotation`, relative to the weapon's
};

struct CurveProjectileParams {
    float throwAngle = 45; // degrees above the ground
    float torque = 0;
    InitialCurveProjectileRotation initialRotation = InitialCurveProjectileRotation::Identity;
    Engine::Quaternion rotation;

    float sin2ThrowAngle() const { return std::sin(2 * throwAngle * Engine::Math::RadiansPerDegree); }
    float tangentThrowAngle() const { return std::tan(throwAngle * Engine::Math::RadiansPerDegree); }
};

class WeaponProjectile {
public:
    std::string name;
    ProjectileType type = ProjectileType::StraightLine;
    Engine::Ref<Engine::Object> spawnPoint;   // the muzzle; its forward axis is the direction of fire
    Engine::Ref<Engine::Object> bulletPrefab; // a template
    float initialSpeed = 30;                  // metres a second
    float range = 50;
    float accuracy = 1;     // the probability that a shot has no spread
    Engine::Vector2 spread; // the largest spread: degrees of pitch and yaw, or for thrown bullets metres along x and z
    CurveProjectileParams curveParams;

    // ---- Hits ----

    float instantHitDamage = 20;     // of one bullet, or of a flame in each interval
    HitType hitType = HitType::None; // added to the bullet's own flags
    PainDegree pain = PainDegree::Small;
    bool inheritWeaponTag = true;                           // bullets get the tag of the weapon
    Engine::LayerMask layerMask{0x0FFF'FFFF};               // what rays hit; for a flame, what gives cover
    bool hitAtSpawn = false;                                // Raycast only: hits at once; the bullet is just for show
    Engine::Ref<Dynamics::ExplosionParams> explosionParams; // none: those on the weapon's object
    Engine::Ref<WeaponDamageTrigger> flameTrigger;
    Engine::Ref<WeaponFlame> flameParticle;

    // ---- Times in seconds ----

    int automatic = 0; // shots in a burst; 0: fires as long as the trigger is held
    float fireInterval = 0;
    float reloadTime = 1;            // if the clip isn't empty
    float completeReloadTime = 1.2f; // if the clip is empty
    float equipTime = 0;             // for changing from this slot to another

    // ---- Ammunition ----

    int clipSize = 30;
    int maxAmmo = 270;        // clip and spare together
    int defaultAmmo = 200;    // clip and spare together at the start
    bool infinitClip = false; // reloading takes nothing from the spare
    bool infinitAmmo = false; // shooting takes nothing from the clip

    int clipAmmo() const { return clipAmmo_; }
    void setClipAmmo(int count);       // limited to 0..clipSize
    int ammo() const { return ammo_; } // the spare ammunition, without the clip
    void setAmmo(int count);           // limited so that clip and spare don't exceed maxAmmo
    int totalAmmo() const { return clipAmmo_ + ammo_; }
    float normalizedClipAmmo() const; // 0 to 1
    void setNormalizedClipAmmo(float share);
    bool isInfinite() const { return infinitClip || infinitAmmo; }

    WeaponProjectile Clone() const; // all fields except the accuracy

private:
    int clipAmmo_ = 0;
    int ammo_ = 0;
};

} // namespace Olvex::Framework::Weapons
