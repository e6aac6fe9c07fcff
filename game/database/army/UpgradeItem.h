// An upgrade in several steps of equal length, with a timer that can be saved.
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

    Saved<int32_t> id;     // of the upgraded item
    Saved<float> duration; // seconds for each step
    Saved<int32_t> repeatCount;
    Saved<int32_t> upgradeCount; // finished steps
    Saved<std::optional<std::string>> tag;
    Saved<Framework::IO::DateTime> startTime;

    // Finishes one step at most, so after a long absence it takes several calls.
    void Check(const Engine::DateTime& currentTime);
    bool isUpgraded() const { return isUpgraded_; }   // the last check has finished a step
    bool isCompleted() const { return isCompleted_; } // all steps are finished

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
