// The ground for tests of moving objects.
#pragma once

#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/time/Time.h"

// Builds simple scenes for physics tests and moves them on. Each frame is a thousandth longer than
// a physics step, so that rounding can't leave a frame without its step.
inline void Step(int count = 1) {
    for (int i = 0; i < count; ++i) Engine::World::Current().RunFrame(Engine::Time::physicsStep() * 1.001);
}

inline void MakeGround() {
    Engine::Object::Make("ground").Add<Engine::BoxCollider>([](Engine::BoxCollider& box) {
        // The box is 1 m thick, so its top lies at y = 0.
        box.setCenter({0, -0.5f, 0});
        box.setSize({100, 1, 100});
    });
}

// A cube of 1 m and 1 kg.
inline Engine::Body& MakeBody(const Engine::Vector3& position = Engine::Vector3::Zero) {
    Engine::Object& object = Engine::Object::Make("body");
    object.place().setPosition(position);
    object.Add<Engine::BoxCollider>();
    return object.Add<Engine::Body>();
}
