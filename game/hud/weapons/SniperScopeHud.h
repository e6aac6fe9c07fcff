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

// In standard aiming a weapon that has a scope is always used with it.
class SniperScopeHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> scope;
    Engine::Ref<Engine::Image> scopeImage;            // shows the picture of the weapon's scope
    Engine::Ref<Engine::Object> hint;                 // what a tap does; not if he aims by hand
    Engine::Ref<Framework::ComponentAnimation> flash; // covers the moment when the view changes

    bool isScopped() const { return isScopped_; }

    void Created() override;
    void FrameStep() override;

private:
    bool isScopped_ = false;
};

// Arranges three children: the middle one is a square as high as the screen, and the others fill the space at its
// sides.
class SniperScopeLayout : public Engine::LayoutGroup {
public:
    void Arrange(Engine::Axis axis) override;
};

} // namespace Olvex::Game
