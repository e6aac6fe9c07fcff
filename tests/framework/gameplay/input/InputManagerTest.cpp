// Tests which gesture gets a touch, and how controls share the input.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/picture/Display.h"
#include "tests/framework/gameplay/input/Hands.h"

using namespace Olvex::Framework::IO;
using Engine::KeyCode;
using Engine::Rect;
using Engine::TouchPhase;

namespace {

using InputManagerTest = HandsTest;

// Keeps the order of the query, so comparing the result with a list checks both which fingers were
// offered and in which order.
std::vector<int> FingersOf(const TouchQuery& touches) {
    std::vector<int> fingers;
    for (const TouchState& touch : touches) fingers.push_back(touch.fingerId);
    return fingers;
}

// Three fingers come down at x = 0, 100 and 200, but the expected lists end at finger 1: the third
// touch gets no slot in the manager.
TEST_F(InputManagerTest, OffersTheFreeTouchesOfItsSlots) {
    for (int finger = 0; finger < 3; ++finger) Input::PutFinger(finger, {100.0f * static_cast<float>(finger), 10});
    Frame();
    const Rect aroundFirst[] = {{-5, 0, 10, 20}};
    EXPECT_EQ(FingersOf(manager.GetFreeTouches(TouchPhase::Began)), (std::vector{0, 1}));
    // The rectangle runs from x = -5 to 5, so it holds finger 0 and not finger 1 at 100. The next
    // line passes the same rectangle as an area to leave out, and the answer is reversed.
    EXPECT_EQ(FingersOf(manager.GetFreeTouches(TouchPhase::Began, aroundFirst[0])), std::vector{0});
    EXPECT_EQ(FingersOf(manager.GetFreeTouches(TouchPhase::Began, Rect(-50, 0, 500, 50), aroundFirst)), std::vector{1});
    EXPECT_EQ(manager.GetFreeTouches(TouchPhase::Moved).first(), nullptr);

    TouchState& first = *manager.GetFreeTouches(TouchPhase::Began).first();
    first.Lock(this);
    // Finger 0 is locked by now, so the first free touch is finger 1. With one locked and the
    // other used neither is free, though GetTouches still returns both.
    manager.GetFreeTouches(TouchPhase::Began).first()->Use();
    EXPECT_EQ(manager.GetFreeTouches(TouchPhase::Began).first(), nullptr);
    EXPECT_EQ(FingersOf(manager.GetTouches(TouchPhase::Began)), (std::vector{0, 1}));

    Input::ReleaseAll();
    // A lock outlives the lifting of the finger and must be given back by its holder, while the
    // mark of use on the other touch is gone by itself.
    Wait(0.04);
    EXPECT_EQ(first.ToString(), "FingerId: 0, Phase: Ended, Position: (0.0, 10.0), IsLocked: True, IsUsed: False");
    EXPECT_FALSE(manager.touchStates()[1].isUsed());
    // Locking again fails even for the object that holds the lock. Unlocking fails for a stranger,
    // and also for the former holder once the lock has been given back.
    EXPECT_THROW(first.Lock(this), Engine::InvalidOperation);
    EXPECT_THROW(first.UnLock(&ear), Engine::ArgumentError);
    first.UnLock(this);
    EXPECT_THROW(first.UnLock(this), Engine::InvalidOperation);
}

TEST_F(InputManagerTest, AHeldMouseKeepsItsPhase) {
    pointer = Pointer::LeftButton;
    // A reference into the manager's slots, so it shows the new state after each frame without
    // being fetched again.
    const TouchState& left = manager.touchStates()[0];
    Down({10, 10});
    Frame();
    EXPECT_EQ(left.phase, TouchPhase::Began);
    Input::Press(KeyCode::MouseRight); // a click of the other button makes no difference
    Input::Release(KeyCode::MouseRight);
    Wait(0.1);
    MoveTo({13, 10});
    EXPECT_EQ(left.deltaPosition, Vector2(3, 0));
    // In a frame without movement the phase stays Moved and just the delta falls back to zero.
    Frame();
    EXPECT_EQ(left.phase, TouchPhase::Moved);
    EXPECT_EQ(left.deltaPosition, Vector2::Zero);
    Up();

    // With the simulation off a new press does not reach the slot, which still shows the Ended
    // left by Up.
    manager.simulateTouchByMouse = false;
    Down({10, 10});
    EXPECT_EQ(left.phase, TouchPhase::Ended);
}

TEST_F(InputManagerTest, ASceneHasOneAndDetectorsMayOutliveIt) {
    // The Ref turns false once the component it points to is gone, which shows that the newcomer
    // gives way and the first manager stays in service.
    const Engine::Ref<InputManager> second = &Engine::Object::Make().Add<InputManager>();
    const auto touch = Listen<TouchGestureDetector>();
    touch->lockTouches = true;
    Down({1, 1});
    EXPECT_FALSE(second);
    EXPECT_EQ(InputManager::instance(), &manager);
    EXPECT_EQ(Heard(), "start 1,1");

    // The detector is set to lock touches and the finger is still down, so the manager vanishes in
    // the middle of a gesture. Removing or disabling the detector afterwards must cope with there
    // being no manager.
    manager.object().Destroy();
    Frame();
    EXPECT_EQ(InputManager::instance(), nullptr);
    EXPECT_FALSE(InputManager::Remove(touch));
    EXPECT_NO_THROW(touch->setIsEnabled(false));
}

TEST_F(InputManagerTest, TheHigherPriorityGetsATapAndUsesItUp) {
    const auto low = InputManager::Add<TapGestureDetector>();
    const auto high = InputManager::Add<TapGestureDetector>();
    // The ear hears just the lower detector. Silence therefore means that the higher one used the
    // touch up, and a note means that the touch was passed on.
    ear.ListenTo(*low);
    high->priority = 1;
    Tap({1, 1});
    EXPECT_EQ(Heard(), "");
    high->useTouchesOnDetected = false;
    Tap({2, 2});
    EXPECT_EQ(Heard(), "tap 2,2");

    InputManager::RemoveAllGestures();
    Tap({3, 3});
    EXPECT_EQ(Heard(), "");
}

// The swipe has priority 5, yet the drag is reported first, because the touch gesture had already
// started when the finger moved. The speed of 2500 is 50 pixels in one step of 0.02 seconds.
TEST_F(InputManagerTest, AGestureUnderWayGoesBeforeAHigherOne) {
    Listen<SwipeGestureDetector>()->priority = 5;
    Listen<TouchGestureDetector>();
    Stroke({{0, 0}, {50, 0}});
    EXPECT_EQ(Heard(), "start 0,0; drag 50 of 50 at 2500; swipe 2 at 2500");
}

TEST_F(InputManagerTest, AHandlerThatThrowsEndsOnlyItsOwnGesture) {
    const auto drag = Listen<DragGestureDetector>();
    drag->lockTouches = true;
    // Throws at whatever note comes first. A gesture that went on after that would throw again at
    // a later event, so a single log entry shows that it ended, and its lock must be gone too.
    ear.then = [](const std::string&) { throw Engine::Error("clumsy"); };
    Down({0, 0});
    MoveTo({5, 0});
    EXPECT_FALSE(anyLocked());
    EXPECT_EQ(Engine::Log::recent().size(), 1u);
}

// ---- Touches that belong to a canvas ----

class CardTest : public AnyPointerTest {
protected:
    // An image that covers the lower left tenth of a screen of 1,000 by 1,000 pixels.
    Engine::Image& AddCard() {
        Engine::Display::SetSize(1000, 1000);
        Engine::Object& canvas = Engine::Object::Make();
        canvas.Add<Engine::Canvas>();
        auto& card = canvas.MakeChild("Card").Add<Engine::Image>();
        card.rect().Set({0, 0}, {0.1f, 0.1f});
        // This frame also passes for a finger that is already down, which the test with the page
        // that opens under a finger relies on.
        Frame();
        return card;
    }
};
INSTANTIATE_TEST_SUITE_P(By, CardTest, AnyPointerTest::All(), AnyPointerTest::NameOf);

TEST_P(CardTest, ATouchBelongsToTheElementOnWhichItCameDownUntilItLifts) {
    auto& button = Engine::Object::Make().Add<JoyButton>();
    // The button reaches from 0 to 500 and the card from 0 to 100 in both directions, so a touch
    // at 50,50 lies on both. The stroke leaves the card at y = 150 but stays on the button, which
    // still must not hear it.
    button.position = {0, 0, 500, 500};
    ear.ListenTo(button);
    Listen<TapGestureDetector>();
    Listen<DragGestureDetector>();
    Listen<SwipeGestureDetector>();
    Engine::Image& card = AddCard();
    Tap({50, 50});
    Stroke({{50, 50}, {50, 150}, {50, 300}});
    Tap({50, 50});
    EXPECT_EQ(Heard(), "");

    card.catchesTouches = false; // as if it had been closed by a tap
    Tap({55, 50});
    EXPECT_EQ(Heard(), "") << "many tap twice";
    // For a short while after the last tap on the card its place stays closed to the controls
    // below. After this pause the button hears the tap, and the tap detector stays silent because
    // the button comes before it.
    Wait(0.4);
    Tap({50, 50});
    EXPECT_EQ(Heard(), "pressed; released");
}

TEST_P(CardTest, AnElementTakesNoTouchThatCameDownElsewhere) {
    Listen<TapGestureDetector>();
    Listen<SwipeGestureDetector>();
    Down({50, 50});
    AddCard(); // a page opens under the finger
    Up();
    EXPECT_EQ(Heard(), "tap 50,50");
    // Starts 50 pixels to the right of the card's edge at x = 100 and ends on the card. Where the
    // touch came down decides, so the swipe is heard.
    Stroke({{150, 50}, {100, 50}, {50, 50}});
    EXPECT_EQ(Heard(), "swipe 1 at 2500");
}

// ---- Moves ----

class MovesTest : public HandsTest {
protected:
    // The sequence holds the bits of buttons, one entry for each step; several bits in one entry
    // mean buttons pressed together. The move is returned so that a test can remove it later.
    std::shared_ptr<Move> Watch(const std::string& name, std::vector<int> sequence, bool isSubMove = false) {
        const auto move = std::make_shared<Move>(Move{name, sequence, isSubMove});
        move->perform.Add(&ear, &Ear::Perform);
        InputManager::Add(move);
        return move;
    }
    std::string Type(std::string_view letters, double pause = 0.2) {
        // Keeps the presses of an earlier call from joining these. It must be longer than the time
        // a move may take between two presses, which is under 0.6 seconds as the slow case below
        // shows.
        Wait(1);
        for (const char letter : letters) {
            // The cast needs key codes of letters that equal their lower case characters. Press
            // and release fall between the same two frames, so the pause alone sets the rhythm.
            Input::Press(static_cast<KeyCode>(letter));
            Input::Release(static_cast<KeyCode>(letter));
            Wait(pause);
        }
        return Heard();
    }

    // Either key counts as this button, which is why typing "zb" plays the move "ab".
    std::shared_ptr<InputButton> a = InputManager::CreateButton("a", {KeyCode::A, KeyCode::Z});
    std::shared_ptr<InputButton> b = InputManager::CreateButton("b", {KeyCode::B});
};

TEST_F(MovesTest, TheLongestMoveTakesThePresses) {
    Watch("b", {*b}, true);
    const auto ab = Watch("ab", {*a, *b}, true);
    Watch("aab", {*a, *a, *b});
    // A sub-move leaves its presses to shorter moves, so "b" follows "ab". The move "aab" is not a
    // sub-move and takes them, which silences both others.
    EXPECT_EQ(Type("zb"), "ab; b");
    EXPECT_EQ(Type("aaaab"), "aab");
    EXPECT_EQ(Type("aab", 0.6), "b"); // too slow

    // Clears the list of moves from within a move. "b" would have come next, and must not be
    // performed any more.
    ear.then = [&](const std::string&) { InputManager::RemoveAllMoves(); };
    EXPECT_EQ(Type("ab"), "ab");
    EXPECT_FALSE(InputManager::Remove(ab));
}

TEST_F(MovesTest, QuickPressesCountAsOneUnlessTheyGiveADirection) {
    Watch("together", {*a | *b});
    Watch("in turn", {*a, *b});
    // At 0.06 seconds apart the two presses melt into one step with both bits, which matches *a |
    // *b. A button that gives a direction is left out of this, so the same typing then yields two
    // steps.
    EXPECT_EQ(Type("ab", 0.06), "together");
    b->isDirection = true;
    EXPECT_EQ(Type("ab", 0.06), "in turn");
}

TEST_F(MovesTest, AButtonServesTheNextManagerToo) {
    manager.object().Destroy();
    // Lets the destruction take effect first, since a second manager does not survive beside a
    // living one.
    Frame();
    Engine::Object::Make().Add<InputManager>();
    // Just this button is handed to the new manager. The move "b" is registered as well, but its
    // button is unknown there and it stays silent.
    InputManager::Add(a);
    Watch("a", {*a});
    Watch("b", {*b});
    EXPECT_EQ(Type("ab"), "a");
}

TEST_F(MovesTest, ThereAreThirtyTwoButtons) {
    int bits = *a | *b;
    // The members a and b hold the first two bits, so 30 more make 32. The sum is -1, with all 32
    // bits set, just when no bit was given twice, even though each of these buttons is gone by the
    // end of its statement.
    for (int i = 2; i < 32; ++i) bits |= InputButton("more", {});
    EXPECT_EQ(bits, -1);
    EXPECT_THROW(InputButton("too many", {}), Engine::InvalidOperation);
}

} // namespace
