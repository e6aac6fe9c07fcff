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

// Includes the picker of targets and its marker. The buttons are still missing: AddWeaponButtons adds them.
Game::MainPlayerInput& AddControls(const HudLayers& layers, Framework::Modules::ScreenQualityCamera& quality);

Game::CoverSelectPlayerInput& AddCoverButton(const HudLayers& layers); // with the wheel of directions

} // namespace Olvex::Content::Huds
