// Two turrets that take turns: at a steel plate, or at whoever steps onto their ground.
#pragma once

#include "content/showroom/range/Shooter.h"

namespace Olvex::Content::Range {

void MakeTurrets(Shooter& shooter);

} // namespace Olvex::Content::Range
