// Tests the pages for warcards: packs, the deck and crafting.
#include "engine/canvas/text/Label.h"
#include "engine/objects/Scene.h"
#include "engine/picture/materials/Sprite.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/EqualSettings.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/database/offers/ValuePackEntity.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/StorePage.h"
#include "game/menus/warcards/Crafting.h"
#include "game/menus/warcards/Reveals.h"
#include "game/menus/warcards/WarcardsDeck.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "tests/player/Fighter.h"
#include "tests/player/TestGame.h"
#include "tests/playing/Mates.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using Framework::DialogResult;
using Names = WarcardNames;
using enum WarcardType;

namespace {

// In seconds, for the clock as well as for the length of a VIP's time.
constexpr double Hour = 3600;

GameMainMenu& Menu() { return *GameMainMenu::instance(); }
Warcards& Cards() { return *Warcards::instance(); }
WarcardEntity& Card(Names id) { return *Cards().GetWarcard(id); }
// A copy in the deck has left this count, but one laid into a craft still belongs to it. With
// three of four AmmoBox in the deck, 1 is held; with one of eight cards in a craft slot, still 8.
int Held(WarcardType tier) { return Cards().GetWarcardCount(tier); }
// Buddy cards are not part of the sum, so tests that drop or give one have to look at the list or
// ask for their tier.
int Held() { return Held(Bronze) + Held(Silver) + Held(Gold); }
uint32_t Money(CurrencyType type) { return GameDatabase::instance()->GetCurrencyCount(type); }

// Sets the numbers instead of adding to them: giving 3 to a card that has 5 leaves 3. Cards that
// are not named keep what they have.
void Give(const std::map<Names, int>& counts) {
    for (const auto& [id, count] : counts) Card(id).setCount(count);
}
// Uses the first buddy card each time, so a second call gives that card a new owner and not the
// player a second card. The default owner is looked up at the call, which therefore has to come
// after the profile is prepared.
void GiveBuddy(const std::string& owner = SaveGame::profile().userId()) {
    BuddyCardEntity& card = *Cards().buddyCards().front();
    card.setUserId(owner);
    card.setCount(1);
}
void MakeVIP(float seconds) { GameDatabase::instance()->BuyVIP(seconds); }

// The names of the rows in the open list.
std::string Listed() {
    std::string names;
    // A space follows each name, the last one too, so an expected "Airstrike " ends in one.
    // Without rows the result is empty.
    for (const WarcardItem* item : Menu().object().FindAllBelow<WarcardItem>()) names += item->object().name + " ";
    return names;
}

// The cards in the deck by slot; a dot for an empty slot.
std::string Deck() {
    std::string names;
    // Includes the buddy's slot, which comes last. The controls count from 1, so "Slot 6" is index
    // 5 here, and "Freeze AmmoBox . . . BuddyCard1 " has a card in slots 1, 2 and 6.
    for (int slot = 0; slot <= Warcards::BuddyCardIndex; ++slot) {
        const WarcardEntity* card = Cards().GetDeckSlot(slot);
        names += (card ? card->object().name : ".") + " ";
    }
    return names;
}

// The steps that the tour and the tests share. Base is a template parameter, so game and player
// are reached through this->. The usual order is Open, then Give or GiveBuddy, then OpenTab, so
// that the cards are there when the list is first shown.
template <class Base>
class WithWarcards : public Base {
protected:
    // Tests that need something between the two calls, such as a mate who has joined the squad,
    // make them themselves.
    void Open(const Veteran& veteran = {.rank = 10}) {
        this->game.Prepare(veteran);
        this->game.OpenMenu();
    }
    // Starts from the menu's first page. Once the warcards are open, tests tap the tab alone.
    void OpenTab(const char* tab) {
        this->player.Tap("Warcards");
        this->player.Tap(tab);
    }
    // The row bears the name of the card's object, so AmmoBox is taken by "AmmoBox/Take". With 0
    // times nothing is tapped, on which the test from the store into a battle relies for cards
    // without copies.
    void Take(const WarcardEntity& card, int times = 1) {
        for (int i = 0; i < times; ++i) this->player.Tap(card.object().name + "/Take");
    }
    void Take(Names id, int times = 1) { Take(Card(id), times); }
    // The place is looked up before the first tap, because the control may be gone or covered
    // after it. The second tap then hits whatever lies there, as a hasty finger would, and tests
    // use this to show that nothing is bought, claimed or answered twice.
    void TapTwice(const char* control) {
        this->player.Wait(0.5);
        const Vector2 point = this->player.Find(control).value();
        this->player.Tap(control);
        this->player.TapAt(point);
    }
    // The numbers name places and do not run on: five cards lie on 1, 2, 3, 6 and 7, while the
    // three of a smaller pack lie on 1, 2 and 6. Some of them may have been turned before, as in
    // the tour.
    void TurnPack() {
        for (const char* card : {"Card 1", "Card 2", "Card 3", "Card 6", "Card 7"}) this->player.Tap(card);
    }
    void WaitForPage() {
        this->player.WaitUntil([] { return !Menu().isDialogOpen(); }, "the dialogs have gone");
        this->player.Wait(0.5);
    }
};

using WarcardsTour = WithWarcards<GameTour>;
using WarcardLists = WithWarcards<GameTest>;
using CardPacks = WithWarcards<GameTest>;
using CardCrafting = WithWarcards<GameTest>;
TOUR(WarcardsTour);

} // namespace

TEST_P(WarcardsTour, FromAPackIntoTheDeck) {
    game.Prepare({.rank = 10, .cash = 9'000, .gold = 150});
    // Joined before the menu opens, so that the squad already has him when his card is listed.
    const Mate mate = JoinSquad();
    game.OpenMenu();
    player.Tap("Warcards");
    player.Look("Empty");
    player.Tap("Gold pack");
    player.Look("Offer");
    player.Tap("Buy");
    player.Tap("Card 1");
    player.Tap("Card 2");
    player.Wait(0.5);
    player.Look("Pack");
    TurnPack();
    // Done while the pack still covers the page, so that the collection shows these cards whatever
    // was drawn. Other cards from the pack stay beside them.
    Give({{Names::Airstrike, 1}, {Names::Buddy, 2}, {Names::AmmoBox, 12}, {Names::ExplosiveTiming, 1}});
    GiveBuddy(mate.id);
    player.Tap("Continue");
    player.Look("Collection");
    EXPECT_TRUE(player.Sees(mate.name));
    player.Tap("AmmoBox/Drop");
    player.Look("Discard");
    player.PressBack();

    // With the subscription the craft can be claimed right after it has begun. The tests without
    // it advance the clock by four hours first.
    SubscriptionCardEntity::instance()->Bought(true);
    player.Tap("Crafting");
    Take(Names::AmmoBox, 3);
    player.Look("Full slots");
    player.Tap("Craft");
    player.Look("Crafting");
    player.Tap("Claim");
    player.Wait(1.5);
    player.Look("Crafted");
    player.Tap("Continue");

    player.Tap("Deck");
    Take(*Cards().buddyCards().front());
    Take(Names::Airstrike);
    Take(Names::Buddy);
    player.Look("Deck");
    player.Tap("Back");
    game.TapBattle();
    player.Look("Search");
}

TEST_P(WarcardsTour, EveryCard) {
    Open({.rank = 70});
    for (const WarcardType tier : {Gold, Silver, Bronze}) {
        for (const Ref<WarcardEntity>& card : Cards().GetCards(tier)) card->setCount(1);
    }
    OpenTab("Collection");
    // Each round checks one part of the list and then drags it 700 to the left. If cards are
    // added, the number of parts may have to grow, or the last ones would go unseen.
    for (int part = 1; part <= 17; ++part) {
        player.Check("cards " + std::to_string(part));
        player.Drag({800, 400}, {100, 400});
    }
}

TEST_P(WarcardsTour, BeforeTheirRank) {
    // The highest rank at which the page is still locked.
    Open({.rank = Warcards::UnlockAtRank - 1});
    player.Look("Locked");
    // Presses the place of the locked button, which has to leave the page closed.
    player.TapAt(player.Find("Warcards").value());
    player.Wait(1);
    EXPECT_FALSE(player.Sees("Collection"));

    // His rank bars the page and the deck, but he still gets the daily cards and can look at the
    // packs in the store.
    Menu().dailyVIPWarcards->Give();
    player.Tap("Card 1");
    player.Wait(0.5);
    player.Look("Daily");
    player.Tap("Card 2");
    player.Tap("Store");
    player.Tap("WarCards");
    player.Look("Store");
    player.Tap("Gold pack");
    player.Look("Pack");
    player.PressBack();
    player.Tap("Store page/Back");
    game.TapBattle();
    player.Look("Locked search");
    EXPECT_FALSE(player.Sees("Slot 1"));
}

// ---- The collection and the deck ----

TEST_F(WarcardLists, AMatesCardGetsItsNameWithTheSquadAndGoesWithHim) {
    game.Prepare({.rank = 10});
    const Mate mate = JoinSquad();
    game.OpenMenu();
    GiveBuddy(mate.id);
    // Unloaded before the list is opened, so that his card first appears without a name. The
    // reload then has to fill it in on the open page.
    LeagueManager::squad()->Unload();
    OpenTab("Collection");
    EXPECT_FALSE(player.Sees(mate.name));
    LeagueManager::squad()->Reload();
    player.WaitUntil([&] { return player.Sees(mate.name); }, "the squad is loaded");

    // He leaves on the server, of which the game learns by the reload. His card has to go from the
    // list without the page being opened again.
    Store().Run("UPDATE players SET squad = '' WHERE id = ?", {mate.id});
    LeagueManager::squad()->Reload();
    player.WaitUntil([] { return Listed().empty(); }, "the squad is loaded without him");
}

namespace {

// A screen and the portraits expected on it: 1280 by 720 has just the shared one of 256, while
// 2732 by 2048 has another of 512 for whole cards.
struct Portraits {
    int width, height;
    int shared, ofCard; // how wide they are; 0 if there is none
};

class PortraitSizes : public WarcardLists, public testing::WithParamInterface<Portraits> {};

INSTANTIATE_TEST_SUITE_P(Screens, PortraitSizes,
                         testing::Values(Portraits{1280, 720, 256, 0}, Portraits{2732, 2048, 256, 512}));

} // namespace

TEST_P(PortraitSizes, OnlyATabletHasLargerOnesForWholeCards) {
    // Comes before Open, so that the menu and its portraits are loaded for the screen of this
    // case.
    SetOut({.width = GetParam().width, .height = GetParam().height});
    Open({.rank = 20});
    GiveBuddy();
    player.Tap("Warcards");
    player.Wait(2);
    const auto sizeOf = [&](IconPose pose) {
        // A portrait that was not loaded counts as 0 wide, to match the 0 in Portraits. The larger
        // one for whole cards is found under BindPose, the shared one under Default.
        const Engine::Ref<Engine::Sprite> portrait = SaveGame::profile().player()->GetIcon(static_cast<size_t>(pose));
        return portrait ? portrait->texture->width() : 0;
    };
    EXPECT_EQ(sizeOf(IconPose::Default), GetParam().shared);
    EXPECT_EQ(sizeOf(IconPose::BindPose), GetParam().ofCard);
}

TEST_F(WarcardLists, TheTogglesCountAndChoose) {
    Open();
    Give({{Names::Airstrike, 1}, {Names::AmmoBox, 3}, {Names::Freeze, 2}});
    GiveBuddy();
    OpenTab("Collection");
    // The labels count copies, the rows show kinds: two Freeze make "Silver (2)" but a single row.
    const struct {
        const char *toggle, *label, *rows;
    } cases[] = {{"Gold cards", "Gold (1)", "Airstrike "},
                 {"Silver cards", "Silver (2)", "Freeze "},
                 {"Bronze cards", "Bronze (3)", "AmmoBox "},
                 {"Buddy cards", "Buddy (1)", "BuddyCard1 "}};
    for (const auto& [toggle, label, rows] : cases) {
        player.Tap(toggle);
        player.Wait(0.1);
        EXPECT_EQ(player.Read(toggle), label);
        EXPECT_EQ(Listed(), rows);
    }
    // 1 + 2 + 3 copies and the buddy card make 7.
    EXPECT_EQ(player.Read("All"), "All (7)");

    player.Tap("Crafting");
    // A buddy card cannot be crafted, so 7 - 1 = 6 are usable.
    EXPECT_EQ(player.Read("All"), "Usable (6)");
    player.Tap("Gold cards");
    player.Wait(0.1);
    EXPECT_EQ(Listed(), "Airstrike ");
    EXPECT_FALSE(player.Sees("Drop"));
}

TEST_F(WarcardLists, RowsThatWereSeenFollowAChangeOfLanguage) {
    Open();
    Give({{Names::AmmoBox, 1}});
    OpenTab("Collection");
    // The row has been shown in English by now. The test is about a row that exists already and
    // has to change its texts, not about one made after the change.
    const std::string english = Card(Names::AmmoBox).uiName();
    for (const char* control : {"Back", "Settings", "Language", "Persian", "Done", "Warcards"}) player.Tap(control);
    player.Wait(1);
    const WarcardItem& row = *Menu().object().FindBelow<WarcardItem>();
    // The name just has to differ from the English one, while the description is compared with the
    // card's text in the new language.
    EXPECT_NE(row.name->text(), english);
    EXPECT_EQ(row.description->text(), Card(Names::AmmoBox).uiDesc());
}

TEST_F(WarcardLists, ACardIsDroppedOnlyOnYes) {
    Open();
    Give({{Names::AmmoBox, 3}});
    GiveBuddy();
    OpenTab("Collection");
    // The second tap falls on the place of the button while the question is open, and must not
    // drop anything.
    TapTwice("AmmoBox/Drop");
    player.Tap("No");
    WaitForPage();
    EXPECT_EQ(Held(), 3);
    for (const char* drop : {"AmmoBox/Drop", "BuddyCard1/Drop"}) {
        player.Tap(drop);
        player.Tap("Yes");
        WaitForPage();
    }
    // Held leaves out buddies, so it is the empty list below that shows that BuddyCard1 has gone,
    // too.
    EXPECT_EQ(Held(), 0);
    EXPECT_EQ(Listed(), "");
    EXPECT_TRUE(player.Sees("0 / 10")) << player.Read("Buddies");

    Give({{Names::Freeze, 3}});
    // Lays one of the three copies into the craft without opening its tab, so 3 - 1 = 2 can be
    // dropped.
    SaveGame::profile().SetWarcardCraftSlot(0, Card(Names::Freeze).cardNumber());
    // Leaving the collection and coming back brings its list up to date with the cards and the
    // craft slot that were set without it.
    player.Tap("Deck");
    player.Tap("Collection");
    player.Tap("Freeze/Drop");
    player.Wait(0.5);
    EXPECT_TRUE(player.Sees("Discard Warcard ×2")) << "all copies but the one in the craft";
    player.Tap("Yes");
    WaitForPage();
    EXPECT_EQ(Held(), 1) << "that one is in the craft";
}

TEST_F(WarcardLists, TheDeckTakesCopiesIntoItsOpenSlotsAndGivesThemBack) {
    Open({.rank = 30});
    Give({{Names::AmmoBox, 4}, {Names::Freeze, 1}});
    GiveBuddy();
    OpenTab("Deck");
    Take(Names::Freeze);
    // Three taps, but Freeze has taken one of the three open slots, so two copies go in and 4 - 2
    // = 2 stay in the list.
    Take(Names::AmmoBox, 3);
    Take(*Cards().buddyCards().front());
    EXPECT_EQ(Deck(), "Freeze AmmoBox AmmoBox . . BuddyCard1 ");
    EXPECT_EQ(player.Read("AmmoBox/Copies"), "2");
    EXPECT_TRUE(player.Sees("Freeze") && !player.Sees("Freeze/Take"));

    player.Tap("UnlockSlot");
    player.WaitUntil([] { return Menu().isAtRestOn(Menu().store.get()); }, "the store offers the pack");
    ValuePackEntity::instance()->setCount(1); // the pack without its days of VIP, which would unlock slots, too
    WaitForPage();
    player.Tap("Back");
    // The pack has opened the fifth slot. The fourth is the VIP's and stays closed, so this copy
    // goes past it.
    Take(Names::AmmoBox);
    // The first tap gives Freeze back, the second falls on an empty slot and has to do nothing.
    // The other cards keep their places and do not move up.
    player.Tap("Slot 1");
    player.Tap("Slot 1");
    player.Tap("Slot 6");
    EXPECT_EQ(Deck(), ". AmmoBox AmmoBox . AmmoBox . ");
    // Three of the four AmmoBox are in the deck, which leaves 1. Freeze and the buddy have come
    // back, which makes 1 of each.
    EXPECT_EQ((std::array{Held(Bronze), Held(Silver), Held(WarcardType::Buddy)}), (std::array{1, 1, 1}));
}

TEST_F(WarcardLists, TheCardOfAVIPComesBackWhenHisTimeIsOver) {
    Open();
    MakeVIP(Hour);
    Give({{Names::AmmoBox, 4}});
    OpenTab("Deck");
    // The fourth copy goes into the VIP's slot, which is open for this one hour.
    Take(Names::AmmoBox, 4);
    EXPECT_EQ(Deck(), "AmmoBox AmmoBox AmmoBox AmmoBox . . ");
    player.Tap("Collection");
    // His time runs out while another tab is open, so the deck has to be right when he returns to
    // it: three copies stay and 4 - 3 = 1 comes back.
    player.clock.Advance(2 * Hour);
    player.WaitUntil([] { return !Warcards::IsSlotOpen(Warcards::VIPCardIndex); }, "he is no VIP");
    player.Tap("Deck");
    EXPECT_EQ(Deck(), "AmmoBox AmmoBox AmmoBox . . . ");
    EXPECT_EQ(Held(), 1);
    EXPECT_TRUE(player.Sees("AmmoBox/Take") && player.Sees("GetVIP"));

    MakeVIP(Hour); // and now the deck stays open
    Take(Names::AmmoBox);
    EXPECT_EQ(Deck(), "AmmoBox AmmoBox AmmoBox AmmoBox . . ");
    player.clock.Advance(2 * Hour);
    player.patience = 20;
    player.WaitUntil([&] { return player.Sees("GetVIP"); }, "the slot is offered again");
    EXPECT_EQ(Deck(), "AmmoBox AmmoBox AmmoBox . . . ");
    EXPECT_EQ(Held(), 1);
}

TEST_F(WarcardLists, BuddiesGoOnlyIntoRankedBattles) {
    Open();
    GiveBuddy();
    player.Tap("Warcards");
    BattleManager::gameMode = GameMode::FriendBattle;
    player.Tap("Deck");
    player.Wait(0.1);
    EXPECT_EQ(Listed(), "");
    // The fifth slot shows that the deck is on the screen, so that a missing sixth means
    // something.
    EXPECT_TRUE(player.Sees("Slot 5") && !player.Sees("Slot 6"));
}

TEST_F(WarcardLists, AfterABattleTheMenuShowsHisCardsAndPowerAsBeforeIt) {
    using Page = MainMenu::StartUpPage;
    Open();
    GiveBuddy();
    // Each round acts as if a battle of this mode had just ended: it sets the mode and the page to
    // begin with, then loads the menu anew. The buddy has to be listed after each, though a friend
    // battle itself hides him.
    for (const auto& [mode, page] : {std::pair(GameMode::FriendBattle, Page::FriendBattle),
                                     {GameMode::CoopDaily, Page::Main},
                                     {GameMode::Invasion, Page::Invasion}}) {
        BattleManager::SetGameMode(mode, 2, 1, true, true);
        MainMenu::startUpPage = page;
        Scenes::Load("MainMenu");
        player.Wait(5);
        EXPECT_FALSE(EqualOpponent());
        // OpenTab starts from the first page, so the other pages are left by the back key. On the
        // first page there is nothing to leave.
        if (page != Page::Main) player.PressBack();
        OpenTab("Deck");
        player.Wait(0.5);
        EXPECT_EQ(Listed(), "BuddyCard1 ") << static_cast<int>(mode);
    }
}

// ---- Packs ----

TEST_F(CardPacks, APackIsPaidOnceAndItsCardsAreHisWhileTheyLieFaceDown) {
    Open({.rank = 10, .gold = 250});
    // Saving is made to fail, and the pack still has to be paid and dealt as usual.
    game.Fail("SavePlayerData", 99);
    player.Tap("Warcards");
    TapTwice("Gold pack");
    TapTwice("Buy");
    player.Tap("Card 1");
    player.Tap("Card 1");
    // The double taps on the offer and on "Buy" must take the price once.
    EXPECT_EQ(Money(CurrencyType::Gold), 250u - Cards().goldPack.price.count);
    EXPECT_EQ(Held(), 5);
    EXPECT_EQ(player.Read("All"), "All (0)") << "the collection tells of none before it is turned";

    // With cards still face down, neither the back key nor a tap on the place of "Continue" may
    // close the pack, as TurnPack needs it below.
    player.PressBack();
    player.TapAt(player.Find("Continue").value());
    // A notice may cover the pack for a while, and the same cards have to be there again after it.
    Menu().ShowInfo("A notice", "covers the cards");
    player.Tap("Ok");
    TurnPack();
    player.Tap("Continue");
    WaitForPage();
    EXPECT_FALSE(Menu().isDialogOpen());
    EXPECT_EQ(player.Read("All"), "All (5)");
}

TEST_F(CardPacks, WithTooLittleMoneyTheStoreIsOffered) {
    Open({.rank = 10, .cash = 5});
    player.Tap("Warcards");
    player.Tap("Bronze pack");
    player.Tap("Buy");
    player.WaitUntil([] { return Menu().topDialog() == Menu().askSmall.get(); }, "he is asked");
    EXPECT_EQ(Money(CurrencyType::Cash), 5u);
    // The purchase that could not be paid must not leave the dialog waiting.
    EXPECT_FALSE(Menu().cardpackDialog->isBusy());
}

TEST_F(CardPacks, GrantedPacksWaitTheirTurn) {
    Open();
    const auto show = [](const char* title, const CardPack& pack) {
        Menu().ShowCardpack(title, Cards().OpenPack(pack));
    };
    show("First", {.count = 3, .primaryType = Gold, .primaryCount = 3});
    show("Second", {.count = 1, .primaryType = Silver, .primaryCount = 1});
    show("Too many", {.count = 10});
    // OpenPack hands out the cards at once, while the dialogs queue up. So all 3 + 1 + 10 = 14 are
    // held before one is turned.
    EXPECT_EQ(std::tuple(Held(Gold), Held(Silver), Held()), std::tuple(3, 1, 14));
    for (const char* control : {"Card 1", "Card 2", "Card 6", "Continue"}) player.Tap(control);
    player.Tap("Card 1");
    EXPECT_TRUE(player.Sees("Second"));
    // Expected before the tap that ends the second pack, because that tap brings up the third,
    // whose ten cards cause the error.
    player.ExpectError("Invalid number of warcard types");
    player.Tap("Continue");
    player.Wait(1);
    player.Tap("Continue");
    WaitForPage();
    EXPECT_EQ(Held(), 14);
}

TEST_F(CardPacks, TheDailyCardsCloseTheirDialogThemselves) {
    Open();
    // Shared with the callback, so that it lives as long as the callback may still be called.
    const auto answer = std::make_shared<DialogResult>();
    Menu().dailyVIPWarcards->Give([answer](DialogResult result) { *answer = result; });
    EXPECT_EQ(Held(), 2);
    player.Tap("Card 1");
    player.PressBack();
    Menu().ShowInfo("A notice", "covers the cards");
    player.Tap("Ok");
    player.Tap("Card 1");
    // Longer than the dialog takes to close after its last card, which shows that one turned card
    // is not enough.
    player.Wait(3);
    player.Tap("Card 2");
    // After the last card the dialog stays for a moment and then closes itself: it is still open
    // after 1.2 seconds and has given its answer one second later.
    player.Wait(1.2);
    EXPECT_TRUE(Menu().isDialogOpen());
    player.Wait(1);
    EXPECT_EQ(*answer, DialogResult::OK);
    EXPECT_EQ(Held(), 2);
}

// ---- Crafting ----

TEST_F(CardCrafting, TheSlotsTakeFreeCopiesOfOneTier) {
    Open();
    Give({{Names::AmmoBox, 2}, {Names::Decoy, 3}, {Names::Freeze, 3}});
    OpenTab("Crafting");
    Take(Names::AmmoBox, 2);
    // Two bronze cards lie in the slots, so the silver Freeze is refused and the third slot stays
    // empty.
    Take(Names::Freeze);
    EXPECT_FALSE(player.Sees("AmmoBox/Take") || player.Sees("Craft"));
    // One slot is free, so the first tap fills it and the second finds none: 3 - 1 = 2 copies are
    // left to take.
    Take(Names::Decoy, 2);
    EXPECT_EQ(player.Read("Decoy/Copies"), "2");
    EXPECT_TRUE(player.Sees("Craft") && !player.Sees("Craft all"));

    player.Tap("Deck");
    player.Wait(0.1);
    EXPECT_FALSE(player.Sees("AmmoBox/Take")) << "both are in the craft";
    player.Tap("Crafting");
    // Once the slots are empty the tier is open again, and the silver card that was refused before
    // goes into the first one.
    for (const char* slot : {"Slot 1", "Slot 2", "Slot 3"}) player.Tap(slot);
    Take(Names::Freeze);
    EXPECT_EQ(SaveGame::profile().GetWarcardCraftSlot(0), Card(Names::Freeze).cardNumber());
    EXPECT_EQ(Held(), 8);
}

TEST_F(CardCrafting, ACraftOutlastsTheGameAndItsCardIsKeptThoughNeverTurned) {
    // Three runs of the game: the first begins the craft, the second claims it, and the last finds
    // what was kept.
    game.InAnEarlierRun([&] {
        Open();
        Give({{Names::AmmoBox, 4}});
        OpenTab("Crafting");
        Take(Names::AmmoBox, 3);
        TapTwice("Craft");
        // The craft has begun, so its slot must not give the card back.
        player.Tap("Slot 1");
        player.Wait(4); // until the craft is saved
    });
    // One minute short of the four hours, so "Claim" must not be there yet. The second run adds
    // the missing 60 seconds.
    player.clock.Advance(4 * Hour - 60);
    game.InAnEarlierRun([&] {
        game.OpenMenu();
        OpenTab("Crafting");
        ASSERT_TRUE(player.Sees("Craft time") && !player.Sees("Claim"));
        player.clock.Advance(60);
        // The save fails at the claim and the run ends with the card unturned, the worst moment
        // for it to be lost.
        game.Fail("SavePlayerData");
        player.Tap("Claim");
    });
    game.OpenMenu();
    // Three of the four AmmoBox are used up, which leaves 1 bronze card, and the crafted silver
    // one is there.
    EXPECT_EQ(std::pair(Held(Bronze), Held(Silver)), std::pair(1, 1));
    EXPECT_FALSE(CraftWarcadsTab::isCraftingEnable());
}

TEST_F(CardCrafting, ASubscriberCraftsAllThatHisCopiesAllow) {
    Open();
    SubscriptionCardEntity::instance()->Bought(true);
    // Each round uses one copy per slot. With 7 copies in each of three slots there are 7 rounds.
    // AmmoBox in two slots uses 2 per round, so 7 copies last for 3 rounds and leave 1, while
    // Decoy goes from 10 to 7. In the last case 65 rounds use 195 of 255 and leave 60; Buddy is
    // gold itself, so these count together with the 65 new cards.
    const struct {
        std::array<Names, 3> slots;
        std::map<Names, int> before, after;
        WarcardType tier;
        int crafted;
    } cases[] = {
        {{Names::Backstab, Names::Copycat, Names::Freeze},
         {{Names::Backstab, 7}, {Names::Copycat, 7}, {Names::Freeze, 7}},
         {{Names::Backstab, 0}, {Names::Copycat, 0}, {Names::Freeze, 0}},
         Gold,
         7},
        {{Names::AmmoBox, Names::AmmoBox, Names::Decoy},
         {{Names::AmmoBox, 7}, {Names::Decoy, 10}},
         {{Names::AmmoBox, 1}, {Names::Decoy, 7}},
         Silver,
         3},
        // Crafting never returns the card that was put in, even if it could be the result.
        {{Names::Buddy, Names::Buddy, Names::Buddy}, {{Names::Buddy, 255}}, {{Names::Buddy, 60}}, Gold, 60 + 65},
    };
    player.Tap("Warcards");
    for (const auto& [slots, before, after, tier, crafted] : cases) {
        player.Tap("Collection");
        // Clears what the case before has crafted, which would otherwise be counted in the tier.
        for (const Ref<WarcardEntity>& card : Cards().allCards()) card->setCount(0);
        Give(before);
        player.Tap("Crafting");
        for (const Names id : slots) Take(id);
        player.Tap("Craft all");
        player.Wait(1);
        // The second tap must not claim a second lot.
        TapTwice("Claim");
        player.Wait(0.5);
        player.PressBack();
        WaitForPage();
        EXPECT_EQ(Held(tier), crafted);
        for (const auto& [id, count] : after) EXPECT_EQ(Card(id).count(), count);
    }
    EXPECT_EQ(Card(Names::Sabotage).count(), 0) << "three gold cards give a rare one";
}

TEST_F(CardCrafting, AWatchedVideoGivesACardAndBeginsTheWaitAnew) {
    Open();
    auto& free = *Menu().object().FindBelow<RandomWarcard>(true);
    player.Tap("Warcards");
    // The offer may be hidden, so it is found even if inactive and then switched on for the test.
    free.object().setActive(true);
    EXPECT_FALSE(free.isAvailable());
    player.clock.Advance(4 * Hour);
    player.Wait(2);
    EXPECT_TRUE(free.isAvailable());

    // Called directly in place of watching the film, so this test needs none.
    free.GetCard();
    EXPECT_EQ(Held(Bronze) + Held(Silver), 1);
    EXPECT_FALSE(free.isAvailable());
    player.Tap("Continue");
    WaitForPage();
    EXPECT_EQ(player.Read("All"), "All (1)");
}

TEST_F(CardCrafting, FromTheStoreIntoABattle) {
    Open({.rank = 10, .cash = 6'000});
    player.Tap("Store");
    player.Tap("WarCards");
    player.Tap("Bronze pack");
    player.Tap("Buy");
    TurnPack();
    player.Tap("Continue");
    player.Tap("Back");

    OpenTab("Crafting");
    // Gathers three bronze copies from whatever the pack held. If the kinds have 2, 0 and 2
    // copies, it takes 2, 0 and 1, and nothing more once none is missing.
    int missing = 3;
    for (const Ref<WarcardEntity>& card : Cards().GetCards(Bronze)) {
        const int copies = std::min(card->count(), missing);
        Take(*card, copies);
        missing -= copies;
    }
    player.Tap("Craft");
    player.clock.Advance(4 * Hour);
    player.Tap("Claim");
    player.Tap("Continue");
    // The result is drawn by chance, so the card is read from the page that reveals it.
    const Ref<WarcardEntity> crafted =
        Menu().object().FindBelow<CraftedWarcard>(true)->content->FindBelow<NewWarcard>(true)->entity();
    EXPECT_EQ(crafted->type, Silver);
    player.Tap("Back");

    game.TapBattle();
    Take(*crafted);
    player.patience = 30;
    player.Tap("Start");
    player.WaitUntil([] { return !GameMainMenu::instance(); }, "the menu is left");
    Fighter(player).WaitForBattle();
    player.Tap("Warcard 1");
    player.Wait(2);
    EXPECT_EQ(crafted->executeCount(), 1);
    // Five cards from the pack, less three crafted, leave 2. The new card was used up in the
    // battle, so it is neither held nor in the deck.
    EXPECT_EQ(Held(), 2);
    EXPECT_FALSE(Cards().hasAnyCardInDeck());
}

} // namespace Olvex::Testing
