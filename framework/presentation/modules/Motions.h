// Simple motions: following an object, moving shadows, flickering lights.
#pragma once

#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class Light;
}

namespace Olvex::Framework::Modules {

// Follows another object's position along some of the world's axes.
class SyncPosition : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target;
    bool x = true;
    bool y = true;
    bool z = true;
    float offset = 0;            // metres ahead of the target, on the same axes
    Engine::Vector3 worldOffset; // its part on the same axes counts

    void FrameStep() override;
};

// Turns opposite to another object: by (source - target's angle) * scale + offset on each axis, in local angles.
class SyncRotation : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target;
    Engine::Vector3 source; // angles of the target, in degrees, at which only `offset` remains
    Engine::Vector3 scale = Engine::Vector3::One;
    Engine::Vector3 offset; // degrees

    void FrameStep() override;
};

// Moves around its initial position. Continues during a pause.
class ShadowMover : public DynamicBehaviour {
public:
    Engine::Curve movementX; // both curves repeat
    Engine::Curve movementZ;
    float scale = 0.1f;
    float speed = 0.1f;

    void Started() override;
    void FrameStep() override;

private:
    float time_ = 0;
    Engine::Vector3 initialPosition_;
};

// Makes the light on its object flicker. Curves with fewer than two keys are ignored.
class LightAnimator : public DynamicBehaviour {
public:
    Engine::Curve range; // both curves repeat
    Engine::Curve intencity;
    float speed = 0.1f;

    void Started() override;
    void FrameStep() override;

private:
    float time_ = 0; // starts at a random time, so that neighbouring lights differ
    Engine::Ref<Engine::Light> light_;
};

} // namespace Olvex::Framework::Modules
