// Moving parts of a weapon, such as its magazine. Each component belongs on the weapon's object.
#pragma once

#include "engine/picture/renderers/Renderer.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/gameplay/weapons/WeaponItem.h"

namespace Olvex::Game {

class PlayerInventory;

// At a reload the magazine drops out, and a moment later a new one is in.
class WeaponReloadMagazine : public Engine::Component {
public:
    Engine::Ref<Engine::Object> clipPrefab;          // a template of what drops; may be none
    Engine::Ref<Engine::Renderer> clipRenderer;      // draws the magazine in the weapon
    float delayRender = 0.5f;                        // seconds until the new one is seen
    bool disableOnShoot = false;                     // the magazine is a rocket, which is gone after the shot
    std::vector<Engine::Ref<Engine::Renderer>> lods; // the renderers of its other levels of detail

    void Started() override;

private:
    void HandleReload(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponReloadEventArgs&);
    void HandleShoot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs&) { Show(false); }
    Engine::Routine Change();
    void DropOut();
    void Show(bool shown) const;

    Framework::TimeWatch intervalWatch_; // shortest time between two magazines that drop
};

// For the first seconds of a reload, the object that holds the weapon follows the commander's left hand.
class WeaponReloadSyncRightProp : public Engine::Component {
public:
    float duration = 2.5f;

    void Created() override;
    void LateStep() override;

private:
    void HandleReload(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponReloadEventArgs&);
    void HandleDisarmed(Framework::Managers::InventoryItem&) { watch_.End(); }
    void FindInventory();

    Engine::Ref<Framework::Weapons::Weapon> weapon_;
    Engine::Ref<PlayerInventory> inventory_;
    Framework::TimeWatch watch_;
};

// After the first shot, the weapon fires from these muzzles in turn.
class WeaponSPCircle : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::Object>> spawnPositions;

    void Created() override;

private:
    void HandleShoot(Framework::Weapons::Weapon& weapon, const Framework::Weapons::WeaponShootEventArgs&);

    size_t index_ = 0;
};

} // namespace Olvex::Game
