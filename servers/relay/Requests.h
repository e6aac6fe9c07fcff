// Queues of players' requests to the relay. They are answered in turn, so that nobody can hold up the others.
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

    std::function<bool(uint32_t client)> isReady; // whether the client can receive an answer
    std::function<void(uint32_t client, Zub::MPServer::MessageType type, Bytes body)> answer;

    // Answers at once, or queues the request if its client isn't ready or has others waiting, or the frame's time is
    // used up.
    void Take(uint32_t client, Zub::MPServer::MessageType type, Bytes body);
    void Forget(uint32_t client);

    // To be called at the end of each frame. Answers the oldest request of each client who is ready, until a small part
    // of the frame's time is used up. The next call goes on with the client after the last one served.
    void Serve();

    size_t size() const { return size_; } // memory of the waiting requests, in bytes
    uint32_t FindGreediest() const;       // the client whose requests take most memory; there must be one that waits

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
    double spent_ = 0; // seconds used for answers in this frame
};

} // namespace Olvex::Servers
