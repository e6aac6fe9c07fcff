// All kinds of units fight before the eyes of two players, some at a time.
#pragma once

#include "tests/duel/Device.h"

namespace Olvex::Duel::Parade {

void Lead(Device& host);   // sends them, on both sides
void Watch(Device& guest); // each must move and hurt somebody there, too

} // namespace Olvex::Duel::Parade
