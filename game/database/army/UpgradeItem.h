// A timer that can be saved, for an upgrade in several steps of equal length.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/io/DateTime.h"
#include "game/state/StateRecord.h"

namespace Olvex::Game {

class UpgradeItem : public SavedRecord<UpgradeItem> {
public:
    UpgradeItem() = default;
    UpgradeItem(const Engine::DateTime& start, float stepDuration, int steps);
    static std::shared_ptr<UpgradeItem> CreateUpgradeItem() { return std::make_shared<UpgradeItem>(); }

    Saved<int32_t> id;     // of what is upgraded
    Saved<float> duration; // seconds for each step
    Saved<int32_t> repeatCount;
    Saved<int32_t> upgradeCount; // steps that are done
    Saved<std::optional<std::string>> tag;
    Saved<Framework::IO::DateTime> startTime;

    // Does one step at most: after a long absence it takes a check for each.
    void Check(const Engine::DateTime& currentTime);
    bool isUpgraded() const { return isUpgraded_; }   // by the last check
    bool isCompleted() const { return isCompleted_; } // a check has done the last step

    static const RecordTable& recordTable();

private:
    bool isUpgraded_ = false;
    bool isCompleted_ = false;
};

class UpgradeItemList : public SavedRecord<UpgradeItemList> {
public:
    static std::shared_ptr<UpgradeItemList> CreateUpgradeItemList() { return std::make_shared<UpgradeItemList>(); }

    Saved<int32_t> version;
    Saved<std::vector<std::shared_ptr<UpgradeItem>>> items;

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
