#include "engine/outside/Relay.h"

#include <enet/enet.h>

#include <atomic>
#include <system_error>
#include <thread>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/time/DeviceClock.h"

namespace Engine {

namespace {

constexpr size_t TagSize = 2;
constexpr size_t MostClients = 256;
constexpr size_t MostWaiting = 4 * 1024 * 1024; // bytes that one end keeps of unfinished messages
constexpr int MostAtOnce = 1000;                // a flood of messages doesn't hold up the frame
constexpr double Patience = 10;                 // seconds until connecting has failed
constexpr uint32_t Dropped = 1;                 // said by the end that ends the connection; 0: it broke

// A host's address, asked for in the background.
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

} // namespace

// One end's socket with all that it is connected to.
class RelayLine {
public:
    // A server has an address, a client none.
    static std::shared_ptr<RelayLine> Open(const ENetAddress* address) {
        static const int started = enet_initialize();
        auto line = std::make_shared<RelayLine>();
        line->host_ = started == 0 ? enet_host_create(address, address ? MostClients : 1, 1, 0, 0) : nullptr;
        if (!line->host_) return nullptr;
        line->host_->maximumPacketSize = TagSize + LongestRelayMessage;
        line->host_->maximumWaitingData = MostWaiting;
        all().push_back(line);
        World::Current().SetStage(Stage::Arrivals, &PollAll);
        World::Current().SetStage(Stage::Layout, &FlushAll);
        return line;
    }

    RelayLine() = default;
    RelayLine(const RelayLine&) = delete;
    RelayLine& operator=(const RelayLine&) = delete;
    ~RelayLine() {
        if (!host_) return;
        enet_host_flush(host_);
        for (ENetPeer& peer : peers()) enet_peer_disconnect_now(&peer, Dropped);
        enet_host_destroy(host_);
    }

    uint16_t port() const { return host_->address.port; }

    void Reach(const std::string& host, uint16_t port) {
        lookup_ = LookUp(host, port);
        deadline_ = DeviceClock::running() + Patience;
    }

    void Send(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode) {
        if (bytes.size() > LongestRelayMessage) throw ArgumentError("the message is too long for the relay");
        ENetPeer* peer = Find(client);
        if (!peer) return;
        const bool reliable = mode == DeliveryMode::Reliable;
        ENetPacket* packet =
            enet_packet_create(nullptr, TagSize + bytes.size(),
                               reliable ? ENET_PACKET_FLAG_RELIABLE : ENET_PACKET_FLAG_UNRELIABLE_FRAGMENT);
        if (!packet) throw std::bad_alloc();
        packet->data[0] = static_cast<uint8_t>(tag >> 8);
        packet->data[1] = static_cast<uint8_t>(tag);
        std::ranges::copy(bytes, packet->data + TagSize);
        if (enet_peer_send(peer, 0, packet) != 0) enet_packet_destroy(packet);
    }

    void Drop(uint32_t client) {
        if (ENetPeer* peer = Find(client)) enet_peer_disconnect_later(peer, Dropped);
    }

    // Nobody listens any more. Those at the other end are told, and the socket is closed.
    void Close() {
        abandoned_ = true;
        std::erase_if(all(), [this](const auto& line) { return line.get() == this; });
    }

    // As Close, but the line lives on until all that was sent has arrived.
    void Leave() {
        abandoned_ = true;
        for (ENetPeer& peer : peers()) {
            if (peer.state == ENET_PEER_STATE_CONNECTED) {
                enet_peer_disconnect_later(&peer, Dropped);
            } else if (peer.state < ENET_PEER_STATE_CONNECTED) {
                enet_peer_reset(&peer);
            }
        }
    }

    std::function<void(uint32_t client)> joined;
    std::function<void(uint32_t client, const std::string& error)> left;
    std::function<void(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode)> received;

private:
    static std::vector<std::shared_ptr<RelayLine>>& all() {
        static std::vector<std::shared_ptr<RelayLine>> all;
        return all;
    }

    static void PollAll() {
        const std::vector<std::shared_ptr<RelayLine>> lines = all(); // a handler may open or close one
        for (const std::shared_ptr<RelayLine>& line : lines) line->Poll();
        std::erase_if(all(), [](const auto& line) { return line->finished(); });
    }

    // What the frame's steps have sent leaves before the frame is drawn, and all of it together.
    static void FlushAll() {
        for (const std::shared_ptr<RelayLine>& line : all()) enet_host_flush(line->host_);
    }

    bool finished() const {
        return abandoned_ && std::ranges::all_of(peers(), [](const ENetPeer& peer) {
                   return peer.state == ENET_PEER_STATE_DISCONNECTED;
               });
    }

    std::span<ENetPeer> peers() const { return {host_->peers, host_->peerCount}; }

    ENetPeer* Find(uint32_t client) const {
        for (ENetPeer& peer : peers()) {
            if (peer.state == ENET_PEER_STATE_CONNECTED && NumberOf(peer) == client) return &peer;
        }
        return nullptr;
    }

    // Held by the peer itself, in the place of a pointer.
    static uint32_t NumberOf(const ENetPeer& peer) {
        return static_cast<uint32_t>(reinterpret_cast<uintptr_t>(peer.data));
    }

    void Poll() {
        if (lookup_ && !abandoned_) GoOnConnecting();
        ENetEvent event;
        for (int i = 0; i < MostAtOnce && enet_host_service(host_, &event, 0) > 0; ++i) Take(event);
        enet_host_flush(host_); // what the handlers have sent
    }

    void GoOnConnecting() {
        if (DeviceClock::running() > deadline_) {
            Fail("no answer from the relay server");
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
            peer.data = reinterpret_cast<void*>(static_cast<uintptr_t>(++lastNumber_));
            Tell([&] { joined(lastNumber_); });
        } else if (event.type == ENET_EVENT_TYPE_DISCONNECT) {
            const uint32_t client = NumberOf(peer);
            peer.data = nullptr;
            if (client == 0 && !lookup_) return; // never joined
            const char* error = "the connection to the relay server is lost";
            if (lookup_) error = "no answer from the relay server";
            if (event.data == Dropped) error = "the relay server has ended the connection";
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

    // A message that fails doesn't hold up the next.
    void Tell(const std::function<void()>& call) const {
        if (!abandoned_) Log::Contain("relay", nullptr, call);
    }

    ENetHost* host_ = nullptr;
    std::shared_ptr<Lookup> lookup_; // while connecting
    double deadline_ = 0;
    bool asked_ = false;
    uint32_t lastNumber_ = 0;
    bool abandoned_ = false;
};

RelayClient::~RelayClient() {
    if (*line_) (*line_)->Leave();
}

void RelayClient::Connect() {
    if (state() != RelayState::Disconnected) return;
    line_ = RelayLine::Open(nullptr);
    if (!*line_) return Close("no network");
    state_ = RelayState::Connecting;
    error_ = std::string();
    RelayLine& line = **line_;
    line.joined = [this](uint32_t) {
        state_ = RelayState::Connected;
        connected();
    };
    line.left = [this](uint32_t, const std::string& error) { Close(error); };
    line.received = [this](uint32_t, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode) {
        received(tag, bytes);
    };
    line.Reach(host, port);
}

void RelayClient::Disconnect() {
    if (state() != RelayState::Disconnected) Close("");
}

void RelayClient::Close(const std::string& error) {
    if (*line_) (*line_)->Leave();
    line_ = nullptr;
    state_ = RelayState::Disconnected;
    error_ = error;
    disconnected();
}

void RelayClient::Send(uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode) {
    if (state() == RelayState::Connected) (*line_)->Send(1, tag, bytes, mode);
}

RelayServer::RelayServer(uint16_t port, Reach reach) {
    ENetAddress address{ENET_HOST_ANY, port};
    if (reach == Reach::ThisMachine) enet_address_set_host_ip(&address, "127.0.0.1");
    line_ = RelayLine::Open(&address);
    if (!line_) throw InputOutputError("can't open port " + std::to_string(port) + " for the relay");
    line_->joined = [this](uint32_t client) {
        if (joined) joined(client);
    };
    line_->left = [this](uint32_t client, const std::string&) {
        if (left) left(client);
    };
    line_->received = [this](uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode) {
        if (received) received(client, tag, bytes, mode);
    };
}

RelayServer::~RelayServer() { line_->Close(); }

uint16_t RelayServer::port() const { return line_->port(); }

void RelayServer::Send(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode) {
    line_->Send(client, tag, bytes, mode);
}

void RelayServer::Drop(uint32_t client) { line_->Drop(client); }

} // namespace Engine
