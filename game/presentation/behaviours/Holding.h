// Components that hold or restore the transform of their object, or set the speed of its animator.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Game {

// Keeps the local transform at these values for a while after its object is activated.
class LockTransformStartUp : public Engine::Component {
public:
    float duration = 1; // seconds
    Engine::Vector3 position;
    Engine::Vector3 rotation; // degrees
    Engine::Vector3 scale;

    void Enabled() override { watch_.Begin(duration); }
    void FrameStep() override;

private:
    Framework::TimeWatch watch_;
};

// Sets the local rotation anew in each frame, after all others have changed it.
class OverrideRotation : public Engine::Component {
public:
    Engine::Vector3 euler; // degrees; zero: the rotation in the first frame

    void Started() override;
    void LateStep() override;
};

class ResetRotation : public Engine::Component {
public:
    void ResetNow(float duration); // turns smoothly back to no local rotation; no effect while it already turns

    void FrameStep() override;

private:
    Framework::LerpRotation rotation_;
};

// Sets the speed of the animator on its object once, at the start.
class AnimatorSpeed : public Engine::Component {
public:
    float speed = 1;

    void Started() override;
};

} // namespace Olvex::Game
