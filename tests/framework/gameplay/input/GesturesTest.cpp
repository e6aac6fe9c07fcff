// Tests the gestures: drags, taps, holds, swipes, pinches and rotations.
#include "tests/framework/gameplay/input/Hands.h"

using namespace Olvex::Framework::IO;

namespace {

class GestureTest : public AnyPointerTest {};
INSTANTIATE_TEST_SUITE_P(By, GestureTest, AnyPointerTest::All(), AnyPointerTest::NameOf);
using FingersTest = HandsTest;

// ---- Drag and touch ----

TEST_P(GestureTest, ADragStartsAfterItsMinimumAndLocksFromThen) {
    // The 9 pixels of the first stroke are too few. In the second one the start is reported only
    // at 11 pixels, but with the point where the finger came down.
    const auto drag = Listen<DragGestureDetector>();
    drag->minimumDrag = 10;
    drag->lockTouches = true;
    Stroke({{100, 50}, {109, 50}});
    EXPECT_EQ(Heard(), "");

    Down({100, 50});
    MoveTo({104, 50});
    EXPECT_FALSE(anyLocked());
    MoveTo({111, 50});
    EXPECT_TRUE(anyLocked());
    Frame();
    MoveTo({113, 50});
    Up();
    // The velocity is 2 pixels in two frames of 0.02 seconds, or 50 a second, because the frame
    // without a move counts as well. The first drag has nothing before it to compare with and
    // reports 0.
    EXPECT_EQ(Heard(), "start 100,50; drag 11 of 11 at 0; drag 2 of 13 at 50; end");
    EXPECT_FALSE(anyLocked());

    Stroke({{0, 0}, {20, 0}, {0, 0}}); // returns to its start, so no end is reported
    EXPECT_EQ(Heard(), "start 0,0; drag 20 of 20 at 0; drag -20 of 0 at -1000");
}

TEST_P(GestureTest, ADragKnowsItsStartAlsoIfNobodyHearsOfIt) {
    const auto drag = InputManager::Add<DragGestureDetector>();
    Stroke({{100, 50}, {120, 50}});
    // The start points are kept although no handler was added, and can still be read after the
    // finger has left.
    EXPECT_EQ(drag->dragStartPoints(), std::vector{Vector2(100, 50)});
}

TEST_P(GestureTest, ALockedDragShutsOutTheOthersUntilItIsSwitchedOff) {
    const auto drag = InputManager::Add<DragGestureDetector>();
    drag->lockTouches = true;
    drag->priority = 1;
    Listen<SwipeGestureDetector>();
    Down({0, 0});
    // Long and straight enough for a swipe, which stays unheard because the drag has the higher
    // priority and locks the finger first.
    MoveTo({100, 0});
    EXPECT_EQ(Heard(), "");
    drag->setIsEnabled(false);
    EXPECT_FALSE(anyLocked());
}

TEST_P(GestureTest, ATouchStartsAtOnceInItsFrameAndLeavesTheFingerToOthers) {
    const auto touch = Listen<TouchGestureDetector>();
    touch->boundaryFrame = Engine::Rect(0, 0, 100, 100);
    touch->excludes = {{0, 0, 10, 10}};
    // Where the finger comes down decides: sliding into the frame starts nothing, while the stroke
    // below is followed far outside it.
    Stroke({{200, 50}, {50, 50}});
    Tap({5, 5});
    EXPECT_EQ(Heard(), "");
    Stroke({{50, 50}, {250, 50}});
    EXPECT_EQ(Heard(), "start 50,50; drag 200 of 200 at 10000; end");

    Listen<TapGestureDetector>();
    Tap({20, 20});
    // Both detectors report the same finger, since the touch detector does not take it for itself.
    EXPECT_EQ(Heard(), "start 20,20; end; tap 20,20");
}

// ---- Tap and hold ----

TEST_P(GestureTest, ATapStaysInPlaceAndQuickOnesAllCount) {
    // With one tap to count, each is reported on its own, even if they follow each other without a
    // free frame. One pixel of movement is enough to spoil a tap.
    Listen<TapGestureDetector>();
    Stroke({{10, 10}, {11, 10}});
    EXPECT_EQ(Heard(), "");
    Tap({1, 1});
    Tap({2, 2}); // in the next frame
    EXPECT_EQ(Heard(), "tap 1,1; tap 2,2");
}

TEST_F(FingersTest, ATapIsShortAndNotCanceled) {
    Listen<TapGestureDetector>();
    for (const double seconds : {0.3, 0.6}) {
        Down({1, 1});
        Wait(seconds);
        Up();
        EXPECT_EQ(Heard(), seconds < 0.5 ? "tap 1,1" : "");
    }
    Down({1, 1});
    // A finger that the system takes away also disappears quickly and in place, but must not pass
    // for a tap.
    Input::CancelFinger(0);
    Wait(0.2);
    EXPECT_EQ(Heard(), "");
}

TEST_F(FingersTest, ADoubleTapEndsWithItsTimeOrAGapWithoutFingers) {
    Listen<TapGestureDetector>()->setTapCount(2);
    const auto twoTaps = [&](double gap, double secondPress) {
        // Keeps the rounds apart, so that the last tap of one cannot be the first of the next.
        Wait(1);
        Tap({1, 1});
        Wait(gap);
        Down({1, 1});
        Wait(secondPress);
        Up();
        return Heard();
    };
    // The first round fails on the gap alone. The other two have a gap of one frame and differ in
    // the length of the second press, which counts towards the time of the whole double tap.
    EXPECT_EQ(twoTaps(0.2, 0), "");
    EXPECT_EQ(twoTaps(0.02, 0.3), "tap 1,1");
    EXPECT_EQ(twoTaps(0.02, 0.5), "");
}

TEST_F(FingersTest, TwoFingersOfATapMayComeAndGoApart) {
    Listen<TapGestureDetector>()->setFingerCount(2);
    Down({1, 1}, 0);
    // While the second finger is missing, the first must stay free for other gestures.
    EXPECT_FALSE(anyLocked());
    Down({9, 9}, 1);
    Up(0);
    EXPECT_EQ(Heard(), "");
    Up(1);
    EXPECT_EQ(Heard(), "tap 1,1");
}

TEST_F(FingersTest, TheEnginesDoubleTapComesWithTheSecondPress) {
    Listen<EngineTapGestureDetector>()->setTapCount(2);
    Tap({1, 1});
    Wait(0.1);
    EXPECT_EQ(Heard(), "");
    // This detector reports while the finger is still down; TapGestureDetector waits until it is
    // lifted.
    Down({2, 2});
    EXPECT_EQ(Heard(), "tap 2,2");
}

TEST_P(GestureTest, AHoldLastsAndDoesNotWander) {
    Listen<HoldGestureDetector>();
    const auto hold = [&](double seconds, float wander) {
        Down({0, 0});
        Wait(seconds);
        // The move comes after the hold has been reported. With 10 pixels the finger still counts
        // as in place and its lift gives an end; with 12 the hold is dropped without one.
        MoveTo({wander, 0});
        Up();
        return Heard();
    };
    EXPECT_EQ(hold(0.4, 0), "");
    EXPECT_EQ(hold(0.6, 10), "hold 0.5; end");
    EXPECT_EQ(hold(0.6, 12), "hold 0.5");
}

// ---- Swipe ----

TEST_P(GestureTest, ASwipeIsLongStraightAndQuick) {
    const auto swipe = Listen<SwipeGestureDetector>();
    // Directions are noted as numbers: 1 is left, 2 is right, 4 is towards greater y and 16
    // towards smaller y. The velocity is the way so far divided by its time: 41 pixels in two
    // frames give 41 / 0.04 = 1025. The rest of that stroke adds no second swipe.
    const struct {
        std::vector<Vector2> way;
        std::string heard;
    } cases[] = {
        {{{0, 0}, {20, 2}, {41, 5}, {200, 5}}, "swipe 2 at 1025"},
        {{{0, 0}, {-50, 0}}, "swipe 1 at 2500"},
        {{{0, 0}, {0, 50}}, "swipe 4 at 2500"},
        {{{0, 0}, {0, -50}}, "swipe 16 at 2500"},
        {{{0, 0}, {40, 0}}, ""},                           // must be longer than the minimum
        {{{0, 0}, {42, 30}}, ""},                          // not straight enough
        {{{0, 0}, {42, 30}, {60, 30}}, "swipe 2 at 1500"}, // can still become a swipe
        {{{0, 0}, {100, 40}, {200, 0}}, ""},               // was too far from the line once
        {{{0, 0}, {-1, 0}, {100, 0}}, ""},                 // went in the opposite direction once
    };
    for (const auto& each : cases) {
        Stroke(each.way);
        // The difference of the pointers is the index of the case, which a failure then shows.
        EXPECT_EQ(Heard(), each.heard) << &each - cases;
    }

    swipe->setSwipesToDetect(SwipeDirection::Vertical);
    Stroke({{0, 0}, {100, 0}});
    Down({0, 0});
    MoveTo({0, 1});
    // The finger goes far enough and straight enough, but 100 pixels in over a second is too slow.
    Wait(1);
    MoveTo({0, 100});
    EXPECT_EQ(Heard(), "");
    EXPECT_THROW(swipe->setSwipesToDetect(SwipeDirection::None), Engine::ArgumentError);
}

// A slow finger, or one on a screen with many frames a second, moves little in each frame.
TEST_P(GestureTest, ASwipeInSmallStepsKeepsItsDirection) {
    // Each step is 10 pixels, less than the step back that is allowed here. The swipe is due at
    // the fifth step, as 40 pixels are not more than the minimum: 50 pixels in 0.1 seconds give
    // 500.
    Listen<SwipeGestureDetector>()->setAllowedStepBack(15);
    for (const Vector2& step : {Vector2(-10, 0), Vector2(10, 0), Vector2(0, 10), Vector2(0, -10)}) {
        Stroke({Vector2::Zero, step, step * 2, step * 3, step * 4, step * 5});
    }
    EXPECT_EQ(Heard(), "swipe 1 at 500; swipe 2 at 500; swipe 4 at 500; swipe 16 at 500");
}

// ---- Rotation and scale ----

Engine::Vector2 OnCircle(float degrees) {
    // The circle has a radius of 100 about the origin. Greater angles go counterclockwise, against
    // the sense in which the detector counts.
    const float radians = degrees * Engine::Math::RadiansPerDegree;
    return Engine::Vector2(std::cos(radians), std::sin(radians)) * 100;
}

TEST_F(FingersTest, ARotationGoesTheShortWayAndCountsClockwise) {
    Listen<RotationGestureDetector>();
    Down({0, 0}, 0);
    Down(OnCircle(350), 1);
    // From 350 to 10 degrees is 20 counterclockwise, so -20 and not 340. Going back to 5 adds 5
    // and makes -15.
    MoveTo(OnCircle(10), 1);
    MoveTo(OnCircle(5), 1);
    Up(1);
    EXPECT_EQ(Heard(), "start 0,0; turn -20 of -20; turn 5 of -15");
    // The finger that is left must not begin another gesture.
    EXPECT_TRUE(manager.touchStates()[0].isUsed());
}

TEST_P(GestureTest, OneFingerTurnsAboutAnOrigin) {
    const auto rotation = InputManager::Add<RotationGestureDetector>();
    // Only this event is connected, so no start is noted.
    rotation->rotate.Add(&ear, &Ear::Rotate);
    rotation->origin = Vector2::Zero;
    rotation->minimumRotation = 15;
    rotation->lockTouches = true;
    Down(OnCircle(90));
    MoveTo(OnCircle(85));
    EXPECT_FALSE(anyLocked());
    MoveTo(OnCircle(70));
    EXPECT_TRUE(anyLocked());
    // Below the minimum of 15 the turn is reported with a total of 0 and nothing is used up. The
    // next one therefore counts again from 90 degrees: 20 of 20.
    EXPECT_EQ(Heard(), "turn 5 of 0; turn 20 of 20");
}

TEST_F(FingersTest, APinchReportsChangesOfTheDistance) {
    Listen<ScaleGestureDetector>();
    Down({0, 0}, 0);
    Down({100, 0}, 1);
    // The finger moves a long way, but its distance from the other stays 100, so nothing is
    // reported. The next move makes it 150, a scale of 1.5.
    MoveTo({0, 100}, 1);
    MoveTo({0, 150}, 1);
    Input::ReleaseAll();
    Wait(0.2);
    EXPECT_EQ(Heard(), "start 0,0; scale 1.5");

    Down({0, 0}, 0);
    Down({0.5f, 0}, 1); // there is no distance for a comparison
    MoveTo({50, 0}, 1);
    EXPECT_EQ(Heard(), "start 0,0");
}

// ---- Handlers that end their detector ----

class EndedByHandlerTest : public HandsTest {
protected:
    // Interferes at each event of the gesture, in several ways. Afterwards the detector must send nothing and hold no
    // finger.
    template <class Detector>
    void Check(int events, const std::function<void()>& gesture) {
        // Three trials for each event: the quotient chooses the event and the remainder the way to
        // interfere. With three events, trial 4 disables the detector at the second.
        for (int trial = 0; trial < events * 3; ++trial) {
            SCOPED_TRACE(std::string(typeid(Detector).name()) + " " + std::to_string(trial));
            // Not const, because removing it also has to give up the test's own pointer. The
            // detector may then lose its last owner during its own event.
            std::shared_ptr<Detector> detector = Listen<Detector>();
            // Some detectors have no such option; the check at compile time leaves them out.
            if constexpr (requires { detector->lockTouches; }) detector->lockTouches = true;
            int left = trial / 3 + 1;
            ear.then = [&](const std::string&) {
                if (--left != 0) return;
                if (trial % 3 == 0) detector->Reset();
                if (trial % 3 == 1) detector->setIsEnabled(false);
                if (trial % 3 == 2) InputManager::Remove(std::exchange(detector, nullptr));
                EXPECT_FALSE(anyLocked());
            };
            gesture();
            Wait(0.4);
            // Catches both mistakes: the count stays above 0 if too few events came, and falls
            // below 0 if the detector sent one more afterwards.
            EXPECT_EQ(left, 0);
            EXPECT_FALSE(anyLocked());
            // Otherwise a detector that was only reset or disabled would still be there in the
            // next trial.
            InputManager::RemoveAllGestures();
        }
    }
};

TEST_F(EndedByHandlerTest, EveryDetectorAtEveryEvent) {
    const auto stroke = [&] { Stroke({{0, 0}, {50, 0}}); };
    // A quarter turn that also doubles the distance, so it serves for rotation and scale alike.
    const auto twist = [&] {
        Down({0, 0}, 0);
        Down({100, 0}, 1);
        MoveTo({0, 200}, 1);
        Up(0);
        Up(1);
    };
    // The number is that of the events in one undisturbed gesture, here start, drag and end. A
    // larger one would fail, as the last trials would wait for an event that never comes.
    Check<DragGestureDetector>(3, stroke);
    Check<TouchGestureDetector>(3, stroke);
    Check<SwipeGestureDetector>(1, stroke);
    Check<TapGestureDetector>(1, [&] { Tap({1, 1}); });
    Check<EngineTapGestureDetector>(1, [&] { Tap({1, 1}); });
    Check<HoldGestureDetector>(2, [&] {
        Down({1, 1});
        Wait(0.6);
        Up();
    });
    Check<RotationGestureDetector>(2, twist);
    Check<ScaleGestureDetector>(2, twist);
    EXPECT_TRUE(Engine::Log::recent().empty());
}

} // namespace
