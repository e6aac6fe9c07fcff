// The panels that compare the selected weapon with the equipped one of its class.
#pragma once

#include "game/menus/upgrades/TaskPanel.h"

namespace Engine {
class CanvasRect;
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

// Shows one value in relation to the best in the class. Green means better than the equipped weapon, red worse.
class MyWeaponStateBar : public Engine::Component {
public:
    Engine::Ref<Engine::Label> title, value, max, plus;
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::CanvasRect> position; // the mark for the equipped weapon
    Engine::Ref<Engine::Object> upgrading;

    struct Data {
        std::string title;
        float value = 0;
        float min = 0; // the value at the first level
        float max = 0; // the value at the last level; lower than `min` if less is better
        float plus = 0;
        float percent = 0;  // how far the bar is filled, 0 to 1
        float position = 0; // of the mark, 0 to 1
        bool isUpgrading = false;
        float colorState = 0; // negative: worse than the equipped weapon; positive: better
    };
    void SetData(const Data& data);
};

class MyWeaponState : public Engine::Component, public SelectionPanel {
public:
    Engine::Ref<Engine::Label> name, level;
    Engine::Ref<MyWeaponStateBar> attack, magazine, reload;
    Engine::Ref<Engine::Object> empty; // shown instead of the magazine for handguns

    void UpdateContent() override;
};

class MyWeaponPowerState : public Engine::Component, public SelectionPanel {
public:
    Engine::Ref<Engine::Label> max, value, plus;
    Engine::Ref<Engine::Object> upgrading;

    void UpdateContent() override;
};

} // namespace Olvex::Game
