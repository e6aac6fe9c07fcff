// A deal with the web service that changes both its record and the player's: what is claimed, lent or taken there.
//
// It is noted before the call. When the game ends before it has the answer, the next start finds the note, asks the
// service how it ended, and catches up.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace Olvex::Game {

class OpenDeal {
public:
    constexpr explicit OpenDeal(const char* name) : name_(name) {} // one of each name at a time, for each player

    void Note(std::span<const uint8_t> content) const; // lasts at once
    std::vector<uint8_t> Find() const;                 // empty: none is open
    // Lasts with the next save, in one step with what the deal has changed in the player's record.
    void Close() const;

private:
    std::string key() const;

    const char* name_;
};

} // namespace Olvex::Game
