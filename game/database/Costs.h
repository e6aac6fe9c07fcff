// The prices of what is no item.
#pragma once

#include <vector>

#include "framework/core/Singleton.h"
#include "game/database/Economy.h"

namespace Olvex::Game {

class Costs : public Engine::Component, public Framework::Singleton<Costs> {
public:
    float goldsPerMinute = 0.2f; // for designers
    Price changeName;            // of a player or a squad; it is multiplied with the changes so far

    void Created() override { Claim(*this); }
};

// The price of not waiting. A long wait costs less for each minute than a short one.
class TimeToGoldConvertor : public Engine::Component {
public:
    float timeFactor = 0.025f;
    float powerFactor = 0.72f;
    std::vector<int> samples; // seconds that a designer looks at

    int Convert(float seconds) const; // gold, 1 at least
};

} // namespace Olvex::Game
