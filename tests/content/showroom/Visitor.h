// A player of the showroom's range, who uses only the screen and the keys.
#pragma once

#include <gtest/gtest.h>

#include "content/Content.h"
#include "content/showroom/range/Controls.h"
#include "content/showroom/range/Range.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/time/ManualClock.h"
#include "engine/time/Random.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Content::Range {

using Engine::Vector2;
using Engine::Vector3;

enum class Pointer { Finger, Mouse };

// Acts on the range through Input and learns places on the screen from MiddleOf and OnScreen. Each
// movement of the hand runs a frame, so the game sees the steps one by one. World, input and log
// are shared by the whole program, so use one visitor at a time.
class Visitor {
public:
    using Input = Engine::Input;
    static constexpr double FrameSeconds = 1.0 / 50;

    explicit Visitor(Pointer pointer) : pointer(pointer) {
        Engine::Display::SetSize(1280, 720);
        Register();
        Enter();
    }

    // The seed is set before the scene loads, so that random choices made while loading repeat
    // too. Call it again to start over.
    void Enter(uint64_t seed = 1) {
        Engine::Random::Seed(seed);
        Engine::Scenes::Load("Range");
        Wait(1);
    }

    // ---- What he sees ----

    template <class T>
    static T& The() {
        return *Engine::Ref<T>(Engine::World::Current().Find<T>(true));
    }

    static Engine::Object& Named(std::string_view name) {
        Engine::Ref<Engine::Object> found;
        Engine::World::Current().ForEachRoot([&](Engine::Object& root) {
            // The walk over the roots goes on after a match, so the check for found keeps the
            // first one. Each root is compared itself before its descendants. The name must exist,
            // as the result is dereferenced.
            if (!found) found = root.name == name ? &root : root.FindNamed(name);
        });
        return *found;
    }

    static Shooter& shooter() { return The<Shooter>(); }
    static Vector3 position() { return shooter().place().position(); }
    // The point must have a place on the screen, or value() has nothing to give; Pick therefore
    // turns to the target first.
    static Vector2 OnScreen(const Vector3& point) { return The<Cameras>().ToScreen(point).value(); }

    static Vector2 MiddleOf(std::string_view element) {
        Engine::Ref<Engine::Object> found = Named("Page").Child(element);
        if (!found) found = Named("Controls").Child(element);
        const auto corners = found->Need<Engine::CanvasRect>().worldCorners();
        // Corners 0 and 2 lie opposite each other, so their mean is the middle of the element.
        return ((corners[0] + corners[2]) / 2).xy();
    }

    static std::vector<std::string> Complaints() {
        std::vector<std::string> lines;
        for (const Engine::LogEntry& entry : Engine::Log::recent()) {
            if (entry.kind != Engine::LogKind::Plain) lines.push_back(entry.message);
        }
        return lines;
    }

    // ---- Time ----

    void Frame() {
        // The clock moves on before the frame, so that code which reads it during the frame sees
        // the same step as the world.
        clock_.Advance(FrameSeconds);
        Engine::World::Current().RunFrame(FrameSeconds);
    }

    void Wait(double seconds) {
        // Rounds instead of cutting off, because 0.06 / 0.02 may come out slightly below 3 and
        // would lose a frame.
        for (long frames = std::lround(seconds / FrameSeconds); frames > 0; --frames) Frame();
    }

    bool WaitUntil(const std::function<bool()>& done, double seconds) {
        for (long frames = std::lround(seconds / FrameSeconds); frames > 0 && !done(); --frames) Frame();
        // Asks once more, so that a condition met by the very last frame still counts. If it is
        // met from the start, no frame runs.
        return done();
    }

    // ---- His hand. Each takes a frame ----

    void Down(const Vector2& at) {
        if (pointer == Pointer::Finger) {
            Input::PutFinger(0, at);
        } else {
            // The mouse moves first, so that the press lands at the new place and not at the old
            // one.
            Input::MoveMouse(at);
            Input::Press(Engine::KeyCode::MouseLeft);
        }
        Frame();
    }

    void MoveTo(const Vector2& to) {
        pointer == Pointer::Finger ? Input::MoveFinger(0, to) : Input::MoveMouse(to);
        Frame();
    }

    void Up() {
        pointer == Pointer::Finger ? Input::LiftFinger(0) : Input::Release(Engine::KeyCode::MouseLeft);
        Frame();
    }

    // ---- What he does with it. He rests after each, so that no two make a double tap ----

    void Hold(const Vector2& at, double seconds) {
        Down(at);
        Wait(seconds);
        Up();
        Wait(0.5);
    }

    void Tap(const Vector2& at) { Hold(at, 0.06); }
    void Click(std::string_view button) { Tap(MiddleOf(button)); }
    void Fire(double seconds) { Hold(MiddleOf("Fire"), seconds); }

    void Stroke(const Vector2& from, const Vector2& way) {
        Down(from);
        // Spreads the way over ten frames, so that it reads as a drag and not as a jump: 100
        // pixels become ten steps of 10.
        for (float step = 1; step <= 10; ++step) MoveTo(from + way * (step / 10));
        Up();
        Wait(0.5);
    }

    void Type(Engine::KeyCode key, double seconds = 0.1) {
        Input::Press(key);
        Wait(seconds);
        Input::Release(key);
        Frame();
    }

    // These two need the camera over the shoulder.
    void TurnTo(const Vector3& point) {
        // Measures the angle again after each stroke and stops within 4 degrees. The limit of nine
        // strokes ends the loop if he cannot turn.
        for (int strokes = 0; strokes < 9 && std::abs(TurnTowards(point)) > 4; ++strokes) {
            // Seven pixels for each degree: 30 degrees give 210. At most 500 keeps the stroke
            // between x = 140 and 1140, inside the screen.
            Stroke({640, 450}, {Engine::Math::Clamp(TurnTowards(point) * 7, -500.0f, 500.0f), 0});
        }
    }

    void WalkTo(const Vector3& point) {
        TurnTo(point);
        const Vector2 stick = MiddleOf("Stick");
        Down(stick);
        // Gives up after 1000 frames, 20 seconds, if something blocks him; the check at the end
        // then reports where he stands.
        for (int frames = 0; frames < 1000 && DistanceTo(point) > 0.4f; ++frames) {
            // Pushes the stick fully forward and corrects the course in each frame by 8 pixels
            // sideways per degree, so 10 degrees give 80.
            MoveTo(stick + Vector2(Engine::Math::Clamp(TurnTowards(point) * 8, -90.0f, 90.0f), 90));
        }
        Up();
        Wait(0.5);
        EXPECT_LT(DistanceTo(point), 1) << "he is stuck at " << position().x << ", " << position().z;
    }

    void Pick(Target& target) {
        TurnTo(target.center());
        Tap(OnScreen(target.center()));
        EXPECT_EQ(shooter().picked.get(), &target);
    }

    void Draw(std::string_view gun) {
        // Swipes through the weapons one at a time until the name fits, at most 12 times. He must
        // already hold a gun, as its name is read before the first swipe.
        for (int swipes = 0; swipes < 12 && shooter().gun()->object().name != gun; ++swipes) {
            Stroke(MiddleOf("Weapon"), {100, 0});
        }
        EXPECT_EQ(shooter().gun()->object().name, gun);
    }

    void CollectWeapons() {
        for (const Vector3& point : {Vector3(-11, 0, 0), {-11, 0, 2}, {10.5f, 0, 2}}) WalkTo(point);
    }

    const Pointer pointer;

private:
    static float DistanceTo(const Vector3& point) {
        return Framework::MathHelper::HorizontalDistance(position(), point);
    }

    // Signed degrees from where he faces to the point. Positive means to the right, as TurnTo and
    // WalkTo use it directly as a shift to the right.
    static float TurnTowards(const Vector3& point) {
        return Engine::Math::DeltaAngle(shooter().place().eulerAngles().y,
                                        Framework::MathHelper::HorizontalAngle(point - position()));
    }

    Engine::ManualClock clock_;
};

} // namespace Olvex::Content::Range
