// Random numbers that are the same in every run, since they are calculated from given numbers. Made-up players live by
// them.
#pragma once

#include <cstdint>
#include <initializer_list>

namespace Olvex::Servers {

// A number from 0 to 1 that depends only on what it is drawn for: `ChanceOf({invasion, player})`.
inline double ChanceOf(std::initializer_list<int64_t> about) {
    uint64_t mixed = 0;
    for (const int64_t number : about) {
        mixed += static_cast<uint64_t>(number) + 0x9E3779B97F4A7C15;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        mixed ^= mixed >> 31;
    }
    return static_cast<double>(mixed >> 11) / static_cast<double>(uint64_t{1} << 53);
}

// A number from 0 to count - 1.
inline int DrawOf(std::initializer_list<int64_t> about, size_t count) {
    return static_cast<int>(ChanceOf(about) * static_cast<double>(count));
}

} // namespace Olvex::Servers
