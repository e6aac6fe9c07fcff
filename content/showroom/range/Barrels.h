// The fuel dump: barrels that catch fire and set each other off, with targets close by.
#pragma once

#include "framework/core/pool/CacheGroup.h"

namespace Olvex::Content::Range {

void MakeBarrels(Framework::CacheGroup& pools); // adds a pool for the barrels

} // namespace Olvex::Content::Range
