// A weapon in the hands of a commander or a unit.
#pragma once

#include "framework/gameplay/weapons/Weapon.h"
#include "game/database/equipment/PlayerAnimationType.h"
#include "game/database/equipment/WeaponEntity.h"

namespace Engine {
class Renderer;
}

namespace Olvex::Game {

class WalkerInput;
class WeaponAnimatorManager;

// Takes its values from the catalogue, and gives its bullets and blasts the side of its holder.
class GameWeapon : public Framework::Weapons::Weapon {
public:
    PlayerAnimationType animationType = PlayerAnimationType::Rifle;
    Engine::Ref<Engine::Sprite> scope;       // with one, the player's shots start at the camera while he zooms
    Engine::Ref<Engine::Object> laserSight;  // may be none
    Engine::Ref<Engine::Object> curve;       // the arc of a throw; may be none
    bool fireByAnimation = false;            // an event of the holder's clip pulls the trigger
    float aimOffsetFactor = 0;               // how far its holder aims above a distant target
    Framework::MinMax aimOffsetRange{8, 30}; // metres over which that grows
    float overrideFireSpeed = 0;             // speed of the holder's clip, instead of one that suits the weapon

    Engine::Ref<WeaponEntity> entity; // its entry in the catalogue; none for a unit's weapon
    static WeaponEntity* EntityOf(const Framework::HitEventArgs& hit); // of the weapon that caused the hit, or none

    virtual void Apply(const WeaponEntity::WeaponInfo& info, bool isPlayerWeapon); // sets the values of its first slot
    const WeaponEntity::WeaponInfo& info() const { return info_; }
    bool isPlayerWeapon() const { return isPlayerWeapon_; }

    WeaponAnimatorManager* animatorManager() const { return animatorManager_.get(); }   // or none
    bool firesSingleShots() const { return selectedProjectile().fireInterval > 0.25f; } // slow enough to see each shot
    void SetVisible(bool visible); // all that is drawn of it and below it
    void EnableLaser(bool enable);

    Engine::Vector3 spawnPosition() const override;
    Engine::Vector3 spawnDirection() const override;
    void PrepareBullet(Framework::Weapons::Bullet* bullet) override;

    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    const WalkerInput* scopeInput() const; // of the player, while he looks through this weapon's scope; else none

    Engine::Ref<WeaponAnimatorManager> animatorManager_;
    std::vector<Engine::Ref<Engine::Renderer>> renderers_; // found when it is first shown or hidden
    WeaponEntity::WeaponInfo info_;
    bool isPlayerWeapon_ = false;
};

} // namespace Olvex::Game
