// Turns the player's input into orders to fire and to change weapons.
#pragma once

#include "engine/base/Event.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "game/database/equipment/WeaponType.h"

namespace Olvex::Framework::IO {
class JoyButton;
}

namespace Olvex::Game {

class GameWeapon;
class PlayerController;
class TargetPicker;
class WalkerInput;

// In standard aiming the commander fires without a button at the picked enemy while he aims; in advanced aiming the
// player presses one. All orders go through the commander's WalkerInput. A scene has one.
class MainPlayerInput : public Engine::Component {
public:
    using Button = Engine::Ref<Framework::IO::JoyButton>;

    static MainPlayerInput* instance() { return instance_.get(); } // or none

    Engine::Ref<TargetPicker> picker; // active only in standard aiming

    // The buttons; each may be none.
    Button shoot; // active only in advanced aiming
    // Pressed once these select their weapon, pressed again they reload it.
    Button primaryWeapon;
    Button specialWeapon;
    Button explosiveWeapon;
    Button handgunWeapon;

    // Sent at the choice; the commander may have to duck before he can change weapons.
    Engine::Event<WeaponClassType> weaponChanged;

    WeaponClassType selectedWeapon() const { return selectedWeapon_; }
    bool switchingWeapon() const { return switchingWeapon_; } // whether the commander still holds the previous weapon
    // How far a slow weapon has locked on to its target, 0 to 1.
    float lockPercent() const { return lockDelay_.isEnabled() ? lockDelay_.percent() : 1; }

    void PauseGame();

    void Created() override;
    void Started() override;
    void FrameStep() override;

private:
    WalkerInput& input() const;
    GameWeapon* weapon() const; // the one in the commander's hands, or none
    bool holds(WeaponType type) const;
    void FindPlayer();

    void StartShot();
    void EndShot();
    void RestWeapon();
    void FireByButton();
    void FireAtTarget();
    void LockOn();
    void OnShootPressed(Framework::IO::JoyButton&) { StartShot(); }
    void OnShootReleased(Framework::IO::JoyButton&) { EndShot(); }
    void OnPick();

    template <WeaponClassType Type>
    void OnWeaponPressed(Framework::IO::JoyButton&) {
        ChangeWeapon(Type, true);
    }
    void OnDisarm(bool player);
    void OnRearm(bool player);
    void ChangeWeapon(WeaponClassType type, bool mayReload);
    void OnWeaponChanged(WeaponClassType type);
    void SwitchWhenCovered();

    static inline Engine::Ref<MainPlayerInput> instance_;

    Engine::Ref<PlayerController> player_; // none once he is dead
    Framework::TimeWatch shootDelay_;      // runs until a slow weapon fires by itself
    Framework::TimeWatch lockDelay_;       // the lock-on time that the HUD and the opponent see
    Framework::TimeWatch aimDown_;         // runs from the tap that fires through a scope until the commander ducks
    Framework::TimeWatch reloadDelay_;     // prevents a double press from reloading the new weapon
    WeaponClassType selectedWeapon_ = WeaponClassType::Primary;
    bool switchingWeapon_ = false;
};

} // namespace Olvex::Game
