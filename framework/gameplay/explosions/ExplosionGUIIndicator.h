// Shows on the screen where something is about to blow up.
#pragma once

#include "engine/math/Color.h"
#include "engine/math/Rect.h"
#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class Texture;
}

namespace Olvex::Framework::Dynamics {

// A marker over its object. When that is out of the picture, the marker stays at the edge, with an arrow that points
// the way.
class ExplosionGUIIndicator : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Texture> explosion;
    Engine::Ref<Engine::Texture> arrow; // points down
    Engine::Color nearColor{1, 0, 0};
    Engine::Color farColor = Engine::Color::White; // from `maxDistance` on
    float maxDistance = 50;
    float sizeFactor = 0.1f; // of a tenth of the screen's width and height together

    void FrameStep() override;
    void DeveloperStep() override;

protected:
    virtual Engine::Vector3 playerPosition() const; // that of the main camera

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
