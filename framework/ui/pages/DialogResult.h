// How a dialog was answered.
#pragma once

#include <cstdint>

namespace Olvex::Framework {

// Questions offer the affirmative as Yes and the negative as No.
enum class DialogResult : int32_t { None, OK, Cancel, Abort, Retry, Ignore, Yes, No };

} // namespace Olvex::Framework
