// The orders of a figure on foot.
#pragma once

#include "engine/base/Event.h"
#include "framework/core/values/Smoothing.h"
#include "game/battle/actors/covers/Posture.h"
#include "game/battle/actors/inputs/ActorInput.h"
#include "game/database/equipment/WeaponType.h"

namespace Olvex::Framework {
class Health;
}

namespace Olvex::Game {

class Cover;
class GameWeapon;
class WalkerInventory;

// A dead figure takes no orders but for its weapon, its pause and its posture.
class WalkerInput : public ActorInput {
public:
    Engine::Ref<Engine::Object> aimTarget; // where the body aims: at the target, or above it for a lobbed shot

    Engine::Event<bool> wpLaser;
    Engine::Event<WeaponClassType> weaponChanged;
    Engine::Event<bool> pause;

    // ---- Moving ----
    Cover* changeCover() const; // the cover to go to, or none
    void setChangeCover(Cover* cover);
    bool runMode() const { return runMode_.value; } // else it walks
    void setRunMode(bool run);
    bool isPaused() const { return isPaused_.value; } // it holds still
    void setIsPaused(bool paused);
    Posture forcePosture() const { return forcePosture_.value; } // Unknown: that of its cover
    void setForcePosture(Posture posture);

    // ---- Aiming ----
    bool isAim() const { return isAim_.value; }
    void setIsAim(bool aim); // a commander needs ammunition for it
    Engine::Vector3 target() const { return target_.value; }
    void setTarget(const Engine::Vector3& point);
    Engine::Vector3 aimDirection() const { return aimDirection_.value; }
    void setAimDirection(const Engine::Vector3& direction);
    float aimH() const { return aimH_.value; } // degrees to the right of where its cover faces
    void setAimH(float degrees);
    float aimV() const { return aimV_.value; }
    void setAimV(float degrees);
    int zoomLevel() const { return zoomLevel_; } // from 2 on through the scope; it is never sent
    void setZoomLevel(int level);

    // ---- The weapon ----
    bool isFiring() const { return isFiring_.value; }
    void setIsFiring(bool firing);
    int bursts() const { return bursts_; }           // how often it has begun to fire; the same on both devices
    float fireElapsedTime() const;                   // seconds since it began to fire; 0 again after 10
    bool reload() const { return reload_.isActive; } // asked for and not yet begun
    void setReload(bool reload);
    bool weaponLaser() const { return weaponLaser_.value; }
    void setWeaponLaser(bool on);
    WeaponClassType selectedWeapon() const { return selectedWeapon_.value; }
    void setSelectedWeapon(WeaponClassType type);

    void ResetParams() override;

    void Created() override;
    void Enabled() override;
    void FrameStep() override;

protected:
    const OrderTable& orderTable() const override;

private:
    bool isDead() const;
    void OnDie(Engine::Tracked*) { ResetParams(); }
    float LiftFor(const GameWeapon& weapon) const;

    Engine::Ref<Framework::Health> health_;
    Engine::Ref<WalkerInventory> inventory_;
    bool needsAmmoToAim_ = false;

    PropertyChange<Engine::Ref<Cover>> changeCover_;
    PropertyChange<bool> runMode_;
    PropertyChange<bool> isPaused_;
    PropertyChange<Posture> forcePosture_;

    PropertyChange<bool> isAim_;
    PropertyChange<Engine::Vector3> target_;
    PropertyChange<Engine::Vector3> aimDirection_;
    PropertyChange<float> aimH_;
    PropertyChange<float> aimV_;
    int zoomLevel_ = 0;
    Framework::LerpSmoothing lift_; // metres

    PropertyChange<bool> isFiring_;
    int bursts_ = 0; // since it was enabled
    Framework::TimeWatch firingWatch_;
    Trigger reload_;
    PropertyChange<bool> weaponLaser_;
    PropertyChange<WeaponClassType> selectedWeapon_;
};

} // namespace Olvex::Game
