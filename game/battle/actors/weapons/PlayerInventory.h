// The four weapons of a commander.
#pragma once

#include "framework/core/battle/HitEventArgs.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/database/army/PlayerEntity.h"
#include "game/database/equipment/WeaponType.h"

namespace Olvex::Framework::Weapons {
class Weapon;
struct WeaponShootEventArgs;
} // namespace Olvex::Framework::Weapons

namespace Olvex::Game {

class UserData;
class UserInfo;
class WalkerAnimatorManager;
class WeaponEntity;

// Loads the weapons from the commander's record at its start. The figure's clips follow the weapon in his hand.
class PlayerInventory : public WalkerInventory {
public:
    Engine::Ref<Engine::Object> leftProp; // where the left hand holds things

    // These return none for a class without a weapon.
    GameWeapon* GetWeapon(WeaponClassType type) const;
    Framework::Managers::InventoryItem* GetWeaponItem(WeaponClassType type) const;
    static const PlayerEntity::AnimationData* FindAnimationData(PlayerAnimationType type);

    void OnlyPrimaryWeapon() { onlyPrimaryWeapon_ = true; } // to be called before its start
    void LoadWeapons(const UserData& userData, Framework::HitSource source);
    // Loads the weapon at the level that it has in the record. For an unknown id, the default weapon of the class.
    void LoadWeapon(uint8_t weaponId, WeaponClassType classType, Framework::HitSource source, const UserInfo* userInfo);
    void LoadWeapon(const WeaponEntity& weapon, Framework::HitSource source, const UserInfo* userInfo);

    void Created() override;
    void Started() override;

protected:
    void GetReferences() override;
    virtual void ConfigWeapon(GameWeapon&) {} // called for each weapon once its values are set

private:
    void LoadOwnWeapons();
    void Arm(GameWeapon& weapon, WeaponEntity& entity, Framework::HitSource source, const UserInfo* userInfo);
    void HandleShoot(Framework::Weapons::Weapon& sender, const Framework::Weapons::WeaponShootEventArgs& shot);
    void HandleEquippedItemChanged(Framework::Managers::InventoryGroup& group);

    Engine::Ref<WalkerAnimatorManager> animatorManager_;
    bool onlyPrimaryWeapon_ = false;
};

// Weapons that are not in his hand hang on his body: the disarm slots are in the order of the weapon classes.
class PlayerInventoryBackPack : public PlayerInventory {
protected:
    Engine::Object* GetDisarmSlot(const std::vector<Engine::Ref<Engine::Object>>& slots, int selectedSlot,
                                  const Framework::Managers::InventoryItem& item) override;
};

// For the commander of an invasion: the weapon that the invasion names never runs out, and the others have one clip.
class InvaderInventory : public PlayerInventory {
protected:
    void ConfigWeapon(GameWeapon& weapon) override;
};

} // namespace Olvex::Game
