// The backgrounds behind the pages of the menu.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Game {

class MenuBackground : public Engine::Component {
public:
    enum class BackgroundType : int32_t { None, Default, MainMenu, RollingSunRay, NoChange = 100 };

    static MenuBackground* instance() { return instance_.get(); } // or none
    static void Set(BackgroundType type);                         // None until it is first called

    // Each may be none.
    Engine::Ref<Engine::Object> defaultBackground;
    Engine::Ref<Engine::Object> mainMenu;
    Engine::Ref<Engine::Object> rollingSunRay;
    Engine::Ref<Engine::Object> sparkle; // shown with the first two

    void Created() override;

private:
    static inline Engine::Ref<MenuBackground> instance_;
};

} // namespace Olvex::Game
