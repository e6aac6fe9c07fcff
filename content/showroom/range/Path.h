// The path along the left side: a gate for each kind of trigger, with something to see behind it.
#pragma once

#include "content/showroom/range/Cameras.h"
#include "framework/presentation/tracks/Matinee.h"

namespace Olvex::Content::Range {

void MakePath(Shooter& shooter, Cameras& cameras, Framework::Sequence::Matinee& finale); // which its last gate plays

} // namespace Olvex::Content::Range
