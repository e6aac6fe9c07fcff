// Hand one look to many elements, when Validate is called. Those that are gone are skipped.
#pragma once

#include <vector>

#include "engine/canvas/Image.h"

namespace Olvex::Framework {

class BatchColorModifier : public Engine::Component {
public:
    Engine::Color color = Engine::Color::White;
    std::vector<Engine::Ref<Engine::Graphic>> graphics;

    virtual void Validate();
};

class BatchSpriteModifier : public Engine::Component {
public:
    Engine::Ref<Engine::Sprite> sprite;
    std::vector<Engine::Ref<Engine::Image>> images;

    virtual void Validate();
};

// The layout of its own rectangle.
class BatchTransformModifier : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::CanvasRect>> transforms;
    bool position = true; // which of its local place goes with it
    bool rotation = true;
    bool scale = true;

    virtual void Validate();
};

} // namespace Olvex::Framework
