// Collects the results of many battles and compares them with the planned ones.
#pragma once

#include <iosfwd>
#include <span>

#include "game/state/player/DailyMissionData.h"
#include "tests/battle/Toll.h"

// The result of one battle. Only plain data, because it comes from another process.
struct Outcome {
    enum class Kind { Ranked, Mission, Invasion };

    Kind kind = Kind::Ranked;
    Olvex::Game::DailyMissionBattleType mission{}; // only if it is one
    int rank = 0;                                  // of the player; 0 if the battle crashed
    bool isClean = false;                          // the battle has ended, and the referee has found no fault
    bool isWon = false;                            // by the player; in a trial of a unit, by the side that has the unit
    bool isFarEnd = false;
    bool sawOvertime = false;
    float seconds = 0;
    float xp = 0;
    float cash = 0;
    int hitsToKill = 0; // how many hits of an assault rifle kill a rifleman; 0 if none was killed by one
    Tolls tolls;
};

// Prints a paragraph for each kind of battle. If all battles had the same rank, it has the planned figures as well,
// else a line for each five ranks.
void PrintTally(std::ostream& out, std::span<const Outcome> outcomes);
