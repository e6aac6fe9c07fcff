// Measures how much damage each type of enemy unit does to the player's commander.
#pragma once

#include <array>
#include <cstdint>
#include <iosfwd>
#include <set>
#include <span>

// The values of one type in one battle. Only plain data, because it comes from another process.
struct UnitToll {
    int lives = 0;
    float seconds = 0;   // the time that all units of this type were alive
    float taken = 0;     // how much health they took, as a share of his full health
    bool isLast = false; // whether he was killed by this type
};
using Tolls = std::array<UnitToll, 64>; // indexed by the units' ids

class TollKeeper {
public:
    void Watch(); // call it after each frame
    const Tolls& tolls() const { return tolls_; }

private:
    void CountLives();

    Tolls tolls_;
    std::set<uint16_t> seen_; // the units already counted, by their ids in the battle
    float health_ = 0;        // the commander's health at the last call
};

// Prints a line for each type, beginning with the one that does the most damage in a life.
void PrintTolls(std::ostream& out, std::span<const Tolls> battles);
