// The kinds of sound that have a volume of their own in the user's settings.
#pragma once

#include <cstdint>

namespace Olvex::Framework {

enum class SoundCategory : int32_t { None, FX, Music, Voice, Cinematic };

} // namespace Olvex::Framework
