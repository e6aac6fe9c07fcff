// Tests the daily rewards and the random ones.
#include "engine/base/Log.h"
#include "framework/core/UniversalTime.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/goals/rewards/RewardGenerator.h"
#include "game/state/BootcampState.h"
#include "game/state/saving/PrefsData.h"
#include "tests/content/catalogue/Counter.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Olvex::Game;

namespace {

constexpr int Hour = 3600;

int CardsOwned() {
    int owned = 0;
    // Cards that are not ordinary are left out of the sum.
    for (const auto& card : Warcards::instance()->allCards()) owned += card->isOrdinary() ? card->count() : 0;
    return owned;
}

WarcardEntity& Medikit() { return *Warcards::instance()->GetWarcard(WarcardNames::Medikit); }

class DailyRewardsTest : public NewPlayer {
protected:
    using enum DailyRewards::DailyRewardType;

    DailyRewardsTest() {
        profile().bootcamp = BootcampState::None;
        // The restart has to follow the change of the boot camp's state, because rewards are
        // offered only if the boot camp was already over when the run started.
        Restart();
    }

    static int Offered() {
        // The check has to run first, as it decides what is offered at the current time. A result
        // of 0 means that nothing is.
        DailyRewards::CheckDailyRewards();
        return DailyRewards::activeRewardToday();
    }

    // Returns the day of the reward for each visit. `hours`: the time since the last one.
    std::vector<int> Visits(const std::vector<int>& hours) {
        std::vector<int> days;
        for (const int away : hours) {
            Pass(away * Hour);
            days.push_back(Offered());
            DailyRewards::ClaimTodayReward();
        }
        return days;
    }

    // Takes a reward that is doubled for VIPs.
    static void Claim(DailyRewards::DailyRewardType type, int value1 = 0, int value2 = 0, WarcardEntity* card = {}) {
        // Overwrites the first day's reward and makes day 1 the active one, so the claim depends
        // on neither the clock nor the earlier claims. The amount is passed twice, as value1 and
        // as value1_2, so that it is found in whichever field the kind of reward reads.
        DailyRewards::instance()->rewards[0] = {type, DailyRewards::DoubleType::VIP, value1, value2, card, 1, value1};
        DailyRewards::setActiveRewardToday(1);
        DailyRewards::ClaimTodayReward();
    }
};

class RewardGeneratorTest : public NewPlayer {
protected:
    using enum RewardType;

    static RewardGenerator& With(const std::vector<RewardGenerator::RewardDef>& definitions) {
        return Engine::Object::Make("Case").Add<RewardGenerator>(
            [&](RewardGenerator& generator) { generator.definitions = definitions; });
    }
};

} // namespace

// ---- Daily rewards ----

TEST_F(DailyRewardsTest, AFaithfulPlayerGetsTheWholeCycleAndTheNextAtOnce) {
    Counter& claims = Counter::Of(GameEvents::dailyRewardsClaimed);
    // Exactly 24 hours are not enough, but one more hour opens day 2, and 48 hours still keep the
    // series. After day 7 the next cycle starts without a wait, and the visit after that gets
    // nothing. Two of the ten visits are empty, which leaves eight claims.
    EXPECT_EQ(Visits({0, 24, 1, 25, 48, 30, 25, 25, 0, 0}), (std::vector{1, 0, 2, 3, 4, 5, 6, 7, 1, 0}));
    EXPECT_EQ(claims.Take(), 8);
}

TEST_F(DailyRewardsTest, ABreakCostsTheLastThreeDaysOfThatCycleOnly) {
    // The 50 hours exceed the 48 allowed. Day 4 is still given, but day 1 follows it instead of
    // day 5.
    EXPECT_EQ(Visits({0, 25, 25, 50, 25}), (std::vector{1, 2, 3, 4, 1}));
    // Goes on from day 1 of the new cycle, which reaches day 5 again. A break of 49 hours at that
    // point leads straight to day 1.
    EXPECT_EQ(Visits({25, 25, 25, 25, 49}), (std::vector{2, 3, 4, 5, 1}));
}

TEST_F(DailyRewardsTest, CountDownToTheNextDayAlsoAfterARestart) {
    EXPECT_EQ(DailyRewards::timeToNextReward(), 0);
    Visits({0});
    Restart(10 * Hour);
    // Of the 24 hours, 10 have passed during the restart.
    EXPECT_EQ(DailyRewards::timeToNextReward(), 14 * Hour);
    Pass(15 * Hour);
    EXPECT_EQ(DailyRewards::timeToNextReward(), 0);
    EXPECT_EQ(Offered(), 2);
}

TEST_F(DailyRewardsTest, AreNotOfferedInTheRunThatEndsTheBootCamp) {
    profile().bootcamp = BootcampState::Completed;
    Restart();
    profile().bootcamp = BootcampState::None;
    EXPECT_EQ(Offered(), 0);
    Restart();
    EXPECT_EQ(Offered(), 1);
}

TEST_F(DailyRewardsTest, WaitForTheServersClock) {
    Visits({0, 25});
    hasTime = false;
    // From here on the game has no time to rely on. The 100 hours are far more than the 48
    // allowed, yet they neither bring an offer nor end the series.
    Olvex::Framework::UniversalTime::instance()->PauseChanged(true);
    Pass(100 * Hour);
    EXPECT_EQ(Offered(), 0);
    EXPECT_TRUE(profile().continuousDR());
}

TEST_F(DailyRewardsTest, GrantWhatTheDaySaysAndTwiceToAVip) {
    SetMoney(0);
    Claim(Cash, 700);
    // The player is no VIP before this claim, so the cash and these 24 hours are granted once. The
    // claims after it are doubled: one hour more makes 24 + 2 = 26.
    Claim(VIP, 24);
    EXPECT_EQ(cash(), 700u);
    EXPECT_EQ(info().vip().duration(), 24 * Hour);

    Claim(VIP, 1);
    Claim(Gold, 20);
    Claim(Warcard, 0, 0, &Medikit());
    // For the power bands the first value is the percentage, which stays as it is, and the second
    // one the hours, which are doubled.
    Claim(HealthPower, 25, 1);
    Claim(DamagePower, 20, 2);
    Claim(ReloadPower, 10, 3);
    EXPECT_EQ(info().vip().duration(), 26 * Hour);
    EXPECT_EQ(gold(), 40u);
    EXPECT_EQ(Medikit().count(), 2);
    const auto run = [](const PowerBand& band) { return std::pair(band.percent(), band.duration() / Hour); };
    EXPECT_EQ(run(profile().healthPW()), std::pair(25, 2.0f));
    EXPECT_EQ(run(profile().damagePW()), std::pair(20, 4.0f));
    EXPECT_EQ(run(profile().reloadPW()), std::pair(10, 6.0f));

    DailyRewards::instance()->rewards[0] = {.type = Gold, .day = 1, .value1_2 = 1};
    DailyRewards::setActiveRewardToday(1);
    DailyRewards::ClaimTodayReward();
    DailyRewards::ClaimTodayReward();
    EXPECT_EQ(gold(), 41u) << "a day that is not doubled, and claimed only once";

    Claim(Warcard);
    EXPECT_EQ(Engine::Log::recent().back().message, "Invalid warcard for daily reward");
}

TEST_F(DailyRewardsTest, APackIsNeverDoubledAndIsGrantedWithoutAMenu) {
    database().BuyVIP(Hour);
    Claim(GoldPack);
    // The player is a VIP and still gets a single pack. Without a menu to show it, the cards go
    // directly to the player.
    EXPECT_EQ(CardsOwned(), Warcards::instance()->goldPack.count);

    OpenMenu();
    Claim(BronzePack);
    Claim(SilverPack);
    Claim(GoldPack);
    EXPECT_EQ(menu->TakeShown(), "pack Bronze Card Pack; pack Silver Card Pack; pack Gold Card Pack; ");
    // The menu holds the cards of the last pack alone, not the sum of the three.
    EXPECT_EQ(std::ssize(menu->cards), Warcards::instance()->goldPack.count);
}

// ---- Drawn rewards ----

TEST_F(RewardGeneratorTest, DrawsByWeight) {
    // The weights 3, 0 and 1 give chances of 3/4, 0 and 1/4, thus about 1500 and 500 of 2000
    // draws. The limits 5 and 9 must not affect the pack's value.
    const RewardGenerator& generator = With({{"", Cash, 3}, {"", XP, 0}, {"", GoldWarcardPack, 1, 5, 9}});
    std::map<RewardType, int> drawn;
    for (int i = 0; i < 2000; ++i) {
        const RewardGenerator::Reward reward = generator.Generate();
        drawn[reward.type] += reward.type == Cash ? 1 : reward.value; // for packs the value is always 1
    }
    EXPECT_NEAR(drawn[Cash], 1500, 80);
    EXPECT_NEAR(drawn[GoldWarcardPack], 500, 80);
    EXPECT_FALSE(drawn.contains(XP));
    // If no definition has a weight, the last one is taken.
    EXPECT_EQ(With({{"", Cash, 0}, {"", Gold, 0}}).Generate().type, Gold);

    EXPECT_EQ(generator.GetDef(GoldWarcardPack).max, 9);
    // A kind without a definition yields one of that kind with weight 0.
    EXPECT_EQ(generator.GetDef(VIP).type, VIP);
    EXPECT_EQ(generator.GetDef(VIP).weight, 0);
}

TEST_F(RewardGeneratorTest, ValuesGrowWithTheRankUpToForty) {
    const struct {
        // The value moves from the minimum to the maximum in proportion to rank / 40: at rank 10
        // it is 100 + 400 / 4 = 200. Halves go to the even number, so 250.5 becomes 250 and 251.5
        // becomes 252.
        int rank, max, value;
    } cases[] = {{0, 500, 100}, {10, 500, 200}, {40, 500, 500}, {70, 500, 500}, {20, 401, 250}, {20, 403, 252}};
    for (const auto& [rank, max, value] : cases) {
        SetRank(rank);
        EXPECT_EQ(With({{"", Cash, 1, 100, max}}).Generate().value, value) << "rank " << rank << ", up to " << max;
    }
}

TEST_F(RewardGeneratorTest, CardsAreMostlyBronzeAndNeverGold) {
    const RewardGenerator& generator = With({{"", Warcard, 1, 1, 3}});
    std::set<size_t> counts;
    std::map<WarcardType, double> tiers;
    for (int i = 0; i < 500; ++i) {
        const std::vector<uint8_t> ids = generator.Generate().entityIds;
        counts.insert(ids.size());
        for (const uint8_t id : ids) ++tiers[Warcards::instance()->GetWarcard(id)->type];
    }
    EXPECT_EQ(counts, (std::set<size_t>{1, 2, 3}));
    EXPECT_EQ(tiers.size(), 2u);
    // Four bronze cards to one silver card, which is about 800 to 200 for the roughly 1000 cards
    // drawn.
    EXPECT_NEAR(tiers[WarcardType::Bronze] / tiers[WarcardType::Silver], 4, 0.8);
}

TEST_F(RewardGeneratorTest, GrantsTheValueTimesAMultiplierOfAtLeastOne) {
    SetMoney(0);
    const uint8_t card = Medikit().cardNumber();
    // Each reward has a kind, a value, a multiplier and, for cards, their numbers. Multipliers
    // below 1 count as 1, and fractions are dropped: 7 * 1.5 gives 10 XP.
    const RewardGenerator::Reward rewards[] = {
        {Cash, 100, 0},          {Gold, 3, 0.5f},         {XP, 7, 1.5f},           {VIP, 2, 1},
        {HealthPowerBand, 1, 2}, {DamagePowerband, 3, 0}, {ReloadPowerband, 4, 0}, {Warcard, 0, 3, {card, 200, card}},
        {Lootbox, 2, 1},         {GoldWarcardPack, 1, 1}};
    for (const RewardGenerator::Reward& reward : rewards) RewardGenerator::ApplyReward(reward);

    EXPECT_EQ(cash(), 100u);
    EXPECT_EQ(gold(), 3u);
    EXPECT_EQ(player().xp(), 10);
    EXPECT_EQ(info().vip().duration(), 2 * Hour);
    EXPECT_EQ(profile().healthPW().duration(), 2 * Hour);
    // The VIP time granted earlier in the list does not double the bands: 3 hours stay 3.
    EXPECT_EQ(profile().damagePW().duration(), 3 * Hour);
    EXPECT_EQ(profile().reloadPW().duration(), 4 * Hour);
    // The multiplier 3 has no effect on cards: the number given twice adds two, and the unknown
    // number 200 is skipped.
    EXPECT_EQ(Medikit().count(), 2);
    EXPECT_EQ(CardsOwned(), 2);
    EXPECT_EQ(PrefsData::boughtLootBoxes(), 2);
}
