// What a player has, by name.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Olvex::Soak {

using Amounts = std::map<std::string, int64_t>; // nothing is kept as 0

int64_t NumberIn(const std::string& text); // "1,250", also with a word around it

struct Holdings {
    Amounts sums;  // cash, gold, XP, boxes, and all cards and parts together
    Amounts items; // copies of each card, parts, levels of units and weapons, and medals, which a season's end takes

    static Holdings Now(); // in the running game
    int64_t operator[](const char* sum) const;

    Holdings With(const Amounts& change) const;
    void Follow(const Holdings& other, const std::vector<std::string>& names); // in these sums

    // The same sums, and of each item at least as much: which cards are in a pack is known only when all are turned.
    bool Fits(const Holdings& expected) const;
    std::string DifferenceFrom(const Holdings& expected) const; // "gold 250 -> 150; "
    std::string LossSince(const Holdings& earlier) const;       // likewise; empty when all is still there

    int64_t CashForParts(const Holdings& earlier) const; // for those gained since that he didn't need

    friend bool operator==(const Holdings&, const Holdings&) = default;
};

} // namespace Olvex::Soak
