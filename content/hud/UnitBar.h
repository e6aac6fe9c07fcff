// The cards from which the player deploys, and the energy of both sides.
#pragma once

#include "content/hud/HudParts.h"

namespace Olvex::Game {
class UnitSpawnerHud;
}

namespace Olvex::Content::Huds {

struct UnitBarParts {
    Game::UnitSpawnerHud& bar;      // its cards are "Unit 1" to "Unit 3", each with a button "Deploy"
    Engine::Object& opponentEnergy; // sign, count and bar
    Engine::Object& energyIcon;     // a frame that points the player's energy out; switched off
};

UnitBarParts AddUnitBar(const HudLayers& layers);

} // namespace Olvex::Content::Huds
