// The quality levels of the user's settings.
#pragma once

#include <cstdint>

namespace Olvex::Framework {

// The numbers are those of Engine::Display's levels.
enum class QualityLevel : int32_t { Low, Medium, High, VeryHigh };

} // namespace Olvex::Framework
