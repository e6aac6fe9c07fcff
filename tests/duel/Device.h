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

// What the two players' processes share. Ann has index 0, Ben 1.
struct Pair {
    uint64_t seed = 1;
    // Sockets to the other player's process, over which the two scripts exchange words.
    int lines[2]{};
    // How many seconds each game is behind real time. On a busy machine both must be behind by the same time.
    std::span<std::atomic<double>> lags;
    std::span<std::atomic<bool>> cuts; // whether the phone has no connection to the servers
};

class Device {
public:
    Device(const Addresses& servers, const std::string& folder, const Pair& pair, int side);
    ~Device();

    Testing::Player player;
    Testing::TestGame game;

    void Quit();                  // quits like a player, so that the relay notices it at once
    void Sleep(double seconds);   // the phone sleeps: nothing runs, but its line is there
    void CutLine(double seconds); // the game goes on, but what it sends is lost, and so is what it is sent

    void Say(const std::string& word) const;
    // Waits for the other player's word; throws if another word arrives.
    void Await(const std::string& word, double patience = 120);
    std::string Hear(double patience = 120);
    bool HasHeard(const std::string& word); // whether the word has arrived by now
    void AwaitTheOther();                   // until both have come so far in their scripts

    // Throws unless both players have seen the same.
    void Compare(const std::string& what, const std::string& seen);

private:
    void KeepPace(); // keeps the game in step with real time and with the other game
    bool ReadLine(); // false once the other player's script has ended

    int line_;
    std::string heard_;
    std::atomic<bool>& isCut_;
    std::atomic<double>& ownLag_;
    const std::atomic<double>& othersLag_;
    double start_; // the real time of the start
};

} // namespace Olvex::Duel
