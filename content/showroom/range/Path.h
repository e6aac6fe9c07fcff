// The path along the yard's left side, with a gate for each kind of trigger. Behind a gate one sees what it triggers.
#pragma once

#include "content/showroom/range/Cameras.h"
#include "framework/presentation/tracks/Matinee.h"

namespace Olvex::Content::Range {

void MakePath(Shooter& shooter, Cameras& cameras, Framework::Sequence::Matinee& finale); // the last gate plays `finale`

} // namespace Olvex::Content::Range
