/*
 * Answers requests within a time budget per frame and queues the rest by client. Take answers at
 * once or queues; Serve then answers at most one queued request per client and resets the budget.
 * Throughout, size_ equals the sum of the queues' sizes.
 */
#include "servers/relay/Requests.h"

#include "engine/base/Log.h"
#include "engine/time/DeviceClock.h"

namespace Olvex::Servers {

using Engine::DeviceClock;
using Zub::MPServer::MessageType;

namespace {

constexpr double PartOfFrame = 0.002; // seconds of each frame for answers

} // namespace

size_t Requests::SizeOf(const Request& request) { return sizeof request + request.body.size(); }

void Requests::Take(uint32_t client, MessageType type, Bytes body) {
    // A client with a queue must wait behind it, or his requests would be answered out of order.
    if (spent_ < PartOfFrame && !queues_.contains(client) && isReady(client)) return Answer(client, type, body);
    Queue& queue = queues_[client];
    const size_t size = SizeOf(queue.requests.emplace_back(Request{type, {body.begin(), body.end()}}));
    queue.size += size;
    size_ += size;
}

void Requests::Answer(uint32_t client, MessageType type, Bytes body) {
    const double start = DeviceClock::running();
    Engine::Log::Contain("relay", nullptr, [&] { answer(client, type, body); });
    spent_ += DeviceClock::running() - start;
}

void Requests::Forget(uint32_t client) {
    if (const auto queue = queues_.extract(client)) size_ -= queue.mapped().size;
}

void Requests::Serve() {
    spent_ = 0;                    // answers given at once don't reduce the time for the queues
    std::vector<uint32_t> clients; // copied, since an answer may remove a client's queue
    for (const auto& [client, queue] : queues_) clients.push_back(client);
    // With 2, 5 and 9 waiting and 5 served last, the order becomes 9, 2, 5.
    std::ranges::rotate(clients, std::ranges::upper_bound(clients, lastServed_));
    for (const uint32_t client : clients) {
        const auto queue = queues_.find(client);
        if (queue == queues_.end() || !isReady(client)) continue;
        if (spent_ >= PartOfFrame) break;
        lastServed_ = client;
        // Moved out and counted off before the answer, which may remove this queue.
        const Request request = std::move(queue->second.requests.front());
        queue->second.requests.pop_front();
        queue->second.size -= SizeOf(request);
        size_ -= SizeOf(request);
        // An empty queue must go, since Take and FindGreediest count its client as waiting.
        if (queue->second.requests.empty()) queues_.erase(queue);
        Answer(client, request.type, request.body);
    }
    spent_ = 0;
}

uint32_t Requests::FindGreediest() const {
    // On a tie the lowest client number wins.
    return std::ranges::max_element(queues_, {}, [](const auto& queue) { return queue.second.size; })->first;
}

} // namespace Olvex::Servers
