/*
 * Loads the pace table once, checks it, and answers for ranks between its rows by linear
 * interpolation; both steps walk the same list of columns.
 */
#include "content/catalogue/Pace.h"

#include "content/catalogue/Table.h"
#include "engine/base/Errors.h"
#include "engine/math/Math.h"

namespace Olvex::Content {

namespace {

// A field that is missing here stays 0 in loaded and interpolated rows, unless it is set
// separately, as the minute is on loading.
constexpr std::pair<std::string_view, float Pace::*> Columns[] = {
    {"Rank", &Pace::rank},
    {"Day", &Pace::day},
    {"Battles", &Pace::battles},
    {"XP", &Pace::xp},
    {"Cash", &Pace::cash},
    {"UpgradePrice", &Pace::upgradePrice},
    {"MainWeapon", &Pace::mainWeapon},
    {"UnitLevel", &Pace::unitLevel},
};

} // namespace

PaceTable::PaceTable() {
    for (const Table::Row& row : Table("Pace")) {
        Pace pace{.minute = row.Find<float>("Minute").value_or(0)};
        for (const auto& [name, value] : Columns) pace.*value = row.Get<float>(name);
        if (!rows_.empty() && pace.rank < rows_.back().rank) row.Refuse("Rank", "ranks must ascend");
        rows_.push_back(pace);
    }
    if (rows_.empty()) throw Engine::FormatError("Pace.tsv has no rows");
}

Pace PaceTable::At(int rank) const {
    const auto at = static_cast<float>(rank);
    const auto to = std::ranges::lower_bound(rows_, at, {}, &Pace::rank);
    // Ranks outside the table get its nearest end. Between rows at 10 and 20 with 100 and 200
    // cash, rank 15 has a share of 0.5 and gets 150.
    if (to == rows_.end()) return rows_.back();
    if (to == rows_.begin() || to->rank == at) return *to;

    const Pace& from = *std::prev(to);
    const float share = Engine::Math::InverseLerp(from.rank, to->rank, at);
    Pace between;
    for (const auto& [name, value] : Columns) between.*value = Engine::Math::Lerp(from.*value, (*to).*value, share);
    return between;
}

} // namespace Olvex::Content
