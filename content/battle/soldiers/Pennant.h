// The red pennant on the back of the enemy's commander, by which the player finds him across the field.
#pragma once

#include "content/models/figures/Skeleton.h"

namespace Olvex::Content {

// Any soldier may become that commander: nobody else shows it.
void AddPennant(const Skeleton& skeleton);

} // namespace Olvex::Content
