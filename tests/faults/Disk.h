// The files of a folder on a disk that fails. It stands in for the C library's operations in the whole program, also in
// those of SQLite.
#pragma once

#include <string>

namespace Olvex::Faults {

enum class Mishap {
    None,
    Error, // one operation fails
    Full,  // from one operation on, nothing more can be written
    Kill,  // the program ends in front of an operation
};
inline constexpr const char* MishapNames[] = {"no fault", "an error", "a full disk", "a kill"};

class Disk {
public:
    static void Watch(const std::string& folder, Mishap mishap = Mishap::None, int at = 0); // operations count from 0
    static void Mend();
    static int operations(); // below the folder, so far
};

} // namespace Olvex::Faults
