// Tests the players with random data.
#include "game/state/player/RandomPlayers.h"

#include <gtest/gtest.h>

#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"

using namespace Olvex::Game;

// Draws a hundred players from one small catalogue, because a single draw could miss a wrong edge,
// and checks that each keeps to the ranges and takes over the units that the local player has
// selected.
TEST(RandomPlayers, OwnOnlyWhatTheCatalogueHas) {
    const RandomPlayers::Catalogue catalogue{.soldiers = {{1, 4}, {2, 1}, {3, 0}}, .accessories = {{1, 2}}};
    UserData local;
    local.selectedUnits = std::vector<uint8_t>{1, 2, 3, 4, 5, 6, 7, 8};
    for (int i = 0; i < 100; ++i) {
        const auto player = RandomPlayers::CreateRandomUser(catalogue, &local);
        EXPECT_GE(player->medals(), -10);
        EXPECT_LT(player->medals(), 30);
        EXPECT_GE(player->selectedCharacter(), 1);
        EXPECT_LE(player->selectedCharacter(), 3);
        EXPECT_EQ(player->selectedUnits(), local.selectedUnits());

        const UserInfo& info = *player->info;
        ASSERT_EQ(info.characters().size(), 3u);
        // Soldier 1 is listed with 4, so he gets 1 to 3 parts. Soldiers 2 and 3, listed with 1 and
        // 0, both get 1, the least there is.
        EXPECT_GE(info.GetSoldier(1).unlockedParts(), 1);
        EXPECT_LT(info.GetSoldier(1).unlockedParts(), 4);
        EXPECT_EQ(info.GetSoldier(2).unlockedParts(), 1);
        EXPECT_EQ(info.GetSoldier(3).unlockedParts(), 1);
        EXPECT_TRUE(info.helmets().empty());
        EXPECT_TRUE(info.glasses().empty());
        EXPECT_EQ(info.units().size(), 12u);
        EXPECT_EQ(info.weapons().back().id(), 30);
        EXPECT_GE(info.stats.totalBattles(), info.stats.bestMedals());
    }
}
