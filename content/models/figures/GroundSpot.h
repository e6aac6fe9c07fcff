// The dark spot under a figure, where the quality is too low for the shadows of what moves.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Renderer;
}

namespace Olvex::Content {

// It lies on the floor below the hips, however high above it they are; where there is no floor, at the figure's feet.
class GroundSpot : public Engine::Component {
public:
    static GroundSpot& Make(Engine::Object& figure, Engine::Object& hips); // on a child "Spot"

    Engine::Ref<Engine::Object> hips;
    Engine::Ref<Engine::Renderer> renderer;

    void LateStep() override;
};

} // namespace Olvex::Content
