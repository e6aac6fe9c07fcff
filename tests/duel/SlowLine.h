// Simulates a phone's connection between its game and the relay: datagrams arrive late, and some are lost.
#pragma once

#include <netinet/in.h>

#include <atomic>
#include <cstdint>
#include <deque>
#include <list>
#include <random>
#include <vector>

namespace Olvex::Duel {

// For each direction. Between two games there are two such connections.
struct LineQuality {
    int delay = 0;   // in milliseconds
    int jitter = 0;  // milliseconds by which the delay varies
    double loss = 0; // the percentage of lost datagrams
};

// Stands between a phone and the relay's port. The relay sees a separate address for each game that runs on it.
class SlowLine {
public:
    // While `isCut` is set, all datagrams are lost.
    SlowLine(const LineQuality& quality, const std::atomic<bool>& isCut, uint16_t relayPort);
    ~SlowLine();
    SlowLine(const SlowLine&) = delete;
    SlowLine& operator=(const SlowLine&) = delete;

    uint16_t port() const; // the port for the games
    void Carry();          // receives datagrams, and passes on those whose time has come

private:
    struct Datagram {
        double due = 0;
        std::vector<char> bytes;
    };
    using Way = std::deque<Datagram>; // datagrams keep their order
    struct Game {
        sockaddr_in address{};
        int socket = -1; // the socket to the relay
        Way there, back;
    };

    Game& GameAt(const sockaddr_in& address);
    void Send(Way& way, const char* bytes, size_t size);
    static void Deliver(Way& way, int socket, const sockaddr_in& address);

    LineQuality quality_;
    const std::atomic<bool>& isCut_;
    sockaddr_in relay_;
    int socket_; // the socket to the games
    std::list<Game> games_;
    std::mt19937 chance_{1};
};

} // namespace Olvex::Duel
