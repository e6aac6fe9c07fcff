// The relay's connection over a network.
#include <enet/enet.h>

#include <atomic>
#include <chrono>
#include <map>
#include <system_error>
#include <thread>

#include "engine/outside/RelayLine.h"
#include "engine/time/DeviceClock.h"

namespace Engine {

namespace {

constexpr size_t TagSize = 2;
constexpr size_t MostWaiting = 4 * 1024 * 1024; // bytes of messages that a client keeps until their frame
constexpr int MostAtOnce = 1'000;               // messages in a frame, so that a flood of them doesn't delay it

// A server has many clients, and some may be malicious.
constexpr size_t Places = 1024;                 // connections, including those that are only half made
constexpr size_t FreePlaces = 64;               // kept free for new clients
constexpr size_t MostWaitingOfOne = 512 * 1024; // bytes; beyond that a client has to wait, and sends the rest again
constexpr size_t MostKept = 16 * 1024 * 1024;   // bytes of unfinished messages, to and from all clients
constexpr int MostAtOnceOfAll = 10'000;         // messages from all clients in a frame; the rest stays in the socket
// Bytes that are read in one frame. The server checks only afterwards who keeps too much, and a client that sends as
// fast as the server reads would delay that for ever.
constexpr uint32_t MostReadAtOnce = 4 * 1024 * 1024;
// Bytes that the socket holds between two frames, or fewer if the system allows no more (on Linux net.core.rmem_max).
// What doesn't fit is lost, and is sent again half a second later.
constexpr int SocketBuffer = 4 * 1024 * 1024;

constexpr double Patience = 10;         // seconds until connecting has failed
constexpr double LongestSilence = 10.5; // seconds after which each end gives the other one up
constexpr double LongestPause = 1;      // seconds until a message to a silent end is sent again
constexpr uint32_t Dropped = 1;         // sent by the end that closes the connection; 0: it was lost

// Milliseconds of silence until an end asks whether the other is still there. They count towards LongestSilence: the
// longer they are, the shorter an interruption suffices to end a battle.
constexpr uint32_t PingPause = 1'000;

// A host's address, which is looked up in the background.
struct Lookup {
    ENetAddress address{};
    std::atomic<bool> done = false;
    bool found = false;
};

std::shared_ptr<Lookup> LookUp(const std::string& host, uint16_t port) {
    auto lookup = std::make_shared<Lookup>();
    const auto ask = [lookup, host] {
        lookup->found = enet_address_set_host(&lookup->address, host.c_str()) == 0;
        lookup->done = true;
    };
    lookup->address.port = port;
    try {
        std::thread(ask).detach();
    } catch (const std::system_error&) {
        lookup->done = true;
    }
    return lookup;
}

// To be called before the library sends or receives. It goes by the system's date, and would lose all connections when
// that is changed. In tests, too, it needs a clock that moves, since the other end may have its own.
void KeepTime() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    enet_time_set(static_cast<uint32_t>(std::chrono::duration_cast<std::chrono::milliseconds>(now).count()));
}

// One end's socket, with its connections.
class SocketLine : public RelayLine {
public:
    // `address` is null for a client.
    static std::shared_ptr<SocketLine> Open(const ENetAddress* address) {
        static const int started = enet_initialize();
        auto line = std::make_shared<SocketLine>();
        line->host_ = started == 0 ? enet_host_create(address, address ? Places : 1, 1, 0, 0) : nullptr;
        if (!line->host_) return nullptr;
        line->host_->maximumPacketSize = TagSize + LongestRelayMessage;
        line->host_->maximumWaitingData = address ? MostWaitingOfOne : MostWaiting;
        if (address) enet_socket_set_option(line->host_->socket, ENET_SOCKOPT_RCVBUF, SocketBuffer);
        Keep(line);
        return line;
    }

    ~SocketLine() override {
        if (!host_) return;
        Flush();
        for (ENetPeer& peer : peers()) enet_peer_disconnect_now(&peer, Dropped);
        enet_host_destroy(host_);
    }

    uint16_t port() const override { return host_->address.port; }

    void Reach(const std::string& host, uint16_t port) {
        lookup_ = LookUp(host, port);
        deadline_ = DeviceClock::running() + Patience;
    }

    void Carry(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode) override {
        const auto other = others_.find(client);
        if (other == others_.end()) return;
        const bool reliable = mode == DeliveryMode::Reliable;
        ENetPacket* packet =
            enet_packet_create(nullptr, TagSize + bytes.size(),
                               reliable ? ENET_PACKET_FLAG_RELIABLE : ENET_PACKET_FLAG_UNRELIABLE_FRAGMENT);
        if (!packet) throw std::bad_alloc();
        packet->data[0] = static_cast<uint8_t>(tag >> 8);
        packet->data[1] = static_cast<uint8_t>(tag);
        std::ranges::copy(bytes, packet->data + TagSize);
        size_t& untaken = other->second.untaken;
        untaken += packet->dataLength;
        packet->userData = &untaken;
        packet->freeCallback = [](ENetPacket* gone) { *static_cast<size_t*>(gone->userData) -= gone->dataLength; };
        if (enet_peer_send(other->second.peer, 0, packet) != 0) enet_packet_destroy(packet);
    }

    void Drop(uint32_t client) override {
        if (ENetPeer* peer = Find(client)) enet_peer_disconnect_later(peer, Dropped);
    }

    double silence(uint32_t client) const override {
        const auto other = others_.find(client);
        return other == others_.end() ? 0 : (DeviceClock::ticks() - other->second.heard) / 1'000.0;
    }

    size_t untaken(uint32_t client) const override {
        const auto other = others_.find(client);
        return other == others_.end() ? 0 : other->second.untaken;
    }

    uint32_t address(uint32_t client) const override {
        const ENetPeer* peer = Find(client);
        return peer ? peer->address.host : 0;
    }

    void Forget(uint32_t client) override {
        if (ENetPeer* peer = Find(client)) Lose(*peer);
    }

    void HangUp() override {
        KeepTime();
        for (ENetPeer& peer : peers()) {
            if (peer.state == ENET_PEER_STATE_CONNECTED) {
                enet_peer_disconnect_later(&peer, Dropped);
            } else if (peer.state < ENET_PEER_STATE_CONNECTED) {
                enet_peer_reset(&peer);
            }
        }
    }

private:
    bool isConnected() const override {
        return std::ranges::any_of(peers(),
                                   [](const ENetPeer& peer) { return peer.state != ENET_PEER_STATE_DISCONNECTED; });
    }

    void Flush() override {
        KeepTime();
        enet_host_flush(host_);
    }

    std::span<ENetPeer> peers() const { return {host_->peers, host_->peerCount}; }

    // Null if the client isn't connected.
    ENetPeer* Find(uint32_t client) const {
        const auto other = others_.find(client);
        const bool isThere = other != others_.end() && other->second.peer->state == ENET_PEER_STATE_CONNECTED;
        return isThere ? other->second.peer : nullptr;
    }

    // The number is stored in the peer, instead of a pointer.
    static uint32_t NumberOf(const ENetPeer& peer) {
        return static_cast<uint32_t>(reinterpret_cast<uintptr_t>(peer.data));
    }

    void Poll() override {
        KeepTime();
        // A client looks before it reads: after a sleep, what came meanwhile may still wait in its socket.
        if (!isServers) LoseTheSilent();
        if (lookup_ && !abandoned()) GoOnConnecting();
        RepeatSoon();
        const uint32_t now = DeviceClock::ticks();
        ENetEvent event;
        const int most = isServers ? MostAtOnceOfAll : MostAtOnce;
        host_->totalReceivedData = 0;
        for (int i = 0; i < most && host_->totalReceivedData < MostReadAtOnce; ++i) {
            if (enet_host_service(host_, &event, 0) <= 0) break;
            Take(event);
        }
        NoteWhoWasHeard(now);
        if (isServers) {
            LoseTheSilent();
            MakeRoom();
            LoseTheGreediest();
        }
        TellServed();
        enet_host_flush(host_); // messages that the handlers have sent
    }

    // The library repeats a message until it is answered, but each time waits twice as long. So a line that is back
    // after some seconds would stay silent for as many more. All messages to a silent end are repeated together, since
    // there may be too many to look through them in each frame.
    void RepeatSoon() {
        const uint32_t now = enet_time_get();
        for (const auto& [client, other] : others_) {
            ENetPeer& peer = *other.peer;
            ENetList& unanswered = peer.sentReliableCommands;
            if (silence(client) < LongestPause || enet_list_empty(&unanswered)) continue;
            const auto commandAt = [](ENetListIterator place) { return reinterpret_cast<ENetOutgoingCommand*>(place); };
            const uint32_t usual = peer.roundTripTime + 4 * peer.roundTripTimeVariance;
            const uint32_t pause = std::max(static_cast<uint32_t>(500 * LongestPause), usual);
            if (now - commandAt(enet_list_begin(&unanswered))->sentTime < 2 * pause)
                continue; // the first is the oldest
            for (auto* each = enet_list_begin(&unanswered); each != enet_list_end(&unanswered); each = each->next) {
                commandAt(each)->roundTripTimeout = std::min(commandAt(each)->roundTripTimeout, pause);
            }
            peer.nextTimeout = now; // the library looks at once which of them are due
        }
    }

    void NoteWhoWasHeard(uint32_t now) {
        for (auto& [client, other] : others_) {
            const uint32_t before = std::exchange(other.lastReceiveTime, other.peer->lastReceiveTime);
            if (before != other.lastReceiveTime) other.heard = now;
        }
    }

    // Tells them, since they may be heard again without knowing that they were given up.
    void LoseTheSilent() {
        std::vector<ENetPeer*> silent;
        for (const auto& [client, other] : others_) {
            if (silence(client) > LongestSilence) silent.push_back(other.peer);
        }
        for (ENetPeer* peer : silent) {
            enet_peer_disconnect_now(peer, 0);
            Lose(*peer);
        }
    }

    // ---- Limits for a server's clients ----

    // Drops connections that are half made, or don't end properly, until enough places are free.
    void MakeRoom() {
        auto free = static_cast<size_t>(std::ranges::count(peers(), ENET_PEER_STATE_DISCONNECTED, &ENetPeer::state));
        for (size_t i = 0; i < Places && free < FreePlaces; ++i) {
            ENetPeer& peer = peers()[++lastCleared_ % Places];
            if (peer.state == ENET_PEER_STATE_DISCONNECTED || peer.state == ENET_PEER_STATE_CONNECTED) continue;
            Lose(peer);
            ++free;
        }
    }

    // Drops the clients with the most unfinished data: those that don't take what they are sent, or never end their
    // messages.
    void LoseTheGreediest() {
        const auto keptOf = [](const auto& other) {
            return other.second.untaken + other.second.peer->totalWaitingData;
        };
        const auto keptOfAll = [&] {
            size_t kept = 0;
            for (const auto& other : others_) kept += keptOf(other);
            return kept;
        };
        while (keptOfAll() > MostKept) Lose(*std::ranges::max_element(others_, {}, keptOf)->second.peer);
    }

    void Lose(ENetPeer& peer) {
        const uint32_t client = NumberOf(peer);
        enet_peer_reset(&peer);
        peer.data = nullptr;
        others_.erase(client);
        if (client) Tell([&] { left(client, Lost); });
    }

    // ---- Events ----

    void GoOnConnecting() {
        if (DeviceClock::running() > deadline_) {
            Fail(NoAnswer);
        } else if (lookup_->done && !asked_) {
            asked_ = true;
            if (!lookup_->found) {
                Fail("the relay server's address can't be found");
            } else if (!enet_host_connect(host_, &lookup_->address, 1, 0)) {
                Fail("can't connect to the relay server");
            }
        }
    }

    void Fail(const std::string& error) {
        lookup_ = nullptr;
        Tell([&] { left(0, error); });
    }

    void Take(const ENetEvent& event) {
        const std::unique_ptr<ENetPacket, decltype(&enet_packet_destroy)> packet(event.packet, &enet_packet_destroy);
        ENetPeer& peer = *event.peer;
        if (event.type == ENET_EVENT_TYPE_CONNECT) {
            lookup_ = nullptr;
            // By itself, the library would give up a quick line after 5 s. Now it never comes before this class.
            enet_peer_timeout(&peer, 0, ENET_PEER_TIMEOUT_MAXIMUM, ENET_PEER_TIMEOUT_MAXIMUM);
            enet_peer_ping_interval(&peer, PingPause);
            peer.data = reinterpret_cast<void*>(static_cast<uintptr_t>(++lastNumber_));
            others_[lastNumber_] = {.peer = &peer, .heard = DeviceClock::ticks()};
            Tell([&] { joined(lastNumber_); });
        } else if (event.type == ENET_EVENT_TYPE_DISCONNECT) {
            const uint32_t client = NumberOf(peer);
            peer.data = nullptr;
            others_.erase(client);
            if (client == 0 && !lookup_) return; // the client never joined
            const char* error = Lost;
            if (lookup_) error = NoAnswer;
            if (event.data == Dropped) error = Ended;
            lookup_ = nullptr;
            Tell([&] { left(client, error); });
        } else if (peer.state == ENET_PEER_STATE_CONNECTED && packet->dataLength >= TagSize) {
            const auto tag = static_cast<uint16_t>(packet->data[0] << 8 | packet->data[1]);
            const bool reliable = packet->flags & ENET_PACKET_FLAG_RELIABLE;
            Tell([&] {
                received(NumberOf(peer), tag, {packet->data + TagSize, packet->dataLength - TagSize},
                         reliable ? DeliveryMode::Reliable : DeliveryMode::Unreliable);
            });
        }
    }

    struct Other {
        ENetPeer* peer = nullptr;
        size_t untaken = 0;           // bytes sent to it that haven't arrived
        uint32_t lastReceiveTime = 0; // by the library's clock, as seen in the last frame
        uint32_t heard = 0;           // by the device's clock, when lastReceiveTime last changed
    };

    ENetHost* host_ = nullptr;
    std::map<uint32_t, Other> others_; // by the client's number
    size_t lastCleared_ = 0;
    std::shared_ptr<Lookup> lookup_; // while connecting
    double deadline_ = 0;
    bool asked_ = false;
    uint32_t lastNumber_ = 0;
};

} // namespace

std::shared_ptr<RelayLine> RelayLine::OpenSocket(uint16_t port, RelayServer::Reach reach) {
    ENetAddress address{ENET_HOST_ANY, port};
    if (reach == RelayServer::Reach::ThisMachine) enet_address_set_host_ip(&address, "127.0.0.1");
    return SocketLine::Open(&address);
}

std::shared_ptr<RelayLine> RelayLine::OpenSocketTo(const std::string& host, uint16_t port) {
    const std::shared_ptr<SocketLine> line = SocketLine::Open(nullptr);
    if (line) line->Reach(host, port);
    return line;
}

} // namespace Engine
