// Heals an object over time, or lets it burn down.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

class Health;
struct HealthChangeEventArgs;

// Switches itself on when the health of its object changes, and off when there is nothing to do.
class HealthRegenerator : public Engine::Component {
public:
    float regenerateSpeed = 0; // health a second; below 0 it drains, and without delay
    float regenerateDelay = 3; // seconds in which nothing else may change the health

    void Created() override;
    void FrameStep() override;

private:
    void Wake();
    void HandleHealthChange(Health& health, const HealthChangeEventArgs& args);

    Engine::Ref<Health> health_;
    TimeWatch delayWatch_;
};

} // namespace Olvex::Framework
