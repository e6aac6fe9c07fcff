// Tests the random choices that must be the same on both devices of a battle.
#include "game/net/SharedChance.h"

#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/flow/cards/Warcards.h"
#include "tests/content/battle/flow/Directed.h"

using namespace Duelling;

namespace {

using Ids = std::vector<int>;

// A battle of two players. The test is first one player's device and then the other's.
class SharedChanceTest : public Directed {
protected:
    SharedChanceTest() { BeHost(GameMode::FriendBattle); }

    void BeTheOtherDevice() {
        BeGuest(GameMode::FriendBattle);
        profile().userId = "him";
        opponentRecord->userId = "me";
    }

    static Ids TakeThree(Ids from, int count = 0) {
        const SharedChance chance("Strike", 2, count);
        Ids taken;
        while (taken.size() < 3) taken.push_back(chance.TakeAny(from, std::identity()));
        return taken;
    }
};

} // namespace

TEST_F(SharedChanceTest, BothDevicesChooseAlike) {
    std::vector<Ids> chosen;
    for (int count = 0; count < 20; ++count) chosen.push_back(TakeThree({103, 104, 106, 107, 110}, count));
    BeTheOtherDevice();
    int newcomers = 0;
    for (int count = 0; count < 20; ++count) {
        const Ids here = chosen[static_cast<size_t>(count)];
        EXPECT_EQ(TakeThree({110, 107, 103, 106, 104}, count), here);

        // A unit that exists only on this device may be chosen, but the choice among the others stays the same.
        Ids withOneMore = TakeThree({103, 104, 106, 107, 108, 110}, count);
        const bool isChosen = std::erase(withOneMore, 108) > 0;
        newcomers += isChosen;
        EXPECT_EQ(withOneMore, Ids(here.begin(), here.end() - isChosen));
    }
    EXPECT_GT(newcomers, 0);
    EXPECT_LT(newcomers, 20);
}

// A hit that only one of the devices absorbs would count after all.
TEST_F(SharedChanceTest, WhatASpongeAbsorbsIsDrawnOnlyWhereTheShotsComeFrom) {
    Fight();
    const auto woundsOf = [](bool player) {
        Warcards::instance()->GetWarcard(WarcardNames::BulletSponge)->Execute(player);
        Olvex::Framework::Health& health = *GameActorManager::CommanderOf(player)->health();
        health.Reset(1'000, 1'000);
        health.setKevlar(50);
        int wounds = 0;
        for (int hit = 0; hit < 400; ++hit) {
            const float before = health.currentHealth();
            Strike(*GameActorManager::CommanderOf(player), {1, CommanderSource(!player)});
            wounds += health.currentHealth() < before;
        }
        EXPECT_EQ(health.kevlar(), 0);
        return wounds;
    };
    EXPECT_EQ(woundsOf(true), 0);
    EXPECT_NEAR(woundsOf(false), 220, 60);
}

TEST_F(SharedChanceTest, EveryoneHasTheSameChance) {
    std::map<int, int> first;
    for (int count = 0; count < 1'000; ++count) ++first[TakeThree({1, 103, 104, 105}, count).front()];
    for (const auto& [id, times] : first) EXPECT_NEAR(times, 250, 50) << id;
}

TEST_F(SharedChanceTest, OtherBattlesKeepTheUsualChance) {
    BeHost(GameMode::RankedBattle);
    const auto draw = [] { return SharedChance("Ability", 103, 0).value(); };
    Engine::Random::Seed(5);
    const float first = draw();
    EXPECT_NE(draw(), first);
    Engine::Random::Seed(5);
    EXPECT_EQ(Engine::Random::value(), first);
}
