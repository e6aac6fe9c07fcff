// The base class of components that use the events and the body of their object.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Body;
}

namespace Olvex::Framework {

class EventManager;

// Finds what a component needs on its object and subscribes it to events in the created step. Overridden steps must
// call the base version.
class StaticBehaviour : public Engine::Component {
public:
    EventManager* events() const { return events_.get(); } // of the same object, or none
    bool isDestroyed() const { return isDestroyed_; }

    virtual void DestroySelf(); // returns the object to its pool, or destroys it if it has none

    void Created() override;
    void Enabled() override;
    void Destroyed() override;

protected:
    virtual void HookEvents() {}
    virtual void UnhookEvents() {} // when it is destroyed; not needed for an Engine::Event, which skips it then
    virtual void GetReferences();

    Engine::Body* physicsBody() const { return physicsBody_.get(); } // of the same object, or none
    void ReplacePhysicsBody(Engine::Body* body);

private:
    Engine::Ref<EventManager> events_;
    Engine::Ref<Engine::Body> physicsBody_;
    bool isDestroyed_ = false;
};

} // namespace Olvex::Framework
