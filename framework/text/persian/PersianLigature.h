// Letters that are written as one.
#pragma once

#include <string>

namespace Olvex::Framework {

struct PersianLigature {
    std::u32string source; // as it is shown, from left to right
    char32_t replace;
};

// In the order in which they are looked for.
inline const PersianLigature DefaultLigatures[] = {
    {U"\uFE8E\uFEDF", U'\uFEFB'},             // Lam with Alef
    {U"\uFE8E\uFEE0", U'\uFEFC'},             // the same after a letter that joins
    {U"\uFEEA\uFEE0\uFEDF\uFE8D", U'\uFDF2'}, // Allah
};

} // namespace Olvex::Framework
