// Tests the input from fingers, mouse and keys.
#include "engine/input/Input.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"

using namespace Engine;

namespace {

// Checks what a game reads from Input after fingers, mouse and keys were reported to it. The
// reports only queue up; running a frame turns them into the touches, strokes, held keys and mouse
// position of that frame. Thus the tests put something in, call Frame, and read the result.
// Frame's length matters where time is measured, as for deltaTime and for counting taps. The state
// of Input is static, so it outlives a single test.
void Frame(double seconds = 0.1) { World::Current().RunFrame(seconds); }

TEST(Input, AFingerGoesThroughItsPhases) {
    Input::PutFinger(0, {10, 20});
    EXPECT_TRUE(Input::touches().empty()); // reported only in the next frame
    Frame();
    ASSERT_EQ(Input::touches().size(), 1u);
    EXPECT_EQ(Input::touches()[0].phase, TouchPhase::Began);

    Input::MoveFinger(0, {11, 20});
    // Moves between two frames merge into one: from (10, 20) to (14, 24) the delta is (4, 4), and
    // the stop at (11, 20) is not seen.
    Input::MoveFinger(0, {14, 24});
    Frame();
    EXPECT_EQ(Input::touches()[0].phase, TouchPhase::Moved);
    EXPECT_EQ(Input::touches()[0].position, Vector2(14, 24));
    EXPECT_EQ(Input::touches()[0].delta, Vector2(4, 4));
    EXPECT_FLOAT_EQ(Input::touches()[0].deltaTime, 0.1f);

    Frame();
    EXPECT_EQ(Input::touches()[0].phase, TouchPhase::Stationary);
    EXPECT_EQ(Input::touches()[0].delta, Vector2::Zero);

    Input::LiftFinger(0);
    Frame();
    EXPECT_EQ(Input::touches()[0].phase, TouchPhase::Ended);
    // Counts from the last movement: the stationary frame and this one took 0.1 seconds each.
    EXPECT_FLOAT_EQ(Input::touches()[0].deltaTime, 0.2f);
    Frame();
    EXPECT_TRUE(Input::touches().empty());
}

// A finger changes its phase at most once in a frame, so two taps reported at once are spread over
// four frames. Six frames leave room to see that nothing follows.
TEST(Input, TapsWithinOneFrameAreNotLost) {
    for (int tap = 0; tap < 2; ++tap) {
        Input::PutFinger(0, {10, 20});
        Input::LiftFinger(0);
    }
    Input::Press(KeyCode::MouseLeft);
    // The move comes after the press, so the frame of the press must still show the old position
    // 0, and 5 appears together with the release.
    Input::MoveMouse({5, 5});
    Input::Release(KeyCode::MouseLeft);

    std::vector<std::pair<TouchPhase, int>> seen;
    std::vector<std::string> mouse;
    for (int frame = 0; frame < 6; ++frame) {
        Frame(0.05);
        for (const Touch& touch : Input::touches()) seen.emplace_back(touch.phase, touch.tapCount);
        if (Input::WentDown(KeyCode::MouseLeft)) mouse.push_back("down at " + std::to_string(Input::mousePosition().x));
        if (Input::WentUp(KeyCode::MouseLeft)) mouse.push_back("up at " + std::to_string(Input::mousePosition().x));
    }
    EXPECT_EQ(seen,
              (std::vector<std::pair<TouchPhase, int>>{
                  {TouchPhase::Began, 1}, {TouchPhase::Ended, 1}, {TouchPhase::Began, 2}, {TouchPhase::Ended, 2}}));
    EXPECT_EQ(mouse, (std::vector<std::string>{"down at 0.000000", "up at 5.000000"}));
}

TEST(Input, ASlowFrameTakesAllThatWasTyped) {
    // Reports three whole key strokes before a single frame, and returns the text that this one
    // frame delivers.
    const auto letters = [] {
        for (const char* letter : {"a", "l", "l"}) {
            const auto key = static_cast<KeyCode>(letter[0]);
            Input::Press(key);
            Input::Type(letter);
            Input::Release(key);
        }
        Frame();
        std::string typed;
        for (const KeyStroke& stroke : Input::strokes()) typed += stroke.text;
        return typed;
    };
    // While typing, a frame takes all the strokes. Otherwise the release of the first key has to
    // wait for the next frame, and the two other letters wait behind it.
    Input::setTyping(true);
    EXPECT_EQ(letters(), "all");
    Input::setTyping(false);
    EXPECT_EQ(letters(), "a") << "elsewhere each key is seen down for a frame";
}

TEST(Input, OnlyQuickTapsAtOneSpotCountTogether) {
    // Waits for the given time, taps once, and returns the count that the touch had when it began.
    const auto tap = [](const Vector2& position, double after) {
        Frame(after);
        Input::PutFinger(0, position);
        Frame(0.01);
        const int count = Input::touches()[0].tapCount;
        Input::LiftFinger(0);
        Frame(0.01);
        return count;
    };
    // The long wait separates this tap from earlier ones. The second is 2 pixels and about 0.1
    // seconds away and counts as 2; then 488 pixels, or half a second, start again at 1.
    EXPECT_EQ(tap({10, 10}, 1), 1);
    EXPECT_EQ(tap({12, 10}, 0.1), 2);
    EXPECT_EQ(tap({500, 10}, 0.1), 1);
    EXPECT_EQ(tap({500, 10}, 0.5), 1);
}

TEST(Input, TheMouseTellsHowFarItMovedInAFrame) {
    Input::MoveMouse({300, 200});
    Frame();
    EXPECT_EQ(Input::mouseMovement(), Vector2::Zero); // the first position is no movement
    Input::MoveMouse({310, 200});
    Input::MoveMouse({312, 195});
    Frame();
    // Both moves add up, counted from the last frame's position: 312 - 300 = 12 and 195 - 200 =
    // -5.
    EXPECT_EQ(Input::mouseMovement(), Vector2(12, -5));
    Frame();
    EXPECT_EQ(Input::mouseMovement(), Vector2::Zero);
}

TEST(Input, KeysAreHeldFromDownToUp) {
    Input::Press(KeyCode::Space);
    Input::Press(KeyCode::Space); // key repetition
    Frame();
    EXPECT_TRUE(Input::WentDown(KeyCode::Space));
    // A repeated press adds a stroke for the text, but the key goes down only once.
    EXPECT_EQ(Input::strokes().size(), 2u);
    Frame();
    EXPECT_TRUE(Input::IsHeld(KeyCode::Space));
    EXPECT_FALSE(Input::WentDown(KeyCode::Space));
    // Like a single release, this is seen in the next frame, where the key goes up.
    Input::ReleaseAll();
    Frame();
    EXPECT_TRUE(Input::WentUp(KeyCode::Space));
    EXPECT_FALSE(Input::anyHeld());
}

} // namespace
