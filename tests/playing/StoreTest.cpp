// Tests the store and the black market.
#include "content/catalogue/Goals.h"
#include "content/menus/common/Displays.h"
#include "content/menus/common/Pieces.h"
#include "content/menus/store/Store.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/SaveUtil.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/managers/Task.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "framework/ui/motion/FadingCanvas.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/app/remote/PriceManager.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/rewards/RewardGenerator.h"
#include "game/database/offers/BlackMarket.h"
#include "game/database/offers/MyIAPMarketDefinition.h"
#include "game/database/offers/PiggyBankEntity.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/database/offers/ValuePackEntity.h"
#include "game/menus/store/GoldenCaseButton.h"
#include "game/menus/store/StorePage.h"
#include "game/menus/store/TransactionDialog.h"
#include "game/menus/store/UpgradeDialogs.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Game;
using Framework::DialogResult;

namespace {

// The three helpers dereference instance() without a check, so a test calls them once the game has
// been prepared and, for menu(), the menu opened.
GameMainMenu& menu() { return *GameMainMenu::instance(); }
uint32_t gold() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold); }
uint32_t cash() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash); }

// The factor is written after the restock, so it counts whatever the restock leaves in the
// profile. It is the cash paid for one gold: at 100,000 an exchange of 60,000,000 cash brings 600
// gold.
void OpenMarket(int exchangeFactor) {
    BlackMarket::instance()->Restock();
    SaveGame::profile().exchangeFactor = exchangeFactor;
}

class StoreTest : public GameTest {
protected:
    // The player's rank and purse have to be in place before the menu opens, as the menu is built
    // for the prepared game. Whatever a test changes afterwards, such as purse limits or the
    // market, happens under an open menu.
    void Open(const Veteran& veteran) {
        game.Prepare(veteran);
        game.OpenMenu();
    }

    // Taps twice on the same spot, as impatient players do.
    void TapTwice(const std::string& panel) {
        player.Tap(panel + "/Buy");
        // The second click is fired on the button itself and not through the screen, so it arrives
        // even if the first tap has already put a dialog over the button.
        menu().object().FindNamed(panel)->FindNamed("Buy")->Need<Engine::Button>().clicked();
    }
};

// A discount on these products, for so many seconds from now on.
void Discount(const std::vector<std::string>& products, double seconds) {
    using namespace ServerControl;
    PriceManager& prices = *PriceManager::instance();
    PriceCollection table = prices.collection();
    auto off = std::make_shared<OffPrice>();
    std::vector<std::shared_ptr<OffPackage>> packages;
    for (const std::string& product : products) {
        packages.push_back(std::make_shared<OffPackage>());
        packages.back()->name = product;
        packages.back()->price = 1;
        // The tests only check that a price differs while the discount runs, so the exact figures
        // matter little as long as they change the label.
        packages.back()->percent = 99;
    }
    // The time is read once, so that start and end lie exactly the given number of seconds apart
    // and the discount holds from the moment it is loaded.
    const Engine::DateTime now = Framework::UniversalTime::now();
    off->packages = packages;
    off->start = Framework::IO::DateTime(now);
    off->end = Framework::IO::DateTime(now + Engine::TimeSpan::FromSeconds(seconds));
    // This replaces the whole list of the first game, so a second call drops the discount of the
    // first instead of adding to it.
    table.games().front()->offs = std::vector{off};
    // The changed table goes in as XML text through Load, so the prices pass through the parsing
    // as well.
    prices.Load(Framework::IO::SaveUtil::SaveToXmlContent(table));
}

class StoreTour : public GameTour {};
TOUR(StoreTour);

} // namespace

// The tour has no expectations of its own. It brings the store and the VIP page from one state to
// the next and calls Look with a name at each of them, so the order of the taps decides what is
// seen.
TEST_P(StoreTour, AllOffersForARichPlayer) {
    game.Prepare({.rank = 45, .cash = 99'999'999, .gold = 9'990'000});
    game.OpenMenu();
    OpenMarket(100'000);
    PiggyBankEntity::instance()->AddGold(100);
    player.Tap("Store");
    player.Look("Gold");
    player.Tap("How it fills");
    player.Look("Help");
    player.Tap("How it fills");
    // The first 100 gold left the bank partly filled. This amount is far more than it holds, and
    // the wait gives the open page time to show it full.
    PiggyBankEntity::instance()->AddGold(10'000);
    player.Wait(1.5);
    player.Look("Full piggy bank");
    player.Tap("Gold3/Buy");
    player.Look("Bought");
    player.Tap("Ok");
    for (const char* tab : {"Cash_Currency", "LootBoxes", "Packs", "BlackMarket"}) {
        player.Tap(tab);
        player.Look(tab);
    }
    // The limit is put below the 99,999,999 cash he came with, so the next purchase of cash can't
    // fit and the message about the full purse appears.
    GameDatabase::instance()->SetMaxCurrencyLimit(CurrencyType::Cash, 80'000'000);
    player.Tap("Cash_Currency");
    player.Tap("Cash2/Buy");
    player.Look("Full purse");
    player.Tap("Ok");
    player.Tap("Back");
    player.Tap("VIP");
    player.Look("No VIP");
    player.Tap("VIP2/Buy");
    player.Tap("Yes");
    player.Wait(1.5);
    player.Look("VIP");
    // The reward is shown directly, without a purchase, because only the look of the dialog is
    // wanted here.
    menu().transaction->ShowReward(RewardType::DamagePowerband, 1.5f);
    player.Look("Band");
}

// He starts with neither gold nor cash, so the first attempt to buy cash ends in the question
// whether to go to the store. Yes leads straight to the gold products: Gold2 is tapped without
// choosing a tab first.
TEST_F(StoreTest, SellsGoldWithItsExtraAndCashForGold) {
    Open({.rank = 10});
    player.Tap("Top bar/Cash");
    player.Tap("Cash2/Buy");
    EXPECT_EQ(player.Read("Small question/Message"), Texts::NoResGoToStore());
    player.Tap("Yes");
    player.Tap("Gold2/Buy");
    EXPECT_EQ(player.Read("Transaction/Amount"), "160");
    player.Tap("Ok");

    player.Tap("Cash_Currency");
    const std::string offered = player.Read("Cash2/Amount");
    TapTwice("Cash2");
    player.Look("Question");
    EXPECT_EQ(player.Read("Small question/Message"), "Buy " + offered + " for 30\u00A0gold?");
    player.Tap("Yes");
    player.Tap("Ok");
    player.Wait(1);
    // If the second tap had opened a question of its own, it would still be waiting here after the
    // first was answered.
    EXPECT_FALSE(menu().topDialog());
    // One sale leaves 130 gold of the 160; paying twice would leave 100.
    EXPECT_EQ(gold(), 160 - 30);
    EXPECT_EQ(Framework::Format::ConvertPrice(cash()), offered);
}

// Only 100 more cash fit into 32 bits here: adding 101 would wrap the count round to 0. The
// refusal must come before anything is paid, so both the gold and the cash have to be unchanged.
TEST_F(StoreTest, SellsNoMoneyThatDoesNotFitIntoThePurse) {
    Open({.rank = 10, .cash = UINT32_MAX - 100, .gold = 500});
    player.Tap("Top bar/Cash");
    player.Tap("Cash2/Buy");
    player.WaitUntil([&] { return player.Sees(Framework::Localization::GetText("PurseFullMSG")); }, "he is told why");
    player.Tap("Ok");
    EXPECT_EQ(gold(), 500);
    EXPECT_EQ(cash(), UINT32_MAX - 100);
}

TEST_F(StoreTest, WhatBringsGoldWaitsForRoomInThePurse) {
    constexpr uint32_t Most = 1'000;
    // With 990 gold and a limit of 1,000 there is room for 10, while the piggy bank alone would
    // bring 40.
    Open({.rank = 60, .gold = Most - 10});
    GameDatabase::instance()->SetMaxCurrencyLimit(CurrencyType::Gold, Most);
    PiggyBankEntity::instance()->AddGold(40);
    // Taps a button that would bring gold, waits for the message about the full purse and checks
    // that not even the 10 gold that would fit were credited. The button's name doubles as the
    // text of the wait, so a failure tells which offer it was.
    const auto refuse = [&](const char* button) {
        player.Tap(button);
        player.WaitUntil([&] { return player.Sees(Framework::Localization::GetText("PurseFullMSG")); }, button);
        player.Tap("Ok");
        EXPECT_EQ(gold(), Most - 10);
    };
    player.Tap("Store");
    refuse("Piggy bank/Buy");
    refuse("Daily gold offer");
    player.Tap("Packs");
    refuse("Value pack/Buy");
    // A refusal must not use up the offer. With the purse emptied, the same value pack can still
    // be bought, and the count is then exactly its gold.
    GameDatabase::instance()->SetCurrencyCount(CurrencyType::Gold, 0);
    player.Tap("Value pack/Buy");
    player.Tap("Ok");
    EXPECT_EQ(gold(), ValuePackEntity::instance()->rewardGold);
}

TEST_F(StoreTest, ASecondTapOnTheWayThereBuysNothing) {
    Open({.rank = 10});
    // The position is kept because the second tap has to land on the same spot of the screen,
    // whatever lies there while the store is opening. The tile must be in sight, as the result of
    // Find is dereferenced unchecked.
    const Engine::Vector2 way = *player.Find("Tiles/Store");
    player.TapAt(way);
    player.Wait(0.1);
    player.TapAt(way);
    player.Wait(1);
    EXPECT_FALSE(menu().topDialog());
    EXPECT_EQ(gold(), 0);
}

TEST_F(StoreTest, HelpGoesWithTheTabThatExplainsItself) {
    Open({.rank = 10});
    // The help counts as open as long as its hint about the reset can be read on the screen.
    const auto isOpen = [&] { return player.Sees(Framework::Localization::GetText("PiggyBankResetHint")); };
    player.Tap("Store");
    player.Tap("How it fills");
    player.WaitUntil(isOpen, "the help is open");
    player.Tap("Cash_Currency");
    player.WaitUntil([&] { return !isOpen(); }, "the help is closed");
}

TEST_F(StoreTest, ThePiggyBankAsksUnlessItIsFullAndIsEmptiedAfterADay) {
    Open({.rank = 10});
    PiggyBankEntity& bank = *PiggyBankEntity::instance();
    // 40 of 500 is a partly filled bank, so the purchase asks first and needs the Yes below.
    bank.AddGold(40);
    player.Tap("Store");
    player.Tap("Piggy bank/Buy");
    player.Tap("Yes");
    player.Tap("Ok");
    EXPECT_EQ(gold(), 40);

    // The bank takes only what fits: of these 10,000 gold it keeps 500.
    bank.AddGold(10'000);
    player.WaitUntil([&] { return player.Sees("500 / 500"); }, "the second bank is full");
    // An hour more than a day, so the emptying is surely due.
    game.Sleep(25 * 3600);
    player.WaitUntil([&] { return player.Sees("0 / 500"); }, "it is emptied");
    bank.AddGold(10'000);
    player.Tap("Piggy bank/Buy");
    // No Yes was tapped, since a full bank is sold without a question. The 500 gold join the 40
    // from the first purchase.
    EXPECT_EQ(gold(), 540);
}

// With nothing in the bank, the tap brings the hint on how to fill it instead of a question or a
// sale.
TEST_F(StoreTest, AnEmptyPiggyBankIsNotForSale) {
    Open({.rank = 10});
    player.Tap("Store");
    player.Tap("Piggy bank/Buy");
    player.WaitUntil([&] { return player.Sees(Texts::PiggyBankHint()); }, "he is told how to fill it");
    player.Tap("Ok");
    EXPECT_EQ(PiggyBankEntity::instance()->level(), 1);
}

TEST_F(StoreTest, TheValuePackAndTheSubscriptionAreGrantedOnce) {
    Open({.rank = 60});
    player.Tap("Offer");
    player.WaitUntil([&] { return player.Sees(Texts::Character()) && player.Sees(Texts::Helmet()); },
                     "each gift says what it is");
    TapTwice("Value pack");
    player.Tap("Ok");
    // He began without gold, so a pack granted for both taps would show as twice this amount.
    EXPECT_EQ(gold(), ValuePackEntity::instance()->rewardGold);
    EXPECT_TRUE(SaveGame::profile().playerInfo()->vip().enable());
    EXPECT_FALSE(player.Sees("Value pack/Buy"));

    player.Tap("Subscription/Buy");
    player.WaitUntil([&] { return player.Sees(Texts::YoArePremiumMember()); }, "he is a member");
    // The tolerance of 0.01 days is about 14 minutes, which leaves room for the time that passes
    // between purchase and check.
    EXPECT_NEAR((SubscriptionCardEntity::instance()->endTime() - Framework::UniversalTime::now()).totalDays(), 30,
                0.01);
    player.Tap("Back");
    player.Wait(1);
    // With the pack bought and the subscription running, nothing is left to offer, so the entry
    // disappears from the main menu.
    EXPECT_FALSE(player.Sees("Offer"));
}

TEST_F(StoreTest, WhoProlongsHisSubscriptionEarlyKnowsHowManyDaysHeGets) {
    Open({.rank = 10});
    menu().ShowStore(CurrencyType::ValuePack, false);
    SubscriptionCardEntity& card = *SubscriptionCardEntity::instance();
    // The time left never grows beyond 33 days. From 3.5 days, 30 more would make 33.5, and the
    // half day is dropped without a question. From 20.5 only 12.5 fit, worded as 12, so he is
    // asked first. At 32.5 he is just told that he is a member, and nothing changes. An empty
    // notice means that no dialog may appear.
    const struct {
        double daysLeft;
        std::string notice;
        const char* answer;
        double daysAfterwards;
    } cases[] = {
        {0, "", "", 30},
        {3.5, "", "", 33},
        {20.5, "Only 12 of the 30\u00A0days would count. Renew all the same?", "No", 20.5},
        {20.5, "Only 12 of the 30\u00A0days would count. Renew all the same?", "Yes", 33},
        {32.5, Texts::YoArePremiumMember(), "Ok", 32.5},
    };
    for (const auto& [daysLeft, notice, answer, daysAfterwards] : cases) {
        SCOPED_TRACE(daysLeft);
        // Each case sets its own end time, so none depends on what the one before it bought.
        card.setEndTime(Framework::UniversalTime::now() + Engine::TimeSpan::FromDays(daysLeft));
        player.Tap("Subscription/Buy");
        player.Wait(1);
        EXPECT_EQ(menu().topDialog() != nullptr, !notice.empty());
        if (!notice.empty()) {
            EXPECT_TRUE(player.Sees(notice));
            player.Tap(answer);
            player.Wait(1);
        }
        EXPECT_NEAR((card.endTime() - Framework::UniversalTime::now()).totalDays(), daysAfterwards, 0.01);
    }
}

TEST_F(StoreTest, AValuePackPaidUnderAnotherDialogIsHandedOverInTheStoreAndUploadedAtOnce) {
    Open({.rank = 60});
    // The payment arrives while the loading dialog is on top, so the pack can't be presented at
    // that moment and has to wait until the store is opened.
    menu().ShowLoading("");
    ValuePackEntity::instance()->OnBought();
    menu().CloseLoading();
    // Uploads still under way get time to finish before they are counted, so that the single one
    // expected below belongs to the handover.
    player.Wait(40);
    const int before = game.CountOf("SavePlayerData");
    player.Tap("Store");
    player.WaitUntil([] { return gold() > 0; }, "he has the gold");
    player.Wait(5);
    EXPECT_EQ(game.CountOf("SavePlayerData"), before + 1);
}

TEST_F(StoreTest, AShortProlongationOfALongVIPIsCheered) {
    constexpr float Day = 24 * 3600;
    Open({.rank = 10, .gold = 5'000});
    GameDatabase::instance()->BuyVIP(30 * Day);
    // Five of the 30 days remain, so the purchase below prolongs a VIP that is still running.
    game.Sleep(25 * Day);
    player.Tap("VIP");
    player.Tap("VIP1/Buy");
    const Engine::Object& rays = *menu().object().FindNamed("Cheer")->children().front();
    // The rays must be off while the question is open; otherwise the wait after Yes would prove
    // nothing.
    EXPECT_FALSE(rays.active());
    player.Tap("Yes");
    player.WaitUntil([&] { return rays.active(); }, "the rays shine");
}

TEST_F(StoreTest, TheBlackMarketSellsAtItsLevelAndCloses) {
    Open({.rank = 12, .cash = 80'000'000, .gold = 100'000});
    player.Tap("Store");
    player.Wait(1);
    EXPECT_FALSE(player.Sees("BlackMarket"));
    player.Tap("Back");
    OpenMarket(100'000);
    // This is a copy of the list, because sold offers leave the one in the profile and the indexes
    // below would shift.
    const auto offers = SaveGame::profile().blackItems();
    // An assertion that ends the test, since offers[0] and offers[1] are read without further
    // checks.
    ASSERT_EQ(offers.size(), 2);
    player.Tap("Store");
    player.Tap("BlackMarket");
    player.Tap("Exchange offer/Buy");
    player.Tap("Yes");
    player.Tap("Ok");
    // At 100,000 cash for one gold, the 60,000,000 cash that are gone have become the 600 gold
    // checked next.
    EXPECT_EQ(cash(), 20'000'000);
    EXPECT_EQ(gold(), 100'600);

    // An offer's button is found by the price written on it.
    player.Tap(std::to_string(offers[0].price()));
    player.Tap("Yes");
    player.WaitUntil([] { return SaveGame::profile().blackItems().size() == 1; }, "the offer is gone");
    // The cast to a reference throws if the entity is of another kind, so the first offer has to
    // be a unit and the second a weapon.
    const auto& unit = dynamic_cast<UnitEntity&>(*GameDatabase::instance()->GetEntityInChildren(offers[0].id()));
    EXPECT_TRUE(unit.isBought());
    EXPECT_EQ(unit.currentLevel(), offers[0].level());
    EXPECT_EQ(gold(), 100'600 - offers[0].price());

    player.Tap(std::to_string(offers[1].price()));
    player.Tap("Yes");
    player.WaitUntil([&] { return !player.Sees("Market offer"); }, "all is sold");
    const auto& weapon = dynamic_cast<WeaponEntity&>(*GameDatabase::instance()->GetEntityInChildren(offers[1].id()));
    EXPECT_TRUE(weapon.isBought());
    EXPECT_EQ(weapon.currentLevel(), offers[1].level());
    player.Wait(1);
    EXPECT_EQ(menu().store->tabs->selectedTab(), StorePage::BlackMarketTab) << "he isn't sent away";
    game.Sleep(4 * 3600);
    player.WaitUntil([&] { return !player.Sees("BlackMarket"); }, "the market has closed");
}

TEST_F(StoreTest, RewardsAreWordedByTheirKind) {
    Open({});
    using enum RewardType;
    // Amounts are rounded to whole numbers, with exact halves going to the even one: 2.5 reads 2
    // and 3.5 reads 4. Power bands and VIP are given in hours; a band of one hour still reads 60m,
    // and 1.5 hours read 1h.
    for (const auto& [kind, value, amount, hasInfo] : {std::tuple(Cash, 2.5f, "2", false),
                                                       {Gold, 3.5f, "4", false},
                                                       {XP, 1200.0f, "1,200", false},
                                                       {HealthPowerBand, 1.0f, "60m", true},
                                                       {ReloadPowerband, 1.5f, "1h", true},
                                                       {VIP, 3.0f, "3h", false}}) {
        menu().transaction->ShowReward(kind, value);
        player.Wait(0.5);
        EXPECT_EQ(player.Read("Transaction/Amount"), amount);
        EXPECT_EQ(menu().transaction->info->active(), hasInfo) << amount;
        player.Tap("Thanks!");
        // The dialog is used again for the next reward, so it has to be finished with this one
        // first.
        player.WaitUntil([] { return !menu().transaction->isBusy(); }, "it has gone");
    }
    EXPECT_EQ(cash() + gold(), 0) << "it only shows";
}

TEST_F(StoreTest, TheGoldenCasePaysAndWaitsAQuarterOfAnHour) {
    Open({});
    Engine::Object& box = Content::Widgets::AddBox(menu().object(), "Golden case");
    // The box stays inactive while it is put together, so that the button first becomes active
    // with its rewards, its sign and its timer in place.
    box.setActive(false);
    // A single definition whose minimum equals its maximum leaves nothing to chance: the case
    // always pays 3 gold.
    Content::AddRewardGenerator(box, "GoldenCaseRewards").definitions = {
        {.type = RewardType::Gold, .weight = 1, .min = 3, .max = 3}};
    box.Add<Engine::Button>();
    auto& button = box.Add<GoldenCaseButton>();
    button.available = &Content::Widgets::AddBox(box, "Available");
    button.timer = &Content::Menus::AddTimer(box, {});
    box.setActive(true);

    button.GetReward();
    EXPECT_EQ(gold(), 3);
    player.Tap("Thanks!");
    // Asleep for 14:50 and awake for 2 seconds more, he is still short of the 15 minutes, so the
    // case must not be ready yet.
    game.Sleep(14 * 60 + 50);
    player.Wait(2);
    EXPECT_FALSE(button.available->active());
    player.WaitUntil([&] { return button.available->active(); }, "the next one is there");
}

TEST_F(StoreTest, AVideoSavesNoMoreThanIsLeftButAQuarterOfAnHour) {
    Open({});
    Engine::Object& box = Content::Widgets::AddBox(menu().object(), "Reduce");
    box.setActive(false);
    auto& button = box.Add<UpgradeReduceMovieButton>();
    Engine::Object& panel = Content::Widgets::AddBox(box, "Panel");
    Content::Menus::AddFading(panel);
    button.panel = &panel.Need<Framework::FadingCanvas>();
    button.openButton = &panel;
    button.timeBoosterDialog = &Content::Menus::AddTimeBoosterDialog(menu());

    // At 29 minutes the first video takes off its full 15 and leaves 14. The second finds less
    // than 15 and takes only what is left, which completes the task.
    const auto task = GameDatabase::instance()->CreateTask({.itemId = Weapons::instance()->primary().upgrade().id,
                                                            .interval = 29 * 60,
                                                            .repeatCount = 1,
                                                            .reducible = true});
    button.SetData(task, UpgradeModeName::Upgrade);
    button.Reduce();
    EXPECT_NEAR(task->timeLeftToComplete(), 14 * 60, 2);
    player.Look("Booster");
    button.Reduce();
    EXPECT_LE(task->timeLeftToComplete(), 0.1f);
}

// ---- A store that stays open ----

TEST_F(StoreTest, AMembershipEndsInTheOpenStore) {
    Open({.rank = 20});
    SubscriptionCardEntity::instance()->Bought();
    player.Tap("Store");
    player.Tap("Packs");
    player.WaitUntil([&] { return player.Sees(Texts::YoArePremiumMember()); }, "he is a member");
    EXPECT_LT(Framework::Managers::EntityUpgrade::durationScale, 1);
    // The two sleeps add up to 31.5 days, beyond the 30 of a subscription, with the store open
    // throughout. "Time" is delayed by 3 only for the second one, in which the membership runs
    // out.
    game.Sleep(15 * 86'400);
    game.Delay("Time", 3);
    game.Sleep(16.5 * 86'400);
    player.WaitUntil([&] { return player.Sees(Texts::BecomeAPremiumMember()); }, "he is no longer a member");
    EXPECT_TRUE(player.Sees(Texts::Subscribe()));
    EXPECT_EQ(Framework::Managers::EntityUpgrade::durationScale, 1) << "upgrades take their full time again";
}

TEST_F(StoreTest, ADiscountEndsInTheOpenStore) {
    Open({.rank = 60});
    const auto priceOf = [&](const char* panel) { return player.Read(std::string(panel) + "/Buy"); };
    player.Tap("Store");
    // This local string hides the gold() helper for the rest of the test.
    const std::string gold = priceOf("Gold1");
    player.Tap("Packs");
    const std::string pack = priceOf("Value pack");
    // The store is left before the discount is loaded and opened again afterwards, so only the end
    // of the discount has to reach a store that is already open.
    player.Tap("Back");

    // Gold1 is expected to be the first package of the market definition, as its price is the one
    // checked below.
    Discount({"ValuePack", MyIAPMarketDefinition::instance()->packages.front().productId}, 60);
    player.Tap("Store");
    EXPECT_NE(priceOf("Gold1"), gold);
    player.Tap("Packs");
    EXPECT_NE(priceOf("Value pack"), pack);
    // The taps since the discount began have taken time too, so these 60 seconds surely reach
    // beyond its end.
    player.Wait(60);
    EXPECT_EQ(priceOf("Value pack"), pack);
    player.Tap("Golds");
    EXPECT_EQ(priceOf("Gold1"), gold);
}

TEST_F(StoreTest, AClosedMarketLeavesTheOpenStore) {
    Open({.rank = 12, .cash = 80'000'000, .gold = 100'000});
    OpenMarket(100'000);
    player.Tap("Store");
    player.Tap("BlackMarket");
    player.Tap("Exchange offer/Buy");
    // The four hours pass while the question is still open, so his Yes comes after the market has
    // closed.
    player.clock.Advance(4 * 3600);
    player.Tap("Yes");
    player.WaitUntil([&] { return !player.Sees("BlackMarket"); }, "its tab has gone");
    // No tab was chosen, so the store must have gone over to the gold products by itself. Buying
    // gold leaves the cash alone, whereas the exchange would have brought it down to 20,000,000.
    player.Tap("Gold1/Buy");
    EXPECT_EQ(cash(), 80'000'000) << "what was asked about isn't sold any more";
}

} // namespace Olvex::Testing
