// The relay's connection within one program. Every message arrives, by default in the next frame.
#include <set>

#include "engine/outside/RelayLine.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

constexpr uint32_t ServersNumber = 1;

// Neither end calls the other's handlers directly. Each has a queue of calls that both ends post
// to, and Poll runs them later on the end that owns the queue, so a handler never runs inside the
// Send or Drop that caused it.
class MemoryLine : public RelayLine {
public:
    static inline std::weak_ptr<MemoryLine> server;
    static inline bool isCut = false;
    static inline double delay = 0;

    static std::shared_ptr<MemoryLine> Open() {
        auto line = std::make_shared<MemoryLine>();
        Keep(line);
        return line;
    }

    ~MemoryLine() override { PartFromAll(Ended); }

    // Both maps are filled before either end hears of it, so each can already send from its joined
    // handler. The third client accepted, for example, is 3 in the server's map, while the server
    // is 1 in the client's. During a cut no map is touched, and the client hears of the failure
    // with the number 0.
    void Accept(const std::shared_ptr<MemoryLine>& client) {
        if (isCut) return client->Post([](MemoryLine& end) { end.left(0, NoAnswer); });
        const uint32_t number = ++lastNumber_;
        peers_[number] = {client, ServersNumber};
        client->peers_[ServersNumber] = {server, number};
        Post([number](MemoryLine& end) { end.joined(number); });
        client->Post([](MemoryLine& end) { end.joined(ServersNumber); });
    }

    void Break() { PartFromAll(Lost); }

    uint16_t port() const override { return 0; }
    void Drop(uint32_t client) override {
        // Messages that the client has already posted are discarded on arrival. Those sent to it
        // are ahead of the goodbye in its own queue, and still arrive.
        dropped_.insert(client);
        Part(client, Ended);
    }
    void Forget(uint32_t client) override {
        dropped_.insert(client);
        Part(client, Lost);
    }

private:
    struct Peer {
        std::weak_ptr<MemoryLine> line;
        uint32_t number = 0; // this end's number at the other end
    };
    struct Arrival {
        uint64_t frame = 0; // in which it was sent
        double due = 0;
        std::function<void(MemoryLine&)> tell;
    };

    void Post(std::function<void(MemoryLine&)> tell) {
        arrivals_.push_back({Time::frame(), Time::exactRealNow() + delay, std::move(tell)});
    }

    void Carry(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode) override {
        const auto peer = peers_.find(client);
        if (peer == peers_.end()) return;
        const uint32_t sender = peer->second.number;
        // The bytes are copied, since the caller's may be gone by the time the call runs.
        peer->second.line.lock()->Post([=, content = std::vector(bytes.begin(), bytes.end())](MemoryLine& end) {
            if (!end.dropped_.contains(sender)) end.received(sender, tag, content, mode);
        });
    }

    void Part(uint32_t client, const char* error) {
        // Taken out first, so that parting from the same client again does nothing.
        const auto found = peers_.extract(client);
        if (!found) return;
        Post([=](MemoryLine& end) { end.left(client, error); });
        const std::shared_ptr<MemoryLine> other = found.mapped().line.lock();
        const uint32_t number = found.mapped().number;
        other->peers_.erase(number);
        other->Post([=](MemoryLine& end) { end.left(number, error); });
    }

    void PartFromAll(const char* error) {
        while (!peers_.empty()) Part(peers_.begin()->first, error);
    }

    void HangUp() override { PartFromAll(Ended); }
    bool isConnected() const override { return !peers_.empty(); }

    void Poll() override {
        // What was sent in this frame waits for a later one, so ends that answer each other can't
        // keep this loop running. Looking just at the front keeps the order: if the delay falls
        // from 0.2 to 0, a message due at 10.1 still waits behind one due at 10.2.
        while (!arrivals_.empty() && arrivals_.front().frame < Time::frame() &&
               arrivals_.front().due <= Time::exactRealNow()) {
            const Arrival arrival = std::move(arrivals_.front());
            arrivals_.pop_front();
            Tell([&] { arrival.tell(*this); });
        }
        TellServed();
    }

    std::map<uint32_t, Peer> peers_; // an end that is destroyed removes itself from the others' maps
    std::set<uint32_t> dropped_;     // clients from which nothing more is accepted
    std::deque<Arrival> arrivals_;
    uint32_t lastNumber_ = 0;
};

} // namespace

std::shared_ptr<RelayLine> RelayLine::OpenInMemory() {
    const std::shared_ptr<MemoryLine> line = MemoryLine::Open();
    MemoryLine::server = line;
    return line;
}

std::shared_ptr<RelayLine> RelayLine::OpenInMemoryToServer() {
    const std::shared_ptr<MemoryLine> server = MemoryLine::server.lock();
    if (!server) return nullptr;
    const std::shared_ptr<MemoryLine> line = MemoryLine::Open();
    server->Accept(line);
    return line;
}

void RelayServer::CutInMemory(bool cut) {
    // Ending the cut restores nothing; clients have to connect anew.
    MemoryLine::isCut = cut;
    if (const auto server = MemoryLine::server.lock(); server && cut) server->Break();
}

void RelayServer::DelayInMemory(double seconds) { MemoryLine::delay = seconds; }

} // namespace Engine
