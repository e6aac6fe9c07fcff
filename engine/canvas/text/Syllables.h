// Letters that are written as one sign, as in Hindi, where they change their forms and places among each other.
#pragma once

#include <string>
#include <string_view>

namespace Engine::Syllables {

// A syllable has a number of its own, above those of all characters. Fonts know it as they know a character.
inline constexpr char32_t First = 0x110000;
inline bool IsOne(char32_t sign) { return sign >= First; }

// The first character or syllable, which is taken off the text. The text must not be empty.
char32_t Take(std::string_view& text);
const std::string& TextOf(char32_t syllable);

} // namespace Engine::Syllables
