// Components that hold their object's place or pace, or bring it back.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Game {

// Holds the local place for a while, whenever it is switched on.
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

// Holds the local rotation, whatever has turned the object in a frame.
class OverrideRotation : public Engine::Component {
public:
    Engine::Vector3 euler; // degrees; zero: as it stands at its first frame

    void Started() override;
    void LateStep() override;
};

class ResetRotation : public Engine::Component {
public:
    void ResetNow(float duration); // turns smoothly to no local rotation; a turn under way goes on as it is

    void FrameStep() override;

private:
    Framework::LerpRotation rotation_;
};

// Sets that of the animator on its object, once.
class AnimatorSpeed : public Engine::Component {
public:
    float speed = 1;

    void Started() override;
};

} // namespace Olvex::Game
