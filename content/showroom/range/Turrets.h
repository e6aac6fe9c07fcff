// Two turrets that take turns in shooting at a steel plate, or at whoever enters their ground.
#pragma once

#include "content/showroom/range/Shooter.h"

namespace Olvex::Content::Range {

void MakeTurrets(Shooter& shooter);

} // namespace Olvex::Content::Range
