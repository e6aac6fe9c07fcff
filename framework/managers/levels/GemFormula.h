// What it costs in gems to skip a wait.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

class GemFormula : public Engine::Component {
public:
    int oneMinite = 1; // or less
    int oneHour = 20;
    int oneDay = 260;
    int oneWeek = 1000;
    int oneMonth = 2300; // of 30 days; goes on at the same rate

    int GetGem(float timeInSeconds) const; // evenly between these, rounded up
};

} // namespace Olvex::Framework::Modules
