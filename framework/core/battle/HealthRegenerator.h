// Restores an object's health over time, or drains it.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

class Health;
struct HealthChangeEventArgs;

// Enabled by each change of health, and disabled when there is nothing left to do.
class HealthRegenerator : public Engine::Component {
public:
    float regenerateSpeed = 0; // health a second; a negative one drains, without delay
    float regenerateDelay = 3; // seconds without any other change of health before it begins

    void Created() override;
    void FrameStep() override;

private:
    void Wake();
    void HandleHealthChange(Health& health, const HealthChangeEventArgs& args);

    Engine::Ref<Health> health_;
    TimeWatch delayWatch_;
};

} // namespace Olvex::Framework
