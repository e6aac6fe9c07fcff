// The controls of the player's commander, except the strokes that the camera reads itself.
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

// Adds the player's input, with the picker of targets and its marker. AddWeaponButtons then adds the buttons.
Game::MainPlayerInput& AddControls(const HudLayers& layers, Framework::Modules::ScreenQualityCamera& quality);

Game::CoverSelectPlayerInput& AddCoverButton(const HudLayers& layers); // with the wheel to choose the next cover

} // namespace Olvex::Content::Huds
