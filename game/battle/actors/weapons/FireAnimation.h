// Tells a figure's animator what the weapon in his hands does.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework::Managers {
class InventoryGroup;
}
namespace Olvex::Framework::Weapons {
class Weapon;
struct WeaponShootEventArgs;
} // namespace Olvex::Framework::Weapons

namespace Olvex::Game {

class GameWeapon;
class WalkerAnimatorManager;
class WalkerLocomotion;

// Units and commanders add it to their own object.
class FireAnimation : public Engine::Component {
public:
    static void AddTo(Engine::Object& figure); // only once, and only to a figure that can hold weapons

    void Created() override;
    void Enabled() override;
    void FrameStep() override;
    void Disabled() override; // lets go of the weapon, which may be another's by the next life

private:
    void ListenTo(GameWeapon* weapon);
    void OnEquipped(Framework::Managers::InventoryGroup&);
    void OnFireStarted(Framework::Weapons::Weapon&);
    void OnFireStoped(Framework::Weapons::Weapon&);
    void OnShoot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs&);
    WalkerAnimatorManager& animator() const;

    Engine::Ref<WalkerLocomotion> walker_;
    Engine::Ref<GameWeapon> weapon_;
    bool checkForDelay_ = false; // the trigger is pulled, and the weapon spins up
};

} // namespace Olvex::Game
