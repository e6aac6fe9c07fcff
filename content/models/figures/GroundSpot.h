// A dark spot below a figure. It replaces the shadow where the quality settings have none for moving things.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Renderer;
}

namespace Olvex::Content {

// The spot lies on the floor below the hips, even if they are high above it. Without a floor it is at the figure's
// feet.
class GroundSpot : public Engine::Component {
public:
    static GroundSpot& Make(Engine::Object& figure, Engine::Object& hips); // adds it as a child "Spot"

    Engine::Ref<Engine::Object> hips;
    Engine::Ref<Engine::Renderer> renderer;

    void LateStep() override;
};

} // namespace Olvex::Content
