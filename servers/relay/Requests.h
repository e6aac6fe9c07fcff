// What players want of the relay waits here for its turn, so that nobody holds up the others.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <span>
#include <vector>

#include "game/wire/relay/MessageType.h"

namespace Olvex::Servers {

class Requests {
public:
    using Bytes = std::span<const uint8_t>;

    std::function<bool(uint32_t client)> isReady; // for an answer
    std::function<void(uint32_t client, Zub::MPServer::MessageType type, Bytes body)> answer;

    // It is answered at once, unless its client isn't ready, has others waiting, or it is a busy frame.
    void Take(uint32_t client, Zub::MPServer::MessageType type, Bytes body);
    void Forget(uint32_t client);

    // At the end of a frame: the oldest of each client who is ready, but all of them get only a small part of the
    // frame. Who has no turn is the first to have one next time.
    void Serve();

    size_t size() const { return size_; } // bytes that wait
    uint32_t FindGreediest() const;       // who has most of them; there must be some

private:
    struct Request {
        Zub::MPServer::MessageType type{};
        std::vector<uint8_t> body;
    };
    struct Queue {
        std::deque<Request> requests;
        size_t size = 0;
    };
    static size_t SizeOf(const Request& request);

    void Answer(uint32_t client, Zub::MPServer::MessageType type, Bytes body);

    std::map<uint32_t, Queue> queues_; // by client
    size_t size_ = 0;
    uint32_t lastServed_ = 0;
    double spent_ = 0; // seconds of this frame
};

} // namespace Olvex::Servers
