// An entry in the lists of texts.
#pragma once

#include <string_view>

namespace Olvex::Game {

// Text keys are written only in these lists (Texts.list, Items.list, Hints.list). The functions that return the texts
// are generated from them, and tests compare the tables of texts with them.
struct TextName {
    std::string_view name;
    int values = 0;              // how many values the game inserts: with 2 the text may contain {0} and {1}
    std::string_view key = name; // the key in the tables of texts
};

} // namespace Olvex::Game
