// Keys that push bodies.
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
    Engine::Ref<Engine::Object> position; // of the blast
    float strength;
    float radius;
    float upwardsModifier = 0; // as if the blast lay so much lower
    Engine::ForceMode forceMode;

    void FireEvent() override;
};

class AddForce : public EventKey {
public:
    AddForce(Engine::Body* body, const Engine::Vector3& force, Engine::ForceMode forceMode = Engine::ForceMode::Force)
        : body(body), force(force), forceMode(forceMode) {}

    Engine::Ref<Engine::Body> body;
    Engine::Ref<Engine::Object> position; // where it acts; none: at the centre of mass
    Engine::Vector3 force;
    Engine::ForceMode forceMode;
    bool relative = false; // along the body's own axes, and then always at the centre of mass

    void FireEvent() override;
};

class AddTorque : public EventKey {
public:
    AddTorque(Engine::Body* body, const Engine::Vector3& torque, Engine::ForceMode forceMode = Engine::ForceMode::Force)
        : body(body), torque(torque), forceMode(forceMode) {}

    Engine::Ref<Engine::Body> body;
    Engine::Vector3 torque;
    Engine::ForceMode forceMode;
    bool relative = false; // about the body's own axes

    void FireEvent() override;
};

} // namespace Olvex::Framework::Sequence
