// Runs the servers like the game's program: the web service answers over a socket, on a thread of its own.
#pragma once

#include <atomic>
#include <optional>

#include "engine/time/ManualClock.h"
#include "servers/relay/RelayStandIn.h"
#include "servers/web/HttpServer.h"
#include "servers/web/WebService.h"

namespace Olvex::Life {

// The settings contain their addresses. Only the main thread may read the test's clock, so the service's thread gets
// the time of the last frame.
class OwnServers : private Engine::ClockSource {
public:
    explicit OwnServers(const Engine::ManualClock& clock);
    ~OwnServers() override;

    void AwaitAnswer(); // blocks until the answer is there, because game time runs much faster than real time

private:
    Engine::Http::Answer Answer(const Engine::Http::Question& question);

    Engine::DateTime utcNow() const override;
    Engine::TimeSpan offsetAt(const Engine::DateTime&) const override { return {}; }
    uint32_t ticks() const override { return clock_.ticks(); }
    double running() const override { return clock_.running(); }
    double audio() const override { return clock_.audio(); }

    const Engine::ManualClock& clock_;
    const std::thread::id mainThread_ = std::this_thread::get_id();
    mutable std::atomic<int64_t> now_;
    std::atomic<bool> isAnswering_ = false;
    Engine::ClockSource* const usualClock_;
    Servers::WebService service_;
    Servers::RelayStandIn relay_;
    std::optional<Servers::HttpServer> server_;
};

} // namespace Olvex::Life
