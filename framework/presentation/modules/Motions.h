// Small motions: objects that follow others, shadows that drift, lights that flicker.
#pragma once

#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class Light;
}

namespace Olvex::Framework::Modules {

// Goes where another object is, along some of the world's axes.
class SyncPosition : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target;
    bool x = true;
    bool y = true;
    bool z = true;
    float offset = 0; // ahead of the target, on the same axes
    Engine::Vector3 worldOffset;

    void FrameStep() override;
};

// Turns with another object, each axis by its own measure. All angles are relative to the parents.
class SyncRotation : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target;
    Engine::Vector3 source; // degrees, at which the target has not turned
    Engine::Vector3 scale = Engine::Vector3::One;
    Engine::Vector3 offset; // degrees

    void FrameStep() override;
};

// Drifts about the place where it began, also in a pause.
class ShadowMover : public DynamicBehaviour {
public:
    Engine::Curve movementX; // both begin again after their last key
    Engine::Curve movementZ;
    float scale = 0.1f;
    float speed = 0.1f;

    void Started() override;
    void FrameStep() override;

private:
    float time_ = 0;
    Engine::Vector3 initialPosition_;
};

// Lets the light on its object flicker. A curve of less than two keys changes nothing.
class LightAnimator : public DynamicBehaviour {
public:
    Engine::Curve range; // both begin again after their last key
    Engine::Curve intencity;
    float speed = 0.1f;

    void Started() override;
    void FrameStep() override;

private:
    float time_ = 0; // begins anywhere, so that lights beside each other differ
    Engine::Ref<Engine::Light> light_;
};

} // namespace Olvex::Framework::Modules
