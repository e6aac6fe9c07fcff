// The best players of the squad's division.
#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Olvex::Game {

class BestSquadUsers : public Engine::Component {
public:
    static int GetPointsIfExist(const std::string& userId); // 0 for who is not listed
};

} // namespace Olvex::Game
