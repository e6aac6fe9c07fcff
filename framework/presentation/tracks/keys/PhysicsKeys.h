// Keys that apply forces to bodies.
#pragma once

#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "framework/presentation/tracks/EventOrientedKey.h"

namespace Olvex::Framework::Sequence {

class AddExplosionForce : public EventKey {
public:
    AddExplosionForce(Engine::Body* body, Engine::Object* position, float strength, float radius,
                      Engine::ForceMode forceMode = Engine::ForceMode::Force)
        : body(body), position(position), strength(strength), radius(radius), forceMode(forceMode) {}

    Engine::Ref<Engine::Body> body;
    Engine::Ref<Engine::Object> position; // the centre of the explosion
    float strength;
    float radius;
    float upwardsModifier = 0; // lowers the centre by so many metres, which lifts the body
    Engine::ForceMode forceMode;

    void FireEvent() override;
};

class AddForce : public EventKey {
public:
    AddForce(Engine::Body* body, const Engine::Vector3& force, Engine::ForceMode forceMode = Engine::ForceMode::Force)
        : body(body), force(force), forceMode(forceMode) {}

    Engine::Ref<Engine::Body> body;
    Engine::Ref<Engine::Object> position; // the point where it acts; none: the centre of mass
    Engine::Vector3 force;
    Engine::ForceMode forceMode;
    bool relative = false; // `force` is in the body's local space and acts on the centre of mass

    void FireEvent() override;
};

class AddTorque : public EventKey {
public:
    AddTorque(Engine::Body* body, const Engine::Vector3& torque, Engine::ForceMode forceMode = Engine::ForceMode::Force)
        : body(body), torque(torque), forceMode(forceMode) {}

    Engine::Ref<Engine::Body> body;
    Engine::Vector3 torque;
    Engine::ForceMode forceMode;
    bool relative = false; // `torque` is in the body's local space

    void FireEvent() override;
};

} // namespace Olvex::Framework::Sequence
