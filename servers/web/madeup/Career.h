// The battles of a made-up player. He fights each at its time, and wins or loses it, whoever asks and how often: so a
// season is counted again whenever somebody wants to see it.
#pragma once

#include <algorithm>
#include <cstdint>

namespace Olvex::Servers {

struct Span { // of time, in ticks: after `from`, until `to`
    int64_t from = 0;
    int64_t to = 0;
};

struct Streak {
    int now = 0;
    int best = 0;

    void Win() { best = std::max(best, ++now); }
};

struct Campaign {
    int wins = 0;
    int losses = 0;
    int medals = 0;  // never below 0
    Streak streak;   // a loss takes a part of it
    Streak absolute; // or all
};

class Career {
public:
    explicit Career(int64_t number) : number_(number) {}

    Campaign In(Span span, Campaign before = {}) const; // what he had before, and this
    int64_t NextBattle(int64_t time) const;             // after that time
    int64_t LastBattle(int64_t time) const;             // until then

private:
    int64_t rhythm() const; // ticks from one battle to the next
    int64_t phase() const;  // how far ahead of others with his rhythm
    int64_t BattlesUntil(int64_t time) const;

    int64_t number_;
};

} // namespace Olvex::Servers
