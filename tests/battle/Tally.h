// The figures of many battles, to be held against the pace.
#pragma once

#include <iosfwd>
#include <span>

#include "tests/battle/Toll.h"

// How one battle went. It is plain data, since it comes from another process.
struct Outcome {
    enum class Kind { Ranked, Mission, Invasion };

    Kind kind = Kind::Ranked;
    bool isClean = false; // it has ended, and the referee saw no fault
    bool isWon = false;   // by the player; in the trial of a unit, by the side that has it
    bool isFarEnd = false;
    bool sawOvertime = false;
    float seconds = 0;
    float xp = 0;
    float cash = 0;
    int hitsToKill = 0; // a rifleman, with an assault rifle; 0 when none fell to one
    Tolls tolls;
};

// A paragraph for each kind of battle. With the rank of them all, the planned figures stand beside the real ones.
void PrintTally(std::ostream& out, std::span<const Outcome> outcomes, int rank = 0);
