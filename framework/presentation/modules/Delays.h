// Components that act some time after their object was activated.
#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Modules {

// Disables another component for a moment, each time when this one is enabled.
class DelayedComponent : public DynamicBehaviour {
public:
    float delay = 0.05f; // seconds

    void Enabled() override;
    void FrameStep() override;

protected:
    virtual bool usesRealTime() const = 0;

    Engine::Ref<Engine::Component> delayed_;

private:
    TimeWatch startWatch_;
};

class DelayRender : public DelayedComponent {
protected:
    void GetReferences() override;
    bool usesRealTime() const override { return true; }
};

// Delays the collider on its object or, if there is none, the first one below.
class DelayCollider : public DelayedComponent {
protected:
    void GetReferences() override;
    bool usesRealTime() const override { return false; }
};

// When it is enabled, sets objects to the opposite of `active`; after the delay, sets them to `active`.
class ActiveDelay : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::Object>> objects;
    bool active = true;    // the final state of the objects
    bool everyTime = true; // false: only the first time
    bool realtime = false;
    float delay = 1; // seconds

    void Enabled() override;
    void FrameStep() override;

private:
    TimeWatch watch_;
    bool played_ = false;
};

// Raises an event once, some time after its start.
class StartupDelay : public Engine::Component {
public:
    float delay = 1; // seconds of game time
    Engine::Event<> events;

    void Started() override;

private:
    Engine::Routine Wait();
};

} // namespace Olvex::Framework::Modules
