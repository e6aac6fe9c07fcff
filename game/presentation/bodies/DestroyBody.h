// Takes the body of one who stood or walked off the battlefield.
#pragma once

#include <vector>

#include "engine/physics/Body.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

// Its object sinks for half a second from when it is switched on, and then goes.
class ToGroundDestroy : public Framework::DynamicBehaviour {
public:
    float speed = -1;         // metres a second, upwards
    bool destroyOnEnd = true; // back to its pool; else it is only switched off

    void Enabled() override;
    void FrameStep() override;

private:
    Framework::TimeWatch toGroundWatch_;
};

// After its death the body lies for a while, and goes. What that has switched off is on again in its next life.
class DestroyBody : public Framework::DynamicBehaviour {
public:
    float delay = 2;           // seconds
    bool moveToGround = false; // it sinks first
    bool destroyOnEnd = true;  // back to its pool; else it is only switched off

    void Created() override;
    void Enabled() override;
    void FrameStep() override;
    void Disabled() override;

protected:
    void HookEvents() override;

private:
    void HandleDie(Framework::EventManager::Sender sender);
    void SwitchMovers(bool on);
    void Sink();
    void UndoSinking();

    bool hasDied_ = false; // and has not come back yet
    Framework::TimeWatch delayWatch_;

    // While it sinks.
    Engine::Ref<ToGroundDestroy> toGround_;
    std::vector<Engine::Ref<Engine::Collider>> colliders_; // that were on
    Engine::Ref<Engine::Body> heldBody_;
    Engine::Detection bodyDetection_ = Engine::Detection::Discrete;
    bool bodyWasKinematic_ = false;
};

} // namespace Olvex::Game
