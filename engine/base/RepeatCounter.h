// Keeps a log short: of a line that comes again and again, the first is written, then the 10th, the 100th, the
// 1,000th...
#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>

namespace Engine {

class RepeatCounter {
public:
    // What to write for the line, or nothing. It knows a hundred lines; all others count as one.
    std::string Count(const std::string& line);

private:
    std::unordered_map<std::string, uint64_t> counts_;
};

} // namespace Engine
