/*
 * Turns a Daylight description into scene objects: an Environment with its sun, fog, ambient light
 * and sky. The sky is a texture one pixel wide, painted row by row from the colours by elevation.
 * Its material is kept for reuse, so scenes with the same sky colours share one.
 */
#include "content/models/Daylight.h"

#include "engine/math/ByteColor.h"
#include "engine/objects/Object.h"
#include "engine/picture/Environment.h"
#include "engine/picture/Light.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// Finds the first band that ends at or above the angle and blends from the band before it. At 13
// degrees that is the band from 9 to 17, so the result is (13 - 9) / (17 - 9) = 0.5, halfway
// between lowSky and sky.
Color SkyAt(const Daylight& light, float degrees) {
    const std::pair<float, Paint> bands[] = {
        {3, light.haze}, {9, light.lowSky}, {17, light.sky}, {32, light.zenith}, {90, light.zenith(0.8f)}};
    size_t band = 1;
    while (band + 1 < std::size(bands) && degrees > bands[band].first) ++band;
    const auto& [low, below] = bands[band - 1];
    const auto& [high, above] = bands[band];
    return Color::Lerp(below, above, (degrees - low) / (high - low));
}

// Returns the same material for equal colours.
Ref<Material> SkyOf(const Daylight& light) {
    // The key holds just the colours that SkyAt uses. If SkyAt comes to depend on another value,
    // add it here too, or different skies would share a picture.
    static std::map<std::vector<float>, Ref<Material>> made;
    std::vector<float> colors;
    for (const Paint& each : {light.haze, light.lowSky, light.sky, light.zenith}) {
        colors.insert(colors.end(), {each.r, each.g, each.b});
    }
    Ref<Material>& sky = made[colors];
    if (sky) return sky;

    constexpr int rows = 180; // from straight down to straight up
    const Ref<Texture> picture = Assets::Create<Texture>(1, rows);
    picture->repeats = false;
    // Takes the middle of each row's degree: row 0 is at -89.5, row 90 at 0.5 and row 179 at 89.5.
    for (int y = 0; y < rows; ++y) picture->setPixel(0, y, SkyAt(light, static_cast<float>(y - rows / 2) + 0.5f));
    sky = Assets::Create<Material>();
    sky->setTexture(picture);
    sky->setColor("_Tint", Color::White);
    sky->setNumber("_Exposure", 1);
    return sky;
}

} // namespace

Environment& MakeDaylight(const Daylight& light, const Box& shadowArea) {
    auto& environment = Object::Make("Surroundings").Add<Environment>();
    auto& sun = environment.object().MakeChild("Sun").Add<Light>();
    sun.kind = Light::Kind::Sun;
    sun.color = light.sun;
    sun.intensity = light.sunIntensity;
    sun.place().setEulerAngles({light.sunHeight, light.sunHeading, 0});

    environment.sky = SkyOf(light);
    environment.ambient = light.fromAbove;
    environment.groundLight = light.fromBelow;
    environment.fogColor = light.fog;
    environment.fogStart = light.fogStart;
    environment.fogEnd = light.fogEnd;
    environment.shadowArea = shadowArea;
    return environment;
}

} // namespace Olvex::Content
