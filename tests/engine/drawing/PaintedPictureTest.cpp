// Tests pictures that are painted while the game runs: their pages, their edges and failures.
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/GreyMaterial.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/NewPictures.h"
#include "engine/picture/Environment.h"
#include "engine/picture/Light.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/picture/painting/Painting.h"
#include "engine/picture/painting/PictureAtlas.h"
#include "engine/picture/painting/Studio.h"
#include "tests/engine/drawing/Screen.h"

using namespace Engine;

namespace {

Bitmap Plain(int width, int height, const ByteColor& color) {
    Bitmap picture(width, height);
    std::ranges::fill(picture.pixels, color);
    return picture;
}

TEST(Painting, GivesRowsFromTheBottomAndColoursThatAreNotDarkenedByTheirAlpha) {
    // Two pixels per unit, so the picture is 8 by 8. The path covers the upper half, since y
    // points downwards in paths, and the upper half is in the bitmap's last rows.
    Painting painting({4, 4}, 2);
    painting.Fill(Path::Parse("M0 0L4 0L4 2L0 2Z"), Color::Red.withAlpha(0.5f));
    const Bitmap picture = painting.ToBitmap();
    ASSERT_EQ(picture.width, 8);
    // The red stays at 255 and only the alpha is halved.
    EXPECT_EQ(picture.at(3, 7), ByteColor(255, 0, 0, 128));
    EXPECT_EQ(picture.at(3, 3).a, 0);

    // Laying the picture over an area of just its own size must neither turn it over nor change
    // its colors.
    Painting copy({8, 8}, 1);
    copy.Lay(picture, copy.area());
    EXPECT_EQ(copy.ToBitmap().pixels, picture.pixels);
}

TEST(Painting, RefusesPathsThatItDoesNotKnow) {
    // In order: a relative command, a point without its y, a curve, and numbers without any
    // command.
    for (const char* text : {"M0 0l4 4", "M0 0L4", "M0 0Q1 1 2 2", "4 4"}) {
        EXPECT_THROW(Path::Parse(text), FormatError) << text;
    }
}

TEST(PictureAtlas, PacksPicturesOfAllSizesWithoutOneTouchingAnother) {
    std::vector<PictureAtlas::Entry> entries;
    // Each picture has its own red value, which works for up to 256 of them, so a pixel tells
    // which picture it belongs to.
    const auto colorOf = [](size_t i) { return ByteColor(static_cast<uint8_t>(i), 7, 7); };
    for (size_t i = 0; i < 200; ++i) {
        // Sides from 5 to 124 in mixed order, and in the middle a single picture that is much
        // wider than the rest.
        const int side = i == 100 ? 1500 : 5 + static_cast<int>(i * 37 % 120);
        entries.push_back(PictureAtlas::Add(Plain(side, 3 + side % 97, colorOf(i))));
    }
    std::vector<Texture*> pages;
    for (size_t i = 0; i < entries.size(); ++i) {
        const auto& [page, area] = entries[i];
        // Besides the centre, the third pixel beyond two opposite corners must have the picture's
        // color. So its edge is repeated around it, and filtering never picks up a neighbour.
        for (const Vector2& beside : {area.min() - Vector2(3, 3), area.center(), area.max() + Vector2(2, 2)}) {
            EXPECT_EQ(ByteColor(page->pixel(static_cast<int>(beside.x), static_cast<int>(beside.y))), colorOf(i));
        }
        if (!std::ranges::count(pages, page.get())) pages.push_back(page.get());
    }
    EXPECT_LE(pages.size(), 3u);
}

class PaintedPicture : public Screen {
protected:
    // The size is in units of the canvas and there are two pixels to a unit, so the function has
    // to return a bitmap of twice the size. It isn't called here, but at the earliest when the
    // image is drawn.
    Image& Show(Object& parent, const Rect& place, const Vector2& size, std::function<Bitmap()> paint) {
        auto& image = parent.MakeChild().Add<Image>();
        image.rect().Set(Vector2::Zero, Vector2::Zero, place.min(), place.max());
        image.setSprite(Assets::Create<Sprite>());
        image.sprite()->PaintLater(size, 2, std::move(paint));
        return image;
    }

    static void MakeDay(const Color& color) {
        auto& sun = Object::Make().Add<Light>();
        sun.kind = Light::Kind::Sun;
        sun.color = color;
        sun.place().setEulerAngles({40, 30, 0});
        Object::Make().Add<Environment>().shadowArea = Box({0, 0, 5}, {10, 10, 10});
    }
    static void MakeBoxOnGround(float x) {
        ShowBox({1, 1, 1}, nullptr, {x, -0.5f, 5}).shadow = Renderer::Shadow::Still;
        ShowBox({6, 0.1f, 6}, nullptr, {0, -1, 5});
    }
    // Differs from the scene in the tests, with green light instead of red and the box at the left
    // instead of the right, so anything that gets from one into the other shows.
    static Bitmap TakePhotograph() {
        return Studio::Photograph(40, 40, [](Camera&) {
            MakeDay(Color::Green);
            MakeBoxOnGround(-1);
        });
    }

    Object& canvas = Object::Make().Add<Canvas>().object();
};

TEST_F(PaintedPicture, IsPaintedOnceWhenItIsFirstSeen) {
    int times = 0;
    auto& mask = canvas.MakeChild().Add<Mask>();
    mask.rect().Set(Vector2::Zero, Vector2::Zero, {0, 0}, {50, 50});
    // Lies to the right of the mask, which ends at 50, so it can't be seen yet.
    Image& image = Show(mask.object(), {60, 0, 20, 20}, {10, 10}, [&] {
        ++times;
        return Plain(20, 20, {255, 0, 0});
    });
    Draw();
    EXPECT_EQ(times, 0);
    // The size for the layout is known from the start and needs no painting.
    EXPECT_EQ(image.wish(Axis::Horizontal).preferred, 10);

    // Extends the image to the left, down to 0, and so into the mask.
    image.rect().setOffsetMin({0, 0});
    Draw();
    EXPECT_EQ(At(0, 0), Color::Red) << "up to its edge";
    image.setMaterial(GreyMaterial());
    Draw();
    // The grey of pure red is its share in brightness, about 0.3. The material works on the
    // painted picture, so this needs no second painting.
    EXPECT_NEAR(At(10, 10).g, 0.3, 0.01);
    EXPECT_EQ(At(10, 10).r, At(10, 10).g);
    EXPECT_EQ(times, 1);
}

TEST_F(PaintedPicture, HasASignInItsPlaceUntilItsTurnComes) {
    const auto sign = Assets::Create<Sprite>();
    sign->PaintLater({10, 10}, 1, [] { return Plain(10, 10, {255, 255, 255}); });
    // So small an amount is used up by the first picture, and the others must wait for later
    // frames.
    NewPictures::Spread(sign, 1e-9);
    const auto red = [] { return Plain(40, 40, {255, 0, 0}); };
    Show(canvas, {0, 0, 20, 20}, {20, 20}, red);
    // While it waits, the sign is shown at its own size in the middle, around 60, 40, and is
    // partly transparent. The corners of the image stay empty.
    Show(canvas, {20, 0, 80, 80}, {20, 20}, red);
    Image& panel = Show(canvas, {0, 50, 20, 20}, {20, 20}, [] { return Plain(40, 40, {0, 255, 0}); });
    panel.setKind(Image::Kind::Sliced);
    Draw();
    EXPECT_EQ(At(10, 10), Color::Red);
    EXPECT_EQ(At(30, 10), Color::Black);
    EXPECT_NEAR(At(60, 40).g, 0.4, 0.01);
    EXPECT_EQ(At(10, 60), Color::Green) << "panels don't wait";
    // A picture that waits must not make the canvas build itself again within the same frame.
    EXPECT_EQ(canvas.Need<Canvas>().picture().version, 1u) << "one try a frame is enough";
    Draw();
    EXPECT_EQ(At(60, 40), Color::Red);
}

TEST_F(PaintedPicture, WaitsAFrameWhileItsPageIsMade) {
    const auto sign = Assets::Create<Sprite>();
    sign->PaintLater({10, 10}, 1, [] { return Plain(10, 10, {255, 255, 255}); });
    // Large enough for both pictures, so the only thing to wait for here is the new page.
    NewPictures::Spread(sign, 1'000);
    PictureAtlas::Add(Plain(1'000, 900, {0, 0, 255})); // nearly fills the rest of the first page
    // Two of them, to show that one frame of waiting is enough for all that go onto the new page.
    for (const float x : {0.0f, 20.0f}) {
        Show(canvas, {x, 0, 20, 20}, {20, 20}, [] { return Plain(40, 40, {255, 0, 0}); });
    }
    Draw();
    EXPECT_NE(At(10, 10), Color::Red);
    Draw();
    EXPECT_EQ(At(10, 10), Color::Red);
    EXPECT_EQ(At(30, 10), Color::Red);
}

TEST_F(PaintedPicture, KeepsItsDensityWhenSlicedOrTiled) {
    const auto leftQuarterRed = [] {
        Painting painting({16, 16}, 2);
        painting.Fill(Path::Rectangle(painting.area()), Color::Blue);
        painting.Fill(Path::Rectangle({0, 0, 4, 16}), Color::Red);
        return painting.ToBitmap();
    };
    Image& sliced = Show(canvas, {0, 0, 100, 20}, {16, 16}, leftQuarterRed);
    sliced.setKind(Image::Kind::Sliced);
    // The left border keeps its size, so the red stays 4 wide. Stretched over the whole image it
    // would be 25 wide.
    sliced.sprite()->border = {12, 12, 12, 12};
    Show(canvas, {0, 40, 100, 20}, {16, 16}, leftQuarterRed).setKind(Image::Kind::Tiled);
    Draw();
    EXPECT_EQ(At(3, 10), Color::Red);
    EXPECT_EQ(At(4, 10), Color::Blue);
    // Tiles repeat after 16, so the second one is red from 16 to 20.
    EXPECT_EQ(At(17, 50), Color::Red);
    EXPECT_EQ(At(21, 50), Color::Blue);
    // Both images were painted separately, but they lie on the same page and can be drawn
    // together.
    EXPECT_EQ(device.painter().effort().drawCalls, 1u);
}

TEST_F(PaintedPicture, HasNoDarkFringeWhenItIsStretched) {
    // White on white: a dark color in the clear pixels around the circle would be mixed in by the
    // filtering and show as a grey ring.
    camera.background = Color::White;
    Show(canvas, {0, 0, 100, 100}, {4, 4}, [] {
        Painting painting({4, 4}, 2);
        painting.Fill(Path::Circle({2, 2}, 1), Color::White);
        return painting.ToBitmap();
    });
    Draw();
    for (float x = 0; x < 100; ++x) EXPECT_EQ(At(x, 50), Color::White) << x;
}

TEST_F(PaintedPicture, IsDrawnOnlyWhereItIsVisible) {
    Show(canvas, {20, 10, 100, 80}, {50, 80}, [] { // twice as wide as it is painted
        Painting painting({50, 80}, 2);
        // Twice as wide, 15 to 20 becomes 30 to 40, which is 50 to 60 on the screen. From the top,
        // 20 to 28 becomes 62 to 70 from the bottom, as the image ends at 90.
        painting.Fill(Path::Rectangle({15, 20, 5, 8}), Color::Red); // from the top
        return painting.ToBitmap();
    });
    Show(canvas, {0, 0, 20, 20}, {10, 10}, [] { return Bitmap(20, 20); });
    Draw();
    for (const float x : {50.0f, 59.0f}) {
        for (const float y : {62.0f, 69.0f}) EXPECT_EQ(At(x, y), Color::Red) << x << " " << y;
    }
    for (const Vector2& beside : {Vector2(49, 65), Vector2(60, 65), Vector2(55, 61), Vector2(55, 70)}) {
        EXPECT_EQ(At(beside.x, beside.y), Color::Black) << beside.x << " " << beside.y;
    }
    const std::vector<CanvasPicture::Vertex>& corners = canvas.Need<Canvas>().picture().vertices;
    ASSERT_EQ(corners.size(), 4u) << "nothing for the clear picture";
    // The corners 0 and 2 are opposite each other, so their difference is the size of the box that
    // is drawn.
    const Vector2 size = (corners[2].position - corners[0].position).xy();
    // The red part covers 80 of the 8000 pixels. The limit of a tenth leaves some room for a
    // margin around it.
    EXPECT_LT(size.x * size.y, 100 * 80 / 10);
}

TEST_F(PaintedPicture, ThatFailsIsLoggedOnceAndLeftClear) {
    // The return type must be written out, since a function that only throws would otherwise
    // return void and not fit the parameter.
    Image& image = Show(canvas, {0, 0, 50, 50}, {4, 4}, []() -> Bitmap { throw ArgumentError("no paint"); });
    Draw();
    // Changes the canvas so that the image is built again, which must neither repeat the attempt
    // nor log it a second time.
    image.setColor(Color::Red);
    Draw();
    EXPECT_EQ(At(20, 20), Color::Black);
    EXPECT_EQ(Log::recent().size(), 1u);
}

TEST_F(PaintedPicture, APhotographAndTheSceneLeaveEachOtherAlone) {
    // Taken while the scene is still empty, as the measure for the one taken later.
    const Bitmap alone = TakePhotograph();
    EXPECT_EQ(alone.at(20, 39).a, 0);
    EXPECT_GT(alone.at(20, 12).g, alone.at(20, 12).r);

    Display::quality().shadows = Quality::Shadows::All;
    MakeDay(Color::Red);
    MakeBoxOnGround(1);
    Draw();
    // A copy, because the next drawing replaces the pixels.
    const std::vector<ByteColor> before = pixels;

    Bitmap inScene;
    // Drawn by a camera, so that the photograph is taken during that camera's drawing.
    Canvas& shown = canvas.Need<Canvas>();
    shown.mode = Canvas::Mode::Camera;
    shown.camera = &camera;
    // The clear color keeps the image itself out of the comparison, while its picture is still
    // painted. The assignment keeps a copy of the photograph for the test.
    Show(canvas, {0, 0, 20, 20}, {20, 20}, [&] { return inScene = TakePhotograph(); }).setColor(Color::Clear);
    Draw();
    EXPECT_EQ(inScene.pixels, alone.pixels);
    EXPECT_EQ(pixels, before);
    // The photograph's own sun must be gone again, leaving just the one of the scene.
    EXPECT_EQ(Light::all().size(), 1u);
}

// Has no screen and so no painter. The function that builds the scene must not even be called, and
// the result is an empty bitmap.
TEST(Studio, BuildsNothingWithoutAPainter) {
    EXPECT_TRUE(Studio::Photograph(8, 8, [](Camera&) { FAIL(); }).empty());
}

} // namespace
