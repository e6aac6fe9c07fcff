// Tests the showroom's list and the developers' toolkit by the texts that are visible.
#include <gtest/gtest.h>

#include "content/Content.h"
#include "content/pictures/Hues.h"
#include "content/showroom/stands/Families.h"
#include "engine/base/Log.h"
#include "engine/developer/DeveloperScreen.h"
#include "engine/input/Input.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/sound/Sound.h"
#include "engine/time/Time.h"

using namespace Engine;

namespace Olvex::Content {
namespace {

// Works the screen through its texts: Find looks for a shape by its text, MiddleOf gives its
// place, and Click or Drag sends the mouse there. What has no text of its own is reached by an
// offset from a text nearby or by fixed coordinates.
class ToolkitStands : public testing::Test {
protected:
    ToolkitStands() {
        Display::SetSize(1280, 720);
        Register();
        Showroom::Choose("");
        Scenes::Load("Showroom");
        Wait(3);
    }
    // EXPECT_EQ can stand in a destructor, whereas googletest's ASSERT macros cannot, because they
    // return from the function.
    ~ToolkitStands() override {
        for (const LogEntry& entry : Log::recent()) EXPECT_EQ(entry.kind, LogKind::Plain) << entry.message;
    }

    // Counts frames of 0.02 seconds, not seconds: Wait(80) lets 1.6 seconds pass.
    static void Wait(int frames) {
        for (; frames > 0; --frames) World::Current().RunFrame(0.02);
    }
    // Serves mouse buttons too, as they are key codes. The frames after the release let the screen
    // show the result before the next check.
    static void Type(KeyCode key) {
        Input::Press(key);
        Wait(2);
        Input::Release(key);
        Wait(3);
    }

    // The topmost shape with this text, or none.
    static const DeveloperShape* Find(const std::string& text) {
        const DeveloperShape* found = nullptr;
        for (const DeveloperShape& shape : DeveloperScreen::shapes()) {
            // There is no break, because the last match is the topmost one. The pointer leads into
            // the screen's own shapes, so use it before another frame runs.
            if (shape.text == text) found = &shape;
        }
        return found;
    }
    static Vector2 MiddleOf(const std::string& text) {
        const DeveloperShape* shape = Find(text);
        EXPECT_TRUE(shape) << text;
        // A missing text fails the test above, but the test goes on with a default point instead
        // of reading through null.
        if (!shape) return {};
        return shape->toScreen.TransformPoint(Vector3(shape->place.center())).xy();
    }
    static void PointAt(const Vector2& fromTopLeft) {
        // Shapes are measured from the top and the mouse from the bottom, so y is flipped with the
        // height set in the constructor: 250 from the top becomes 470.
        Input::MoveMouse({fromTopLeft.x, 720 - fromTopLeft.y});
        Wait(1);
    }
    static void Click(const std::string& text) {
        PointAt(MiddleOf(text));
        Type(KeyCode::MouseLeft);
    }
    // Pressing, moving and releasing fall into separate frames, so that the movement happens while
    // the button is down. A positive y in the way leads downwards.
    static void Drag(const Vector2& from, const Vector2& way) {
        PointAt(from);
        Input::Press(KeyCode::MouseLeft);
        Wait(1);
        PointAt(from + way);
        Input::Release(KeyCode::MouseLeft);
        Wait(2);
    }
};

TEST_F(ToolkitStands, TheListLeadsToEveryStandAndBack) {
    for (const StandFamily& family : StandFamilies) {
        for (const Stand& stand : family.stands()) EXPECT_TRUE(Find(stand.name)) << stand.name;
    }
    for (const char* stand : {"Panels", "Windows", "Dialogs", "Pause", "Form"}) {
        Click(stand);
        EXPECT_FALSE(Find("The showroom")) << stand;
        Type(KeyCode::Escape);
        EXPECT_TRUE(Find("The showroom")) << stand;
    }
    // This stand makes another scene the active one, so it comes after those that Escape leads
    // back from.
    Click("Kit");
    EXPECT_EQ(Scenes::active().name(), "Kit");
}

TEST_F(ToolkitStands, BarsMakeRoom) {
    Click("Panels");
    const Vector2 wrapped = MiddleOf("a");
    const float dock = MiddleOf("The rest").x;
    Drag({438, 250}, {-120, 0});
    EXPECT_GT(MiddleOf("a").y, wrapped.y + 20); // the word has moved to the next line
    EXPECT_LT(MiddleOf("The rest").x, dock - 40);
}

TEST_F(ToolkitStands, SlidersFillTheBars) {
    Click("Gauges");
    const auto brightness = [] { // the brightness of the picture
        const auto& shapes = DeveloperScreen::shapes();
        // Takes the tallest shape that has a texture; those without one count as height 0.
        return std::ranges::max_element(shapes, {},
                                        [](const DeveloperShape& each) { return each.texture ? each.place.height : 0; })
            ->color;
    };
    const Color before = brightness();
    // The slider lies 40 below its label. The click also chooses it for the keys that follow.
    PointAt(MiddleOf("Red") + Vector2(0, 40));
    Type(KeyCode::MouseLeft);
    const float chosen = brightness().r;
    EXPECT_NE(chosen, before.r);
    EXPECT_EQ(brightness().g, before.g);
    Type(KeyCode::Right);
    EXPECT_GT(brightness().r, chosen);
    Type(KeyCode::Home);
    EXPECT_EQ(brightness().r, 0);
}

TEST_F(ToolkitStands, PicturesChangeAndTheMouseComesBack) {
    Click("Pictures");
    EXPECT_FALSE(Input::cursorVisible());
    // Finds the textured shape with the largest area and returns a copy, because the frames that
    // follow change the shapes.
    const auto window = [] {
        const auto& shapes = DeveloperScreen::shapes();
        return *std::ranges::max_element(shapes, {}, [](const DeveloperShape& each) {
            return each.texture ? each.place.width * each.place.height : 0;
        });
    };
    const Rect seen = window().uv;
    float narrowest = 1;
    for (const char* effect : {"Zoom in", "Shake", "Zoom out", "Fade out"}) {
        Click(effect);
        Wait(80);
        // The narrower the visible part of the texture, the stronger the zoom: a width of 0.25
        // shows a quarter of the picture, four times enlarged. It is measured after each effect,
        // since zooming out undoes it.
        narrowest = std::min(narrowest, window().uv.width);
    }
    EXPECT_NEAR(narrowest, 0.25f, 0.01f);
    EXPECT_NEAR(window().uv.x, seen.x, 0.001f);
    // Holds because "Fade out" is the last effect in the list.
    EXPECT_EQ(window().color.a, 0);
    Type(KeyCode::Escape);
    EXPECT_TRUE(Input::cursorVisible());

    Click("Splash");
    // Sends a direction of length 1 along x through the shape's transform, so the x of the result
    // is its horizontal scale.
    const auto scale = [&] { return window().toScreen.TransformDirection({1, 0, 0}).x; };
    EXPECT_NEAR(scale(), 1, 0.01f);
    Wait(500);
    EXPECT_NEAR(scale(), 1.4f, 0.01f);
}

TEST_F(ToolkitStands, WindowsAreDraggedAndWorkedThere) {
    Click("Windows");
    Click("Row 3");
    // The name of the last button hit stands 42 below this caption. It is looked up anew at each
    // call.
    const auto last = [] { return MiddleOf("The last button that was hit:") + Vector2(0, 42); };
    // The text alone would prove nothing, because the button itself bears it too; the shape must
    // also lie within 5 of the place for the result.
    const auto isLast = [&](const std::string& name) {
        return std::ranges::any_of(DeveloperScreen::shapes(), [&](const DeveloperShape& shape) {
            const Vector2 middle = shape.toScreen.TransformPoint(Vector3(shape.place.center())).xy();
            return shape.text == name && Vector2::Distance(middle, last()) < 5;
        });
    };
    EXPECT_TRUE(isLast("Row 3"));

    Drag(MiddleOf("Group: cut off at its edges"), {-100, 160}); // moves the group behind the first one
    Click("Button 2");
    EXPECT_TRUE(isLast("Button 2"));
    Click("Row 8"); // there is another button behind it
    EXPECT_TRUE(isLast("Row 8"));
    PointAt(MiddleOf("Row 5"));
    // The wheel acts where the pointer is, so it is first put on a row of the list.
    Input::Scroll({0, -4});
    Wait(2);
    Click("Row 10");
    EXPECT_TRUE(isLast("Row 10"));
}

TEST_F(ToolkitStands, AFormIsFilledIn) {
    Click("Form");
    const auto count = [](const std::string& text) {
        return std::ranges::count(DeveloperScreen::shapes(), text, &DeveloperShape::text);
    };
    EXPECT_EQ(count("Falcon"), 6); // the input field, its result, and four times below
    PointAt(MiddleOf("Name, up to 12 letters") + Vector2(150, 34));
    Type(KeyCode::MouseLeft);
    Input::Type(" of the north");
    Wait(2);
    // "Falcon" and " of the north" make 19 characters, of which the field keeps the first 12. The
    // four copies below follow the input as well.
    EXPECT_EQ(count("Falcon of th"), 6);
    Click("Rescue");
    Click("Rescue");
    PointAt(MiddleOf("+"));
    Input::Press(KeyCode::MouseLeft);
    // Holds the button for 20 frames, 0.4 seconds, instead of the two frames of a click.
    Wait(20);
    Input::Release(KeyCode::MouseLeft);
    Wait(2);
    EXPECT_TRUE(Find("6 pixels"));
}

TEST_F(ToolkitStands, TwoQuestionsAreAnswered) {
    Click("Dialogs");
    Click("Clear the list"); // does nothing, because the dialog covers it
    // The first Yes leads to a second question. No goes back to the first one, so it takes two
    // more to clear the list.
    Click("Yes");
    EXPECT_TRUE(Find("There is no way back."));
    Click("No");
    EXPECT_TRUE(Find("Six things will be lost."));
    Click("Yes");
    Click("Yes");
    EXPECT_TRUE(Find("All is gone."));
    EXPECT_FALSE(Find("Rope"));
    Click("Clear the list");
    Click("No");
    EXPECT_TRUE(Find("Nothing has changed."));
}

TEST_F(ToolkitStands, TheBattleStandsStillUntilItIsLeft) {
    Click("Pause");
    Type(KeyCode::P);
    EXPECT_EQ(Time::scale(), 0);
    // The menu is worked while the time scale is 0, so its buttons must react without scaled time.
    Click("Picture");
    Click("Shadows on or off");
    EXPECT_EQ(Display::quality().shadows, Quality::Shadows::None);
    Click("Back");
    Click("Go on");
    EXPECT_EQ(Time::scale(), 1);
    Type(KeyCode::P);
    // Leaves from the middle of a pause. Time scale and sound are global and would stay stopped in
    // the list if the stand did not restore them.
    Type(KeyCode::Escape);
    EXPECT_EQ(Time::scale(), 1);
    EXPECT_FALSE(Sound::paused());
    EXPECT_TRUE(Find("The showroom"));
}

TEST_F(ToolkitStands, ListsTellWhatIsChosen) {
    Click("Lists");
    const auto count = [](const std::string& text) {
        return std::ranges::count(DeveloperScreen::shapes(), text, &DeveloperShape::text);
    };
    Click("Bita");
    EXPECT_EQ(count("Bita"), 2); // in the list and in the line below it
    Type(KeyCode::Down);
    EXPECT_EQ(count("Cyrus"), 2);
    // The second click on "Rope" takes it out of the choice again, so only "Map" is left.
    for (const char* thing : {"Rope", "Map", "Rope"}) Click(thing);
    EXPECT_TRUE(Find("1 of 16"));
    Click("May 3");
    // Shift is down only for the second click, which extends the choice from the 3rd to the 9th,
    // both included: 7 days.
    Input::Press(KeyCode::LeftShift);
    Click("May 9");
    Input::Release(KeyCode::LeftShift);
    EXPECT_TRUE(Find("7 of 31"));
}

TEST_F(ToolkitStands, AFlagIsMade) {
    Click("Choices");
    const auto count = [](const std::string& text) {
        return std::ranges::count(DeveloperScreen::shapes(), text, &DeveloperShape::text);
    };
    Click(">");
    EXPECT_EQ(count("Desert Foxes"), 2); // also on the flag
    Type(KeyCode::Left);
    EXPECT_EQ(count("Night Falcons"), 2);
    const auto clothIs = [](const Color& color) {
        // The height above 400 singles out the cloth, so a small shape of the same colour does not
        // count.
        return std::ranges::any_of(DeveloperScreen::shapes(), [&](const DeveloperShape& shape) {
            return shape.place.height > 400 && shape.color == color;
        });
    };
    Click("Rust");
    EXPECT_TRUE(clothIs(Hue::Explosive));
    Click("+");
    EXPECT_TRUE(Find("Large"));
}

TEST_F(ToolkitStands, TheMusicFollowsItsButtons) {
    Click("Music");
    PointAt({80, 50}); // on the tab "Battle"
    Type(KeyCode::MouseLeft);
    Wait(100);
    // Only the beginning is compared, because the rest of the line is not fixed here.
    EXPECT_TRUE(std::ranges::any_of(DeveloperScreen::shapes(),
                                    [](const DeveloperShape& shape) { return shape.text.starts_with("Battle: "); }));
}

} // namespace
} // namespace Olvex::Content
