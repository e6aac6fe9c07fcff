// A weapon that can be picked up.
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

// On the ground it has its colliders, its pick-up volume and its pool's timer. In an inventory it has none of them;
// its weapon belongs to the holder then, and its bullets spare him.
class WeaponItem : public Managers::InventoryItem {
public:
    Engine::Ref<Engine::Object> trigger;        // the volume in which it is picked up; may be none
    Engine::Ref<Engine::Object> leftHandTarget; // for the holder's pose
    Engine::Ref<Engine::Object> rightHandTarget;

    Weapon* weapon() const { return weapon_.get(); } // of the same object, or none

    void EnableCache(bool enable); // the object's CacheLifeTime, if it has one
    void SetWeaponOwner();         // to the object of the inventory
    void ResetWeaponOwner();       // unless it is somebody else by now

protected:
    void GetReferences() override;

    void AddAmmo(InventoryItem& sameItem) override;
    void Equip() override;
    void Disarm() override;
    void Pickup() override;
    void Drop() override;

private:
    Engine::Object* holder() const; // none on the ground
    void SetTangible(bool tangible);
    void SpareHolder(bool spare);

    Engine::Ref<Weapon> weapon_;
    Engine::Ref<Modules::DelayRender> delayRender_;
    Engine::Ref<Engine::Renderer> renderer_;
    std::vector<Engine::Ref<Engine::Collider>> colliders_;
};

} // namespace Olvex::Framework::Weapons
