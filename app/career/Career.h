// A regular player's way from the boot camp to the last rank, in seconds instead of half a year.
#pragma once

#include <string>
#include <vector>

#include "app/career/Phone.h"
#include "content/catalogue/Pace.h"

namespace Olvex::App {

// He plays an hour and a quarter on the first day. From then on he opens the game twice a day for five ranked battles,
// and does the three solo missions, four assignments and the daily reward.
//
// No battle is fought: each brings the experience and cash that the pace table gives for his rank, a mission's half of
// that. Everything else is the game's own: catalogue, save, dogtags, timers, tiers, missions and rewards.
class Career {
public:
    // Plays on a phone without a save until he has that rank, and leaves the game open.
    Career(int lastRank, uint64_t seed);

    const Content::Pace& At(int rank) const { return reached_.at(static_cast<size_t>(rank - 1)); } // as he reached it
    Phone& phone() { return phone_; }

private:
    bool isOver() const { return std::ssize(reached_) >= lastRank_; }
    double minutesSinceStart() const;

    void PlayBootCamp();
    void PlayFirstDay();
    void PlaySitting(const Engine::DateTime& start);
    void PlayRankedBattle();
    void PlayMissions();
    void Fight(float share);
    void VisitMenus();
    void NoteRanks();

    const Content::PaceTable plan_;
    const int lastRank_;
    Phone phone_;
    int battles_ = 0;
    std::vector<Content::Pace> reached_; // from rank 1 on
};

// ---- Holding careers against the table ----

// One of the table's columns that a career measures.
struct PaceFigure {
    const char* name;
    float Content::Pace::*value;

    // A quarter off at most. The table asks nothing where it has 0.
    bool IsMet(const Content::Pace& measured, const Content::Pace& planned) const;
};

inline constexpr PaceFigure PaceFigures[] = {
    {"day", &Content::Pace::day},
    {"minute", &Content::Pace::minute},
    {"battles", &Content::Pace::battles},
    {"upgrade price", &Content::Pace::upgradePrice},
    {"main weapon", &Content::Pace::mainWeapon},
    {"units' level", &Content::Pace::unitLevel},
};

} // namespace Olvex::App
