// Watches the player's money: each amount that is added or removed must be shown on the screen.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/database/Economy.h"

namespace Olvex::Life {

class Purse {
public:
    Purse(int64_t cash, int64_t gold) : owned_{cash, gold} {} // the amounts that he has seen last

    void Watch();  // call it after each frame
    void Settle(); // call it at the end of a run; throws if a change was never shown

    // The money earned during this run. Key: the page or dialog on top.
    const std::map<std::string, int64_t>& cashEarned() const { return cashEarned_; }

private:
    struct Change {
        Game::CurrencyType currency;
        int64_t amount;
        double time;
        std::string place; // the page or dialog on top, otherwise the scene
    };

    void Note(Game::CurrencyType currency);
    void ReadScreen();

    std::array<int64_t, 2> owned_;
    std::map<std::string, int64_t> cashEarned_;
    std::vector<Change> unshown_;
    std::map<int64_t, double> numbers_; // the numbers on the screen, and when each was last visible
    int frames_ = 0;
};

} // namespace Olvex::Life
