// Watches the player's money: each sum that comes or goes has to be shown to him.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/database/Economy.h"

namespace Olvex::Life {

class Purse {
public:
    Purse(int64_t cash, int64_t gold) : owned_{cash, gold} {} // when he last looked

    void Watch();  // after each frame
    void Settle(); // throws when a sum was never shown. At the end of a run

    // What came in during this run, by the page or dialog on top.
    const std::map<std::string, int64_t>& cashEarned() const { return cashEarned_; }

private:
    struct Change {
        Game::CurrencyType currency;
        int64_t amount;
        double time;
        std::string place; // the page or dialog on top, else the scene
    };

    void Note(Game::CurrencyType currency);
    void ReadScreen();

    std::array<int64_t, 2> owned_;
    std::map<std::string, int64_t> cashEarned_;
    std::vector<Change> unshown_;
    std::map<int64_t, double> numbers_; // that were on the screen, and when last
    int frames_ = 0;
};

} // namespace Olvex::Life
