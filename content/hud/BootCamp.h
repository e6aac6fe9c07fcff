// The lessons of a new player's first three battles: the instructor's panel, the tasks, and hands that show what to do.
#pragma once

#include "content/hud/HudParts.h"

namespace Olvex::Framework::Modules {
class ScreenQualityCamera;
}

namespace Olvex::Content::Huds {

struct UnitBarParts;

// To be called after all other parts of the HUD are added, since the lessons hide, show and point at them.
void AddBootCamp(const HudLayers& layers, const UnitBarParts& units, Framework::Modules::ScreenQualityCamera& quality);

} // namespace Olvex::Content::Huds
