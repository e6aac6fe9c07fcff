// The pools of all that weapons spawn in a battle.
#pragma once

#include "framework/core/pool/CacheGroup.h"

namespace Olvex::Content {

// An object "Pools" with the arsenal's stock and the battle's rounds. Each map has one. Units pool their own weapons.
Framework::CacheGroup& MakeBattlePools();

} // namespace Olvex::Content
