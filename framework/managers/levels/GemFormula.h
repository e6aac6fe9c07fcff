// The price in gems for skipping a waiting time.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

class GemFormula : public Engine::Component {
public:
    int oneMinite = 1; // up to a minute
    int oneHour = 20;
    int oneDay = 260;
    int oneWeek = 1000;
    int oneMonth = 2300; // 30 days; longer times continue at the same rate

    int GetGem(float timeInSeconds) const; // interpolates between these prices, rounded up
};

} // namespace Olvex::Framework::Modules
