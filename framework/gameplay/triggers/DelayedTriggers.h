// Triggers that switch something some time after they were entered.
#pragma once

#include <vector>

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/triggers/Trigger.h"

namespace Olvex::Framework {

namespace Sequence {
class Matinee;
}

// Entering again during the delay restarts it.
class DelayedTrigger : public Trigger {
public:
    float delay = 0; // seconds

    void FrameStep() override;

protected:
    bool OnEnter(Engine::Collider& other) override;

    virtual void Switch() = 0;

private:
    TimeWatch delayWatch_;
};

class ActivateTrigger : public DelayedTrigger {
public:
    std::vector<Engine::Ref<Engine::Object>> objects;
    bool active = true;

protected:
    void Switch() override;
};

class EnableTrigger : public DelayedTrigger {
public:
    std::vector<Engine::Ref<Engine::Component>> behaviours;
    bool enable = true;

protected:
    void Switch() override;
};

class PlayMatineeTrigger : public DelayedTrigger {
public:
    Engine::Ref<Sequence::Matinee> matinee;
    bool seek = false; // false: play on from the present time
    float seekTime = 0;

protected:
    void Switch() override;
};

} // namespace Olvex::Framework
