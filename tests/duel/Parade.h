// Tests that all types of units fight in the same way on both players' devices.
#pragma once

#include "tests/duel/Device.h"

namespace Olvex::Duel::Parade {

void Lead(Device& host);   // spawns the units of both sides, some at a time
void Watch(Device& guest); // checks that each of them moves and hurts somebody on the guest's device, too

} // namespace Olvex::Duel::Parade
