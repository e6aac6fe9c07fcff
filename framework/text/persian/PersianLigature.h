// Letters that are written as one.
#pragma once

#include <string>

namespace Olvex::Framework {

struct PersianLigature {
    std::u32string source; // as it is shown, from left to right
    char32_t replace;
};

// Those that every font with joined letters has, in the order in which they are looked for.
inline const PersianLigature DefaultLigatures[] = {
    {U"\uFE8E\uFEDF", U'\uFEFB'}, // Lam with Alef
    {U"\uFE8E\uFEE0", U'\uFEFC'}, // the same after a letter that joins
};

} // namespace Olvex::Framework
