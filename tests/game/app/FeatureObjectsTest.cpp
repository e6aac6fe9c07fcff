// Tests objects that are shown only in some builds, stores or battles.
#include "game/app/FeatureObjects.h"

#include <gtest/gtest.h>

#include "ads/AppSetting.h"
#include "game/battle/flow/BattleManager.h"

using namespace Engine;
using namespace Olvex::Game;
using namespace Olvex::Advertisement;

// DebugObject hides its object when it is added and also refuses a later setActive(true).
// SquadObject stays visible although the debug flag is off.
TEST(FeatureObjects, WhatTheBuildLacksCannotBeShown) {
    Object& tools = Object::Make().Add<DebugObject>().object();
    EXPECT_FALSE(tools.active());
    tools.setActive(true);
    EXPECT_FALSE(tools.active());
    EXPECT_TRUE(Object::Make().Add<SquadObject>().object().active());

    // The flag is read at each attempt to show the object, so the one refused above can now be
    // shown without being made again.
    Features::debug = true;
    tools.setActive(true);
    EXPECT_TRUE(tools.active());
}

TEST(FeatureObjects, BelongToOneStore) {
    const auto isShown = [](MarketType market) {
        return Object::Make().Add<MarketObject>([&](MarketObject& each) { each.market = market; }).object().active();
    };
    // Without an AppSetting no market matches, so even the Myket object is hidden until one has
    // been added.
    EXPECT_FALSE(isShown(MarketType::Myket));
    Object::Make().Add<AppSetting>();
    EXPECT_TRUE(isShown(MarketType::Myket));
    EXPECT_FALSE(isShown(MarketType::Bazaar));
}

TEST(FeatureObjects, ChooseBetweenTwo) {
    Object& first = Object::Make();
    Object& second = Object::Make();
    Object::Make().Add<SplitAppObject>([&](SplitAppObject& marker) {
        marker.isApplicationBinarySplitted = true;
        marker.defaultObject = &first;
        marker.splitted = &second;
    });
    EXPECT_TRUE(!first.active() && second.active());

    // The marker before has hidden first, so this one must switch it on again. It leaves second
    // visible, so yes and no do not exclude each other here.
    Object::Make().Add<WarcardObject2>([&](WarcardObject2& marker) {
        marker.yes = &first;
        marker.no = &second;
    });
    EXPECT_TRUE(first.active() && second.active());
}

TEST(FeatureObjects, HideInDailyMissions) {
    Object& target = Object::Make();
    for (const auto& [mode, isShown] : {std::pair{GameMode::SoloDaily, false},
                                        {GameMode::Invasion, true},
                                        {GameMode::CoopDaily, false},
                                        {GameMode::RankedBattle, true}}) {
        // The mode is set before the marker is added, because the marker decides at that moment.
        // The rounds share one target, so Invasion must show again what SoloDaily has hidden.
        BattleManager::gameMode = mode;
        Object::Make().Add<DailyMissionDisableObject>([&](auto& marker) { marker.target = &target; });
        EXPECT_EQ(target.active(), isShown);
        // Without a target the marker acts on its own object.
        EXPECT_EQ(Object::Make().Add<DailyMissionDisableObject>().object().active(), isShown);
    }
}
