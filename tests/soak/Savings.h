// What a save has of a player that no start of the game may take from him.
#pragma once

#include <array>
#include <cstdint>
#include <string>

namespace Olvex::Game {
class Profile;
}

namespace Olvex::Soak {

struct Savings {
    double played = 0; // seconds, which only grow from save to save; a clock may be set back
    int64_t xp = 0;
    int64_t cash = 0;
    int64_t gold = 0;
    std::array<int, 256> units{}; // by id: a hundred for each tier, and the level
    std::array<int, 256> weapons{};

    static Savings Of(const Game::Profile& profile);

    std::string LossIn(const Savings& later) const; // empty when all is still there

    friend bool operator==(const Savings&, const Savings&) = default;
};

} // namespace Olvex::Soak
