// Tests the buttons and sticks on the screen, and their editor.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/developer/DeveloperScreen.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Display.h"
#include "framework/core/app/Global.h"
#include "framework/gameplay/input/controls/JoyElementResizer.h"
#include "framework/gameplay/input/controls/JoyStick.h"
#include "tests/framework/gameplay/input/Hands.h"

using namespace Olvex::Framework::IO;
using Engine::Object;
using Engine::Rect;
using Olvex::Framework::Global;

namespace {

template <class Control>
Control& Make(const Rect& position) {
    // Without a canvas the control keeps the position that is set here, in pixels.
    Control& control = Object::Make().Add<Control>();
    control.position = position;
    return control;
}

// A button on a screen of 1,000 by 1,000 pixels.
JoyButton& MakeButtonOnCanvas(const Engine::Vector2& anchorMin, const Engine::Vector2& anchorMax) {
    // The anchors are shares of the screen: from (0.1, 0.2) to (0.3, 0.3) the button is at (100,
    // 200) and measures 200 by 100. The size applies to the whole display, so other controls of
    // the same test are on this screen too.
    Engine::Display::SetSize(1000, 1000);
    Object& canvas = Object::Make();
    canvas.Add<Engine::CanvasRect>();
    canvas.Add<Engine::Canvas>();
    Object& object = canvas.MakeChild();
    object.Add<Engine::CanvasRect>().Set(anchorMin, anchorMax);
    return object.Add<JoyButton>();
}

void ExpectAt(const JoyElement& control, const Rect& place) {
    // Places worked out from anchors such as 0.3 are not exact as floats, hence the tolerance.
    EXPECT_NEAR(control.position.x, place.x, 0.01);
    EXPECT_NEAR(control.position.y, place.y, 0.01);
    EXPECT_NEAR(control.position.width, place.width, 0.01);
    EXPECT_NEAR(control.position.height, place.height, 0.01);
}

// The two controls are members with initializers, so they exist before the constructor's body
// listens to the button and gives them their first frame.
class JoyTest : public AnyPointerTest {
protected:
    JoyTest() {
        ear.ListenTo(fire);
        Frame();
    }

    Vector2 axes() const { return {stick.horizontalAxis(), stick.verticalAxis()}; }

    JoyButton& fire = Make<JoyButton>({0, 0, 100, 100});
    JoyStick& stick = Make<JoyStick>({500, 500, 200, 100});
};
INSTANTIATE_TEST_SUITE_P(By, JoyTest, AnyPointerTest::All(), AnyPointerTest::NameOf);

TEST_P(JoyTest, AButtonIsDownUntilTheFingerLiftsOrSlidesAway) {
    // The first and the last value hold for one frame only, the middle one for the whole press.
    const auto state = [&] { return std::array{fire.isPressed(), fire.isDown(), fire.isReleased()}; };
    Down({50, 50});
    EXPECT_EQ(state(), (std::array{true, true, false}));
    // The button ends at 100, but a finger that already holds it may stray another 100 pixels. At
    // 200 it still counts, at 201 it does not.
    MoveTo({200, 50});
    EXPECT_EQ(state(), (std::array{false, true, false}));
    EXPECT_EQ(fire.touchPosition(), Vector2(200, 50));
    MoveTo({201, 50});
    EXPECT_EQ(state(), (std::array{false, false, true}));
    MoveTo({50, 50}); // this finger was already used
    EXPECT_EQ(state(), (std::array{false, false, false}));
    Up();
    EXPECT_EQ(Heard(), "pressed; released");

    // Unlike the finger above, this one has not been used yet, so it may press the button by
    // sliding onto it.
    Stroke({{300, 50}, {50, 50}}); // slides onto the button
    EXPECT_EQ(Heard(), "pressed; released");
}

// The circle has its centre at (50, 50) and a radius of 50. (5, 5) is about 64 away and misses,
// although it is in the rectangle; (5, 50) is 45 away and hits. The centre itself is excluded.
TEST_P(JoyTest, ARoundButtonHasNoCorners) {
    fire.circle = true;
    fire.excludes = {{40, 40, 20, 20}};
    Tap({5, 5});
    Tap({50, 50});
    EXPECT_EQ(Heard(), "");
    Tap({5, 50});
    EXPECT_EQ(Heard(), "pressed; released");
}

TEST_P(JoyTest, AStickIsReadAsAxesAndKeepsItsFinger) {
    Listen<DragGestureDetector>();
    Down({600, 550});
    MoveTo({680, 570});
    // Both axes are measured from the centre (600, 550) in units of 50, half the shorter side: 80
    // / 50 is capped at 1, and 20 / 50 = 0.4.
    EXPECT_EQ(axes(), Vector2(1, 0.4f));
    EXPECT_EQ(stick.roundedHorizontalAxis(), 1);
    EXPECT_EQ(stick.roundedVerticalAxis(), 0);
    // This is on the fire button, which must stay silent because the finger belongs to the stick.
    // The drag detector must not hear of it either.
    MoveTo({50, 50});
    EXPECT_EQ(axes(), Vector2(-1, -1));
    EXPECT_EQ(stick.roundedVerticalAxis(), -1);
    Up();
    EXPECT_EQ(axes(), Vector2::Zero);
    EXPECT_EQ(Heard(), "");

    stick.free = true;
    Down({520, 520});
    EXPECT_EQ(axes(), Vector2::Zero);
    // A free stick has its centre where the finger came down and is pulled along when the finger
    // goes more than 50 away: from 520 to 670 here. The next move then reads (695 - 670) / 50 =
    // 0.5 and 10 / 50 = 0.2.
    MoveTo({720, 520});
    MoveTo({695, 530});
    EXPECT_EQ(axes(), Vector2(0.5f, 0.2f));
}

TEST_P(JoyTest, ControlsStayAsTheyAreInAPause) {
    Down({50, 50});
    Global::isGamePaused = true;
    // The lift happens during the pause and must not be lost: the button stays down until the
    // first frame after the pause and is released then.
    Up();
    Wait(0.2);
    EXPECT_TRUE(fire.isDown());
    Global::isGamePaused = false;
    Frame();
    EXPECT_EQ(Heard(), "pressed; released");

    Down({650, 550});
    Global::cutSceneEnable = true;
    // Without the cut scene this would turn the axis from 1 to -1.
    MoveTo({550, 550});
    EXPECT_EQ(axes(), Vector2(1, 0));
}

TEST_P(JoyTest, AControlThatIsSwitchedOffLetsGo) {
    Down({650, 550});
    stick.setEnabled(false);
    EXPECT_EQ(axes(), Vector2::Zero);
    EXPECT_FALSE(anyLocked());
    Up();

    // The handler runs inside the button's own event, so the release and the unlocking have to
    // work while the press is still being reported.
    ear.then = [&](const std::string&) { fire.object().setActive(false); }; // deactivated by its own press
    Down({50, 50});
    EXPECT_EQ(Heard(), "pressed; released");
    EXPECT_FALSE(fire.isDown());
    EXPECT_FALSE(anyLocked());
    Up();
    EXPECT_FALSE(fire.isReleased());

    // Otherwise the next press would switch the button off again.
    ear.then = nullptr;
    fire.object().setActive(true);
    EXPECT_FALSE(fire.isReleased()) << "not a second time";
    Down({50, 50});
    // A destroyed button sends no release, but its finger must still become free.
    fire.object().Destroy();
    Frame();
    EXPECT_EQ(Heard(), "pressed");
    EXPECT_FALSE(anyLocked());
}

TEST_P(JoyTest, AManagerThatIsSwitchedOffHoldsNothingDown) {
    Down({50, 50});
    // The button is not switched off itself. It has to notice by the next frame that nobody reads
    // its finger any more.
    InputManager::instance()->setEnabled(false);
    Frame();
    EXPECT_EQ(Heard(), "pressed; released");
    Up();
    Tap({50, 50});
    EXPECT_EQ(Heard(), "");

    InputManager::instance()->setEnabled(true);
    Wait(0.1);
    Tap({50, 50});
    Frame(); // the input manager now gets its step after the button
    EXPECT_EQ(Heard(), "pressed; released");
}

TEST(JoyElement, FollowsItsRectangleAndMissesTheManager) {
    Engine::Log::setEcho(false);
    const JoyButton& button = MakeButtonOnCanvas({0.1f, 0.2f}, {0.3f, 0.3f});
    // The finger is on the button, so only the lack of an input manager keeps it from being
    // pressed. That is worth one warning.
    Engine::Input::PutFinger(0, {200, 250});
    Engine::World::Current().RunFrame(0.02);
    ExpectAt(button, {100, 200, 200, 100});
    EXPECT_FALSE(button.isDown());
    ASSERT_EQ(Engine::Log::recent().size(), 1u);
    EXPECT_EQ(Engine::Log::recent()[0].kind, Engine::LogKind::Warning);

    Engine::Display::SetSize(2000, 500);
    for (int i = 0; i < 2; ++i) Engine::World::Current().RunFrame(0.02);
    // The shares of the anchors stay and the screen changes: 0.1 * 2000 = 200, 0.2 * 500 = 100,
    // and a size of 0.2 * 2000 by 0.1 * 500.
    ExpectAt(button, {200, 100, 400, 50});
}

// The order of the members matters: the editor takes the addresses of both controls, so they must
// be made first. The ear hears only the anchored one, which starts at (100, 100) with a size of
// 150 by 300.
class ResizerTest : public HandsTest {
protected:
    ResizerTest() {
        ear.ListenTo(anchored);
        Frame();
    }

    void Pinch(float factor) {
        Down({700, 700}, 0);
        Down({800, 700}, 1);
        // The fingers start 100 pixels apart, so their distance changes by exactly this factor.
        // They are beside both controls: a pinch works on the selected one from anywhere.
        MoveTo({700 + 100 * factor, 700}, 1);
        Up(0);
        Up(1);
        Wait(0.2);
    }

    JoyButton& anchored = MakeButtonOnCanvas({0.1f, 0.1f}, {0.25f, 0.4f});
    JoyStick& plain = Make<JoyStick>({400, 400, 40, 40});
    JoyElementResizer& editor =
        Object::Make().Add<JoyElementResizer>([&](JoyElementResizer& each) { each.elements = {&anchored, &plain}; });
};

TEST_F(ResizerTest, ATapSelectsWhileTheControlsRest) {
    EXPECT_EQ(editor.selectedElement(), &anchored);
    // None of the next three taps may change the selection: the first is in this excluded corner,
    // the second hits nothing and the third hits what is selected already.
    plain.excludes = {{400, 400, 10, 10}};
    Tap({405, 405});
    Tap({900, 900});
    Tap({150, 150});
    EXPECT_EQ(editor.selectedElement(), &anchored);
    Tap({420, 420});
    EXPECT_EQ(editor.selectedElement(), &plain);
    ASSERT_EQ(Engine::DeveloperScreen::shapes().size(), 1u);
    // The developer screen counts y from the top and controls count it from the bottom: 1000 - 400
    // - 40 = 560.
    EXPECT_EQ(Engine::DeveloperScreen::shapes()[0].place, Rect(400, 560, 40, 40));
    EXPECT_EQ(Heard(), "");

    // Now the button must work again, and the stroke must no longer drag the selected stick.
    editor.setEnabled(false);
    Stroke({{150, 150}, {160, 150}});
    EXPECT_EQ(Heard(), "pressed; released");
    ExpectAt(plain, {400, 400, 40, 40});
}

TEST_F(ResizerTest, ADragMovesAndAPinchResizesDownToTheLeastSize) {
    Stroke({{600, 600}, {610, 600}, {630, 620}});
    ExpectAt(anchored, {130, 120, 150, 300});
    Pinch(0.5f);
    // The centre (205, 270) stays. The height is halved to 150, but the width stops at 100 instead
    // of 75, as each side has its own limit.
    ExpectAt(anchored, {155, 195, 100, 150});

    editor.setSelectedElement(&plain);
    Stroke({{600, 600}, {590, 650}});
    Pinch(2);
    ExpectAt(plain, {370, 430, 80, 80});
    Pinch(0.1f);
    // A tenth of 80 would be 8, but the size stops at 16, again about the same centre (410, 470).
    ExpectAt(plain, {402, 462, 16, 16});
}

TEST(JoyElementResizer, WorksFromTheStartOfASceneToItsEnd) {
    // Static, so that the scene's function can fill it without a capture. Each visit puts a new
    // button into it.
    static Engine::Ref<JoyButton> button;
    Engine::Scenes::Register("Editing", [] {
        button = &MakeButtonOnCanvas({0.1f, 0.2f}, {0.3f, 0.3f});
        // The editor is added before the input manager, so it has to start without one and without
        // a warning.
        Object::Make().Add<JoyElementResizer>().elements = {button};
        Object::Make().Add<InputManager>();
    });
    for (int visit = 0; visit < 2; ++visit) {
        Engine::Scenes::Load("Editing");
        Engine::World::Current().RunFrame(0.02);
        // On the second visit this shows that the button moved to 150 in the first visit has not
        // carried over.
        ExpectAt(*button, {100, 200, 200, 100});
        Engine::Input::PutFinger(0, {500, 500});
        Engine::Input::MoveFinger(0, {550, 500});
        for (int frame = 0; frame < 3; ++frame) Engine::World::Current().RunFrame(0.02);
        ExpectAt(*button, {150, 200, 200, 100});
        Engine::Input::LiftFinger(0);
    }
    Engine::World::Current().End();
    EXPECT_TRUE(Engine::Log::recent().empty());
}

} // namespace
