// Tests the count of an upgrade's steps.
#include "game/database/army/UpgradeItem.h"

#include <gtest/gtest.h>

#include "framework/io/SaveUtil.h"

using namespace Olvex::Game;
using Engine::DateTime;
using Olvex::Framework::IO::SaveUtil;

namespace {

// A fixed moment, so the results don't depend on the clock.
const DateTime Start(2030, 5, 6, 12, 0, 0);

DateTime After(double seconds) { return Start + Engine::TimeSpan::FromSeconds(seconds); }

} // namespace

TEST(UpgradeItem, DoesOneStepForEachCheck) {
    UpgradeItem item(Start, 10, 3);
    // Ten seconds to the dot aren't enough for a step: the time has to be exceeded.
    item.Check(After(10));
    EXPECT_FALSE(item.isUpgraded());
    for (const int step : {1, 2, 3}) {
        item.ClearDirtyAll();
        // After 35 seconds all three steps are due, but the same time has to be checked three
        // times to get them.
        item.Check(After(35));
        EXPECT_EQ(item.upgradeCount(), step);
        EXPECT_TRUE(item.isUpgraded() && item.isDirty());
        EXPECT_EQ(item.isCompleted(), step == 3);
    }
    // A check without a step takes isUpgraded back, while the completion stays.
    item.Check(After(100));
    EXPECT_FALSE(item.isUpgraded());
    EXPECT_TRUE(item.isCompleted());
}

TEST(UpgradeItem, HasOneStepAtLeast) {
    UpgradeItem item(Start, 10, 0);
    // The count of 0 is raised to 1 by this check. The dirty marks are cleared afterwards, so that
    // the next check shows whether waiting alone sets them.
    item.Check(After(1));
    EXPECT_EQ(item.repeatCount(), 1);
    item.ClearDirtyAll();
    item.Check(After(2));
    EXPECT_FALSE(item.isDirty());
    item.Check(After(11));
    EXPECT_TRUE(item.isCompleted());
}

TEST(UpgradeItemList, KeepsItsItemsInBothForms) {
    const auto item = std::make_shared<UpgradeItem>(Start, 2.5f, 4);
    item->id = 7;
    item->tag = "drill";
    UpgradeItemList list;
    list.version = 3;
    list.items = std::vector{item};
    list.ClearDirtyAll();
    // One step of 2.5 seconds is done before the list is saved. The item's change must also make
    // the list that holds it dirty.
    item->Check(After(3));
    EXPECT_TRUE(list.isDirty());

    UpgradeItemList fromXml, fromBinary;
    SaveUtil::LoadFromXmlContent(fromXml, SaveUtil::SaveToXmlContent(list));
    SaveUtil::LoadFromBinaryContent(SaveUtil::SaveToBinaryContent(list), fromBinary);
    for (const UpgradeItemList* loaded : {&fromXml, &fromBinary}) {
        EXPECT_FALSE(loaded->isDirty());
        EXPECT_EQ(loaded->version(), 3);
        UpgradeItem& copy = *loaded->items().at(0);
        EXPECT_EQ(copy.id(), 7);
        EXPECT_EQ(copy.tag(), "drill");
        // 5.1 seconds are just past the second step. The count of 2 comes out only if the start,
        // the duration and the first step were all loaded.
        copy.Check(After(5.1));
        EXPECT_EQ(copy.upgradeCount(), 2);
    }
}
