// A player's rank, money, medals and army. olvex-life compares the values of the running game with those on its
// screens, in its save and at the service.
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
    int medals = 0;   // in his whole career
    std::string army; // "id:level" of each unit and weapon that he takes into battle

    static Standing InGame();

    friend bool operator==(const Standing&, const Standing&) = default;
};
std::string ToString(const Standing& standing);

// These compare another source with the running game, and throw if anything differs.
void CompareScreens(Testing::Player& player); // starts and ends on the main page
void NoteGoods(const std::string& when);      // appends all that he owns to a file in the data folder, for --compare
void NoteSave(const std::string& when);       // the same with all that the game has saved, apart from what may differ
void CompareStored(); // compares the save and the service; call it when the game has saved for the last time

} // namespace Olvex::Life
