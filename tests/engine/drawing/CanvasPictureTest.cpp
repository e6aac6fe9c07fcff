// Checks the pixels that canvases draw.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/RawImage.h"
#include "engine/canvas/text/Label.h"
#include "engine/developer/DeveloperScreen.h"
#include "engine/drawing/CanvasReader.h"
#include "tests/engine/drawing/Screen.h"

using namespace Engine;

namespace {

// Draws three boxes in a row at the upper left: a plain one, a texture that is blended with what
// lies behind it, and the same texture without blending.
class DeveloperPage : public Component {
public:
    Ref<Texture> texture;

    void DeveloperStep() override {
        DeveloperScreen::DrawColor({0, 0, 20, 10}, Color::Green);
        DeveloperScreen::DrawTexture({20, 0, 10, 10}, texture);
        DeveloperScreen::DrawTexture({30, 0, 10, 10}, texture, DeveloperScreen::Fit::Stretch, false);
    }
};

class DrawnCanvas : public Screen {
protected:
    // Both anchors are at the parent's lower left corner, so the place counts from there, for
    // nested elements as well. It is in units of the canvas, which are pixels only at a scale of
    // 1.
    template <class Shown>
    static Shown& Add(Object& parent, const Rect& place, const Color& color = Color::White) {
        auto& shown = parent.MakeChild().Add<Shown>();
        shown.rect().Set({0, 0}, {0, 0}, place.min(), place.max());
        shown.setColor(color);
        return shown;
    }

    // The share of an area that isn't black.
    float Inked(const Rect& area) const {
        float ink = 0;
        for (float y = area.y; y < area.yMax(); ++y) {
            // Only green is counted, so white text counts fully, half covered pixels count in
            // part, and pure red or blue not at all.
            for (float x = area.x; x < area.xMax(); ++x) ink += At(x, y).g;
        }
        return ink / (area.width * area.height);
    }

    // Must be declared before the root, which is initialized from it.
    Canvas& canvas = Object::Make("canvas").Add<Canvas>();
    Object& root = canvas.object();
};

TEST_F(DrawnCanvas, ElementsFillTheirPixels) {
    ShowBox({9, 9, 1}, Paint(Color::Blue), {0, 0, 3}); // behind everything else
    Image& panel = Add<Image>(root, {10, 20, 40, 30}, Color::Red);
    // Places count from the panel, so this one reaches from 40, 40 to 60, 60 and sticks out of the
    // panel, which ends at 50, 50. The pixel at the upper limit is no longer covered.
    Add<Image>(panel.object(), {30, 20, 20, 20}, Color::Green);
    Draw();
    EXPECT_EQ(At(9, 20), Color::Blue);
    EXPECT_EQ(At(10, 19), Color::Blue);
    EXPECT_EQ(At(10, 20), Color::Red);
    EXPECT_EQ(At(39, 39), Color::Red);
    EXPECT_EQ(At(40, 40), Color::Green);
    EXPECT_EQ(At(59, 59), Color::Green);
    EXPECT_EQ(At(60, 59), Color::Blue);
    // Cuts the child off at the panel's edges, so 49 is its last pixel in both directions.
    panel.object().Add<Mask>();
    Draw();
    EXPECT_EQ(At(49, 49), Color::Green);
    EXPECT_EQ(At(50, 49), Color::Blue);
    EXPECT_EQ(At(49, 50), Color::Blue);

    canvas.mode = Canvas::Mode::Camera;
    canvas.camera = &camera;
    canvas.distance = 2; // in front of the box
    Draw();
    EXPECT_EQ(At(11, 21), Color::Red);
    EXPECT_EQ(At(48, 48), Color::Green);
    EXPECT_EQ(At(51, 48), Color::Blue);
    // Now the canvas lies behind the box, which hides it.
    canvas.distance = 100;
    Draw();
    EXPECT_EQ(At(11, 21), Color::Blue);
}

TEST_F(DrawnCanvas, PicturesAndTextsAreUpright) {
    // Glyphs don't fit the pixels at this scale, but neighbouring glyphs in the texture must not be visible.
    canvas.scale = 0.93f;
    const Ref<Texture> texture = Assets::Create<Texture>(2, 2);
    // The first row is the lower one: red and green below, blue and white above. At this scale
    // each texel covers 9.3 pixels, so 5 and 15 lie well within different texels.
    texture->SetPixels(std::vector<Color>{Color::Red, Color::Green, Color::Blue, Color::White});
    texture->smooth = false;
    Add<RawImage>(root, {0, 0, 20, 20}).setTexture(texture);
    auto& label = Add<Label>(root, {30, 0, 50, 50});
    label.setFontSize(50);
    label.setText("L");
    Draw();
    EXPECT_EQ(At(5, 5), Color::Red);
    EXPECT_EQ(At(15, 5), Color::Green);
    EXPECT_EQ(At(5, 15), Color::Blue);
    // Finds the box around the letter's bright pixels. The search begins at 25, to the right of
    // the texture, which ends at 18.6.
    const auto [corner, size] = [&] {
        // Starts at the far corner, so that the first bright pixel sets it. If none is found, the
        // size is negative and the check of the height below ends the test.
        Vector2 min(160, 100);
        Vector2 max;
        for (float y = 0; y < 100; ++y) {
            for (float x = 25; x < 160; ++x) {
                if (At(x, y).g < 0.5f) continue;
                min = Vector2::Min(min, {x, y});
                // One more than the pixel, so that the difference is the full size.
                max = Vector2::Max(max, {x + 1, y + 1});
            }
        }
        return std::pair(min, max - min);
    }();
    ASSERT_GT(size.y, 30);
    EXPECT_GT(Inked({corner, {size.x, 4}}), 0.9f);      // the lower bar of the L
    EXPECT_GT(Inked({corner, {4, size.y}}), 0.9f);      // its stem
    EXPECT_EQ(Inked({corner + size / 2, size / 2}), 0); // empty at the upper right

    // A changed pixel must show in the next picture, without the texture being set again.
    texture->setPixel(0, 0, Color::White);
    label.setText("");
    Draw();
    EXPECT_EQ(At(5, 5), Color::White);
    EXPECT_EQ(Inked({corner, size}), 0);
}

TEST_F(DrawnCanvas, ElementsOfOneKindAreDrawnTogether) {
    const Ref<Texture> texture = Assets::Create<Texture>(2, 2);
    for (int i = 0; i < 100; ++i) {
        // Ten columns of 16 and ten rows of 10. The buttons are a little smaller than that and
        // don't overlap, which is what allows their parts to be drawn in another order.
        const Vector2 place(static_cast<float>(i % 10 * 16), static_cast<float>(i / 10 * 10));
        Image& button = Add<Image>(root, {place, {15, 9}}, Color::Blue);
        Add<RawImage>(button.object(), {1, 1, 6, 6}).setTexture(texture);
        Add<Label>(button.object(), {5, 0, 10, 9}).setText("x");
    }
    CanvasReader reader;
    DrawList list;
    // Goes through the steps of drawing up to the arranged list, without painting. A run is a part
    // of the list that is drawn at once.
    const auto count = [&] {
        Canvas::UpdateAll();
        list.Clear();
        reader.ReadOverlays(list);
        list.Arrange();
        return list.runs().size();
    };
    // 300 elements, but one run each for the images, the textures and the texts.
    EXPECT_EQ(count(), 3u);

    // The drawing order must stay the same.
    Add<Image>(root, {0, 0, 160, 100}, Color::Red);
    // It is of the same kind as the buttons, but joining their run would put it below the textures
    // and texts that it has to cover.
    EXPECT_EQ(count(), 4u);
    Draw();
    EXPECT_EQ(At(3, 3), Color::Red);
}

// There are more characters than the textures can hold. The textures of earlier texts must stay until the frame has
// been drawn.
TEST_F(DrawnCanvas, TextsStayWhenThereIsNoMoreRoomForCharacters) {
    auto& label = Add<Label>(root, {0, 0, 50, 50});
    label.setFontSize(60);
    label.setText("I");
    Draw();
    const float ink = Inked({0, 0, 50, 50});
    EXPECT_GT(ink, 0);
    auto& other = Object::Make().Add<Canvas>();
    for (int size = 60; size < 128; ++size) {
        // Begins at 60, outside the area that is measured, so only the first label can change the
        // ink there.
        auto& crowd = Add<Label>(other.object(), {60, 0, 100, 100});
        // 68 sizes of 26 letters ask for 1768 different glyphs.
        crowd.setFontSize(size);
        crowd.setText("ABCDEFGHIJKLMNOPQRSTUVWXYZ");
    }
    for (int frame = 0; frame < 3; ++frame) {
        Draw();
        EXPECT_EQ(Inked({0, 0, 50, 50}), ink) << frame;
    }
}

TEST_F(DrawnCanvas, TheDeveloperScreenLiesOverIt) {
    Add<Image>(root, {0, 0, 160, 100}, Color::Red);
    // However high a canvas's order is, the developers' screen must still be drawn after it.
    canvas.order = 1000;
    const Ref<Texture> texture = Assets::Create<Texture>(1, 1);
    // Fully clear, but with a color. With blending nothing of it is seen, and without blending the
    // blue appears, which tells the two ways apart.
    texture->setPixel(0, 0, Color::Blue.withAlpha(0));
    Object::Make().Add<DeveloperPage>().texture = texture;
    Draw();
    // The page counts from the top, so a height of 10 covers the rows 90 to 99.
    EXPECT_EQ(At(19, 90), Color::Green); // the upper edge
    EXPECT_EQ(At(19, 89), Color::Red);
    EXPECT_EQ(At(25, 95), Color::Red); // the background is visible through it
    EXPECT_EQ(At(35, 95), Color::Blue);
}

} // namespace
