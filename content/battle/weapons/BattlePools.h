// The pools of all that weapons spawn in a battle.
#pragma once

#include "framework/core/pool/CacheGroup.h"

namespace Olvex::Content {

// An object "Pools" with the arsenal's stock, the battle's own bullets and the units' weapons. Each map has one.
Framework::CacheGroup& MakeBattlePools();

} // namespace Olvex::Content
