// A weapon: its ammunition, rate of fire and shots.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Transient.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/gameplay/weapons/WeaponProjectile.h"

namespace Olvex::Framework::Weapons {

class Bullet;
class StraightLineBullet;
class WeaponSoundBase;

enum class WeaponState : int32_t {
    Ready,
    Refill, // the pause between two shots
    Reloading,
    ChangeProjectile,
    Busy, // after SetBusy
};

struct WeaponShootEventArgs {
    int projectile = 0; // the index of the slot
    int consumedAmmo = 0;
};

struct WeaponReloadEventArgs {
    bool isComplete = false; // whether the clip was empty
};

struct WeaponChangeProjectileEventArgs {
    int previousProjectileIndex = 0;
    int newProjectileIndex = 0;
};

// The holder pulls the trigger and requests reloads or other slots. The weapon carries requests out in the next physics
// step in which it is ready, and shoots at most once a step. Muzzle flashes, sounds and aiming aids are components of
// their own that handle its events. The weapon's tag is its side: bullets with a trigger collider don't hit objects
// with the same tag.
class Weapon : public DynamicBehaviour {
public:
    enum class BulletDirectType : int32_t {
        DirectToTarget,
        SpawnDirection,   // along the muzzle, even if there is a target
        DirectToTargetXZ, // horizontally towards the target, vertically along the muzzle
    };
    using Bullets = std::vector<Engine::Ref<Bullet>>; // an entry is none if the spawned object has no suitable Bullet

    std::vector<WeaponProjectile> projectiles; // the slots; at least one
    HitSource source = HitSource::None;        // the source of all its hits
    bool canThrow = false;                     // only for the holder to read
    bool autoReload = true;                    // when the clip is empty
    bool autoStopFire = true;                  // after a burst; false: the next burst must wait for a call of StopFire
    bool ignoreTimeScale = false;              // slow motion slows neither its fire nor its bullets with bodies
    float damageFactor = 1;                    // for bullets; flames ignore it
    BulletDirectType directBullets = BulletDirectType::DirectToTarget;
    bool throwCurveProjectiles = true;         // false: they drop from the muzzle
    bool throwCurveProjectilesOnTarget = true; // false: with the slot's speed, where the muzzle points

    // Set by its holder.
    Engine::Ref<Engine::Object> owner; // the hitter in all its hits
    Engine::Ref<Engine::Tracked> userData;
    std::optional<Engine::Vector3> target;

    Engine::Event<Weapon&> fireStarted;
    Engine::Event<Weapon&> fireStoped;
    Engine::Event<Weapon&, const WeaponShootEventArgs&> shoot; // the bullets are spawned and the ammunition is taken
    Engine::Event<> empty;                                     // in each step of trying to shoot without ammunition
    Engine::Event<Weapon&, const WeaponReloadEventArgs&> reload;
    Engine::Event<Weapon&> reloadCompleted;
    Engine::Event<Weapon&> reloadCancel;
    Engine::Event<Weapon&, const WeaponChangeProjectileEventArgs&> projectileChanged; // before the selection changes

    WeaponState state() const { return state_; }
    bool isReloading() const { return state_ == WeaponState::Reloading; }
    float busyProgress() const { return busyWatch_.percent(); } // 0 to 1; 0 while it is ready
    void SetBusy(float seconds);                                // starts at the next step in which the weapon is ready
    WeaponSoundBase* sound() const { return sound_.get(); }     // on the same object, or none

    // ---- The trigger ----

    bool isFiring() const { return isFiring_; } // stays true during reloads and changes of slot
    virtual bool canFire() const;
    virtual bool isShootDelayed() const { return false; } // true delays the next shot
    virtual void StartFire();                             // has an effect only while the weapon is ready
    virtual void StopFire();                              // a burst that has begun is finished first
    void ForceStopFire();                                 // also interrupts a burst

    // ---- Slots and ammunition ----

    WeaponProjectile& selectedProjectile() { return projectiles.at(static_cast<size_t>(selectedIndex_)); }
    const WeaponProjectile& selectedProjectile() const { return projectiles.at(static_cast<size_t>(selectedIndex_)); }
    int selectedProjectileIndex() const { return selectedIndex_; }
    void ChangeProjectile(int index); // ignores an index without a slot
    void ChangeProjectile(std::string_view name);

    virtual bool hasAmmo() const;
    virtual int AddAmmo(int projectileIndex, int amount); // adds to the spare; returns how much was added
    virtual int ConsumeAmmo() { return 1; }               // the ammunition for one shot, and its number of bullets
    bool RequestReload();                                 // false if the clip is full or there is no spare
    void CancelReload();
    void ReloadAtOnce();

    // ---- Shots ----

    virtual Engine::Vector3 spawnPosition() const;
    virtual Engine::Vector3 spawnDirection() const;

    // These shoot without using the trigger or ammunition, and without raising events.
    void ShootBulletsInstantly(int count);
    void ShootBullets(int count, Bullets& shot); // adds bullets to `shot`; the caller must call PrepareBullet for each
    virtual void PrepareBullet(Bullet* bullet);  // sets the bullet's shooter and starts its flight

    // Colliders that bullets with bodies don't touch: those of the holder.
    void AddIgnoreCollider(Engine::Collider& collider);
    bool RemoveIgnoreCollider(const Engine::Collider& collider); // whether it was in the list
    void ClearIgnoreColliders() { ignoreColliders_.clear(); }

    // The initial velocity with which a thrown body reaches the target in `time` seconds.
    static Engine::Vector3 CalculateBestThrowSpeed(const Engine::Vector3& origin, const Engine::Vector3& target,
                                                   float time);

    void Created() override;
    void Enabled() override;
    void PhysicsStep() override;

protected:
    void GetReferences() override;

    // Each of these raises its event.
    virtual void OnFireStarted() { fireStarted(*this); }
    virtual void OnFireStoped() { fireStoped(*this); }
    virtual void OnShoot(); // shoots, then raises its event
    virtual void OnEmpty() { empty(); }
    virtual void OnReload(bool isComplete) { reload(*this, {isComplete}); }
    virtual void OnReloadCompleted(); // fills the clip, then raises its event
    virtual void OnReloadCancel() { reloadCancel(*this); }
    virtual void OnProjectileChanged(int previous, int next) { projectileChanged(*this, {previous, next}); }

    virtual void ShootStraightLineBullets(int count, Bullets& shot);
    virtual void ShootRaycastBullets(int count, Bullets& shot);
    virtual void ShootCurveBullets(int count, Bullets& shot);
    virtual Engine::Vector2 GetSpread(const Engine::Vector2& spread); // for straight-line shots
    virtual Engine::Vector3 GetCurveTargetSpread(const Engine::Vector2& spread, int bulletIndex);

private:
    // Defined in Weapon.cpp.
    void InternalUpdate();
    void BeginBusy(WeaponState state, float seconds);
    void EndBusy();
    void BeginReload();
    void FireStep();
    void ReloadEmptyClip();
    bool hasSpare() const;
    void SetFiring(bool firing);
    void UpdateFlame();
    void Ignite(const WeaponProjectile& slot);

    // Defined in WeaponShots.cpp.
    struct Launch {
        Engine::Vector3 direction;
        float speed;
    };
    Engine::Vector3 GetBulletDirection() const;
    Engine::Quaternion GetCurveRotation() const;
    Launch GetCurveLaunch(int bulletIndex);
    bool DrawSpreadTest() const;
    Engine::Object* SpawnBullet(const Engine::Quaternion& rotation);
    void Load(Bullet& bullet, const Engine::Vector3& direction) const;
    void HitAtSpawn(StraightLineBullet& bullet);
    void IgnoreBulletColliders(Engine::Collider* bulletCollider);

    WeaponState state_ = WeaponState::Ready;
    TimeWatch busyWatch_; // enabled in all states except Ready
    int selectedIndex_ = 0;

    bool isFiring_ = false;
    bool stopFireCommand_ = true;    // StopFire was called since the last StartFire
    int shootCount_ = 0;             // shots in this burst
    std::optional<int> burningSlot_; // the slot whose flame is on

    // Requests that wait until the weapon is ready, in the order of their priority.
    bool requestReload_ = false;
    float requestBusy_ = 0;
    int requestedIndex_ = 0;

    Engine::Ref<WeaponSoundBase> sound_;
    Engine::Ref<Engine::Collider> collider_;
    std::vector<Engine::Ref<Engine::Collider>> ignoreColliders_;
    Engine::Transient<Bullets> lastShot_; // kept to use its memory again
};

} // namespace Olvex::Framework::Weapons
