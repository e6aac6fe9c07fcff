// One entry of the lists of texts.
#pragma once

#include <string_view>

namespace Olvex::Game {

// The lists (Texts.list, Items.list, Hints.list) are all that knows the keys: the operations that read the texts are
// made from them, and the tables of texts are checked against them.
struct TextName {
    std::string_view name;
    int values = 0;              // how many the game fills in: the text may use {0}, {1}... up to that
    std::string_view key = name; // in the tables
};

} // namespace Olvex::Game
