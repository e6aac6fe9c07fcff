// Feeds the managers of advertisements with lists that were damaged on the way, or are hostile.
#pragma once

#include <cstdint>
#include <string>

namespace Olvex::Testing {

// Throws when one of them lets something through: an exception of another house than ours, or a file outside the
// folder of advertisements. Crashes are for the sanitizers to find.
void TakeDamagedLists(uint32_t seed, int count);

} // namespace Olvex::Testing
