// Reports missing texts. They read as empty and would go unnoticed, so tests of the screens register a listener here.
#pragma once

#include <functional>
#include <string_view>

namespace Olvex::Framework {

inline std::function<void(std::string_view key)> missingTextListener; // may be none

} // namespace Olvex::Framework
