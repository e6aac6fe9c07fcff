// A phone in a battle of two: the whole game in a process of its own, which the scripted player uses in real time. It
// talks to the servers over real sockets.
#pragma once

#include <atomic>
#include <functional>
#include <span>
#include <string>

#include "tests/player/TestGame.h"

namespace Olvex::Duel {

// Where the games find the servers, and what those know a game by.
struct Addresses {
    std::string web; // none: the settings say it
    std::string settingsFile;
    uint16_t relayPort = 0;
};

// Ann's side is 0, Ben's 1.
struct Pair {
    // The line leads to the other player: what one says into it, the other can wait for.
    int lines[2]{};
    // Seconds by which each game is behind the clock on the wall. On a busy machine both are, and by the same.
    std::span<std::atomic<double>> lags;
};

class Device {
public:
    Device(const Addresses& servers, const std::string& folder, const Pair& pair, int side);
    ~Device();

    Testing::Player player;
    Testing::TestGame game{player};

    void Quit(); // as a player does, so that the relay knows it at once

    void Say(const std::string& word) const;
    void Await(const std::string& word, double patience = 120); // throws when another word comes
    std::string Hear(double patience = 120);
    bool HasHeard(const std::string& word); // now

    // The friends have agreed on something: both must have seen the same.
    void Compare(const std::string& what, const std::string& seen);

private:
    void KeepPace(); // with the clock on the wall, and with the other game
    void ReadLine();

    int line_;
    std::string heard_;
    std::atomic<double>& ownLag_;
    const std::atomic<double>& othersLag_;
    double start_; // on the wall
};

} // namespace Olvex::Duel
