// A key without a text reads as empty, and nobody would notice. Whoever checks screens listens here.
#pragma once

#include <functional>
#include <string_view>

namespace Olvex::Framework {

inline std::function<void(std::string_view key)> missingTextListener; // may be none

} // namespace Olvex::Framework
