// Prices of things that are no items of the catalogue, such as a new name for the player.
#pragma once

#include <vector>

#include "framework/core/Singleton.h"
#include "game/database/Economy.h"

namespace Engine {
class DateTime;
}

namespace Olvex::Game {

class Costs : public Engine::Component, public Framework::Singleton<Costs> {
public:
    float goldsPerMinute = 0.2f; // for designers; not used by the game
    Price changeName;            // of a player or a squad

    // The factor on that price: `max` right after a change, falling to 1 within a week.
    static uint8_t GetCostCounter(const Engine::DateTime& lastChange, uint8_t max);

    void Created() override { Claim(*this); }
};

// Converts waiting time into the gold that skips it. A long wait costs less for each minute than a short one.
class TimeToGoldConvertor : public Engine::Component {
public:
    float timeFactor = 0.025f;
    float powerFactor = 0.72f;
    std::vector<int> samples; // seconds; examples for the designer

    int Convert(float seconds) const; // gold, at least 1
};

} // namespace Olvex::Game
