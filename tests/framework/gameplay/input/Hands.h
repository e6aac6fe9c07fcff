// A scene with an input manager, used with fingers or the mouse.
#pragma once

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/text/NumberText.h"
#include "framework/gameplay/input/InputManager.h"
#include "framework/gameplay/input/Move.h"
#include "framework/gameplay/input/controls/JoyButton.h"
#include "framework/gameplay/input/gestures/DragGestureDetector.h"
#include "framework/gameplay/input/gestures/HoldGestureDetector.h"
#include "framework/gameplay/input/gestures/RotationGestureDetector.h"
#include "framework/gameplay/input/gestures/ScaleGestureDetector.h"
#include "framework/gameplay/input/gestures/SwipeGestureDetector.h"
#include "framework/gameplay/input/gestures/TapGestureDetector.h"

namespace Olvex::Framework::IO {

// Records the events that it receives.
struct Ear : Engine::Component {
    // The notes since the last call of Heard, separated by semicolons.
    std::string heard;
    std::function<void(const std::string& note)> then; // called during the event

    template <class... Values>
    void Note(std::string_view format, Values... values) {
        // The note is stored before the callback runs. If the callback causes further events,
        // their notes follow in the right order.
        const std::string note = Engine::NumberText::Format(format, values...);
        heard += (heard.empty() ? "" : "; ") + note;
        if (then) then(note);
    }
    void Start(GestureDetector&, const GestureEventArgs& e) {
        // Only the first finger is noted, also for gestures with several.
        Note("start {0},{1}", e.positions[0].x, e.positions[0].y);
    }
    // Gives the same note as End, for events that pass arguments.
    void Stop(GestureDetector&, const GestureEventArgs&) { End(); }
    void End() { Note("end"); }
    void Tap(GestureDetector&, const TapGestureEventArgs& e) {
        Note("tap {0},{1}", e.positions[0].x, e.positions[0].y);
    }
    void Hold(GestureDetector&, const HoldGestureEventArgs& e) { Note("hold {0}", e.duration); }
    void Drag(GestureDetector&, const DragGestureEventArgs& e) {
        // Only the horizontal part is noted, so a vertical drag reads as 0. The velocity is
        // rounded to a whole number.
        Note("drag {0} of {1} at {2:0}", e.deltaTranslation.x, e.totalTranslation.x, e.velocity.x);
    }
    void Swipe(GestureDetector&, const SwipeGestureEventArgs& e) {
        Note("swipe {0} at {1:0}", static_cast<int>(e.direction), e.velocity);
    }
    void Rotate(GestureDetector&, const RotationGestureEventArgs& e) {
        Note("turn {0:0} of {1:0}", e.deltaRotation, e.totalRotation);
    }
    void Scale(GestureDetector&, const ScaleGestureEventArgs& e) { Note("scale {0}", e.totalScale); }
    void Pressed(JoyButton&) { Note("pressed"); }
    void Released(JoyButton&) { Note("released"); }
    void Perform(Move& move) { Note(move.name); }

    // One overload for each detector and for the button, so that Listen can connect any of these
    // by its type alone.
    void ListenTo(DragGestureDetector& it) {
        it.dragStart.Add(this, &Ear::Start);
        it.drag.Add(this, &Ear::Drag);
        it.dragEnd.Add(this, &Ear::Stop);
    }
    void ListenTo(TouchGestureDetector& it) {
        it.touchStart.Add(this, &Ear::Start);
        it.drag.Add(this, &Ear::Drag);
        it.touchEnd.Add(this, &Ear::Stop);
    }
    void ListenTo(TapGestureDetector& it) { it.tap.Add(this, &Ear::Tap); }
    void ListenTo(EngineTapGestureDetector& it) { it.tap.Add(this, &Ear::Tap); }
    void ListenTo(HoldGestureDetector& it) {
        it.hold.Add(this, &Ear::Hold);
        it.end.Add(this, &Ear::End);
    }
    void ListenTo(SwipeGestureDetector& it) { it.swipe.Add(this, &Ear::Swipe); }
    void ListenTo(RotationGestureDetector& it) {
        it.rotateStart.Add(this, &Ear::Start);
        it.rotate.Add(this, &Ear::Rotate);
    }
    void ListenTo(ScaleGestureDetector& it) {
        it.scaleStart.Add(this, &Ear::Start);
        it.scale.Add(this, &Ear::Scale);
    }
    void ListenTo(JoyButton& it) {
        it.pressed.Add(this, &Ear::Pressed);
        it.released.Add(this, &Ear::Released);
    }
};

// With a mouse there is one pointer, so tests that need two fingers use HandsTest directly.
enum class Pointer { Finger, LeftButton, RightButton };

class HandsTest : public testing::Test {
protected:
    using Vector2 = Engine::Vector2;
    using Input = Engine::Input;

    // The manager and the ear are members with initializers and therefore exist when these 50
    // frames run. Controls made by a derived fixture come later and need a frame of their own.
    HandsTest() {
        Engine::Log::setEcho(false);
        Wait(1);
    }

    template <class Detector>
    std::shared_ptr<Detector> Listen() {
        // The manager is already in the scene. The detector is registered there and can be taken
        // out through the pointer that is returned.
        const auto detector = InputManager::Add<Detector>();
        ear.ListenTo(*detector);
        return detector;
    }
    // Empties the record as well, so each expectation covers only what came after the one before.
    std::string Heard() { return std::exchange(ear.heard, ""); }

    static void Frame() { Engine::World::Current().RunFrame(0.02); }
    static void Wait(double seconds) {
        // Rounds to whole frames, so 0.1 seconds are 5 of them. Cutting off instead could lose a
        // frame when the quotient comes out just below a whole number.
        for (long frames = std::lround(seconds / 0.02); frames > 0; --frames) Frame();
    }

    // Each of these takes one frame.
    void Down(const Vector2& at, int finger = 0) {
        // A mouse button is pressed wherever the mouse is, so the mouse has to be there first. The
        // number of the finger has no meaning for a mouse.
        Input::MoveMouse(at);
        pointer == Pointer::Finger ? Input::PutFinger(finger, at) : Input::Press(button());
        Frame();
    }
    void MoveTo(const Vector2& to, int finger = 0) {
        pointer == Pointer::Finger ? Input::MoveFinger(finger, to) : Input::MoveMouse(to);
        Frame();
    }
    void Up(int finger = 0) {
        pointer == Pointer::Finger ? Input::LiftFinger(finger) : Input::Release(button());
        Frame();
    }

    void Tap(const Vector2& at) {
        // Takes two frames: the press lasts one of them and nothing moves.
        Down(at);
        Up();
    }
    void Stroke(const std::vector<Vector2>& way) {
        // The way needs at least one point. Each further point takes one frame, so the distance
        // between two points divided by 0.02 is the velocity.
        Down(way.front());
        for (size_t i = 1; i < way.size(); ++i) MoveTo(way[i]);
        Up();
    }

    // Only used with a mouse; for a finger it would give the left button.
    Engine::KeyCode button() const { return Engine::MouseButton(pointer == Pointer::RightButton ? 1 : 0); }
    bool anyLocked() const { return std::ranges::any_of(manager.touchStates(), &TouchState::isLocked); }

    Pointer pointer = Pointer::Finger;
    InputManager& manager = Engine::Object::Make().Add<InputManager>();
    Ear& ear = Engine::Object::Make().Add<Ear>();
};

// Tests that must have the same result with a finger and with either mouse button.
class AnyPointerTest : public HandsTest, public testing::WithParamInterface<Pointer> {
public:
    static std::string NameOf(const testing::TestParamInfo<Pointer>& info) {
        // The names are found by index and must stay in the order of the values in All.
        return std::array{"Finger", "LeftButton", "RightButton"}[info.index];
    }
    static auto All() { return testing::Values(Pointer::Finger, Pointer::LeftButton, Pointer::RightButton); }

protected:
    // Runs after the constructor of HandsTest, whose waiting needs no pointer, and before those of
    // derived fixtures, which can use it already.
    AnyPointerTest() { pointer = GetParam(); }
};

} // namespace Olvex::Framework::IO
