// The red pennant on the back of the enemy's commander, which helps the player to find him across the field.
#pragma once

#include "content/models/figures/Skeleton.h"

namespace Olvex::Content {

// Every soldier gets one, since any may become that commander. It is hidden on all others.
void AddPennant(const Skeleton& skeleton);

} // namespace Olvex::Content
