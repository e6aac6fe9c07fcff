// The longest win streaks: of the season, the absolute ones, and those of all times.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Game {

class BestWinnerUsers : public Engine::Component {
public:
    static void Invalidate(); // a battle has changed them
};

} // namespace Olvex::Game
