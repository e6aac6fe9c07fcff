// Streaks of rain that run across the screen.
#pragma once

#include "engine/math/Vector2.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Engine {
class Texture;
}

namespace Olvex::Framework::Effects {

// Square tiles, over everything else, that scroll without end.
class RainScreen : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Texture> rainTexture; // of one tile
    Engine::Vector2 direction{-1, -1};        // y upwards
    float speed = 100;                        // pixels a second
    float partSize = 0.2f;                    // of a tile, as a share of the screen's mean side
    bool useRotation = false;
    float rotation = 0; // of each tile about its own centre

    void Rebuild(); // lays the tiles out for the screen as it is now

    void FrameStep() override;
    void DeveloperStep() override;

private:
    ScreenSizeChange screenSize_;
    float builtPartSize_ = 0;
    float size_ = 0; // of a tile, in pixels
    int columns_ = 0;
    int rows_ = 0;
    Engine::Vector2 offset_; // of all tiles: less than one of them, y downwards
};

} // namespace Olvex::Framework::Effects
