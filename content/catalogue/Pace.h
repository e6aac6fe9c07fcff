// The intended pace of the game, from Pace.tsv. The other tables are tuned to it, and made-up players follow it.
#pragma once

#include <span>
#include <vector>

namespace Olvex::Content {

// The progress of a regular player at the moment when he reaches a rank.
struct Pace {
    float rank = 0;
    float day = 0;          // days since the start, from 1
    float minute = 0;       // minutes since the start on the first day; later 0
    float battles = 0;      // ranked battles since the boot camp
    float xp = 0;           // experience that a battle brings at this rank, on average of wins and losses
    float cash = 0;         // cash that a battle brings at this rank, on average of wins and losses
    float upgradePrice = 0; // cash for an upgrade to the level that corresponds to this rank
    float mainWeapon = 0;   // the level of his main weapon, as the rank that it corresponds to
    float unitLevel = 0;    // median level of his units
};

class PaceTable {
public:
    PaceTable();

    std::span<const Pace> milestones() const { return std::span(rows_).subspan(1); } // the first row is the start
    Pace At(int rank) const;                                                         // interpolated between the rows

private:
    std::vector<Pace> rows_; // by rising rank
};

} // namespace Olvex::Content
