// Throws its object straight up.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"

namespace Olvex::Framework::Dynamics {

// Starts whenever it is enabled, and disables itself when the object is back at its initial height.
class ThrowUp : public DynamicBehaviour {
public:
    float gravity = 10;
    float force = 5;            // the initial speed upwards, in metres a second
    bool simulateOnDie = false; // also start when the object dies

    void Go();

    void Enabled() override;
    void Started() override;
    void FrameStep() override;

protected:
    void HookEvents() override;

    virtual void HandleDie(EventManager::Sender sender);

private:
    float elapsedTime_ = 0;
    float groundHeight_ = 0;
};

} // namespace Olvex::Framework::Dynamics
