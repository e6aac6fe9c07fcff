#include "game/database/Costs.h"

#include "engine/math/Round.h"

namespace Olvex::Game {

int TimeToGoldConvertor::Convert(float seconds) const {
    return std::max(Engine::Round::Down(std::pow(timeFactor * seconds, powerFactor)), 1);
}

} // namespace Olvex::Game
