// Converts texts to single characters and back, for code that reorders them.
#pragma once

#include <string>
#include <string_view>

namespace Olvex::Framework {

std::u32string ToCharacters(std::string_view text);
std::string FromCharacters(std::u32string_view characters);

} // namespace Olvex::Framework
