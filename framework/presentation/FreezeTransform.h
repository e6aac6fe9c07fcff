// Keeps an object in its place, even if other code or an animation moves it.
#pragma once

#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

// Restores the local position, rotation and scale that the object had when this was enabled.
class FreezeTransform : public Engine::Component {
public:
    bool late = true;       // restore after animation; false: in the frame step
    bool postRender = true; // also restore after the camera on the same object has drawn

    void RestoreTransform();

    void Enabled() override;
    void FrameStep() override;
    void LateStep() override;
    void AfterDrawing(Engine::Camera& camera) override;

private:
    Engine::Vector3 position_;
    Engine::Quaternion rotation_;
    Engine::Vector3 scale_;
};

} // namespace Olvex::Framework::Modules
