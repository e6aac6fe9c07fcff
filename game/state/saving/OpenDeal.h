// Protects an exchange with the web service that changes both the service's data and the player's, for example a
// claimed reward or a lent card.
// The deal is noted before the call. If the game ends before the answer arrives, the next start finds the note, asks
// the service for the result, and makes up for what is missing.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace Olvex::Game {

class OpenDeal {
public:
    // Only one deal of each name can be open for a player.
    constexpr explicit OpenDeal(const char* name) : name_(name) {}

    void Note(std::span<const uint8_t> content) const; // stored at once
    std::vector<uint8_t> Find() const;                 // empty if no deal is open
    // Removes the note. This is stored with the next save, together with the changes that the deal has made in the
    // player's record.
    void Close() const;
    // The same for a deal that has given the player something. It is saved now and uploaded soon, since the service
    // won't give it again.
    void Complete() const;

private:
    std::string key() const;

    const char* name_;
};

} // namespace Olvex::Game
