// Warcards that choose their victims by chance: both players must see the same ones.
#pragma once

#include "tests/duel/Device.h"

namespace Olvex::Duel::Cards {

void Play(Device& device, bool isHost); // each side plays all of them

} // namespace Olvex::Duel::Cards
