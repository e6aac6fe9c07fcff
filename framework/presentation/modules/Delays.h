// What comes or goes a little later than its object.
#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Modules {

// Keeps another component switched off for a moment, whenever it is switched on itself.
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

// The collider on its object, or else the first one below.
class DelayCollider : public DelayedComponent {
protected:
    void GetReferences() override;
    bool usesRealTime() const override { return false; }
};

// Switches objects over when it is switched on itself, and back a while later.
class ActiveDelay : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::Object>> objects;
    bool active = true;    // what they are in the end
    bool everyTime = true; // else only the first time
    bool realtime = false;
    float delay = 1; // seconds

    void Enabled() override;
    void FrameStep() override;

private:
    TimeWatch watch_;
    bool played_ = false;
};

// Does something once, a while after its first frame.
class StartupDelay : public Engine::Component {
public:
    float delay = 1; // seconds of game time
    Engine::Event<> events;

    void Started() override;

private:
    Engine::Routine Wait();
};

} // namespace Olvex::Framework::Modules
