// The battles of a made-up player. Their times and results are calculated from his number alone, so they are the same
// however often they are asked for.
#pragma once

#include <algorithm>
#include <cstdint>

namespace Olvex::Servers {

struct Span { // A span of time in ticks. `from` itself lies outside, `to` inside.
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
    Streak streak;   // a defeat only reduces it
    Streak absolute; // a defeat ends it
};

class Career {
public:
    explicit Career(int64_t number) : number_(number) {}

    Campaign In(Span span, Campaign before = {}) const; // the results in the span, added to those before it
    int64_t NextBattle(int64_t time) const;             // the first one after the given time
    int64_t LastBattle(int64_t time) const;             // the last one until the given time

private:
    int64_t rhythm() const; // ticks from one battle to the next
    int64_t phase() const;  // shifts the battles in time: players with the same rhythm don't fight at the same moment
    int64_t BattlesUntil(int64_t time) const;

    int64_t number_;
};

} // namespace Olvex::Servers
