// The pools of everything that weapons spawn in a battle.
#pragma once

#include "framework/core/pool/CacheGroup.h"

namespace Olvex::Content {

// Makes an object "Pools" for the arsenal's stock and the battle's rounds. Each map needs one. Units pool their own
// weapons.
Framework::CacheGroup& MakeBattlePools();

} // namespace Olvex::Content
