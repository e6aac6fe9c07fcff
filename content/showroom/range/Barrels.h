// The fuel dump: barrels that catch fire and set each other off, and targets that stand too near.
#pragma once

#include "framework/core/pool/CacheGroup.h"

namespace Olvex::Content::Range {

void MakeBarrels(Framework::CacheGroup& pools); // they get one of their own

} // namespace Olvex::Content::Range
