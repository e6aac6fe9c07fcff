// An endless carousel: children leave their parent at one edge as they enter at the other.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class CanvasRect;
}

namespace Olvex::Framework {

// It moves the anchors of those children that the root has when the animation is created.
class CircularAnimation : public Engine::Component {
public:
    Engine::Ref<Engine::CanvasRect> root; // that of its own object, unless another one is set
    bool vertical = false;
    float speed = 1;    // lengths of the root a second
    float scale = 1.5f; // the whole strip, in lengths of the root; nothing moves unless it is above 0
    bool realtime = false;

    void ValidateRoot();

    void Created() override;
    void FrameStep() override;

private:
    std::vector<Engine::Ref<Engine::CanvasRect>> children_;
    float travelled_ = 0; // 0 to the scale
};

} // namespace Olvex::Framework
