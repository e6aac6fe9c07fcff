// The chain of calls that led to a place in the program.
#pragma once

#include <array>
#include <exception>
#include <string>

namespace Engine {

class Backtrace {
public:
    Backtrace(); // of the place that constructs it
    // Of the place that threw the exception, if the program itself did, and no other on this thread since; else of the
    // caller.
    static Backtrace Of(const std::exception& exception);

    // A line for each call, the innermost first: its address in the program's file and the function's name. Functions
    // that only their own source file knows have no name here; `addr2line -Cfe PROGRAM ADDRESS` finds it.
    std::string ToText() const;

private:
    std::array<void*, 32> calls_;
    int count_;
};

} // namespace Engine
