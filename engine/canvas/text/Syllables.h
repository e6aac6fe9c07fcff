// Groups of letters that are drawn as one sign: in Hindi letters change their form and order, and Arabic letters bear
// the marks of vowels.
#pragma once

#include <string>
#include <string_view>

namespace Engine::Syllables {

// Each syllable gets a number of its own, above the codes of all characters. Fonts treat it like a character.
inline constexpr char32_t First = 0x110000;
inline bool IsOne(char32_t sign) { return sign >= First; }

// Removes the first character or syllable from the text and returns it. The text must not be empty.
char32_t Take(std::string_view& text);
const std::string& TextOf(char32_t syllable);

} // namespace Engine::Syllables
