// How fast the game is meant to go: Pace.tsv. The other tables are tuned to it, and made-up players follow it.
#pragma once

#include <span>
#include <vector>

namespace Olvex::Content {

// Where a regular player stands when he reaches a rank.
struct Pace {
    float rank = 0;
    float day = 0;          // from 1
    float minute = 0;       // on the first day; else 0
    float battles = 0;      // ranked ones since the boot camp
    float xp = 0;           // that one of them brings now, won or lost
    float cash = 0;         // the same
    float upgradePrice = 0; // of the step to a level that stands for this rank
    float mainWeapon = 0;   // the rank that its level stands for
    float unitLevel = 0;    // in the middle of his army
};

class PaceTable {
public:
    PaceTable();

    std::span<const Pace> milestones() const { return std::span(rows_).subspan(1); } // the first row is the start
    Pace At(int rank) const;                                                         // evenly between the rows

private:
    std::vector<Pace> rows_; // by rising rank
};

} // namespace Olvex::Content
