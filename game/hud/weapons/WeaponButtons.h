// What the four buttons of the weapons show.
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

// Whether the weapon of a class is the chosen one, is being reloaded, or has been taken from the player.
class SelectedWeaponHud : public Engine::Component {
public:
    WeaponClassType type = WeaponClassType::Primary;
    std::vector<Engine::Ref<Engine::Image>> images; // coloured by the choice, like the text
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Object> reload;
    Engine::Ref<Framework::ImageFillTimer> reloadFill;
    Engine::Ref<Engine::Object> disabled; // while he is disarmed; may be none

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

// Gives the image on its object the picture of what the player has equipped in a class.
class SelectedWeaponIcon : public Engine::Component {
public:
    WeaponClassType type = WeaponClassType::Primary;

    void Started() override;
};

// "23/240" in the label on its object: the clip and the spare. Of explosives it is the clip and all of them.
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
    int clipAmmo_ = 0; // as last written
    int ammo_ = 0;
};

} // namespace Olvex::Game
