// Shows on the screen where something is about to explode.
#pragma once

#include "engine/math/Color.h"
#include "engine/math/Rect.h"
#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class Texture;
}

namespace Olvex::Framework::Dynamics {

// Draws a marker over its object. If the object is outside the picture, the marker stays at the screen's edge, with an
// arrow that points towards the object.
class ExplosionGUIIndicator : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Texture> explosion;
    Engine::Ref<Engine::Texture> arrow; // points down in the texture
    Engine::Color nearColor{1, 0, 0};
    Engine::Color farColor = Engine::Color::White; // at `maxDistance` and beyond
    float maxDistance = 50;
    float sizeFactor = 0.1f; // multiplies a tenth of the sum of the screen's width and height

    void FrameStep() override;
    void DeveloperStep() override;

protected:
    virtual Engine::Vector3 playerPosition() const; // by default, the position of the main camera

private:
    Engine::Vector2 ScreenPoint(const Engine::Camera& camera) const;

    // In pixels from the top left.
    Engine::Rect explosionRect_;
    Engine::Rect arrowRect_;
    bool arrowVisible_ = false;
    float arrowRotation_ = 0; // degrees clockwise
    Engine::Color color_;
};

} // namespace Olvex::Framework::Dynamics
