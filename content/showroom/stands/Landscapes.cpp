/*
 * Paints landscapes pixel by pixel from formulas, without any image file. For each pixel,
 * PaintLandscape asks ColorAt, which tests the ridges from HeightOf and falls back to the sky and
 * its light. Positions are shares of the picture's height, so the same scene appears at any width.
 */
#include "content/showroom/stands/Landscapes.h"

#include "content/models/Paint.h"
#include "engine/math/Vector2.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

struct Colors {
    Paint sky, haze, land, light;
    float lightHeight; // of the sun or moon, as a share of the picture's height
};
// Indexed by Landscape, so the rows must keep the order of that enumeration.
constexpr Colors All[] = {{0x5b6fb0, 0xffc08a, 0x3b3f66, 0xfff0c8, 0.44f},
                          {0x2f86d8, 0xd8f1ff, 0x3f7048, 0xffffff, 0.8f},
                          {0x8a5c34, 0xe9c48b, 0x6d3f22, 0xfff3d6, 0.62f},
                          {0x3a2560, 0xff7a5a, 0x261a3d, 0xffe0a8, 0.4f},
                          {0x0a1230, 0x2f4f86, 0x05091a, 0xe8f0ff, 0.76f}};

constexpr int Ridges = 4;

// The height of a ridge at a distance from the picture's left edge, both as shares of the picture's height. Ridge 0 is
// the farthest.
float HeightOf(int ridge, float across) {
    const auto number = static_cast<float>(ridge);
    const float wave = std::sin(across * (3 + number) + number * 2) + std::sin(across * 9 + number * 5) / 3 +
                       std::sin(across * 31 + number) / 14;
    // The waves add up to at most about 1.4, so a ridge strays by 0.07 from its base: the farthest
    // lies between 0.33 and 0.47, the nearest around 0.1.
    return 0.4f - number * 0.1f + wave * 0.05f;
}

Color ColorAt(const Colors& colors, float across, float up) {
    // Goes from the nearest ridge, 3, to the farthest, 0, so that near ridges hide those behind
    // them.
    for (int ridge = Ridges; ridge-- > 0;) {
        if (up >= HeightOf(ridge, across)) continue;
        // Far ridges fade into the haze: ridge 0 has 0.3 of the land's color, ridge 3 all of it.
        return Color::Lerp(colors.haze, colors.land, 0.3f + 0.7f * static_cast<float>(ridge) / (Ridges - 1));
    }
    const Color sky = Color::Lerp(colors.haze, colors.sky, Math::Clamp01(up * 1.6f - 0.5f));
    const float away = Vector2::Distance({across, up}, {1.12f, colors.lightHeight});
    // The disc is full up to a distance of 0.063 and ends at 0.068, which gives it a soft rim.
    // Farther out the glow takes over, about 0.22 at a distance of 0.1.
    return Color::Lerp(sky, colors.light, Math::Max(Math::Clamp01((0.068f - away) * 200), 0.45f * std::exp(-away * 7)));
}

} // namespace

Ref<Texture> PaintLandscape(Landscape landscape, int width) {
    const int height = width * 5 / 8;
    std::vector<Color> pixels;
    pixels.reserve(static_cast<size_t>(width * height));
    const auto unit = static_cast<float>(height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // Dividing x by the height too keeps the disc round; x thus runs up to 1.6.
            pixels.push_back(ColorAt(All[static_cast<size_t>(landscape)], static_cast<float>(x) / unit,
                                     static_cast<float>(y) / unit));
        }
    }
    const auto texture = Assets::Create<Texture>(width, height);
    texture->SetPixels(pixels);
    return texture;
}

} // namespace Olvex::Content
