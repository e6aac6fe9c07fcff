// Those who have nothing to do with a flood, and what they notice of it: two players in a battle, one who comes and
// goes, and one whose game calls the web service.
#pragma once

#include <sys/types.h>

#include <atomic>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "tests/floods/RelayLines.h"

namespace Olvex::Floods {

double Now(); // seconds

// Where they are, on this machine.
struct ServerAddresses {
    uint16_t relayPort = 0;
    uint16_t webPort = 0;
    std::string settingsFile; // by which the web service knows a game

    void Use() const; // from now on this process calls them as a game does
};

// In milliseconds. What never came counts as long as it was waited for.
class Delays {
public:
    void Add(double milliseconds) { all_.push_back(milliseconds); }
    double Quantile(double share) const; // 1: the longest
    size_t count() const { return all_.size(); }

private:
    std::vector<double> all_;
};

// Two players at the relay, who send each other fifty messages a second.
class Fighters {
public:
    explicit Fighters(uint16_t relayPort); // until both are in the battle
    void Step();

    Delays delays() const; // since the last Forget
    void Forget();
    int ends() const { return lines_.ends(); } // of their connections

private:
    static constexpr double Pause = 0.02;

    void Hear(size_t line, RelayLines::MessageType type, RelayLines::Bytes body);

    RelayLines lines_;
    bool isPrepared_[2]{};
    double next_ = 0;
    Delays delays_;
    double lastHeard_[2]{}; // when it was sent
};

// Comes to the relay again and again, and leaves as soon as the others can see him.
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

// A process of its own, which calls the web service fifty times a second, as a game does.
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

    std::span<std::atomic<double>> milliseconds_; // 0: not yet called
    std::span<std::atomic<int>> failures_;
    pid_t process_;
};

} // namespace Olvex::Floods
