// Tests modules that move, play and create textures.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/text/Label.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "framework/presentation/modules/TextToTexture.h"
#include "framework/presentation/modules/TextureSheetAnimation.h"
#include "tests/engine/drawing/Screen.h"

using namespace Engine;
using namespace Olvex::Framework::Modules;

namespace {

// The sheet has 4 by 4 frames, counted from the upper left, while v grows upwards. Frame 0
// therefore starts at v = 0.75, and frame 5, the second in the second row, at (0.25, 0.5). Indices
// outside the sheet are held at 0 and 15.
TEST(TextureSheetAnimation, ShowsItsFramesInTurn) {
    const auto shared = Assets::Create<Material>();
    auto& line = Object::Make().Add<LineRenderer>();
    line.setMaterial(shared);
    // The empty entry must be passed over.
    auto& sheet = line.object().Add<TextureSheetAnimation>([&](auto& made) { made.renderers = {&line, nullptr}; });
    const auto offset = [&] { return line.material()->textureOffset(); };
    const auto check = [&](int frame, float u, float v) {
        EXPECT_EQ(sheet.frameIndex(), frame);
        EXPECT_EQ(offset(), Vector2(u, v));
    };
    EXPECT_EQ(line.material()->textureScale(), Vector2(0.25f, 0.25f));
    check(0, 0, 0.75f);
    sheet.setFrameIndex(5);
    check(5, 0.25f, 0.5f);
    sheet.setFrameIndex(99);
    check(15, 0.75f, 0);
    sheet.setFrameIndex(-5);
    check(0, 0, 0.75f);
    // The renderer works on a material of its own; the shared one would move the texture of
    // everything else that uses it.
    EXPECT_EQ(shared->textureScale(), Vector2::One);

    sheet.Simulate(0.2f); // 3 frames, and 0.0125 s of the next one
    check(3, 0.75f, 0.75f);
    // Time left over is carried along. A frame lasts 0.0625 s: 0.0125 + 0.049 = 0.0615 is still
    // short of that, and another 0.002 goes beyond it.
    sheet.Simulate(0.049f);
    EXPECT_EQ(sheet.frameIndex(), 3);
    sheet.Simulate(0.002f);
    EXPECT_EQ(sheet.frameIndex(), 4);
    sheet.Simulate(9);
    check(15, 0.75f, 0);
    sheet.loop = sheet.inverse = true;
    // One frame on from the last, the loop is back at 0. Inverse takes the rows from the bottom,
    // so frame 0 now lies at v = 0.
    sheet.Simulate(0.07f);
    check(0, 0, 0);

    // No rows and no duration must lead neither to a division by zero nor to an endless loop. The
    // index stays within a single row of four.
    sheet.rows = 0;
    sheet.duration = 0;
    sheet.Simulate(1);
    EXPECT_LT(sheet.frameIndex(), 4);
}

using TextToTextureTest = Screen;

TEST_F(TextToTextureTest, PhotographsATextAndItsSlopes) {
    Object& maker = Object::Make();
    // The camera is off, so it draws nothing by itself and a picture is made when Render asks for
    // it.
    maker.Add<Camera>().setEnabled(false);
    auto& texture = maker.Add<TextToTexture>();
    texture.width = texture.height = 64;
    texture.generateNormalMap = true;
    auto& canvas = maker.MakeChild().Add<Canvas>();
    canvas.mode = Canvas::Mode::World;
    canvas.place().setLocalPosition({0, 0, 60});
    canvas.rect().setSize({60, 60});
    auto& label = canvas.object().MakeChild().Add<Label>();
    label.rect().FillParent();
    label.setFontSize(50);
    Draw();
    // Text can't be compared pixel by pixel across fonts, so the bright pixels are counted: M must
    // have more than twice as many as I. An empty text must give none, which also shows that the
    // previous one was wiped away.
    const auto measure = [&](const std::string& text) {
        texture.Render(text);
        int bright = 0;
        for (const ByteColor& pixel : texture.diffuse()->pixels()) bright += pixel.r > 128;
        return bright;
    };
    const int one = measure("I");
    EXPECT_GT(one, 50);
    EXPECT_GT(measure("M"), one * 2);
    EXPECT_EQ(measure(""), 0);
    EXPECT_NEAR(texture.normalMap()->pixel(9, 9).r, 0.5f, 0.01f);

    // The picture is black after the empty text, so this white column is the only slope in it. To
    // its left the brightness rises and red falls to 0, to its right it is the reverse. Green
    // stays in the middle because nothing changes along the column.
    for (int y = 0; y < 64; ++y) texture.diffuse()->setPixel(20, y, Color::White);
    texture.CreateNormalMap(99);
    const Color rising = texture.normalMap()->pixel(19, 9);
    EXPECT_EQ(rising.r, 0) << "higher on the right, as steep as it can be";
    EXPECT_NEAR(rising.g, 0.5f, 0.01f);
    EXPECT_EQ(rising.b, 1);
    EXPECT_EQ(texture.normalMap()->pixel(21, 9).r, 1);
}

} // namespace
