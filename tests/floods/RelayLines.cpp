#include "tests/floods/RelayLines.h"

#include <enet/enet.h>

#include <algorithm>
#include <stdexcept>

namespace Olvex::Floods {

namespace {

constexpr size_t TagSize = 2;
constexpr int MostAtOnce = 1'000;

} // namespace

RelayLines::RelayLines(uint16_t relayPort, size_t count) : relayPort_(relayPort), lines_(count), underWay_(count) {
    enet_initialize();
    host_ = enet_host_create(nullptr, count, 1, 0, 0);
    if (!host_) throw std::runtime_error("no socket for the relay");
    for (size_t line = 0; line < count; ++line) Open(line);
}

RelayLines::~RelayLines() {
    for (ENetPeer* peer : lines_) enet_peer_disconnect_now(peer, 0);
    enet_host_destroy(host_);
}

void RelayLines::Open(size_t line) {
    ENetAddress relay{0, relayPort_};
    enet_address_set_host_ip(&relay, "127.0.0.1");
    lines_[line] = enet_host_connect(host_, &relay, 1, 0);
    lines_[line]->data = reinterpret_cast<void*>(line);
}

void RelayLines::Serve(uint32_t milliseconds) {
    ENetEvent event;
    int result = enet_host_service(host_, &event, milliseconds);
    for (int i = 0; i < MostAtOnce && result > 0; ++i, result = enet_host_service(host_, &event, 0)) {
        const auto line = reinterpret_cast<size_t>(event.peer->data);
        if (event.type == ENET_EVENT_TYPE_DISCONNECT) {
            ++ends_;
            Open(line);
        } else if (event.type == ENET_EVENT_TYPE_RECEIVE) {
            const Bytes content(event.packet->data, event.packet->dataLength);
            const auto type = static_cast<MessageType>(content[0] << 8 | content[1]);
            if (heard) heard(line, type, content.subspan(TagSize));
            enet_packet_destroy(event.packet);
        }
    }
}

void RelayLines::Flush() { enet_host_flush(host_); }

bool RelayLines::isOpen(size_t line) const { return lines_[line]->state == ENET_PEER_STATE_CONNECTED; }

size_t RelayLines::countOpen() const {
    return static_cast<size_t>(std::ranges::count(lines_, ENET_PEER_STATE_CONNECTED, &ENetPeer::state));
}

void RelayLines::Say(size_t line, MessageType type, Bytes body, Engine::DeliveryMode mode) {
    const bool isReliable = mode == Engine::DeliveryMode::Reliable;
    ENetPacket* packet = enet_packet_create(nullptr, TagSize + body.size(), isReliable ? ENET_PACKET_FLAG_RELIABLE : 0);
    packet->data[0] = static_cast<uint8_t>(static_cast<uint16_t>(type) >> 8);
    packet->data[1] = static_cast<uint8_t>(type);
    std::ranges::copy(body, packet->data + TagSize);
    packet->userData = &++underWay_[line];
    packet->freeCallback = [](ENetPacket* gone) { --*static_cast<size_t*>(gone->userData); };
    if (enet_peer_send(lines_[line], 0, packet) != 0) enet_packet_destroy(packet);
}

} // namespace Olvex::Floods
