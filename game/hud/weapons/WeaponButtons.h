// What the four weapon buttons show.
#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/database/equipment/WeaponType.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine
namespace Olvex::Framework {
class ImageFillTimer;
}
namespace Olvex::Framework::Weapons {
class Weapon;
struct WeaponReloadEventArgs;
} // namespace Olvex::Framework::Weapons

namespace Olvex::Game {

class GameWeapon;

// Shows whether a class of weapons is selected, is being reloaded, or can't be used because the player is disarmed.
class SelectedWeaponHud : public Engine::Component {
public:
    WeaponClassType type = WeaponClassType::Primary;
    std::vector<Engine::Ref<Engine::Image>> images; // coloured like the text, depending on the selection
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Object> reload;
    Engine::Ref<Framework::ImageFillTimer> reloadFill;
    Engine::Ref<Engine::Object> disabled; // shown while the player is disarmed; may be none

    bool selected() const { return selected_; }

    void Started() override;

private:
    Engine::Routine Bind();
    void ShowChoice(WeaponClassType chosen);
    void OnReload(Framework::Weapons::Weapon& weapon, const Framework::Weapons::WeaponReloadEventArgs&);
    void OnReloadOver(Framework::Weapons::Weapon&);
    void OnArmsChanged(bool player);

    bool selected_ = false;
};

// Shows the player's equipped weapon of a class in the image of its object.
class SelectedWeaponIcon : public Engine::Component {
public:
    WeaponClassType type = WeaponClassType::Primary;

    void Started() override;
};

// Writes the ammunition, such as "23/240", into the label of its object: what is in the clip, and the rest. For
// explosives the second number is the total.
class PlayerWeaponAmmoText : public Engine::Component {
public:
    WeaponClassType type = WeaponClassType::Primary;
    Engine::Ref<Engine::Object> emptySign;

    void Created() override;
    void Started() override;
    void FrameStep() override;

private:
    void Write() const;

    Engine::Ref<Engine::Label> text_;
    Engine::Ref<GameWeapon> weapon_;
    int clipAmmo_ = 0; // the values shown last
    int ammo_ = 0;
};

} // namespace Olvex::Game
