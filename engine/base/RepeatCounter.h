// Keeps a log short: of a line that is repeated, only the 1st, 10th, 100th, 1,000th... are written.
#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>

namespace Engine {

class RepeatCounter {
public:
    // Returns what to write for this line, or an empty text. Counts a hundred different lines; all others are counted
    // together.
    std::string Count(const std::string& line);

private:
    std::unordered_map<std::string, uint64_t> counts_;
};

} // namespace Engine
