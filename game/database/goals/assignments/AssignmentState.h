// How far an assignment has come: a battle's results compare one from before it with one from after.
#pragma once

namespace Olvex::Game {

struct AssignmentState {
    int assignmentId = 0;
    int count = 0;

    friend bool operator==(const AssignmentState&, const AssignmentState&) = default;
};

} // namespace Olvex::Game
