/*
 * Turns the results of many battles into a printed report. PrintTally sorts them by kind, drops
 * those without a rank and hands each group that isn't empty to the printers below. These rely on
 * that, since they divide by the group's size and read its first element. Ranked battles are also
 * compared with the planned pace, and a group with several ranks, unless it consists of invasions,
 * gets a table by bands of ranks.
 */
#include "tests/battle/Tally.h"

#include <iomanip>
#include <ostream>

#include "content/catalogue/Pace.h"
#include "game/database/GameDatabase.h"

namespace {

using Outcomes = std::vector<Outcome>;

constexpr float ShortestPlanned = 60, LongestPlanned = 150; // seconds
constexpr int BandRanks = 5;

bool LastsAsPlanned(const Outcome& each) { return each.seconds >= ShortestPlanned && each.seconds <= LongestPlanned; }

// The condition may be a function or a pointer to a bool member, because count_if calls it through
// std::invoke. The list must not be empty, or this divides zero by zero.
template <class Condition>
long PercentOf(const Outcomes& all, Condition holds) {
    return std::lround(100.0 * static_cast<double>(std::ranges::count_if(all, holds)) /
                       static_cast<double>(all.size()));
}

long MeanOf(const Outcomes& all, float Outcome::* figure) {
    double sum = 0;
    for (const Outcome& each : all) sum += each.*figure;
    return std::lround(sum / static_cast<double>(all.size()));
}

bool HaveOneRank(const Outcomes& all) {
    return std::ranges::all_of(all, [&](const Outcome& each) { return each.rank == all.front().rank; });
}

// Takes a copy, because sorting must not change the caller's order.
void PrintCourse(std::ostream& out, Outcomes all) {
    std::ranges::sort(all, {}, &Outcome::seconds);
    // The index is rounded down: of 20 battles, the median is the one at index 9, and eight in ten
    // lie between the indices 1 and 17.
    const auto secondsAt = [&](size_t tenths) { return std::lround(all[(all.size() - 1) * tenths / 10].seconds); };
    out << PercentOf(all, &Outcome::isFarEnd) << " % from the far end, " << PercentOf(all, &Outcome::isWon)
        << " % won\n  seconds: median " << secondsAt(5) << ", eight in ten from " << secondsAt(1) << " to "
        << secondsAt(9) << ", all from " << secondsAt(0) << " to " << secondsAt(10) << "\n";
}

void PrintPace(std::ostream& out, const Outcomes& all) {
    out << "  " << PercentOf(all, &LastsAsPlanned) << " % last " << ShortestPlanned << " to " << LongestPlanned
        << " s, " << PercentOf(all, &Outcome::sawOvertime) << " % go into overtime\n  a battle brings "
        << MeanOf(all, &Outcome::xp) << " XP and " << MeanOf(all, &Outcome::cash) << " cash";
    // The plan depends on the rank, so it can only be compared if all battles share one.
    if (HaveOneRank(all)) {
        const Olvex::Content::Pace plan = Olvex::Content::PaceTable().At(all.front().rank);
        out << " (planned: " << std::lround(plan.xp) << " and " << std::lround(plan.cash) << ")";
    }

    std::map<int, int> battlesByHits;
    for (const Outcome& each : all) ++battlesByHits[each.hitsToKill];
    // Zero means that no rifleman was killed in this way, so it isn't a number of hits.
    battlesByHits.erase(0);
    if (!battlesByHits.empty()) out << "\n  a rifleman falls to";
    for (const auto& [hits, battles] : battlesByHits) out << " " << hits << " hits (" << battles << " times)";
    out << "\n";
}

// ---- By rank ----

struct Column {
    const char* title;
    // Battles that fail this are missing from the total too, so a percentage refers only to the
    // battles of its column.
    std::function<bool(const Outcome&)> counts; // whether a battle belongs to this column
    std::function<bool(const Outcome&)> holds;
};

bool IsAny(const Outcome&) { return true; }

auto IsMission(Olvex::Game::DailyMissionBattleType type) {
    // Captures the type by value, because the column keeps the function after this call has ended.
    return [type](const Outcome& each) { return each.mission == type; };
}

std::vector<Column> ColumnsFor(Outcome::Kind kind) {
    using enum Olvex::Game::DailyMissionBattleType;
    const Column won{"won", &IsAny, &Outcome::isWon};
    if (kind == Outcome::Kind::Ranked)
        return {won, {"in time", &IsAny, &LastsAsPlanned}, {"overtime", &IsAny, &Outcome::sawOvertime}};
    return {won,
            {"elimination", IsMission(EliminateUnits), &Outcome::isWon},
            {"survival", IsMission(SurviveDuration), &Outcome::isWon},
            {"waves", IsMission(SurviveWaves), &Outcome::isWon},
            {"boss", IsMission(SurviveWavesAndBoss), &Outcome::isWon}};
}

// The last band has the last rank, too.
int BandOf(const Outcome& each) {
    // If MaxRank were 50, Last would be 9: rank 50 gives 10 and is put into band 9, together with
    // 45 to 49.
    constexpr int Last = Olvex::Game::GameDatabase::MaxRank / BandRanks - 1;
    return std::min(each.rank / BandRanks, Last);
}

// Prints a line of percentages for each band of ranks.
void PrintBands(std::ostream& out, const Outcomes& all) {
    std::map<int, Outcomes> bands;
    for (const Outcome& each : all) bands[BandOf(each)].push_back(each);
    std::vector<Column> columns = ColumnsFor(all.front().kind);
    // Drops the types of mission that occur in no band. One that is missing only in some bands
    // keeps its column and gets blank cells there.
    std::erase_if(columns, [&](const Column& column) { return std::ranges::none_of(all, column.counts); });

    out << "  from rank  battles";
    for (const Column& column : columns) out << std::setw(13) << column.title;
    out << "\n";
    for (const auto& [band, battles] : bands) {
        // Shows the lowest rank of the band: rank 12 is in band 2, which is printed as 10. The
        // widths match those of the heading.
        out << std::setw(11) << band * BandRanks << std::setw(9) << battles.size();
        for (const Column& column : columns) {
            Outcomes counted;
            std::ranges::copy_if(battles, std::back_inserter(counted), column.counts);
            // The check for an empty list also keeps PercentOf from dividing by zero.
            out << std::setw(13) << (counted.empty() ? "" : std::to_string(PercentOf(counted, column.holds)) + " %");
        }
        out << "\n";
    }
}

} // namespace

void PrintTally(std::ostream& out, std::span<const Outcome> outcomes) {
    using enum Outcome::Kind;
    for (const auto& [kind, name] : {std::pair{Ranked, "ranked"}, {Mission, "missions"}, {Invasion, "invasions"}}) {
        Outcomes all;
        std::ranges::copy_if(outcomes, std::back_inserter(all),
                             [&](const Outcome& each) { return each.kind == kind && each.rank > 0; });
        if (all.empty()) continue;
        out << all.size() << " " << name << ": ";
        PrintCourse(out, all);
        if (kind == Ranked) PrintPace(out, all);
        if (kind != Invasion && !HaveOneRank(all)) PrintBands(out, all);
    }
    // Counts all outcomes, including the crashed ones left out above, as long as their isClean has
    // kept its default.
    out << std::ranges::count(outcomes, false, &Outcome::isClean) << " with faults" << std::endl;
}
