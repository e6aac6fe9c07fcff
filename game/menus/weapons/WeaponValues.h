// The panels that set the selected weapon against the one that is equipped in its class.
#pragma once

#include "game/menus/upgrades/TaskPanel.h"

namespace Engine {
class CanvasRect;
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

// One value, on the scale of the best in the class: green where it beats the equipped weapon, red where it is worse.
class MyWeaponStateBar : public Engine::Component {
public:
    Engine::Ref<Engine::Label> title, value, max, plus;
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::CanvasRect> position; // marks the equipped weapon
    Engine::Ref<Engine::Object> upgrading;

    struct Data {
        std::string title;
        float value = 0;
        float min = 0; // at the first level
        float max = 0; // at the last; below `min` where less is better
        float plus = 0;
        float percent = 0;  // 0 to 1
        float position = 0; // 0 to 1
        bool isUpgrading = false;
        float colorState = 0; // below 0 worse, above 0 better
    };
    void SetData(const Data& data);
};

class MyWeaponState : public Engine::Component, public SelectionPanel {
public:
    Engine::Ref<Engine::Label> name, level;
    Engine::Ref<MyWeaponStateBar> attack, magazine, reload;
    Engine::Ref<Engine::Object> empty; // in place of the magazine, for a handgun

    void UpdateContent() override;
};

class MyWeaponPowerState : public Engine::Component, public SelectionPanel {
public:
    Engine::Ref<Engine::Label> max, value, plus;
    Engine::Ref<Engine::Object> upgrading;

    void UpdateContent() override;
};

} // namespace Olvex::Game
