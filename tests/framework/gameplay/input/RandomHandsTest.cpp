// Tests the gestures with a hundred thousand random touches.
#include <set>

#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/gameplay/input/controls/JoyElementResizer.h"
#include "framework/gameplay/input/controls/JoyStick.h"
#include "tests/framework/gameplay/input/Hands.h"

using namespace Olvex::Framework::IO;
using Engine::Object;
using Engine::Random;
using Olvex::Framework::Global;

namespace {

// The upper bound is exclusive, so this is true once in count calls on average.
bool OneIn(int count) { return Random::Range(0, count) == 0; }

// All detectors and controls, with and without locks, on a small screen where they overlap.
class RandomHandsTest : public HandsTest {
protected:
    RandomHandsTest() {
        // Eight kinds in two versions make 16 detectors, and the loop below adds two buttons and
        // two sticks.
        AddTwo<DragGestureDetector, TouchGestureDetector, TapGestureDetector, EngineTapGestureDetector,
               HoldGestureDetector, SwipeGestureDetector, RotationGestureDetector, ScaleGestureDetector>();
        for (const bool locks : {false, true}) {
            JoyButton& button = Object::Make().Add<JoyButton>();
            button.lockTouch = button.useTouch = locks;
            ear.ListenTo(button);
            JoyStick& stick = Object::Make().Add<JoyStick>();
            stick.free = locks;
            controls.insert(controls.end(), {&button, &stick});
        }
        for (JoyElement* control : controls) editor.elements.push_back(control);
        editor.setEnabled(false);
        // Runs inside the handling of an event. It keeps the first word as the kind, so "tap 3,4"
        // counts as "tap" and "pressed", without a space, is taken whole. Clearing the notes keeps
        // them from piling up over the whole run.
        ear.then = [&](const std::string& note) {
            kinds.insert(note.substr(0, note.find(' ')));
            ear.heard.clear();
            // Changing things from within a handler is the hard case: the manager is still busy
            // with the touch that caused the event.
            if (OneIn(30)) Meddle();
        };
    }

    template <class... Detector>
    void AddTwo() {
        // The fold runs over the detector types inside the loop, so those without locks come first
        // and those with locks follow.
        for (const bool locks : {false, true}) (detectors.push_back(Configure(Listen<Detector>(), locks)), ...);
    }
    static std::shared_ptr<GestureDetector> Configure(std::shared_ptr<GestureDetector> detector, bool locks) {
        // The cast gives null for detectors that cannot lock, and these are left as they are.
        if (auto* locker = dynamic_cast<LockerGestureDetector*>(detector.get())) locker->lockTouches = locks;
        return detector;
    }

    static Vector2 Anywhere() { return {Random::Range(0.0f, 400.0f), Random::Range(0.0f, 400.0f)}; }

    void Rearrange() {
        for (JoyElement* control : controls) control->position = {Anywhere(), {80, 80}};
        for (const auto& detector : detectors) {
            // The detector is taken out while its settings change, so that it is added with its
            // new priority. Remove may find nothing after Meddle took the detector out; Add then
            // brings it back.
            InputManager::Remove(detector);
            detector->priority = static_cast<uint32_t>(Random::Range(0, 4));
            detector->setFingerCount(OneIn(4) ? 2 : 1);
            // Centres a square of 200 on a random point: (300, 50) gives an area from (200, -50)
            // to (400, 150).
            detector->boundaryFrame = Engine::Rect(Anywhere() - Vector2(100, 100), {200, 200});
            InputManager::Add(detector);
        }
    }

    void Meddle() {
        const auto& detector = detectors[static_cast<size_t>(Random::Range(0, static_cast<int>(detectors.size())))];
        JoyElement& control = *controls[static_cast<size_t>(Random::Range(0, static_cast<int>(controls.size())))];
        const std::function<void()> deeds[] = {
            [&] { detector->setIsEnabled(!OneIn(3)); },
            [&] { detector->Reset(); },
            [&] { InputManager::Remove(detector) ? void() : InputManager::Add(detector); },
            [&] { control.setEnabled(!OneIn(3)); },
            [&] { control.object().setActive(!OneIn(3)); },
            [&] { editor.setEnabled(OneIn(5)); },
            [&] { manager.setEnabled(!OneIn(8)); },
            [] { Global::isGamePaused = OneIn(5); },
            [] { Global::cutSceneEnable = OneIn(8); },
            [] { Engine::Time::setScale(OneIn(5) ? 0 : 1); },
        };
        deeds[Random::Range(0, static_cast<int>(std::size(deeds)))]();
    }

    // Presses a finger or button, which may move and pause and is mostly released. Others may be pressed at the same
    // time.
    void Touch(bool byMouse) {
        // Finger 0 comes up in two of three cases: half the time directly, and in a third of the
        // other half.
        const int finger = OneIn(2) ? 0 : Random::Range(0, 3);
        // Each part of the step lies between -50 and 50, so three steps can carry a touch well off
        // the area of the controls.
        const Vector2 step = (Anywhere() - Vector2(200, 200)) / 4;
        Vector2 at = Anywhere();
        if (byMouse) Input::MoveMouse(at);
        byMouse ? Input::Press(Engine::MouseButton(finger)) : Input::PutFinger(finger, at);
        for (int frames = Random::Range(0, 4); frames > 0; --frames) {
            // One frame in eight is a long one, to mix sudden jumps in time with smooth running.
            Engine::World::Current().RunFrame(OneIn(8) ? 0.6 : 0.02);
            if (OneIn(12)) Meddle();
            if (OneIn(2)) continue;
            at += step;
            byMouse ? Input::MoveMouse(at) : Input::MoveFinger(finger, at);
        }
        // A finger left down stays so until a later touch or CalmDown lifts it, which is how
        // several come to be pressed at once.
        if (OneIn(6)) return;
        if (byMouse) {
            Input::Release(Engine::MouseButton(finger));
        } else {
            OneIn(10) ? Input::CancelFinger(finger) : Input::LiftFinger(finger);
        }
        Wait(Random::Range(1, 4) * 0.02);
    }

    // Disabled components stay disabled.
    void CalmDown() {
        // Silences the meddling, so that nothing is switched off again during the checks. It also
        // lets notes gather, since the handler clears them. The last line puts it back.
        const auto meddling = std::exchange(ear.then, nullptr);
        // Meddle may have left the game paused, the clock stopped or the manager disabled, so
        // these are put right before the release, which the manager has to notice.
        Global::isGamePaused = Global::cutSceneEnable = false;
        Engine::Time::setScale(1);
        manager.setEnabled(true);
        Input::ReleaseAll();
        Wait(1);
        // An ASSERT leaves just this function, so the caller wraps the call in
        // ASSERT_NO_FATAL_FAILURE to stop the test as well.
        ASSERT_FALSE(anyLocked());

        editor.setEnabled(false);
        for (JoyElement* control : controls) control->position = {Anywhere(), {80, 80}};
        const auto tap = Listen<TapGestureDetector>();
        // Called to drop old notes, so that the search below cannot find an earlier tap.
        Heard();
        // Controls reach to 400 + 80 = 480 at most, and so cannot take this touch.
        Tap({900, 900}); // no other control is at this point
        ASSERT_NE(Heard().find("tap 900,900"), std::string::npos);
        // Otherwise each round would leave one more detector behind.
        InputManager::Remove(tap);
        ear.then = meddling;
    }

    std::vector<std::shared_ptr<GestureDetector>> detectors;
    std::vector<JoyElement*> controls;
    JoyElementResizer& editor = Object::Make().Add<JoyElementResizer>();
    std::set<std::string> kinds; // the kinds of events received
};

TEST_F(RandomHandsTest, AfterAHundredThousandTouchesNoneIsLockedAndATapWorks) {
    for (int round = 0; round < 1000; ++round) {
        SCOPED_TRACE(round);
        Rearrange();
        // Rounds take turns: fingers in the first, the mouse in the second, and a random mix of
        // both in the third.
        for (int touch = 0; touch < 100; ++touch) Touch(round % 3 == 2 ? OneIn(2) : round % 3 == 1);
        // Chooses the pointer with which CalmDown makes its tap.
        pointer = static_cast<Pointer>(Random::Range(0, 3));
        ASSERT_NO_FATAL_FAILURE(CalmDown());
        ASSERT_TRUE(Engine::Log::recent().empty()) << Engine::Log::recent()[0].message;
    }
    // Demands that each kind was heard at least once, so the test cannot pass with detectors that
    // never fire.
    EXPECT_EQ(kinds, (std::set<std::string>{"drag", "end", "hold", "pressed", "released", "scale", "start", "swipe",
                                            "tap", "turn"}));
}

} // namespace
