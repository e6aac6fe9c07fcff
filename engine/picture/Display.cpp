/*
 * Holds the screen's size and the quality settings, which SetLevel replaces as a whole from a
 * table built at compile time. The new quality is in place before levelChanged fires, so handlers
 * already read the new values.
 */
#include "engine/picture/Display.h"

namespace Engine {

namespace {

struct Level {
    const char* name;
    Quality quality;
};

constexpr Quality Make(int antiAliasing, int skinWeights, float detailBias, int textureLimit, int pixelLights,
                       Quality::Shadows shadows, float shadowDistance, bool softPlants) {
    // What has no parameter here, such as filtering, keeps the default from Quality.
    Quality quality;
    quality.antiAliasing = antiAliasing;
    quality.skinWeights = skinWeights;
    quality.detailBias = detailBias;
    quality.textureLimit = textureLimit;
    quality.pixelLights = pixelLights;
    quality.shadows = shadows;
    quality.shadowDistance = shadowDistance;
    quality.softPlants = softPlants;
    return quality;
}

constexpr Level Levels[Display::LevelCount] = {
    {"Low", Make(0, 2, 0.7f, 1, 1, Quality::Shadows::None, 20, false)},
    {"Medium", Make(0, 2, 1, 0, 2, Quality::Shadows::Hard, 40, false)},
    {"High", Make(2, 4, 1.5f, 0, 3, Quality::Shadows::All, 60, true)},
    {"VeryHigh", Make(4, 4, 2, 0, 4, Quality::Shadows::All, 100, true)},
};

} // namespace

// Set before any static object's constructor runs, so those may read it. It must match the initial
// value of level_.
constinit Quality Display::quality_ = Levels[0].quality;

void Display::SetSize(int width, int height, bool fullScreen) {
    if (width < 1 || height < 1) throw ArgumentError("a screen has at least one pixel");
    width_ = width;
    height_ = height;
    fullScreen_ = fullScreen;
}

const char* Display::LevelName(int level) {
    if (level < 0 || level >= LevelCount) throw OutOfRange("there is no quality level " + std::to_string(level));
    return Levels[level].name;
}

void Display::SetLevel(int level, bool costly) {
    // Unlike LevelName, this doesn't throw: 7 becomes 3 and -1 becomes 0.
    level = std::clamp(level, 0, LevelCount - 1);
    // Choosing the current level again keeps changes made through quality() and fires no event.
    if (level == level_) return;
    level_ = level;
    const Quality before = quality_;
    quality_ = Levels[level].quality;
    if (!costly) {
        quality_.filtering = before.filtering;
        quality_.antiAliasing = before.antiAliasing;
    }
    levelChanged()();
}

Event<>& Display::levelChanged() {
    static auto* changed = new Event<>; // never deleted: components may still remove handlers at exit
    return *changed;
}

} // namespace Engine
