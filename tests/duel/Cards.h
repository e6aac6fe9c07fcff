// Tests that warcards with random victims choose the same ones on both players' devices.
#pragma once

#include "tests/duel/Device.h"

namespace Olvex::Duel::Cards {

void Play(Device& device, bool isHost); // each side plays all of the cards

} // namespace Olvex::Duel::Cards
