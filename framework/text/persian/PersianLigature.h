// Ligatures: groups of letters that are written as one character.
#pragma once

#include <string>

namespace Olvex::Framework {

struct PersianLigature {
    std::u32string source; // the letters in the order of display, from left to right
    char32_t replace;
};

// In the order in which they are applied.
inline const PersianLigature DefaultLigatures[] = {
    {U"\uFE8E\uFEDF", U'\uFEFB'}, // Lam with Alef
    {U"\uFE8E\uFEE0", U'\uFEFC'}, // the same, joined to the letter before
    {U"\uFE82\uFEDF", U'\uFEF5'}, // Lam with other forms of Alef
    {U"\uFE82\uFEE0", U'\uFEF6'}, {U"\uFE84\uFEDF", U'\uFEF7'}, {U"\uFE84\uFEE0", U'\uFEF8'},
    {U"\uFE88\uFEDF", U'\uFEF9'}, {U"\uFE88\uFEE0", U'\uFEFA'}, {U"\uFEEA\uFEE0\uFEDF\uFE8D", U'\uFDF2'}, // Allah
};

} // namespace Olvex::Framework
