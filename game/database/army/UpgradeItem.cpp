/*
 * Advances an upgrade step by step against the clock and names the fields that its saved record
 * holds. Progress is worked out from the start time and the count of finished steps.
 */
#include "game/database/army/UpgradeItem.h"

#include "framework/io/RecordTable.h"

namespace Olvex::Game {

using Framework::IO::RecordTableOf;

UpgradeItem::UpgradeItem(const Engine::DateTime& start, float stepDuration, int steps) {
    startTime = Framework::IO::DateTime(start);
    duration = stepDuration;
    repeatCount = steps;
}

void UpgradeItem::Check(const Engine::DateTime& currentTime) {
    // With a count of 0 the test below would return before the first step could ever finish.
    if (repeatCount() < 1) repeatCount = 1;
    isUpgraded_ = false;
    if (upgradeCount() >= repeatCount()) return;
    const double elapsed = (currentTime - startTime().toSystem()).totalSeconds();
    // Time runs from the start of the whole upgrade, so startTime stays unchanged between steps.
    // With steps of 60 seconds and one finished, the second needs more than 120 seconds.
    if (elapsed <= duration() * static_cast<float>(upgradeCount() + 1)) return;
    upgradeCount = upgradeCount() + 1;
    isUpgraded_ = true;
    isCompleted_ = upgradeCount() >= repeatCount();
}

const RecordTable& UpgradeItem::recordTable() {
    static const RecordTableOf<UpgradeItem> table({
        {"Id", &UpgradeItem::id},
        {"Duration", &UpgradeItem::duration},
        {"RepeatCount", &UpgradeItem::repeatCount},
        {"UpgradeCount", &UpgradeItem::upgradeCount},
        {"Tag", &UpgradeItem::tag},
        {"StartTime", &UpgradeItem::startTime},
    });
    return table;
}

const RecordTable& UpgradeItemList::recordTable() {
    static const RecordTableOf<UpgradeItemList> table({
        {"Version", &UpgradeItemList::version},
        {"Items", &UpgradeItemList::items},
    });
    return table;
}

} // namespace Olvex::Game
