// The ground for tests of navigation.
#pragma once

#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"

// Level ground at height 0, with boxes on it.
struct Field {
    explicit Field(const Engine::Vector3& size) : object(Engine::Object::Make("Field")) {
        // The floor is a box 1 m high whose middle lies at -0.5, so its top face is at height 0.
        // The height in size is ignored: sizes {30, 0, 30} and {30, 1, 30} give the same ground.
        AddBox({0, -0.5f, 0}, {size.x, 1, size.z});
        object.Add<Engine::NavigationSurface>();
    }
    void AddBox(const Engine::Vector3& center, const Engine::Vector3& size) {
        auto& box = object.Add<Engine::BoxCollider>();
        box.setCenter(center);
        box.setSize(size);
    }

    // Only a reference: the object is not destroyed when the Field goes out of scope.
    Engine::Object& object;
};

inline Engine::NavigationAgent& MakeAgent(const Engine::Vector3& position, float radius = 0.4f) {
    Engine::Object& object = Engine::Object::Make("Agent");
    object.place().setPosition(position);
    auto& agent = object.Add<Engine::NavigationAgent>();
    agent.radius = radius;
    return agent;
}

// Time is rounded to whole frames of 1/60 s: 1.5 s runs 90 frames, 0.1 s runs 6, and less than
// half a frame runs none.
inline void Pass(double seconds) {
    for (int i = 0; i < std::lround(seconds * 60); ++i) Engine::World::Current().RunFrame(1 / 60.0);
}
