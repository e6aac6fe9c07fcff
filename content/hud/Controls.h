// What the player steers his commander with, beside the strokes that the camera reads.
#pragma once

#include "content/hud/HudParts.h"

namespace Olvex::Framework::Modules {
class ScreenQualityCamera;
}
namespace Olvex::Game {
class CoverSelectPlayerInput;
class MainPlayerInput;
} // namespace Olvex::Game

namespace Olvex::Content::Huds {

// With the picker and its marker. The buttons are yet to be given to it.
Game::MainPlayerInput& AddControls(const HudLayers& layers, Framework::Modules::ScreenQualityCamera& quality);

Game::CoverSelectPlayerInput& AddCoverButton(const HudLayers& layers); // and its wheel

} // namespace Olvex::Content::Huds
