// The benefits and prices of VIP time. GameDatabase::BuyVIP grants it.
#pragma once

#include <string>
#include <vector>

#include "game/database/Economy.h"
#include "game/database/Icon.h"

namespace Olvex::Game {

class VIPData : public Engine::Component {
public:
    struct Benefit {
        std::string name;
        int unlockRank = 0;
        std::string descriptionKey; // key of a general text
    };
    struct Package {
        std::string name;
        int savePercent = 0; // saving against the shortest package
        int duration = 0;    // hours
        Price price;         // the price that is shown
        int pp = 0;          // the amount that is charged, in the same currency
    };

    float rewardFactor = 1.5f; // multiplies a battle's rewards
    Icon smallIcon;
    Icon bigIcon;
    std::vector<Benefit> benefits;
    std::vector<Package> packages;
};

} // namespace Olvex::Game
