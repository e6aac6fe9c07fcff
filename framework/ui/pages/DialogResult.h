// The results of a dialog.
#pragma once

#include <cstdint>

namespace Olvex::Framework {

// Yes stands for the affirmative answer, No for the negative one, whatever the buttons' texts say.
enum class DialogResult : int32_t { None, OK, Cancel, Abort, Retry, Ignore, Yes, No };

} // namespace Olvex::Framework
