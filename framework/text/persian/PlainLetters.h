// Finds a name by a part of it, however the two were typed. For every thread.
#pragma once

#include <string>
#include <string_view>

namespace Olvex::Framework {

// What counts in a comparison: letters without case and joined forms, digits from 0 to 9, and single spaces between
// words. Converted texts stay in the order in which they are drawn.
std::string PlainLetters(std::string_view text);

bool HasWords(std::string_view plainName, std::string_view plainWords); // whether each word is a part of the name

std::u32string SplitLigatures(std::string_view text); // into the letters that they stand for

} // namespace Olvex::Framework
