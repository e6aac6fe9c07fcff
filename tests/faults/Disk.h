// Simulates a failing disk for the files of one folder. Replaces the file functions of the C library in the whole
// program, also for SQLite.
#pragma once

#include <string>

namespace Olvex::Faults {

enum class Mishap {
    None,
    Error, // a single operation fails
    Full,  // from one operation on nothing can be written
    Kill,  // the program is killed before an operation
};
inline constexpr const char* MishapNames[] = {"no fault", "an error", "a full disk", "a kill"};

class Disk {
public:
    // `at`: the index of the operation, among those at which such a fault makes a difference.
    static void Watch(const std::string& folder, Mishap mishap = Mishap::None, int at = 0);
    static void Mend();
    static int CountOf(Mishap mishap); // the operations in the folder so far at which this one makes a difference
};

} // namespace Olvex::Faults
