// The buttons of the weapons, and what is shown of the one in the player's hands.
#pragma once

#include "content/hud/HudParts.h"

namespace Olvex::Game {
class MainPlayerInput;
}

namespace Olvex::Content::Huds {

// "Primary", "Special", "Explosive" and "Handgun" in the box "Weapons", and "Fire" for advanced aiming. They are handed
// to the controls.
void AddWeaponButtons(const HudLayers& layers, Game::MainPlayerInput& controls);

void AddAimingAids(const HudLayers& layers); // the crosshair, the scope, and why he can't fire

void RegisterGrenadeMarker(); // its template
void AddGrenadeMarkers(const HudLayers& layers);

} // namespace Olvex::Content::Huds
