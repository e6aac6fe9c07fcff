// What it brings to be a VIP, and what it costs. GameDatabase::BuyVIP grants it.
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
        std::string descriptionKey; // of a general text
    };
    struct Package {
        std::string name;
        int savePercent = 0; // against the shortest one
        int duration = 0;    // hours
        Price price;         // that is shown
        int pp = 0;          // what is charged, in the same currency
    };

    float rewardFactor = 1.5f; // of a battle's rewards
    Icon smallIcon;
    Icon bigIcon;
    std::vector<Benefit> benefits;
    std::vector<Package> packages;
};

} // namespace Olvex::Game
