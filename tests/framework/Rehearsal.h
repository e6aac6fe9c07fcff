// Helpers for tests of cameras, triggers, cut-scenes and effects.
#pragma once

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/time/Random.h"

namespace Rehearsal {

inline void Frames(int count, double seconds) {
    for (int i = 0; i < count; ++i) Engine::World::Current().RunFrame(seconds);
}

inline void Frame(double seconds = 0) { Frames(1, seconds); }

// Runs frames whose lengths add up exactly.
inline void Pass(double seconds) { Frames(static_cast<int>(seconds * 64), 1.0 / 64); }

// Loads a scene built by the function, so that all objects are created together.
inline void Open(std::function<void()> build) {
    static std::function<void()> builder;
    builder = std::move(build);
    if (!Engine::Scenes::CanLoad("Rehearsal")) Engine::Scenes::Register("Rehearsal", [] { builder(); });
    Engine::Scenes::Load("Rehearsal");
}

inline Engine::Object& MakeAt(const Engine::Vector3& position, const Engine::Vector3& angles = {}) {
    Engine::Object& object = Engine::Object::Make();
    object.place().Set(position, Engine::Quaternion::Euler(angles));
    return object;
}

inline Engine::Camera& MakeMainCamera(const Engine::Vector3& position = {}) {
    Engine::Object& object = MakeAt(position);
    object.setTag(Engine::Camera::MainTag);
    return object.Add<Engine::Camera>();
}

// Whether `play` uses random numbers that affect battles.
inline bool DrawsByChance(const std::function<void()>& play) {
    bool drawn = false;
    Engine::Random::Use([&drawn] { return drawn = true; });
    play();
    Engine::Random::Use(nullptr);
    return drawn;
}

// The messages since the last call.
using Lines = std::vector<std::string>;
inline Lines Logged() {
    Lines lines;
    for (const Engine::LogEntry& entry : Engine::Log::recent()) lines.push_back(entry.message);
    Engine::Log::Forget();
    return lines;
}

inline testing::AssertionResult LoggedOnce(const std::string& text) {
    const Lines lines = Logged();
    if (lines.size() == 1 && lines[0].find(text) != std::string::npos) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "logged " << testing::PrintToString(lines);
}

inline testing::AssertionResult Near(const Engine::Vector3& is, const Engine::Vector3& should, float gap = 0.001f) {
    if (Engine::Vector3::Distance(is, should) <= gap) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "it is " << is.x << ", " << is.y << ", " << is.z;
}

} // namespace Rehearsal
