// The player's warcards, and the place where the opponent's are shown.
#pragma once

#include "content/hud/HudParts.h"

namespace Olvex::Content::Huds {

void RegisterWarcardButton(); // its template

// The cards are "Warcard 1" to "Warcard 6" by their slots; "Close cards" and "Open cards" are its buttons.
void AddWarcardBar(const HudLayers& layers);

} // namespace Olvex::Content::Huds
