// Rank, money, medals and army, as the running game, its screens, its save and the service have them.
#pragma once

#include <string>

namespace Olvex::Testing {
class Player;
}

namespace Olvex::Life {

struct Standing {
    int rank = 0;
    int64_t xp = 0;
    int64_t cash = 0;
    int64_t gold = 0;
    int medals = 0;   // of all times
    std::string army; // unit:level and weapon:level, of those that he takes into battle

    static Standing InGame();

    friend bool operator==(const Standing&, const Standing&) = default;
};
std::string ToString(const Standing& standing);

// Each throws where it finds something else than in the game.
void CompareScreens(Testing::Player& player); // from the main page, and back there
void CompareStored();                         // once the game has saved itself and ends

} // namespace Olvex::Life
