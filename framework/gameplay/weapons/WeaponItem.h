// A weapon that can be picked up and kept in an inventory.
#pragma once

#include <vector>

#include "framework/managers/InventoryItem.h"

namespace Engine {
class Renderer;
}
namespace Olvex::Framework::Modules {
class DelayRender;
}

namespace Olvex::Framework::Weapons {

class Weapon;

// On the ground it has active colliders, a volume for picking it up and a limited lifetime. In an inventory it has none
// of these, its holder owns the weapon, and its bullets don't hit him.
class WeaponItem : public Managers::InventoryItem {
public:
    Engine::Ref<Engine::Object> trigger;        // the volume for picking it up; may be none
    Engine::Ref<Engine::Object> leftHandTarget; // the holder's hands go to these two objects
    Engine::Ref<Engine::Object> rightHandTarget;

    Weapon* weapon() const { return weapon_.get(); } // on the same object, or none

    void EnableCache(bool enable); // enables or disables the object's CacheLifeTime, if it has one
    void SetWeaponOwner();         // makes the inventory's object the owner
    void ResetWeaponOwner();       // has no effect if the weapon has another owner by now

protected:
    void GetReferences() override;

    void AddAmmo(InventoryItem& sameItem) override;
    void Equip() override;
    void Disarm() override;
    void Pickup() override;
    void Drop() override;

private:
    Engine::Object* holder() const; // the inventory's object; none on the ground
    void SetTangible(bool tangible);
    void SpareHolder(bool spare);

    Engine::Ref<Weapon> weapon_;
    Engine::Ref<Modules::DelayRender> delayRender_;
    Engine::Ref<Engine::Renderer> renderer_;
    std::vector<Engine::Ref<Engine::Collider>> colliders_;
};

} // namespace Olvex::Framework::Weapons
