// The progress of an assignment. A battle's results compare the state before it with the one after it.
#pragma once

namespace Olvex::Game {

struct AssignmentState {
    int assignmentId = 0;
    int count = 0;

    friend bool operator==(const AssignmentState&, const AssignmentState&) = default;
};

} // namespace Olvex::Game
