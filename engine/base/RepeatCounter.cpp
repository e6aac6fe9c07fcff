/*
 * Counts equal lines and lets one through when its count is a power of ten.
 */
#include "engine/base/RepeatCounter.h"

namespace Engine {

namespace {

constexpr size_t MostLines = 100;
constexpr const char* Others = "(other lines)";

// The number mustn't be 0, or the loop wouldn't end; Count passes at least 1.
bool IsPowerOfTen(uint64_t number) {
    while (number % 10 == 0) number /= 10;
    return number == 1;
}

} // namespace

std::string RepeatCounter::Count(const std::string& line) {
    const bool isKnown = counts_.size() < MostLines || counts_.contains(line);
    const uint64_t count = ++counts_[isKnown ? line : Others];
    if (!IsPowerOfTen(count)) return "";
    return count == 1 ? line : line + " (" + std::to_string(count) + " times)";
}

} // namespace Engine
