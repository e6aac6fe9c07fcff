// The buttons of the weapons, the crosshair and the scope.
#pragma once

#include "content/hud/HudParts.h"

namespace Olvex::Game {
class MainPlayerInput;
}

namespace Olvex::Content::Huds {

// Adds the buttons "Primary", "Special", "Explosive" and "Handgun" in a box "Weapons", and "Fire" for aiming by hand,
// and gives them to `controls`.
void AddWeaponButtons(const HudLayers& layers, Game::MainPlayerInput& controls);

void AddAimingAids(const HudLayers& layers); // crosshair, scope, and the reason why the player can't fire

void RegisterGrenadeMarker(); // registers its template
void AddGrenadeMarkers(const HudLayers& layers);

} // namespace Olvex::Content::Huds
