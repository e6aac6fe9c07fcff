// A gun: its ammunition, its pace and its shots.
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
    Refill, // between two shots
    Reloading,
    ChangeProjectile,
    Busy, // by SetBusy
};

struct WeaponShootEventArgs {
    int projectile = 0; // the slot
    int consumedAmmo = 0;
};

struct WeaponReloadEventArgs {
    bool isComplete = false; // the clip was empty
};

struct WeaponChangeProjectileEventArgs {
    int previousProjectileIndex = 0;
    int newProjectileIndex = 0;
};

// Its holder pulls the trigger and asks for reloads and other slots; the weapon acts on that in the next physics step
// in which it is ready, with at most one shot a step. Flashes, sounds and aiming aids are components of their own that
// listen to its events. Its tag is its side: its bullets spare what has the same.
class Weapon : public DynamicBehaviour {
public:
    enum class BulletDirectType : int32_t {
        DirectToTarget,
        SpawnDirection,   // along the muzzle, wherever the target is
        DirectToTargetXZ, // towards the target, but as steep as the muzzle
    };
    using Bullets = std::vector<Engine::Ref<Bullet>>; // none for an object that has no bullet of the right kind

    std::vector<WeaponProjectile> projectiles; // at least one
    HitSource source = HitSource::None;        // to whom its hits are put down
    bool canThrow = false;                     // for its holder to read
    bool autoReload = true;                    // an empty clip
    bool autoStopFire = true;                  // after a burst; else the next one waits for StopFire
    bool ignoreTimeScale = false;              // slow motion slows neither its pace nor bullets with bodies
    float damageFactor = 1;                    // of bullets, not of flames
    BulletDirectType directBullets = BulletDirectType::DirectToTarget;
    bool throwCurveProjectiles = true;         // else they drop from the muzzle
    bool throwCurveProjectilesOnTarget = true; // else at the slot's speed, the way the muzzle looks

    // Set by its holder.
    Engine::Ref<Engine::Object> owner; // the hitter of its hits
    Engine::Ref<Engine::Tracked> userData;
    std::optional<Engine::Vector3> target;

    Engine::Event<Weapon&> fireStarted;
    Engine::Event<Weapon&> fireStoped;
    Engine::Event<Weapon&, const WeaponShootEventArgs&> shoot; // the clip is lower and the bullets are out
    Engine::Event<> empty;                                     // at each step in which it fires with nothing left
    Engine::Event<Weapon&, const WeaponReloadEventArgs&> reload;
    Engine::Event<Weapon&> reloadCompleted;
    Engine::Event<Weapon&> reloadCancel;
    Engine::Event<Weapon&, const WeaponChangeProjectileEventArgs&> projectileChanged; // the old slot is still selected

    WeaponState state() const { return state_; }
    bool isReloading() const { return state_ == WeaponState::Reloading; }
    float busyProgress() const { return busyWatch_.percent(); } // 0 to 1; 0 while it is ready
    void SetBusy(float seconds);                                // from the next step in which it is ready
    WeaponSoundBase* sound() const { return sound_.get(); }     // of the same object, or none

    // ---- The trigger ----

    bool isFiring() const { return isFiring_; } // goes on through a reload or a change of slot
    virtual bool canFire() const;
    virtual bool isShootDelayed() const { return false; } // holds the next shot back
    virtual void StartFire();                             // only while it is ready
    virtual void StopFire();                              // a burst is finished first
    void ForceStopFire();                                 // it is not

    // ---- Slots and ammunition ----

    WeaponProjectile& selectedProjectile() { return projectiles.at(static_cast<size_t>(selectedIndex_)); }
    const WeaponProjectile& selectedProjectile() const { return projectiles.at(static_cast<size_t>(selectedIndex_)); }
    int selectedProjectileIndex() const { return selectedIndex_; }
    void ChangeProjectile(int index); // nothing happens when there is no such slot
    void ChangeProjectile(std::string_view name);

    virtual bool hasAmmo() const;
    virtual int AddAmmo(int projectileIndex, int amount); // to the spare; how much of it fitted
    virtual int ConsumeAmmo() { return 1; }               // what a shot takes, and how many bullets it makes
    bool RequestReload();                                 // false with a full clip, or with nothing to fill it
    void CancelReload();

    // ---- Shots ----

    virtual Engine::Vector3 spawnPosition() const;
    virtual Engine::Vector3 spawnDirection() const;

    // Past the trigger: they take no ammunition and raise nothing.
    void ShootBulletsInstantly(int count);
    void ShootBullets(int count, Bullets& shot); // adds them to the list, for the caller to prepare
    virtual void PrepareBullet(Bullet* bullet);  // tells it who shot it and sends it off

    // What bullets with bodies pass through: the holder.
    void AddIgnoreCollider(Engine::Collider& collider);
    bool RemoveIgnoreCollider(const Engine::Collider& collider); // whether it was there
    void ClearIgnoreColliders() { ignoreColliders_.clear(); }

    // The velocity with which a body falls onto the target after so many seconds.
    static Engine::Vector3 CalculateBestThrowSpeed(const Engine::Vector3& origin, const Engine::Vector3& target,
                                                   float time);

    void Created() override;
    void Enabled() override;
    void PhysicsStep() override;

protected:
    void GetReferences() override;

    // Each raises its event.
    virtual void OnFireStarted() { fireStarted(*this); }
    virtual void OnFireStoped() { fireStoped(*this); }
    virtual void OnShoot(); // after it has shot
    virtual void OnEmpty() { empty(); }
    virtual void OnReload(bool isComplete) { reload(*this, {isComplete}); }
    virtual void OnReloadCompleted(); // after it has filled the clip
    virtual void OnReloadCancel() { reloadCancel(*this); }
    virtual void OnProjectileChanged(int previous, int next) { projectileChanged(*this, {previous, next}); }

    virtual void ShootStraightLineBullets(int count, Bullets& shot);
    virtual void ShootRaycastBullets(int count, Bullets& shot);
    virtual void ShootCurveBullets(int count, Bullets& shot);
    virtual Engine::Vector2 GetSpread(const Engine::Vector2& spread); // of a straight-line shot
    virtual Engine::Vector3 GetCurveTargetSpread(const Engine::Vector2& spread, int bulletIndex);

private:
    // Weapon.cpp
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

    // WeaponShots.cpp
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
    TimeWatch busyWatch_; // runs in every other state
    int selectedIndex_ = 0;

    bool isFiring_ = false;
    bool stopFireCommand_ = true;    // the trigger has been let go since it was last pulled
    int shootCount_ = 0;             // of this burst
    std::optional<int> burningSlot_; // whose flame is on

    // What waits for the weapon to be ready, the most urgent first.
    bool requestReload_ = false;
    float requestBusy_ = 0;
    int requestedIndex_ = 0;

    Engine::Ref<WeaponSoundBase> sound_;
    Engine::Ref<Engine::Collider> collider_;
    std::vector<Engine::Ref<Engine::Collider>> ignoreColliders_;
    Engine::Transient<Bullets> lastShot_; // used again, so that a shot allocates nothing
};

} // namespace Olvex::Framework::Weapons
