// A warcard whose strength is a whole percentage.
#pragma once

#include "framework/core/values/MinMax.h"
#include "game/battle/flow/cards/WarcardEntity.h"

namespace Olvex::Game {

class PercentCard : public WarcardEntity {
public:
    Framework::MinMaxInt percent; // from the first rank to the last

    std::string GetDescription() const override { return Describe(PercentText()); }

protected:
    // The percentage at the player's own power, without plus or minus.
    std::string PercentText() const; // "25%"
    std::string NumberText() const;  // "25"
};

} // namespace Olvex::Game
