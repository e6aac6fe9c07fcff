// Which calls led to a place in the program.
#pragma once

#include <array>
#include <exception>
#include <string>

namespace Engine {

class Backtrace {
public:
    Backtrace(); // of the place that makes it
    // Of the place that threw it, if that was the last one thrown on this thread; else of the place that asks.
    static Backtrace Of(const std::exception& exception);

    // A line for each call, the innermost first: where it lies in the program's file, and the function's name. One that
    // is known in its own source file only has no name; `addr2line -Cfe PROGRAM PLACE` finds it.
    std::string ToText() const;

private:
    std::array<void*, 32> calls_;
    int count_;
};

} // namespace Engine
