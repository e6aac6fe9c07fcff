// Connections to the relay that ignore the rules of the protocol: they read only when they are told to, and can send
// anything.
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

    // Sends messages and receives what has arrived. Closed connections are opened again.
    void Serve(uint32_t milliseconds = 0);
    void Flush(); // sends messages without receiving any
    std::function<void(size_t line, MessageType type, Bytes body)> heard;

    bool isOpen(size_t line) const;
    size_t countOpen() const;
    int ends() const { return ends_; }                             // how often a connection has ended
    size_t underWay(size_t line) const { return underWay_[line]; } // the number of messages that haven't arrived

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
    std::vector<size_t> underWay_;
    int ends_ = 0;
};

} // namespace Olvex::Floods
