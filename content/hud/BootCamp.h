// The instructor of a new player's first three battles: his panel, his tasks and his hands.
#pragma once

#include "content/hud/HudParts.h"

namespace Olvex::Framework::Modules {
class ScreenQualityCamera;
}

namespace Olvex::Content::Huds {

struct UnitBarParts;

// After all other parts of a ranked battle's HUD: the lessons hide them, show them and point at them.
void AddBootCamp(const HudLayers& layers, const UnitBarParts& units, Framework::Modules::ScreenQualityCamera& quality);

} // namespace Olvex::Content::Huds
