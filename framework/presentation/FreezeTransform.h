// Keeps an object where it is, whatever moves it.
#pragma once

#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

// Holds the place that its object had, relative to its parent, when it was switched on.
class FreezeTransform : public Engine::Component {
public:
    bool late = true;       // puts it back after animation, else in the frame step
    bool postRender = true; // and after the camera on the same object has drawn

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
