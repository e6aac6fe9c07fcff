// Tests the offers in the store: daily gold, the piggy bank and the subscription card.
#include "engine/objects/World.h"
#include "framework/core/UniversalTime.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/offers/DailyGoldEntity.h"
#include "game/database/offers/MyIAPMarketDefinition.h"
#include "game/database/offers/PiggyBankEntity.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/database/offers/VIPData.h"
#include "game/database/offers/ValuePackItems.h"
#include "game/text/Texts.h"
#include "tests/content/catalogue/Counter.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Olvex::Game;
using Engine::TimeSpan;

namespace {

constexpr double Hour = 3600;

// The accessors ask for the instance at each call. A restart ends the world and builds the objects
// anew, so a reference kept across it would dangle.
class OffersTest : public NewPlayer {
protected:
    static DailyGoldEntity& dailyGold() { return *DailyGoldEntity::instance(); }
    static PiggyBankEntity& piggy() { return *PiggyBankEntity::instance(); }
    static SubscriptionCardEntity& card() { return *SubscriptionCardEntity::instance(); }
    static ValuePackEntity& pack() { return *ValuePackEntity::instance(); }
    static MyIAPMarketDefinition& store() { return *MyIAPMarketDefinition::instance(); }

    // The player leaves the game and comes back, but the time server doesn't answer.
    void LoseTheClock() {
        // The flag must change first, so that a request caused by the change of focus already goes
        // unanswered.
        hasTime = false;
        Olvex::Framework::UniversalTime::instance()->FocusChanged(true);
    }

    // Replaces a whole battle by its outcome. The board is filled before the event is raised,
    // since listeners may read it at once. The game mode is static and stays set after the call.
    static void EndBattle(bool won, GameMode mode = GameMode::RankedBattle,
                          BattleStatus status = BattleStatus::Normal) {
        auto& board = Engine::Object::Make("Board").Add<GameBoard>();
        board.results.isLocalPlayerWon = won;
        board.battleStatus = status;
        BattleManager::gameMode = mode;
        GameEvents::RaiseBattleResult();
    }
};

} // namespace

// ---- Daily gold ----

TEST_F(OffersTest, DailyGoldPaysAtOnceAndThenOnceADay) {
    // The clock starts at noon, so the purchase falls at 23:59 and pays its 50 gold at once.
    // Midnight itself still belongs to the old day, and the claim at that moment pays nothing. One
    // second later a claim pays, but only once.
    OpenMenu();
    Counter& refreshes = Counter::Of(DailyGoldEntity::refresh);
    dailyGold().Claim();
    Pass(12 * Hour - 60);
    dailyGold().Bought();
    Pass(60); // until exactly midnight
    dailyGold().Claim();
    EXPECT_EQ(menu->TakeShown(), "50 gold; ");

    Pass(1);
    dailyGold().Claim();
    dailyGold().Claim();
    EXPECT_EQ(menu->TakeShown(), "50 gold: " + Texts::DailyGoldBooster() + "; ");
    // Three claims without a payment, one purchase and one paid claim together cause only two
    // refreshes.
    EXPECT_EQ(refreshes.Take(), 2);

    // Bought on 6 May and now claimed on 11 May, which is day 5. The 150 gold are the purchase,
    // day 1 and day 5, while days 2 to 4 pay nothing.
    Restart(4 * 24 * Hour);
    dailyGold().Claim(); // without a menu that could show it
    EXPECT_EQ(dailyGold().claimedDay(), 5);
    EXPECT_EQ(gold(), 150u) << "days that were missed are lost";
}

TEST_F(OffersTest, DailyGoldHasTwoRuns) {
    // The first run has 7 days and the second 14. The loop goes one day further than the run: that
    // last claim pays nothing and finds the run over. With the 50 gold of the purchase this makes
    // 400 and then 750.
    for (const int days : {7, 14}) {
        ASSERT_TRUE(dailyGold().isAvailable());
        EXPECT_GT(dailyGold().price(), 0);
        SetMoney(0, 0);
        dailyGold().Bought();
        for (int day = 1; day <= days + 1; ++day) {
            EXPECT_TRUE(dailyGold().isActive());
            PassDays(1);
            dailyGold().Claim();
        }
        EXPECT_FALSE(dailyGold().isActive());
        EXPECT_EQ(gold(), 50u * static_cast<uint32_t>(days + 1));
    }
    // There is no third run, and the length shown stays that of the last one.
    EXPECT_FALSE(dailyGold().isAvailable());
    EXPECT_EQ(dailyGold().maxDay(), 14);
}

TEST_F(OffersTest, DailyGoldWaitsForAClockThatCanBeTrusted) {
    // Nine days are longer than the first run of seven. Without a synchronised clock they must
    // neither pay nor end it, so only the 50 gold of the purchase are there.
    dailyGold().Bought();
    LoseTheClock();
    PassDays(9);
    dailyGold().Claim();
    EXPECT_EQ(gold(), 50u);
    EXPECT_TRUE(dailyGold().isActive());
}

TEST_F(OffersTest, DailyGoldKeepsItsDateWhereARecordHasNone) {
    dailyGold().Bought();
    // Both values stand for a missing date. Taking either over would move the start of the run to
    // a point far in the past or the future.
    for (const int64_t date : {int64_t{0}, INT64_MAX}) {
        DailyGoldState state;
        state.boughtDate = date;
        dailyGold().SetState(state);
        EXPECT_EQ(dailyGold().boughtDate(), device.utc);
        EXPECT_EQ(dailyGold().level(), 1);
    }
}

TEST_F(OffersTest, ARunOfDailyGoldThatEndedOnAnotherDeviceIsOverHereToo) {
    dailyGold().Bought();
    // Two records of the same run are kept, one from its first day and one from after its end.
    // Loading the older one revives the run, and loading the newer one has to end it again.
    const DailyGoldState running = dailyGold().GetState();
    PassDays(8);
    dailyGold().Claim();
    const DailyGoldState ended = dailyGold().GetState();
    ASSERT_FALSE(dailyGold().isActive());

    dailyGold().SetState(running); // as the other device still has it
    ASSERT_TRUE(dailyGold().isActive());
    dailyGold().SetState(ended);
    EXPECT_FALSE(dailyGold().isActive());
    // The next run is on offer again but not bought, so a claim must not pay for it.
    EXPECT_TRUE(dailyGold().isAvailable());
    SetMoney(0, 0);
    dailyGold().Claim();
    EXPECT_EQ(gold(), 0u) << "nobody bought the second run";
}

// ---- The piggy bank ----

TEST_F(OffersTest, ThePiggyBankFillsWithRankedBattlesThatWereWon) {
    // The bank takes 260 gold at its first level, and 0.6 of that is 156.
    SetRank(3);
    EndBattle(false);
    EXPECT_EQ(piggy().golds(), 156);
    EXPECT_FLOAT_EQ(piggy().fillPercent(), 0.6f);

    SetRank(4);
    // A lost battle, a battle against a friend and a rejected one all leave the gold as it is.
    // Only the ranked victory after them adds 13, from 156 to 169.
    EndBattle(false);
    EndBattle(true, GameMode::FriendBattle);
    EndBattle(true, GameMode::RankedBattle, BattleStatus::Rejected);
    EXPECT_EQ(piggy().golds(), 156);
    EndBattle(true);
    EXPECT_EQ(piggy().golds(), 169);
    // A time of -1 means that no reset is due, because the bank isn't full.
    EXPECT_EQ(piggy().TimeLeftToReset(), -1);
}

TEST_F(OffersTest, AFullPiggyBankLastsADay) {
    // 250 and 13 would be 263, but the bank stops at 260 and its day begins. The 13 gold added 23
    // hours later don't start that day again, so one hour is left.
    piggy().AddGold(250);
    piggy().AddGold(13);
    EXPECT_EQ(piggy().golds(), 260);
    Restart(23 * Hour);
    piggy().AddGold(13);
    EXPECT_EQ(piggy().TimeLeftToReset(), 3600);
    // After exactly 24 hours the bank is still full, and one second later it is empty. It stays at
    // level 1, since running out is not the same as being broken.
    Pass(Hour);
    EXPECT_TRUE(piggy().IsFull());
    Pass(1);
    EXPECT_FALSE(piggy().IsFull());
    EXPECT_EQ(piggy().golds(), 0);
    EXPECT_EQ(piggy().level(), 1);

    // Here nothing asks for the state between the end of the day and the next gold. AddGold has to
    // empty the old bank itself before it adds, or the 13 would be lost in a full one.
    piggy().AddGold(260);
    PassDays(2);
    piggy().AddGold(13);
    EXPECT_EQ(piggy().golds(), 13) << "nobody has looked at the full one since";
}

TEST_F(OffersTest, APiggyBankFromAnotherDeviceHasADayOfItsOwn) {
    // The bank on this device is full and its day is running. The record that replaces it isn't
    // full, so the old day must not empty it two days later.
    piggy().AddGold(260);
    PiggyBankState state;
    state.level = 2;
    state.golds = 75;
    piggy().SetState(state);
    PassDays(2);
    EXPECT_FALSE(piggy().IsFull());
    EXPECT_EQ(piggy().golds(), 75);

    // 500 is the capacity at level 2, so this record arrives full and gets a whole day from now
    // on.
    state.golds = 500;
    piggy().SetState(state);
    EXPECT_EQ(piggy().TimeLeftToReset(), 86'400);

    // A negative amount in a record counts as nothing when the bank is broken.
    state.golds = INT32_MIN;
    piggy().SetState(state);
    EXPECT_EQ(piggy().Bought(true), 0) << "breaking it takes no gold away";
}

TEST_F(OffersTest, EachPiggyBankThatIsBrokenMakesWayForABiggerOne) {
    OpenMenu();
    // The capacity grows with each bank until the fifth, and the sixth shows that the largest size
    // repeats. Adding the greatest integer checks that the sum is cut to the capacity without
    // overflowing.
    for (const int capacity : {260, 500, 1'400, 3'400, 7'500, 7'500}) {
        SetMoney(0, 0);
        piggy().AddGold(INT32_MAX);
        EXPECT_EQ(piggy().Bought(true), capacity);
        EXPECT_EQ(gold(), static_cast<uint32_t>(capacity));
        // This is the amount of the latest bank alone and not the sum over the loop, in which the
        // money is set to 0 each time.
        EXPECT_EQ(info().transferGold(), capacity);
        EXPECT_EQ(menu->TakeShown(), std::to_string(capacity) + " gold: " + Texts::BreakPiggyBank() + "; ");
        EXPECT_EQ(piggy().TimeLeftToReset(), -1);
    }
    // With false the amount is still returned, but it is neither paid nor shown. The 7,500 gold
    // are left from the last round.
    piggy().AddGold(9);
    EXPECT_EQ(piggy().Bought(false), 9);
    EXPECT_EQ(gold(), 7'500u);
    EXPECT_EQ(menu->TakeShown(), "");
}

TEST_F(OffersTest, APiggyBankBrokenElsewhereIsShownInAFreeMenu) {
    // Without a menu the gold is paid at once and only the message waits. An open dialog holds it
    // back as well, and it appears after the dialog has gone.
    piggy().AddGold(40);
    piggy().Bought(true);
    EXPECT_EQ(gold(), 40u);
    OpenMenu();
    menu->hasDialog = true;
    Play(12);
    EXPECT_EQ(menu->TakeShown(), "");
    menu->hasDialog = false;
    Play(12);
    EXPECT_EQ(menu->TakeShown(), "40 gold: " + Texts::BreakPiggyBank() + "; ");
}

// ---- The subscription card ----

TEST_F(OffersTest, TheCardShortensUpgradesUntilADayAfterItsEnd) {
    EXPECT_FALSE(card().isWorkEnable());
    card().Bought();
    EXPECT_FLOAT_EQ(EntityUpgrade::durationScale, 0.8f);

    // The scale is static and would survive the restart within this process. Setting it to 1
    // proves that loading the card brings the 0.8 back.
    EntityUpgrade::durationScale = 1; // as after a restart of the program
    // The card runs for 30 days, and this is one second before its end. A day later its time is
    // over but its effect still holds for one more second. At exactly 31 days the effect is over
    // too, and the winning streak with it.
    Restart(30 * 24 * Hour - 1);
    EXPECT_FLOAT_EQ(EntityUpgrade::durationScale, 0.8f);
    EXPECT_TRUE(card().isTimeEnable());
    Pass(24 * Hour);
    EXPECT_FALSE(card().isTimeEnable());
    EXPECT_TRUE(card().isWorkEnable());
    EXPECT_FALSE(profile().isWinstreakOver());
    Pass(1);
    card().Check();
    EXPECT_EQ(EntityUpgrade::durationScale, 1);
    EXPECT_TRUE(profile().isWinstreakOver());
}

TEST_F(OffersTest, TheCardReachesNoFurtherThan33Days) {
    // Two purchases would give 60 days but are cut to 33. Without a synchronised clock the third
    // adds its full 30 to them, which makes 63. Once the time server answers, the end is cut
    // again, now to 33 days from the new present.
    card().Bought();
    card().Bought();
    EXPECT_EQ(card().endTime(), device.utc + TimeSpan::FromDays(33));
    LoseTheClock();
    card().Bought();
    EXPECT_EQ(card().endTime(), device.utc + TimeSpan::FromDays(63)) << "as far as it can tell";
    hasTime = true;
    Play(6);
    EXPECT_EQ(card().endTime(), device.utc + TimeSpan::FromDays(33));
}

TEST_F(OffersTest, TheCardTakesOnlyALaterEndThatIsADate) {
    // The greatest integer is no date, so the card must stay without effect.
    card().SetAttribute("ET", INT64_MAX);
    EXPECT_FALSE(card().isWorkEnable());
    const Engine::DateTime end = device.utc + TimeSpan::FromDays(5);
    // The first value is later than the current end and is taken. The others are an earlier date
    // and two values that are no usable date, and each must leave that end alone.
    for (const int64_t stored : {end.toBinary(), device.utc.toBinary(), int64_t{0}, INT64_MAX}) {
        card().RestoreEndTime(stored);
        EXPECT_EQ(card().endTime(), end);
    }
}

// ---- Packs ----

TEST_F(OffersTest, TheValuePackUnlocksItsItemsFromItsRankOn) {
    const auto& weapon = *database().object().FindBelow<ValuePackWeaponEntity>();
    const auto usable = [&] {
        // Each condition counts as 0 or 1, so the sum is the number of usable items, from 0 to 3.
        return !pack().unlockingCharacter->isLocked() + !pack().unlockingHelmet->isLocked() + weapon.isBought();
    };
    OpenMenu();
    SetRank(pack().unlockRank);
    EXPECT_EQ(usable(), 0);
    // The name has to match in its capitals too.
    EXPECT_FALSE(database().CollectionPackBought("valuepack"));
    EXPECT_TRUE(database().CollectionPackBought("ValuePack"));
    EXPECT_EQ(usable(), 3);
    EXPECT_EQ(menu->TakeShown(), "200 gold: " + Texts::ValuePackBuyCaption() + "; ");
    // The rank is checked whenever an item is asked about, so falling below it locks the items
    // again although the pack is bought.
    SetRank(pack().unlockRank - 1);
    EXPECT_EQ(usable(), 0);
}

TEST_F(OffersTest, TheValuePackWaitsForTheStoreAndPaysOnce) {
    SetRank(pack().unlockRank);
    // No menu is open, so the purchase only leaves a note that it must still be applied. The
    // restart checks that this note is saved.
    pack().OnBought();
    Restart();
    OpenMenu();
    // The pack pays only on the store page and without a dialog. Both conditions are broken in
    // turn, and the gold stays at 0.
    menu->page = MainMenu::Page::Other;
    pack().OnBought();
    menu->page = MainMenu::Page::Store;
    menu->hasDialog = true;
    pack().OnBought();
    EXPECT_TRUE(pack().needApplyBought());
    EXPECT_EQ(gold(), 0u);

    // The first call pays. The repeated one and the one after the menu has closed must add
    // nothing, so the gold stays at 200 and the VIP time at 14 days.
    menu->hasDialog = false;
    pack().OnBought();
    pack().OnBought();
    CloseMenu();
    pack().OnBought();
    EXPECT_FALSE(pack().needApplyBought());
    EXPECT_EQ(gold(), 200u);
    EXPECT_EQ(info().transferGold(), 200);
    EXPECT_EQ(info().vip().endTime(), device.utc + TimeSpan::FromDays(14));
}

TEST(CollectionPack, HasItsFlagInTheRecord) {
    auto& pack = Engine::Object::Make("Pack").Add<CollectionPackEntity>();
    UserInfo info;
    pack.OnBought();
    pack.SaveState(info);
    EXPECT_TRUE(info.packs().empty()) << "without an index";

    // The record is still empty, and loading from it must not undo the purchase. Saving then fills
    // the places before index 2 with false.
    pack.packIndex = 2;
    pack.LoadState(info);
    pack.SaveState(info);
    EXPECT_EQ(info.packs(), (std::vector{false, false, true}));

    // A count of 0 doesn't clear a flag that was saved before, so loading makes the pack bought
    // again. At index 1 the record has a false, and there loading does take the purchase away.
    pack.setCount(0);
    pack.SaveState(info);
    pack.LoadState(info);
    EXPECT_TRUE(pack.isBought());
    pack.packIndex = 1;
    pack.LoadState(info);
    EXPECT_FALSE(pack.isBought());
}

// ---- The store ----

TEST_F(OffersTest, GoldBuysMoreCashAtHigherRanks) {
    // Each case has a rank and the results of all offers in order. The first six grow with the
    // rank, while the last three stay at 1, 5 and 12.
    const std::pair<int, std::vector<int>> cases[] = {
        {0, {2'500, 7'500, 21'500, 56'000, 132'500, 281'000, 1, 5, 12}},
        {1, {4'000, 12'000, 34'500, 89'500, 212'000, 450'000, 1, 5, 12}},
        {20, {32'500, 101'000, 280'500, 728'000, 1'725'500, 3'656'000, 1, 5, 12}}};
    for (const auto& [rank, expected] : cases) {
        SetRank(rank);
        store().UpdateCoinPacks();
        std::vector<int> credits;
        for (const auto& offer : store().changes) credits.push_back(offer.destCredits);
        EXPECT_EQ(credits, expected) << "at rank " << rank;
    }
    // The sixth offer is worked out from the first one as well, so a source of 0 there has to give
    // 0 here.
    store().changes[0].sourceCredits = 0;
    SetRank(2);
    store().UpdateCoinPacks();
    EXPECT_EQ(store().changes[5].destCredits, 0);
}

TEST_F(OffersTest, TheVIPScreenHasItsOffersAndTexts) {
    const VIPData& vip = *database().vip;
    // An assertion, because the lines below read the third package by its index.
    ASSERT_EQ(vip.packages.size(), 3u);
    EXPECT_EQ(vip.packages[2].duration, 720);
    EXPECT_EQ(vip.packages[2].pp, 450);
    EXPECT_EQ(vip.packages[2].savePercent, 50);
    EXPECT_EQ(vip.benefits.size(), 6u);
    for (const VIPData::Benefit& benefit : vip.benefits) {
        EXPECT_NE(Olvex::Framework::Localization::GetText(benefit.descriptionKey), "") << benefit.name;
    }
}
