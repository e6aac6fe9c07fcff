// The chain of calls that led to a place in the program.
#pragma once

#include <array>
#include <exception>
#include <string>

namespace Engine {

class Backtrace {
public:
    Backtrace(); // records the calls that led here
    // The calls that led to the throw of this exception. They are known only if the program's own code threw it, not a
    // library, and nothing was thrown on this thread since; otherwise these are the calls that led here.
    static Backtrace Of(const std::exception& exception);

    // A line for each call, the innermost first: its address in the program's file and the function's name. Functions
    // that are static or in an unnamed namespace have no name here; `addr2line -Cfe PROGRAM ADDRESS` finds it.
    std::string ToText() const;

private:
    std::array<void*, 32> calls_;
    int count_;
};

} // namespace Engine
