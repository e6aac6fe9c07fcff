// Tests that shots do the same on both players' devices, however late one of them sees them.
#pragma once

#include "tests/duel/Device.h"

namespace Olvex::Duel::Shots {

void Exchange(Device& device, bool isHost);

} // namespace Olvex::Duel::Shots
