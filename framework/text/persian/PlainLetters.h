// Finds a name by a part of it, however the two were typed. For every thread.
#pragma once

#include <string>
#include <string_view>

namespace Olvex::Framework {

// What counts in a comparison: letters without case and joined forms, and digits from 0 to 9. Converted texts stay in
// the order in which they are drawn.
std::string PlainLetters(std::string_view text);

// Whether each of these words, which must be plain already, is a part of the name.
bool HasWords(std::string_view name, std::string_view plainWords);

} // namespace Olvex::Framework
