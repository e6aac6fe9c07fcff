// Removes the bodies of dead soldiers from the battlefield.
#pragma once

#include <vector>

#include "engine/physics/Body.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

// Lowers its object for half a second after it was enabled, and then removes it.
class ToGroundDestroy : public Framework::DynamicBehaviour {
public:
    float speed = -1;         // metres a second; negative: downwards
    bool destroyOnEnd = true; // returns the object to its pool; false: only deactivates it

    void Enabled() override;
    void FrameStep() override;

private:
    Framework::TimeWatch toGroundWatch_;
};

// Leaves the body lying for a while after its death, and then removes it. Components disabled for this are enabled
// again when the pooled unit returns.
class DestroyBody : public Framework::DynamicBehaviour {
public:
    float delay = 2;           // seconds
    bool moveToGround = false; // lower the body into the ground before it is removed
    bool destroyOnEnd = true;  // returns the object to its pool; false: only deactivates it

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

    bool hasDied_ = false; // true until the unit returns from the pool
    Framework::TimeWatch delayWatch_;

    // Set while the body is lowered.
    Engine::Ref<ToGroundDestroy> toGround_;
    std::vector<Engine::Ref<Engine::Collider>> colliders_; // the colliders that were enabled before
    Engine::Ref<Engine::Body> heldBody_;
    Engine::Detection bodyDetection_ = Engine::Detection::Discrete;
    bool bodyWasKinematic_ = false;
};

} // namespace Olvex::Game
