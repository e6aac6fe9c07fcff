/*
 * Lets the game talk to a web service over a socket while game time runs faster than real time.
 * The constructor puts this object in place of the device's clock and writes the servers'
 * addresses into the settings. From then on each answer raises a flag, and the main thread waits
 * in AwaitAnswer until it is lowered.
 */
#include "tests/life/OwnServers.h"

#include "engine/storage/Files.h"
#include "game/net/GameSettings.h"
#include "servers/Keys.h"

namespace Olvex::Life {

namespace {

Servers::WebService::Sign MakeSign() {
    Servers::KeepMissingKeys();
    return Servers::SignOfTheGame();
}

} // namespace

OwnServers::OwnServers(const Engine::ManualClock& clock)
    : clock_(clock),
      now_(clock.utc.ticks()),
      usualClock_(Engine::DeviceClock::Use(this)),
      service_(Engine::Files::persistentFolder() + "/WebService.db", MakeSign()) {
    // Made last, because questions may arrive as soon as it runs.
    server_.emplace([this](const Engine::Http::Question& question) { return Answer(question); });
    Game::GameSettings::instance().serverAddress = server_->address();
    Game::GameSettings::instance().setRelayPort(relay_.port());
}

OwnServers::~OwnServers() {
    // The server goes first, because its answers use the service and this clock.
    server_.reset();
    Engine::DeviceClock::Use(usualClock_);
}

void OwnServers::AwaitAnswer() {
    while (isAnswering_.load(std::memory_order_relaxed)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

// With relaxed ordering this flag doesn't synchronise the threads, so the thread sanitizer still finds their data
// races.
Engine::Http::Answer OwnServers::Answer(const Engine::Http::Question& question) {
    constexpr auto end = [](std::atomic<bool>* flag) { flag->store(false, std::memory_order_relaxed); };
    isAnswering_.store(true, std::memory_order_relaxed);
    // Lowers the flag even if the service throws; otherwise AwaitAnswer would never return.
    const std::unique_ptr<std::atomic<bool>, decltype(end)> answering(&isAnswering_);
    return service_.Answer(question);
}

Engine::DateTime OwnServers::utcNow() const {
    if (std::this_thread::get_id() == mainThread_) now_.store(clock_.utc.ticks(), std::memory_order_relaxed);
    return Engine::DateTime::FromTicks(now_.load(std::memory_order_relaxed), Engine::DateKind::Utc);
}

} // namespace Olvex::Life
