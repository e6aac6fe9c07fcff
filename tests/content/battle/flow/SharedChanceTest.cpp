// Tests the random choices that must be the same on both devices of a battle.
#include "game/net/SharedChance.h"

#include "game/battle/actors/GameActorManager.h"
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

TEST_F(SharedChanceTest, ASpongeAbsorbsTheSameHitsOnBothDevices) {
    Fight();
    opponentRecord->rank = static_cast<uint8_t>(database().rank()); // the rank determines how many are absorbed
    const auto play = [&](bool player) {
        Warcards::instance()->GetWarcard(WarcardNames::BulletSponge)->Execute(player);
        const auto& health = dynamic_cast<HumanHealth&>(*GameActorManager::CommanderOf(player)->health());
        std::string seconds;
        for (int second = 0; second < 40; ++second, Run(0.5)) {
            Run(0.5);
            seconds += health.spongeChance > 0 ? '+' : '-';
        }
        return seconds;
    };
    const std::string here = play(true);
    EXPECT_NEAR(std::ranges::count(here, '+'), 13, 8) << here;
    BeTheOtherDevice();
    EXPECT_EQ(play(false), here);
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
