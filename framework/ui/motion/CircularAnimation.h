// A row of elements that moves endlessly: elements that leave at one edge come back at the other.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class CanvasRect;
}

namespace Olvex::Framework {

// Moves the anchors of the children that `root` has when this is created.
class CircularAnimation : public Engine::Component {
public:
    Engine::Ref<Engine::CanvasRect> root; // none: the element on its own object
    bool vertical = false;
    float speed = 1;    // in lengths of the root a second
    float scale = 1.5f; // length of the whole row, in lengths of the root; at 0 nothing moves
    bool realtime = false;

    void ValidateRoot();

    void Created() override;
    void FrameStep() override;

private:
    std::vector<Engine::Ref<Engine::CanvasRect>> children_;
    float travelled_ = 0; // from 0 to `scale`
};

} // namespace Olvex::Framework
