// Players who have nothing to do with the attack, and the delays that they notice: two in a battle, one who connects
// again and again, and one whose game calls the web service.
#pragma once

#include <sys/types.h>

#include <atomic>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "tests/floods/RelayLines.h"

namespace Olvex::Floods {

double Now(); // in seconds

// The addresses of the servers, which run on this machine.
struct ServerAddresses {
    uint16_t relayPort = 0;
    uint16_t webPort = 0;
    std::string settingsFile; // the settings needed to call the web service

    void Use() const; // lets this process call the servers like a game
};

// Delays in milliseconds. Messages that never arrived count with the time for which they were awaited.
class Delays {
public:
    void Add(double milliseconds) { all_.push_back(milliseconds); }
    double Quantile(double share) const; // 1: the longest delay
    size_t count() const { return all_.size(); }

private:
    std::vector<double> all_;
};

// Two players in a battle who send each other fifty messages a second.
class Fighters {
public:
    explicit Fighters(uint16_t relayPort); // waits until both are in the battle
    void Step();

    Delays delays() const; // since the last Forget
    void Forget();
    int ends() const { return lines_.ends(); } // how often their connections have ended

private:
    static constexpr double Pause = 0.02;

    void Hear(size_t line, RelayLines::MessageType type, RelayLines::Bytes body);

    RelayLines lines_;
    bool isPrepared_[2]{};
    double next_ = 0;
    Delays delays_;
    double lastHeard_[2]{}; // when the last received message was sent
};

// Connects to the relay again and again, and leaves as soon as the others can see him.
class Newcomer {
public:
    explicit Newcomer(uint16_t relayPort) : relayPort_(relayPort) {}
    void Step();

    Delays delays() const; // since the last Forget
    void Forget();

private:
    void Hear(RelayLines::MessageType type, RelayLines::Bytes body);

    uint16_t relayPort_;
    std::optional<RelayLines> line_;
    int visits_ = 0;
    std::string id_;
    double start_ = 0;
    bool isSeen_ = false;
    Delays delays_;
};

// A separate process that calls the web service fifty times a second, like a game.
class Caller {
public:
    explicit Caller(const ServerAddresses& servers);
    ~Caller();
    Caller(const Caller&) = delete;
    Caller& operator=(const Caller&) = delete;

    Delays delays() const;
    int failures() const { return failures_[0]; }

private:
    [[noreturn]] void Call();

    std::span<std::atomic<double>> milliseconds_; // 0: not called yet
    std::span<std::atomic<int>> failures_;
    pid_t process_;
};

} // namespace Olvex::Floods
