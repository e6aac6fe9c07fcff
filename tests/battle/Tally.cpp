#include "tests/battle/Tally.h"

#include <ostream>

#include "content/catalogue/Pace.h"

namespace {

using Outcomes = std::vector<Outcome>;

constexpr float ShortestPlanned = 60, LongestPlanned = 150; // seconds

template <class Condition>
long PercentOf(const Outcomes& all, Condition holds) {
    return std::lround(100.0 * static_cast<double>(std::ranges::count_if(all, holds)) /
                       static_cast<double>(all.size()));
}

long MeanOf(const Outcomes& all, float Outcome::*figure) {
    double sum = 0;
    for (const Outcome& each : all) sum += each.*figure;
    return std::lround(sum / static_cast<double>(all.size()));
}

void PrintCourse(std::ostream& out, Outcomes all) {
    std::ranges::sort(all, {}, &Outcome::seconds);
    const auto secondsAt = [&](size_t tenths) { return std::lround(all[(all.size() - 1) * tenths / 10].seconds); };
    out << PercentOf(all, &Outcome::isFarEnd) << " % from the far end, " << PercentOf(all, &Outcome::isWon)
        << " % won\n  seconds: median " << secondsAt(5) << ", eight in ten from " << secondsAt(1) << " to "
        << secondsAt(9) << ", all from " << secondsAt(0) << " to " << secondsAt(10) << "\n";
}

void PrintPace(std::ostream& out, const Outcomes& all, int rank) {
    const auto isAsPlanned = [](const Outcome& each) {
        return each.seconds >= ShortestPlanned && each.seconds <= LongestPlanned;
    };
    out << "  " << PercentOf(all, isAsPlanned) << " % last " << ShortestPlanned << " to " << LongestPlanned << " s, "
        << PercentOf(all, &Outcome::sawOvertime) << " % go into overtime\n  a battle brings "
        << MeanOf(all, &Outcome::xp) << " XP and " << MeanOf(all, &Outcome::cash) << " cash";
    if (rank > 0) {
        const Olvex::Content::Pace plan = Olvex::Content::PaceTable().At(rank);
        out << " (planned: " << std::lround(plan.xp) << " and " << std::lround(plan.cash) << ")";
    }

    std::map<int, int> battlesByHits;
    for (const Outcome& each : all) ++battlesByHits[each.hitsToKill];
    battlesByHits.erase(0);
    if (!battlesByHits.empty()) out << "\n  a rifleman falls to";
    for (const auto& [hits, battles] : battlesByHits) out << " " << hits << " hits (" << battles << " times)";
    out << "\n";
}

} // namespace

void PrintTally(std::ostream& out, std::span<const Outcome> outcomes, int rank) {
    using enum Outcome::Kind;
    for (const auto& [kind, name] : {std::pair{Ranked, "ranked"}, {Mission, "missions"}, {Invasion, "invasions"}}) {
        Outcomes all;
        std::ranges::copy_if(outcomes, std::back_inserter(all), [&](const Outcome& each) { return each.kind == kind; });
        if (all.empty()) continue;
        out << all.size() << " " << name << ": ";
        PrintCourse(out, all);
        if (kind == Ranked) PrintPace(out, all, rank);
    }
    out << std::ranges::count(outcomes, false, &Outcome::isClean) << " with faults" << std::endl;
}
