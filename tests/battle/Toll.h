// What the enemy's units do to the player's commander, kind by kind.
#pragma once

#include <array>
#include <cstdint>
#include <iosfwd>
#include <set>
#include <span>

// Of one kind in one battle. It is plain data, since it comes from another process.
struct UnitToll {
    int lives = 0;
    float seconds = 0;  // of all lives
    float taken = 0;    // of his whole health
    bool isLast = false; // he fell to this kind
};
using Tolls = std::array<UnitToll, 64>; // by the ids of units

class TollKeeper {
public:
    void Watch(); // after each frame
    const Tolls& tolls() const { return tolls_; }

private:
    void CountLives();

    Tolls tolls_;
    std::set<uint16_t> seen_; // units, by their ids in the battle
    float health_ = 0;        // of the commander, at the last look
};

// A line for each kind, who takes most in a life first.
void PrintTolls(std::ostream& out, std::span<const Tolls> battles);
