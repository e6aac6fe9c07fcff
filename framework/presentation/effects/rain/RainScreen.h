// Draws streaks of rain over the whole screen.
#pragma once

#include "engine/math/Vector2.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Engine {
class Texture;
}

namespace Olvex::Framework::Effects {

// Covers the screen with square tiles that scroll endlessly.
class RainScreen : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Texture> rainTexture; // the image of one tile
    Engine::Vector2 direction{-1, -1};        // y points upwards
    float speed = 100;                        // pixels a second
    float partSize = 0.2f;                    // the size of a tile, as a part of the screen's average side
    bool useRotation = false;
    float rotation = 0; // of each tile around its centre, in degrees clockwise

    void Rebuild(); // calculates the tiles for the present screen size

    void FrameStep() override;
    void DeveloperStep() override;

private:
    ScreenSizeChange screenSize_;
    float builtPartSize_ = 0;
    float size_ = 0; // of a tile, in pixels
    int columns_ = 0;
    int rows_ = 0;
    Engine::Vector2 offset_; // of all tiles; smaller than a tile; y points downwards
};

} // namespace Olvex::Framework::Effects
