// The device's screen, and the quality of the picture on it.
#pragma once

#include <cstdint>

#include "engine/base/Event.h"
#include "engine/math/Rect.h"

namespace Engine {

// Settings that trade the picture's quality for speed. Only filtering, antiAliasing, textureLimit, pixelLights, shadows
// and verticalSync have an effect; the others are just kept for the player's settings. The enumerations' numbers are
// stored: they must not change.
struct Quality {
    enum class Filtering { Off = 0, On = 1, Forced = 2 };
    enum class Shadows { None = 0, Hard = 1, All = 2 };
    enum class ShadowFit { Close = 0, Stable = 1 };

    Filtering filtering = Filtering::On; // anisotropic, for textures seen at a slant
    int antiAliasing = 0;                // samples a pixel: 0, 2, 4 or 8
    int skinWeights = 2;                 // bones that may move one vertex: 1, 2, 4, or 255 for all
    float detailBias = 1;                // above 1, finer models are shown from further away
    int textureLimit = 0;                // how many times the size of textures is halved
    int maximumDetail = 0;               // the finest level of a model that is shown; 0 is the finest there is
    int queuedFrames = -1;               // -1: as the device likes
    int particleRays = 256;
    int pixelLights = 2;
    Shadows shadows = Shadows::None;
    int shadowCascades = 2;
    float shadowDistance = 40;
    ShadowFit shadowFit = ShadowFit::Stable;
    bool softPlants = false;
    int verticalSync = 1; // screen refreshes to a frame; 0 doesn't wait

    bool operator==(const Quality&) const = default;
};

// All operations are static. Without a window the screen has the size that was last set.
class Display {
public:
    static int width() { return width_; }
    static int height() { return height_; }
    static Rect area() { return {0, 0, static_cast<float>(width_), static_cast<float>(height_)}; }
    static int refreshRate() { return refreshRate_; } // a second
    static bool fullScreen() { return fullScreen_; }

    // Asks for a size, and the window follows. A device with a fixed screen reports its real size with the same call.
    static void SetSize(int width, int height, bool fullScreen);
    static void SetSize(int width, int height) { SetSize(width, height, fullScreen_); }
    static void setRefreshRate(int rate) { refreshRate_ = rate; }

    // How the device may be held. Desktop windows ignore it.
    enum class Orientation : uint8_t { Any, Portrait, Landscape };
    static Orientation orientation() { return orientation_; }
    static void setOrientation(Orientation orientation) { orientation_ = orientation; }

    // Frames a second that the main loop aims at; -1: as many as the screen shows.
    static int frameRate() { return frameRate_; }
    static void setFrameRate(int rate) { frameRate_ = rate; }

    // Levels from 0, each with its own quality. Without `costly`, filtering and anti-aliasing stay as they are.
    static constexpr int LevelCount = 4;
    static const char* LevelName(int level);
    static int level() { return level_; }
    static void SetLevel(int level, bool costly = true);
    static Event<>& levelChanged();
    static Quality& quality() { return quality_; } // that of the level; callers may change it

    static int shaderDetail() { return shaderDetail_; } // only stored: it changes no shader
    static void setShaderDetail(int detail) { shaderDetail_ = detail; }

private:
    static inline int width_ = 1920;
    static inline int height_ = 1080;
    static inline int refreshRate_ = 60;
    static inline bool fullScreen_ = false;
    static inline Orientation orientation_ = Orientation::Any;
    static inline int frameRate_ = -1;
    static inline int level_ = 0;
    static Quality quality_;
    static inline int shaderDetail_ = 10000;
};

} // namespace Engine
