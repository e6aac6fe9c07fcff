// The root class of the components of the framework and the game.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Body;
}

namespace Olvex::Framework {

class EventManager;

// When created, a component first finds what it needs on its object and then subscribes to events; when destroyed, it
// unsubscribes once. It leaves the game through the object pool. Overriding steps call the base version.
class StaticBehaviour : public Engine::Component {
public:
    EventManager* events() const { return events_.get(); } // of the same object, or none
    bool isDestroyed() const { return isDestroyed_; }

    virtual void DestroySelf(); // hands the object to its pool, or has it destroyed

    void Created() override;
    void Enabled() override;
    void Destroyed() override;

protected:
    virtual void HookEvents() {}
    virtual void UnhookEvents() {}
    virtual void GetReferences();

    Engine::Body* physicsBody() const { return physicsBody_.get(); } // of the same object, or none
    void ReplacePhysicsBody(Engine::Body* body);

private:
    Engine::Ref<EventManager> events_;
    Engine::Ref<Engine::Body> physicsBody_;
    bool isDestroyed_ = false;
};

} // namespace Olvex::Framework
