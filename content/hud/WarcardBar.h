// The bar with the player's warcards, and the opponent's warcards as they are played.
#pragma once

#include "content/hud/HudParts.h"

namespace Olvex::Content::Huds {

void RegisterWarcardButton(); // registers its template

// The cards are "Warcard 1" to "Warcard 6", after their slots. The bar has the buttons "Close cards" and "Open cards".
void AddWarcardBar(const HudLayers& layers);

} // namespace Olvex::Content::Huds
