// A phone's line between the games and the relay: what they send each other arrives late, and some of it never.
#pragma once

#include <netinet/in.h>

#include <cstdint>
#include <deque>
#include <list>
#include <random>
#include <vector>

namespace Olvex::Duel {

// Each way. Two games are two such lines apart.
struct LineQuality {
    int delay = 0;   // milliseconds
    int jitter = 0;  // milliseconds more or less
    double loss = 0; // percent of all datagrams
};

// It stands before the relay's port. To the relay each game has an address of its own.
class SlowLine {
public:
    SlowLine(const LineQuality& quality, uint16_t relayPort);
    ~SlowLine();
    SlowLine(const SlowLine&) = delete;
    SlowLine& operator=(const SlowLine&) = delete;

    uint16_t port() const; // for the games
    void Carry();          // takes what has been sent, and hands on what is due

private:
    struct Datagram {
        double due = 0;
        std::vector<char> bytes;
    };
    using Way = std::deque<Datagram>; // nothing overtakes on it
    struct Game {
        sockaddr_in address{};
        int socket = -1; // to the relay
        Way there, back;
    };

    Game& GameAt(const sockaddr_in& address);
    void Send(Way& way, const char* bytes, size_t size);
    static void Deliver(Way& way, int socket, const sockaddr_in& address);

    LineQuality quality_;
    sockaddr_in relay_;
    int socket_; // to the games
    std::list<Game> games_;
    std::mt19937 chance_{1};
};

} // namespace Olvex::Duel
