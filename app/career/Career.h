// Simulates a regular player from his first battles to the last rank, in seconds instead of half a year.
#pragma once

#include <string>
#include <vector>

#include "app/career/Phone.h"
#include "content/catalogue/Pace.h"

namespace Olvex::App {

// The made-up player plays for an hour and a quarter on the first day. After that he plays twice a day, five ranked
// battles each time, and once a day also three solo missions, four assignments and the daily reward.
//
// Battles aren't simulated. Each one brings the experience and cash that the pace table gives for his rank; a mission
// brings half of that. Everything else is done by the game's real code: catalogue, save, dogtags, timers, tiers,
// missions and rewards.
class Career {
public:
    // Starts without a save, plays until he has the given rank, and leaves the game open.
    Career(int lastRank, uint64_t seed);

    const Content::Pace& At(int rank) const { return reached_.at(static_cast<size_t>(rank - 1)); } // when he reached it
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
    std::vector<Content::Pace> reached_; // one entry for each rank, from rank 1
};

// ---- Comparing careers with the pace table ----

// A column of the pace table that a career can be compared with.
struct PaceFigure {
    const char* name;
    float Content::Pace::* value;

    // Whether the measured value differs from the planned one by at most a quarter. A planned value of 0 sets no
    // condition.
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
