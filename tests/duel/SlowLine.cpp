/*
 * Passes UDP datagrams between games and the relay on this machine, holding each back for a while
 * and dropping some. All games send to one socket, and each gets a socket of its own towards the
 * relay, so that answers find their way back. Nothing happens between calls of Carry, so it must
 * be called often: the pause between calls adds to the delay.
 */
#include "tests/duel/SlowLine.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <stdexcept>

namespace Olvex::Duel {

namespace {

// A steady clock doesn't jump when the system's time is set, which would release datagrams too
// early or too late.
double Now() {
    using namespace std::chrono;
    return duration<double>(steady_clock::now().time_since_epoch()).count();
}

sockaddr_in Here(uint16_t port) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(port);
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    return address;
}

// Port 0 lets the system choose a free one. The socket doesn't block, so that Carry can read until
// nothing is left and then go on.
int OpenSocket() {
    const int opened = socket(AF_INET, SOCK_DGRAM | SOCK_NONBLOCK, 0);
    const sockaddr_in address = Here(0);
    if (bind(opened, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0) {
        throw std::runtime_error("no socket for the slow line");
    }
    return opened;
}

} // namespace

// The flag is kept by reference and must outlive the line; it can be switched at any time.
SlowLine::SlowLine(const LineQuality& quality, const std::atomic<bool>& isCut, uint16_t relayPort)
    : quality_(quality), isCut_(isCut), relay_(Here(relayPort)), socket_(OpenSocket()) {}

SlowLine::~SlowLine() {
    close(socket_);
    for (const Game& game : games_) close(game.socket);
}

uint16_t SlowLine::port() const {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    // The port was chosen by the system in bind, so it has to be asked for.
    getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
    return ntohs(address.sin_port);
}

void SlowLine::Carry() {
    // Large enough for any UDP datagram, so none is cut short.
    char bytes[65'536];
    sockaddr_in from{};
    const auto receive = [&](int socket) {
        socklen_t size = sizeof from;
        return recvfrom(socket, bytes, sizeof bytes, 0, reinterpret_cast<sockaddr*>(&from), &size);
    };
    // An empty datagram has size 0 and is passed on too; only a negative result ends the loop. The
    // receiving call also fills in the sender, by which GameAt finds the game.
    for (ssize_t size; (size = receive(socket_)) >= 0;) Send(GameAt(from).there, bytes, static_cast<size_t>(size));
    for (Game& game : games_) {
        for (ssize_t size; (size = receive(game.socket)) >= 0;) Send(game.back, bytes, static_cast<size_t>(size));
        // Delivered after receiving, so that without a delay a datagram leaves in the same call.
        Deliver(game.there, game.socket, relay_);
        Deliver(game.back, socket_, game.address);
    }
}

SlowLine::Game& SlowLine::GameAt(const sockaddr_in& address) {
    for (Game& game : games_) {
        // The port is enough, since the socket is bound to the loopback address. An unknown port
        // makes a new game, and the list leaves the existing ones in place.
        if (game.address.sin_port == address.sin_port) return game;
    }
    return games_.emplace_back(Game{address, OpenSocket(), {}, {}});
}

void SlowLine::Send(Way& way, const char* bytes, size_t size) {
    // The draw lies from 0 up to but not including 100, so a loss of 0 drops nothing and 100 drops
    // everything.
    if (isCut_ || std::uniform_real_distribution(0.0, 100.0)(chance_) < quality_.loss) return;
    // A delay of 100 with a jitter of 20 gives 80 to 120 milliseconds. The jitter must not be
    // negative.
    const int delay = quality_.delay + std::uniform_int_distribution(-quality_.jitter, quality_.jitter)(chance_);
    const double due = Now() + delay / 1000.0;
    // Never due before its predecessor: after one due at 1.12 seconds, one drawn for 1.09 waits
    // until 1.12 as well. Deliver relies on this when it stops at the first one that isn't due.
    way.push_back({way.empty() ? due : std::max(due, way.back().due), {bytes, bytes + size}});
}

void SlowLine::Deliver(Way& way, int socket, const sockaddr_in& address) {
    for (; !way.empty() && way.front().due <= Now(); way.pop_front()) {
        const std::vector<char>& bytes = way.front().bytes;
        sendto(socket, bytes.data(), bytes.size(), 0, reinterpret_cast<const sockaddr*>(&address), sizeof address);
    }
}

} // namespace Olvex::Duel
