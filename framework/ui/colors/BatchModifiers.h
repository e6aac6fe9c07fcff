// Give many elements the same colour, sprite or layout when Validate is called. Destroyed elements are skipped.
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

// Gives `transforms` the layout of its own object.
class BatchTransformModifier : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::CanvasRect>> transforms;
    bool position = true; // which parts of the local transform to copy, too
    bool rotation = true;
    bool scale = true;

    virtual void Validate();
};

} // namespace Olvex::Framework
