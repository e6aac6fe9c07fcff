// Tests the pictures of the developers' interface.
#include "framework/ui/gui/controls/Images.h"

#include "engine/input/Input.h"
#include "engine/picture/Display.h"
#include "engine/storage/Assets.h"
#include "framework/core/app/Global.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/gui/controls/Bars.h"
#include "framework/ui/gui/controls/ImageEffects.h"
#include "framework/ui/gui/controls/SplashImage.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Rehearsal;

namespace Olvex::Framework::GUI {

namespace {

// Checks where pictures and bars are drawn, in which colour and with which part of the texture.
// The image tests give a control a host object that draws it, let frames or seconds pass, and read
// the screen's shapes or the control's own values. Asking for the shapes draws a new frame without
// passing time, so changed settings show at once and fades do not move on. The bar tests do the
// layout by hand and need no drawing. Rectangles are compared with a small tolerance because they
// are computed in floats.
bool Close(const Rect& a, const Rect& b) {
    return Vector2::Distance(a.position(), b.position()) + Vector2::Distance(a.size(), b.size()) < 0.001f;
}
// Goes through an array, which GoogleTest can print as numbers.
std::string Told(const Rect& r) { return testing::PrintToString(std::array{r.x, r.y, r.width, r.height}); }
// Ends in an open message, so a caller can add more text with <<.
#define EXPECT_PLACE(is, ...) EXPECT_TRUE(Close(is, __VA_ARGS__)) << Told(is)

class Host : public Component {
public:
    std::shared_ptr<BaseControl> control;

    void DeveloperStep() override { control->OnGUI(); }
};

class Images : public testing::Test {
protected:
    Images() { Display::SetSize(400, 300); }

    template <class Kind>
    Kind& Show(const Rect& area) {
        auto control = std::make_shared<Kind>();
        // Takes the texture that the fixture has now, so a test that needs another one must set it
        // before Show.
        control->texture = texture;
        // No panel does the layout here; the area is set directly.
        control->setRenderArea(area);
        Object::Make().Add<Host>().control = control;
        return *control;
    }
    // The list belongs to the screen and changes with the next frame.
    static const std::vector<DeveloperShape>& Shapes() {
        Frames(1, 0);
        return DeveloperScreen::shapes();
    }

    Ref<Texture> texture = Assets::Create<Texture>(32, 32);
};

TEST_F(Images, AreTurnedAndTinted) {
    auto& image = Show<Image>({100, 100, 40, 20});
    image.scale = Image::Fit::Stretch;
    image.tintColor = Color(1, 0, 0);
    image.rotation = 90;
    image.alphaFading = &Object::Make().Add<Fading>();
    image.alphaFading->Reset(0.25f);
    auto& later = Show<Image>({0, 0, 32, 32});
    const auto& shapes = Shapes();
    ASSERT_EQ(shapes.size(), 2u);
    EXPECT_EQ(shapes[0].color, Color(1, 0, 0, 0.25f));
    // Turned by 90 degrees about the middle (120, 110), the corner at (-20, -10) from it goes to
    // (10, -20), which is (130, 90).
    EXPECT_TRUE(Near(shapes[0].toScreen.TransformPoint({100, 100, 0}), {130, 90, 0}));
    // The tint, the fading and the turn of the first image must not reach the one drawn after it.
    EXPECT_EQ(shapes[1].color, Color::White);
    EXPECT_TRUE(Near(shapes[1].toScreen.TransformPoint({1, 2, 0}), {1, 2, 0}));
    // Without a texture an image draws nothing.
    later.texture = nullptr;
    EXPECT_EQ(Shapes().size(), 1u);
}

TEST_F(Images, AreRepeatedAndCutAtTheEnd) {
    auto& tiles = Show<WrapImage>({10, 0, 100, 50});
    // 100 / 32 gives three whole tiles and a rest of 4, and 50 / 32 gives one and a rest of 18:
    // four columns by two rows.
    ASSERT_EQ(Shapes().size(), 8u);
    EXPECT_PLACE(Shapes().back().place, Rect(106, 32, 4, 18));
    // The rest is 4 / 32 = 0.125 wide and 18 / 32 = 0.5625 high. It starts at 1 - 0.5625 because
    // texture heights count from the bottom, so the top of the picture is kept.
    EXPECT_PLACE(Shapes().back().uv, Rect(0, 0.4375f, 0.125f, 0.5625f));
    tiles.wrapU = false;
    EXPECT_EQ(Shapes().size(), 2u);
    tiles.texture = Assets::Create<Texture>();
    EXPECT_EQ(Shapes().size(), 0u);
}

TEST_F(Images, FadeWhileTheGameRuns) {
    auto& image = Show<Image>({0, 0, 32, 32});
    auto& fading = Object::Make().Add<ImageFading>();
    fading.FadeOut(image, 2);
    EXPECT_EQ(image.tintColor.a, 1);
    Pass(1);
    EXPECT_NEAR(image.tintColor.a, 0.5f, 0.02f);
    Global::isGamePaused = true;
    // Starts while the fade-out is half done. In the pause the image gets the start value 0, but
    // the fade does not finish, although it lasts no time.
    fading.FadeIn(image, 0);
    Frames(1, 0);
    EXPECT_EQ(image.tintColor.a, 0);
    // This flag is global, so it must be set back.
    Global::isGamePaused = false;
    Frames(1, 0);
    EXPECT_EQ(image.tintColor.a, 1) << "the last one counts";
    // The short fade is over, and the older one, which still had a second to go, brings the image
    // to 0.
    Pass(2);
    EXPECT_EQ(image.tintColor.a, 0);
}

TEST_F(Images, ShakeLessAndLess) {
    auto& image = Show<ImageWithTexCoords>({0, 0, 32, 32});
    image.textureCoordinate = {0.4f, 0.4f, 0.2f, 0.2f};
    Object::Make().Add<ImageShake>().Shake(image, 2, {0.1f, 0}, true, 0.5f);
    // Runs in steps of a hundredth of a second and returns the greatest distance from the starting
    // place. The height must not change, as the shake has no vertical part.
    const auto farthest = [&](double seconds) {
        float most = 0;
        for (int frames = static_cast<int>(seconds * 100); frames > 0; --frames) {
            Frames(1, 0.01);
            most = Math::Max(most, std::abs(image.textureCoordinate.x - 0.4f));
            EXPECT_EQ(image.textureCoordinate.y, 0.4f);
        }
        return most;
    };
    EXPECT_NEAR(farthest(1.5), 0.1f, 0.02f);
    // Just lets time pass, up to 1.9 of the 2 seconds.
    farthest(0.4);
    // The limit fits a shake that dies down over the last half second: with 0.1 seconds left, 0.1
    // / 0.5 of the strength 0.1 is 0.02.
    EXPECT_LT(farthest(0.09), 0.021f);
    // Goes past the end, after which the first coordinates must be back exactly.
    Frames(3, 0.01);
    EXPECT_PLACE(image.textureCoordinate, Rect(0.4f, 0.4f, 0.2f, 0.2f));
}

TEST_F(Images, ZoomIntoAPart) {
    texture = Assets::Create<Texture>(256, 256);
    auto& image = Show<ImageWithTexCoords>({0, 0, 32, 32});
    auto& zoom = Object::Make().Add<ImageZoom>();
    zoom.ZoomTo(image, 2, 2, 2);
    Pass(1);
    // Halfway between the whole texture and its middle half: the start is 0.25 / 2 and the size (1
    // + 0.5) / 2.
    EXPECT_PLACE(image.textureCoordinate, Rect(0.125f, 0.125f, 0.75f, 0.75f));
    Pass(1.1);
    EXPECT_PLACE(image.textureCoordinate, Rect(0.25f, 0.25f, 0.5f, 0.5f));
    // Here the part is given in pixels, which are divided by the texture's size: 64 / 256 = 0.25.
    // That is why a texture is required below.
    zoom.ZoomTo(image, 0, 64, 0, 64, 64, true);
    Frames(1, 0);
    EXPECT_PLACE(image.textureCoordinate, Rect(0.25f, 1, 0.25f, 0.25f));
    image.texture = nullptr;
    EXPECT_THROW(zoom.ZoomTo(image, 0, 64, 0, 64, 64, true), MissingArgument);
}

TEST_F(Images, GrowAsASplashAndFollowTheMouse) {
    auto& splash = Object::Make().Add<SplashImage>([&](SplashImage& made) {
        made.image = texture;
        made.scale = Image::Fit::Stretch;
        made.widthPercent = 0.5f;
        made.endScale = 2;
    });
    const auto corner = [] {
        const DeveloperShape& shape = Shapes().at(0);
        return shape.toScreen.TransformPoint(Vector3(shape.place.min()));
    };
    // Half of the width of 400 is 200, which leaves 100 at the left.
    EXPECT_TRUE(Near(corner(), {100, 0, 0}, 0.1f));
    Pass(10);
    // Twice as large about the middle (200, 150), the picture is 400 by 600, so its corner is at
    // (0, -150).
    EXPECT_TRUE(Near(corner(), {0, -150, 0}, 0.1f)) << "it stays as large as it has become";
    // Otherwise the splash would still be among the shapes when the cursor is tested.
    splash.object().Destroy();

    auto& cursor = Object::Make().Add<GUICursor>([&](GUICursor& made) { made.normal = texture; });
    Input::MoveMouse({100, 100});
    EXPECT_TRUE(Shapes().empty());
    EXPECT_FALSE(Input::cursorVisible());
    // Until it is made active the cursor draws nothing, though the system's cursor is already
    // hidden.
    cursor.object().setActive(true);
    Frames(1, 0);
    // The mouse is 100 above the bottom, so 200 below the top, and the picture begins 32 to the
    // right of it and 32 below.
    EXPECT_PLACE(Shapes().at(0).place, Rect(132, 232, 32, 32));
}

// ---- Bars and sliders ----

TEST(Slider, StepsByKeys) {
    Slider slider;
    slider.setValue(99.5f);
    // The cases build on each other, so their order matters. A step of 1 is not held within 0 and
    // 100, while Home and End go to these limits. Keys that are not handled leave the value as it
    // is.
    const std::tuple<KeyCommand, bool, float> cases[] = {
        {KeyCommand::Right, true, 100.5f}, {KeyCommand::Home, true, 0},  {KeyCommand::Up, false, 0},
        {KeyCommand::Left, true, -1},      {KeyCommand::End, true, 100}, {KeyCommand::Tab, false, 100}};
    for (const auto& [key, handled, value] : cases) {
        EXPECT_EQ(slider.HandleCommand({key}), handled);
        EXPECT_EQ(slider.value(), value);
    }
    // A minimum above the maximum takes the maximum along, but the value stays.
    slider.setMinValue(150);
    EXPECT_EQ(slider.maxValue(), 150);
    EXPECT_EQ(slider.value(), 100);
}

// Returns the places relative to the bar, which is put away from the origin so that a forgotten
// offset shows. A part that is not visible gives an empty rectangle.
std::vector<Rect> PlacesIn(ValueBar& bar, const Vector2& size) {
    bar.setRenderArea({{10, 20}, size});
    bar.UpdateLayoutRecursive();
    std::vector<Rect> places;
    for (const BaseControl& part : bar.controls()) {
        const Rect& area = part.renderArea();
        places.push_back(part.visibility() == Visibility::Visible
                             ? Rect(area.x - 10, area.y - 20, area.width, area.height)
                             : Rect());
    }
    return places;
}

class Counter : public Component {
public:
    void Count(BaseControl&) { ++count; }
    int count = 0;
};

TEST(ProgressBar, FillsItsBox) {
    ProgressBar bar;
    bar.UpdateLayoutRecursive(); // in a cell without size
    EXPECT_PLACE(bar.background().renderArea(), Rect());
    auto& counter = Object::Make().Add<Counter>();
    bar.valueChanged.Add(&counter, &Counter::Count);
    bar.setFillMargin(2);
    // The margin of 2 on both sides leaves 200 - 4 = 196 for a full bar and 98 for a half. Values
    // outside 0 to 1 are drawn as the nearest limit.
    const std::pair<float, float> cases[] = {{0, 0}, {0.5f, 98}, {1.5f, 196}, {1.5f, 196}, {-1, 0}};
    for (const auto& [value, width] : cases) {
        bar.setValue(value);
        EXPECT_PLACE(PlacesIn(bar, {200, 20})[1], Rect(2, 2, width, 16));
    }
    // Five values were set, so one of the calls raised no event.
    EXPECT_EQ(counter.count, 4);
    // The value is given with its range: (15 - 10) / (20 - 10) = 0.5. A range without length gives
    // 0 and no division by zero.
    bar.SetValue(10, 20, 15);
    EXPECT_EQ(bar.value(), 0.5f);
    bar.SetValue(5, 5, 5);
    EXPECT_EQ(bar.value(), 0);
}

TEST(RoundSidedProgressBar, KeepsItsEnds) {
    const Ref<Texture> texture = Assets::Create<Texture>(100, 100);
    RoundSidedProgressBar bar(texture, Orientation::Horizontal, 10);
    // Places left out of the list are empty rectangles, which stand for hidden parts.
    const auto expect = [&](float value, const std::array<Rect, 3>& places) {
        bar.setValue(value);
        const std::vector<Rect> are = PlacesIn(bar, {200, 200});
        for (size_t i = 0; i < 3; ++i) EXPECT_PLACE(are[i], places[i]) << " of part " << i << " at " << value;
    };
    expect(0, {});
    // 0.02 of 200 is 4, less than the end's 10, so the first end is cut and the other parts are
    // hidden.
    expect(0.02f, {Rect(0, 0, 4, 200)});
    expect(0.5f, {Rect(0, 0, 10, 200), Rect(10, 0, 90, 200)});
    // A full bar has both ends at 10, with 180 for the middle between them.
    expect(1, {Rect(0, 0, 10, 200), Rect(10, 0, 180, 200), Rect(190, 0, 10, 200)});
    bar.setOrientation(Orientation::Vertical);
    expect(1, {Rect(0, 0, 200, 10), Rect(0, 10, 200, 180), Rect(0, 190, 200, 10)});
    // The end is 10 of 100 pixels, so 0.1 of the texture. Texture heights count from the bottom,
    // so the upper end of the bar shows the part that starts at 0.9.
    const std::array<Rect, 3> seen{Rect(0, 0.9f, 1, 0.1f), Rect(0, 0.1f, 1, 0.8f), Rect(0, 0, 1, 0.1f)};
    for (size_t i = 0; i < 3; ++i) {
        EXPECT_PLACE(static_cast<ImageWithTexCoords&>(bar.controls()[i]).textureCoordinate, seen[i]);
    }

    EXPECT_THROW(bar.setRoundSize(0.5f), ArgumentError);
    EXPECT_THROW(bar.setTexture(nullptr), MissingArgument);
    // The refused null must leave the earlier texture in place.
    EXPECT_EQ(bar.texture(), texture);
    // The constructor accepts a round size that the setter refuses.
    EXPECT_NO_THROW(RoundSidedProgressBar(texture, Orientation::Horizontal, 0.5f));
}

} // namespace
} // namespace Olvex::Framework::GUI
