// Connections to the relay that keep to no rules: they hear only when told to, and say what no game would.
#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <vector>

#include "game/wire/relay/MessageEncoder.h"

struct _ENetHost;
struct _ENetPeer;

namespace Olvex::Floods {

class RelayLines {
public:
    using MessageType = Zub::MPServer::MessageType;
    using Bytes = std::span<const uint8_t>;

    RelayLines(uint16_t relayPort, size_t count);
    ~RelayLines();
    RelayLines(const RelayLines&) = delete;
    RelayLines& operator=(const RelayLines&) = delete;

    // Sends, and takes what has come. Lines that have ended begin anew.
    void Serve(uint32_t milliseconds = 0);
    void Flush(); // only sends
    std::function<void(size_t line, MessageType type, Bytes body)> heard;

    bool isOpen(size_t line) const;
    size_t countOpen() const;
    int ends() const { return ends_; } // how often one has ended
    size_t unsent(size_t line) const;  // messages

    void Say(size_t line, MessageType type, Bytes body, Engine::DeliveryMode mode = Engine::DeliveryMode::Reliable);
    template <Zub::MPServer::IMessage T>
    void Say(size_t line, const T& message) {
        Say(line, message.type, Zub::MPServer::MessageEncoder::Write(message));
    }

private:
    void Open(size_t line);

    uint16_t relayPort_;
    _ENetHost* host_;
    std::vector<_ENetPeer*> lines_;
    int ends_ = 0;
};

} // namespace Olvex::Floods
