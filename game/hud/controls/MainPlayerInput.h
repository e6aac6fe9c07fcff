// The player's trigger and his choice of weapon.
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

// In standard aiming the commander fires by himself at the enemy that is picked, for as long as he aims; in advanced
// aiming there is a button. It only gives orders, through his input. A scene has one.
class MainPlayerInput : public Engine::Component {
public:
    using Button = Engine::Ref<Framework::IO::JoyButton>;

    static MainPlayerInput* instance() { return instance_.get(); } // or none

    Engine::Ref<TargetPicker> picker; // it runs only in standard aiming

    // Each may be none.
    Button shoot; // shown only in advanced aiming
    // These take their weapon, or reload it.
    Button primaryWeapon;
    Button specialWeapon;
    Button explosiveWeapon;
    Button handgunWeapon;

    Engine::Event<WeaponClassType> weaponChanged; // at the choice: he may have to duck before he holds it

    WeaponClassType selectedWeapon() const { return selectedWeapon_; }
    bool switchingWeapon() const { return switchingWeapon_; } // the selected one is not in his hands yet
    float lockPercent() const { return lockDelay_.isEnabled() ? lockDelay_.percent() : 1; } // of a slow weapon

    void PauseGame();

    void Created() override;
    void Started() override;
    void FrameStep() override;

private:
    WalkerInput& input() const;
    GameWeapon* weapon() const; // in his hands, or none
    bool holds(WeaponType type) const;
    void FindPlayer();

    void StartShot();
    void EndShot();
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
    void ChangeWeapon(WeaponClassType type, bool mayReload);
    void OnWeaponChanged(WeaponClassType type);
    void SwitchWhenCovered();

    static inline Engine::Ref<MainPlayerInput> instance_;

    Engine::Ref<PlayerController> player_; // while he lives
    Framework::TimeWatch shootDelay_;      // until a slow weapon fires unasked
    Framework::TimeWatch lockDelay_;       // what of it is shown, and what the opponent sees coming
    Framework::TimeWatch aimDown_;         // from the tap that fires through a scope until he ducks
    Framework::TimeWatch reloadDelay_;     // a double press on another weapon doesn't reload it
    WeaponClassType selectedWeapon_ = WeaponClassType::Primary;
    bool switchingWeapon_ = false;
};

} // namespace Olvex::Game
