// Parts of the app that depend on the player's progress.
#include "game/app/FeatureObjects.h"
#include "game/app/GlobalSettings.h"
#include "game/state/BootcampState.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Olvex::Game;

using AppTest = NewPlayer;

// Checks that the loot box switch obeys the player's rank and that marked objects appear only when
// the boot camp is far enough, with the player's state set through NewPlayer.
TEST_F(AppTest, OnlyAVeteranCanSwitchLootBoxesOff) {
    SetRank(39);
    GlobalSettings::setLootBox(false);
    EXPECT_TRUE(GlobalSettings::lootBox());
    SetRank(40);
    // The attempt at rank 39 must not have been stored and take effect now.
    EXPECT_TRUE(GlobalSettings::lootBox());
    GlobalSettings::setLootBox(false);
    EXPECT_FALSE(GlobalSettings::lootBox());
}

TEST_F(AppTest, SomeObjectsWaitForTheEndOfTheBootCamp) {
    for (const auto& [step, isShown] : {std::pair{BootcampState::Camp3, false}, {BootcampState::Completed, true}}) {
        profile().bootcamp = step;
        auto& marker = Engine::Object::Make().Add<BootcampDisableObject>();
        marker.maxBootCamp = 2;
        Pass(0);
        EXPECT_EQ(marker.object().active(), isShown);
    }
}
