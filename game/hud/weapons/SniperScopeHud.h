// The view through a weapon's scope.
#pragma once

#include "engine/canvas/layout/LayoutGroup.h"

namespace Engine {
class Image;
}
namespace Olvex::Framework {
class ComponentAnimation;
}

namespace Olvex::Game {

// In standard aiming it also sees to it that a weapon with a scope is always aimed through it.
class SniperScopeHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> scope;
    Engine::Ref<Engine::Image> scopeImage;            // takes the weapon's picture
    Engine::Ref<Engine::Object> hint;                 // how to fire, and how to leave it; not for who aims by hand
    Engine::Ref<Framework::ComponentAnimation> flash; // covers the cut, both ways

    bool isScopped() const { return isScopped_; }

    void Created() override;
    void FrameStep() override;

private:
    bool isScopped_ = false;
};

// Of three children the middle one is a square as high as the screen, and the others fill what is left at its sides.
class SniperScopeLayout : public Engine::LayoutGroup {
public:
    void Arrange(Engine::Axis axis) override;
};

} // namespace Olvex::Game
