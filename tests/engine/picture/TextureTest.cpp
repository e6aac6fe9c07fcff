// Tests textures and picture files, also damaged ones.
#include "engine/picture/materials/Texture.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"

using namespace Engine;

namespace {

// Red at the bottom left, green to its right, blue above both.
Texture MakeSample(PixelFormat format) {
    Texture texture(40, 24, format);
    for (int y = 0; y < 24; ++y) {
        // Red covers 16 by 8 pixels, green 24 by 8 and blue 40 by 16. The colours meet 16 pixels
        // from the left and 16 from the top, on borders of JPEG's blocks of 8 by 8, so that no
        // block mixes two colours.
        for (int x = 0; x < 40; ++x) texture.setPixel(x, y, y >= 8 ? Color::Blue : x < 16 ? Color::Red : Color::Green);
    }
    return texture;
}

TEST(TextureTest, FilesKeepThePicture) {
    Texture sample = MakeSample(PixelFormat::Rgba8888);
    // One half transparent pixel shows whether the alpha channel survives the file.
    sample.setPixel(0, 0, {1, 0, 0, 0.5f});
    Texture png;
    png.Read(sample.EncodePng());
    // PNG loses nothing, so the pixels must be equal. JPEG does lose detail, which is why its
    // colours are compared with a tolerance further down.
    EXPECT_TRUE(std::ranges::equal(png.pixels(), sample.pixels()));
    EXPECT_EQ(png.format(), PixelFormat::Rgba8888);

    Texture opaque;
    opaque.Read(MakeSample(PixelFormat::Rgb888).EncodePng());
    EXPECT_EQ(opaque.format(), PixelFormat::Rgb888);

    Texture jpeg;
    jpeg.Read(MakeSample(PixelFormat::Rgb888).EncodeJpeg(95));
    ASSERT_EQ(jpeg.width(), 40);
    ASSERT_EQ(jpeg.height(), 24);
    const auto nearly = [](const Color& a, const Color& b) {
        return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) < 0.1f;
    };
    EXPECT_TRUE(nearly(jpeg.pixel(3, 3), Color::Red));
    EXPECT_TRUE(nearly(jpeg.pixel(35, 3), Color::Green));
    EXPECT_TRUE(nearly(jpeg.pixel(3, 20), Color::Blue));
}

TEST(TextureTest, PixelsBeyondTheBorder) {
    Texture texture = MakeSample(PixelFormat::Rgb888);
    // A repeating texture wraps around on both sides: x = -1 becomes 39, y = -25 becomes 23, and
    // (40, 24) becomes (0, 0). The remainder of C++ alone would not do, since -25 % 24 is -1.
    EXPECT_EQ(texture.pixel(-1, 0), Color::Green);
    EXPECT_EQ(texture.pixel(0, -25), Color::Blue);
    EXPECT_EQ(texture.pixel(40, 24), Color::Red);
    texture.repeats = false;
    // Without repeating, the nearest border pixel counts: (-1, 0) becomes (0, 0) and (99, -5)
    // becomes (39, 0).
    EXPECT_EQ(texture.pixel(-1, 0), Color::Red);
    EXPECT_EQ(texture.pixel(99, -5), Color::Green);
    // An empty texture has no pixel to wrap or clamp to.
    EXPECT_THROW(Texture().pixel(0, 0), InvalidOperation);
    EXPECT_THROW(texture.SetPixels(std::vector<Color>(3)), ArgumentError);
    EXPECT_THROW(Texture(0, 5), ArgumentError);
}

TEST(TextureTest, ABrokenFileIsLoggedAndLeavesAnEmptyAsset) {
    const std::string folder = Files::persistentFolder();
    Assets::setFolder(folder);
    std::vector<uint8_t> file = MakeSample(PixelFormat::Rgb888).EncodePng();
    Files::Write(folder + "/good.png", file);
    // Half of the file still begins like a PNG, so the failure comes later than for the text
    // below, which is no picture from its first byte.
    file.resize(file.size() / 2);
    Files::Write(folder + "/cut.png", file);
    Files::Write(folder + "/text.jpg", "no picture");

    EXPECT_EQ(Assets::Load<Texture>("good")->width(), 40);
    const Ref<Sprite> sprite = Assets::Load<Sprite>("good");
    // A sprite loaded straight from a picture file covers the whole picture.
    EXPECT_EQ(sprite->area, Rect(0, 0, 40, 24));
    // Forgets earlier entries, so that the count at the end is one for each of the two broken
    // files.
    Log::Forget();
    for (const char* broken : {"cut", "text"}) {
        const Ref<Texture> texture = Assets::Load<Texture>(broken);
        // Loading yields an asset even if reading fails; a user finds it empty rather than null.
        ASSERT_TRUE(texture);
        EXPECT_EQ(texture->width(), 0);
    }
    EXPECT_EQ(Log::recent().size(), 2u);
}

TEST(TextureTest, DamagedFilesDoNoHarm) {
    const Texture sample = MakeSample(PixelFormat::Rgba8888);
    // The fixed start gives the same damage in each run, so a failure can be repeated.
    uint32_t chance = 1;
    // Unsigned overflow is well defined and part of the generator. The lowest 8 bits are dropped
    // because in such a generator they repeat after a few steps.
    const auto next = [&] { return (chance = chance * 1'664'525 + 1'013'904'223) >> 8; };
    for (const std::vector<uint8_t>& file : {sample.EncodePng(), sample.EncodeJpeg()}) {
        for (int i = 0; i < 300; ++i) {
            std::vector<uint8_t> damaged = file;
            for (int k = 0; k < 5; ++k) damaged[next() % file.size()] = static_cast<uint8_t>(next());
            // Every fifth file is also cut, to a length from 0 to one byte less than the whole.
            if (i % 5 == 0) damaged.resize(next() % file.size());
            Texture texture;
            const bool read = texture.Decode(damaged);
            // Some damaged files can still be read, so success is not ruled out; the result must
            // merely agree with whether the texture has a size.
            EXPECT_EQ(read, texture.width() > 0);
        }
    }
}

TEST(TextureTest, WithoutAPainterACameraDrawsItsBackground) {
    auto& camera = Object::Make("camera").Add<Camera>();
    camera.background = Color::Green;
    camera.target = Assets::Create<RenderTarget>(8, 4);
    EXPECT_EQ(camera.aspect(), 2);
    camera.Draw();
    Texture photograph(8, 4, PixelFormat::Rgb888);
    photograph.Capture(*camera.target);
    // The target has 8 × 4 = 32 pixels, and with no painter in use they all hold the background.
    EXPECT_EQ(photograph.colors(), std::vector<Color>(32, Color::Green));
    // A texture of 4 by 4 does not fit the target of 8 by 4.
    EXPECT_THROW(Texture(4, 4).Capture(*camera.target), ArgumentError);
    World::Current().End();
}

} // namespace
