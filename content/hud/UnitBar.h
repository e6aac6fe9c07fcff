// The cards with which the player deploys units, and the energy of both sides.
#pragma once

#include "content/hud/HudParts.h"

namespace Olvex::Game {
class UnitSpawnerHud;
}

namespace Olvex::Content::Huds {

struct UnitBarParts {
    Game::UnitSpawnerHud& bar;      // has the cards "Unit 1" to "Unit 3", each with a button "Deploy"
    Engine::Object& opponentEnergy; // the opponent's icon, number and bar
    Engine::Object& energyIcon;     // a frame that highlights the player's energy; inactive at first
};

UnitBarParts AddUnitBar(const HudLayers& layers);

} // namespace Olvex::Content::Huds
