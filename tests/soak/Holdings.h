// Everything that a player has, by name.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Olvex::Soak {

using Amounts = std::map<std::string, int64_t>; // without entries that are 0

int64_t NumberIn(const std::string& text); // reads numbers like "1,250", also with a word beside them

struct Holdings {
    Amounts sums; // cash, gold, XP, loot boxes, and the numbers of all cards and of all parts
    // The number of each card and each part, the levels of units and weapons, and the medals of this season.
    Amounts items;

    static Holdings Now(); // of the running game
    int64_t operator[](const char* sum) const;

    Holdings With(const Amounts& change) const;
    void Follow(const Holdings& other, const std::vector<std::string>& names); // takes over these sums from `other`

    // Whether the sums are the same, and there is at least as much of each item. There may be more, because nobody
    // knows the cards in a pack before they are turned.
    bool Fits(const Holdings& expected) const;
    std::string DifferenceFrom(const Holdings& expected) const; // such as "gold 250 -> 150; "
    std::string LossSince(const Holdings& earlier) const;       // in the same form; empty if nothing is missing

    // The cash for the parts that he has got since then without needing them.
    int64_t CashForParts(const Holdings& earlier) const;

    friend bool operator==(const Holdings&, const Holdings&) = default;
};

} // namespace Olvex::Soak
