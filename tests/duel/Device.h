// A phone in a battle of two players: the complete game in a process of its own, played in real time by the scripted
// player. It talks to the servers over real sockets.
#pragma once

#include <atomic>
#include <functional>
#include <span>
#include <string>

#include "tests/player/TestGame.h"

namespace Olvex::Duel {

// Where the games find the servers, and the settings that they need for them.
struct Addresses {
    std::string web; // "": use the address in the settings
    std::string settingsFile;
    uint16_t relayPort = 0;
};

// The connection between the two players' processes. Ann has index 0, Ben 1.
struct Pair {
    uint64_t seed = 1;
    // Sockets to the other player's process, over which the two scripts exchange words.
    int lines[2]{};
    // How many seconds each game is behind real time. On a busy machine both must be behind by the same time.
    std::span<std::atomic<double>> lags;
};

class Device {
public:
    Device(const Addresses& servers, const std::string& folder, const Pair& pair, int side);
    ~Device();

    Testing::Player player;
    Testing::TestGame game;

    void Quit(); // quits like a player, so that the relay notices it at once

    void Say(const std::string& word) const;
    // Waits for the other player's word; throws if another word arrives.
    void Await(const std::string& word, double patience = 120);
    std::string Hear(double patience = 120);
    bool HasHeard(const std::string& word); // whether the word has arrived by now

    // Throws unless both players have seen the same.
    void Compare(const std::string& what, const std::string& seen);

private:
    void KeepPace(); // keeps the game in step with real time and with the other game
    void ReadLine();

    int line_;
    std::string heard_;
    std::atomic<double>& ownLag_;
    const std::atomic<double>& othersLag_;
    double start_; // the real time of the start
};

} // namespace Olvex::Duel
