// Tosses its object straight up.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"

namespace Olvex::Framework::Dynamics {

// Whenever it is switched on. It switches itself off when the object is back at the height that it had at the start.
class ThrowUp : public DynamicBehaviour {
public:
    float gravity = 10;
    float force = 5;            // metres a second, upwards
    bool simulateOnDie = false; // also when the object dies

    void Go();

    void Enabled() override;
    void Started() override;
    void FrameStep() override;

protected:
    void HookEvents() override;
    void UnhookEvents() override;

    virtual void HandleDie(EventManager::Sender sender);

private:
    float elapsedTime_ = 0;
    float groundHeight_ = 0;
};

} // namespace Olvex::Framework::Dynamics
