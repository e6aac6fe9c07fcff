// Chooses the cover that a computer-led commander takes next.
#pragma once

#include <optional>

#include "game/battle/ai/commanders/OpponentStrategy.h"

namespace Olvex::Game {

class Cover;

namespace OpponentCovers {

// Whether one of the covers that a commander can take lies in the direction that suits his strategy.
bool LeadOn(const SmartCommander& commander, OpponentStrategy::CoverTravelMode mode);

// For a commander in a cover. There are two kinds of "none": a null pointer, if he has nowhere to go and stays, and no
// value, if he is to ask again soon, since somebody may leave one of the covers beside him.
std::optional<Cover*> ChooseNext(const SmartCommander& commander, OpponentStrategy::CoverTravelMode mode);

} // namespace OpponentCovers

} // namespace Olvex::Game
