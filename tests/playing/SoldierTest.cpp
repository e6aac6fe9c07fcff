// Tests loot boxes and the soldier's clothes on their screens.
#include "engine/animation/Animator.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/looks/SoldierSlotLoader.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Soldiers.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/equipment/Weapons.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/menus/soldier/LootBoxPage.h"
#include "game/menus/soldier/MySoldiersPage.h"
#include "game/menus/store/StorePage.h"
#include "game/presentation/menus/MenuAnimators.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using Preview = MenuObjectPreview;

namespace {

// Dereferences the instance unchecked, so it may be called only once the menu is open. Own() needs
// a player in the profile in the same way.
GameMainMenu& Menu() { return *GameMainMenu::instance(); }
UserData& Own() { return *SaveGame::profile().player(); }
uint32_t Cash() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash); }
// Being on the start page is not enough, it must also be at rest there. This makes the function
// usable as the condition of a wait before the next tap.
bool IsHome() { return Menu().isAtRestOn(Menu().startPage.get()); }

// Picks what the tests count as possible contents of a box. Entries with localId 0, items for the
// AI and items with a price in some currency are dropped, so GiveEach and PartsOwned work on the
// same set.
std::vector<MultipartEntity*> Loot() {
    std::vector<MultipartEntity*> items = GameDatabase::instance()->object().FindAllBelow<MultipartEntity>();
    std::erase_if(items, [](const MultipartEntity* item) {
        return item->localId == 0 || item->onlyUseByAI || item->currency != CurrencyType::None;
    });
    return items;
}

// Gives so many spare parts of each item, so that it doesn't matter which one a box contains. Below 0, so many parts
// are missing.
void GiveEach(int duplicates) {
    // The count is set, not raised, so a second call replaces the first. An item of 6 parts has 5
    // after GiveEach(-1) and 9 after GiveEach(3).
    for (MultipartEntity* item : Loot()) item->setCount(item->parts() + duplicates);
}

// Sums over the same items that GiveEach changes, so the difference between two calls is the
// number of parts won, whichever items they belong to.
int PartsOwned() {
    int parts = 0;
    for (const MultipartEntity* item : Loot()) parts += item->count();
    return parts;
}

using Ids = std::vector<uint8_t>;

// The ids of the models on a figure: helmet, glasses and accessories.
std::array<Ids, 3> WornBy(const Object& figure) {
    // The figure must carry all three loaders, as the results of the searches are dereferenced
    // unchecked. The order of the lists matters to whoever compares the array as a whole.
    return {figure.FindBelow<HelmetLoader>()->LoadedObjectsIds(), figure.FindBelow<GlassesLoader>()->LoadedObjectsIds(),
            figure.FindBelow<AccessoryLoader>()->LoadedObjectsIds()};
}

// Adds the steps shared by the tours and the tests, which differ in their base. As Base depends on
// the template parameter, its members `game` and `player` are found by their bare names only
// thanks to the using declarations.
template <class Base>
class Dressing : public Base {
protected:
    using Base::game;
    using Base::player;

    // Prepares the profile first and opens the menu on it. A test that must set something between
    // these two steps calls them itself.
    void Open(const Veteran& veteran = {}) {
        game.Prepare(veteran);
        game.OpenMenu();
    }
    // The text serves both as the condition and as the description of what was waited for.
    void WaitToSee(const std::string& what) {
        player.WaitUntil([&] { return player.Sees(what); }, what);
    }
    void GoHome() {
        player.Tap("Back");
        player.WaitUntil(IsHome, "the main page is back");
        player.Wait(0.5);
    }

    // `from`, `to` and `height` are parts of the screen's size.
    void Stroke(float from, float to, float height) {
        // Height counts from the lower edge: 0.25 lies in the lower half, where a box opens. On a
        // screen 1000 wide, a stroke from 0.4 to 0.6 runs from x = 400 to x = 600.
        const Vector2 screen = Display::area().size();
        player.Swipe(Vector2(from * screen.x, height * screen.y), Vector2(to * screen.x, height * screen.y));
    }
    void WaitForBox() {
        WaitToSee("Swipe prompt");
        // The prompt alone is not taken as the sign that the box can be opened; the swipe comes
        // 0.7 seconds later.
        player.Wait(0.7);
    }
    // Needs a box on the page or one on its way there. It returns as soon as the prize is
    // announced, which may be before "Next" or "Continue" can be tapped.
    void OpenBox() {
        WaitForBox();
        Stroke(0.4f, 0.6f, 0.25f);
        WaitToSee("Won");
    }
};

using SoldierTour = Dressing<GameTour>;
using LootBoxes = Dressing<GameTest>;
using SoldiersPage = Dressing<GameTest>;
TOUR(SoldierTour);

} // namespace

TEST_P(SoldierTour, OpensLootBoxes) {
    game.Prepare({.rank = 12});
    // One rewarded and 14 bought boxes make 15. They are set before the menu opens, so that its
    // first picture already shows them waiting.
    PrefsData::rewardLootBoxe = true;
    PrefsData::boughtLootBoxes = 14;
    SaveGame::profile().battleCounter = 9;
    game.OpenMenu();
    player.Look("Waiting boxes");
    player.Tap("LootBoxes");
    WaitForBox();
    player.Look("Box");
    Stroke(0.4f, 0.6f, 0.25f);
    player.Wait(0.7);
    player.Look("Opening");

    // Runs twice, once with a part missing from each item and once with two to spare, so the next
    // box must show the picture wanted whatever it contains.
    for (const auto& [duplicates, look] : {std::pair(-1, "Complete"), std::pair(2, "Duplicate")}) {
        WaitToSee("Next");
        if (duplicates < 0) player.Look("Part");
        // Must come before the tap on "Next", because the box opened after it is judged by these
        // counts. With -1 the won part completes its item, with 2 it is a duplicate.
        GiveEach(duplicates);
        player.Tap("Next");
        OpenBox();
        player.Look(look);
    }
    // Items with odd ids are complete and those with even ids have no parts, so opening the rest
    // together can bring duplicates as well as new parts.
    for (MultipartEntity* item : Loot()) item->setCount(item->localId % 2 ? item->parts() : 0);
    player.Tap("Open all");
    player.Wait(0.7);
    player.Look("All");
    player.Tap("Continue");
}

TEST_P(SoldierTour, DressesHisSoldier) {
    Open({.rank = 12, .cash = 24'860, .gold = 385});
    // Spreads the items over three states by id: 4 is complete (4 % 3 = 1), 5 has two parts and 6
    // has none. The pages then show finished, begun and untouched items side by side.
    for (MultipartEntity* item : Loot()) item->setCount(item->localId % 3 == 1 ? item->parts() : item->localId % 3);
    player.Tap("Soldiers");
    player.Look("Soldiers");
    player.Tap("Dervoli");
    player.Look("Locked soldier");
    player.Tap("Helmets");
    player.Wait(0.5);
    player.Look("Hair");
    player.Tap("Helmet01");
    player.Look("Helmet");
    player.Tap("Equip");
    player.Tap("Helmet10");
    player.Look("Sold helmet");
    player.Tap("Glasses");
    player.Tap("Glasses01");
    player.Tap("Equip");
    player.Look("Glasses");
    player.Tap("Accessories");
    player.Tap("Keffiyeh01");
    player.Look("Accessory");
    GoHome();
    player.Look("Dressed");
}

TEST_P(SoldierTour, HoldsEveryWeapon) {
    Open({.rank = 12});
    player.Tap("Soldiers");
    player.Wait(0.5);
    for (const char* tab : {"Characters", "Helmets"}) { // the whole soldier, and from near
        player.Tap(tab);
        for (const Ref<WeaponEntity>& weapon : *Weapons::instance()->GetClass(WeaponClassType::Primary)) {
            Own().primaryWeapon = weapon->weaponId;
            // The path must be kept before it is emptied, or there would be nothing to return to.
            // Emptying it and setting it again has the figure built anew, now with the weapon just
            // written to the player's data.
            const std::string soldier = Preview::instance()->path();
            Preview::instance()->SetPath("");
            player.Wait(0.1);
            Preview::instance()->SetPath(soldier);
            player.Wait(0.6);
            player.Check(weapon->object().name);
        }
    }
}

// ---- Loot boxes ----

TEST_F(LootBoxes, OpenInTheirOrderAndHoldThePlayerUntilTheLast) {
    // One box of each kind waits, and the page must offer them as rewarded, VIP, bought. The back
    // button is pressed before and after each opening, and neither press may lead away from the
    // page.
    Open();
    PrefsData::rewardLootBoxe = true;
    PrefsData::vipLootBoxe = true;
    PrefsData::boughtLootBoxes = 1;
    player.Tap("LootBoxes");

    int opened = 0;
    for (const std::string& title : {Texts::LBRewarded(), Texts::VIPLBRewarded(), Texts::BoughtLootbox()}) {
        WaitForBox();
        EXPECT_TRUE(player.Sees(title));
        player.PressBack();
        OpenBox();
        player.PressBack();
        // Raises `opened` while comparing, so the lines below already count this box: after the
        // first one they expect "1 / 3".
        EXPECT_EQ(PartsOwned(), ++opened);
        EXPECT_EQ(player.Read("Counter"), std::to_string(opened) + " / 3");
        if (opened == 3) break;

        // Taps as early as possible, and twice: when the first box closes, this must not unlock the page under the next
        // one.
        WaitToSee("Next");
        // The place is kept because the second tap must hit the same point even if the button has
        // gone by then. Find has a value here, as "Next" was just waited for.
        const Vector2 next = *player.Find("Next");
        player.TapAt(next);
        player.TapAt(next);
        // The box on the page no longer counts as left. After the first of three boxes the second
        // is already on the page, which leaves 2 - 1 = 1.
        EXPECT_EQ(LootBoxPage::lootboxLeft(), 2 - opened);
    }
    player.Tap("Continue");
    player.WaitUntil(IsHome, "the main page is back");
    EXPECT_TRUE(player.Sees("Top bar"));
    EXPECT_EQ(LootBoxPage::lootboxLeft(), 0);
}

TEST_F(LootBoxes, OnlyASwipeToTheRightInTheLowerHalfOpensOneAndADialogLosesNone) {
    Open();
    Menu().AddLootBoxes(2);
    WaitForBox();
    // Three strokes that must open nothing: one to the left, one in the upper half, and one that
    // is right in direction and height but made while a dialog is open.
    Stroke(0.6f, 0.4f, 0.25f);
    Stroke(0.4f, 0.6f, 0.75f);
    Menu().ShowInfo("Notice", "Something");
    player.Wait(0.5);
    Stroke(0.05f, 0.25f, 0.1f);
    player.PressBack();
    player.Wait(2);
    EXPECT_EQ(PartsOwned(), 0);
    // Two boxes were added and one lies on the page, so one is left. A box lost to the dialog
    // would make this 0.
    EXPECT_EQ(LootBoxPage::lootboxLeft(), 1);

    OpenBox();
    EXPECT_EQ(PartsOwned(), 1);
}

TEST_F(LootBoxes, OneTapTooManyOnContinueBuysNoOthers) {
    Open({.gold = 500});
    player.Tap("Store");
    player.Tap("Tab panel/LootBoxes");
    player.Tap("LootBoxes1/Buy");
    const auto gold = [] { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold); };
    // Read after the purchase, so that a further one would show as a difference. One box costs 15,
    // so the 500 would pay for many more.
    const uint32_t left = gold();
    OpenBox();
    // Goes on frame by frame until "Continue" can be tapped, so it works whether the purchase
    // brought a single box or several.
    while (!player.CanTap("Continue")) {
        if (player.CanTap("Open all")) player.Tap("Open all");
        player.Frame();
    }
    // The point is kept because the later taps are meant for whatever appears under it. Four taps
    // 0.35 seconds apart reach past the closing of the page into the store.
    const Vector2 point = player.Find("No more/Continue").value();
    for (int tap = 0; tap < 4; ++tap) {
        player.TapAt(point);
        player.Wait(0.35);
    }
    EXPECT_TRUE(player.Sees("Store page"));
    EXPECT_EQ(gold(), left);
}

TEST_F(LootBoxes, DuplicatesPayWhatIsShownOneByOneAndAllAtOnce) {
    Open();
    GiveEach(3);
    // 61 boxes: one is opened by hand and the other 60 together.
    Menu().AddLootBoxes(61);
    OpenBox();
    // The pay follows the number of spares after the win: 3 spares and the won one make 4, so
    // 4,000.
    EXPECT_EQ(Cash(), 4'000);
    EXPECT_TRUE(player.Sees("+4,000"));

    GiveEach(9);
    const int before = PartsOwned();
    player.Tap("Open all");
    // Asks a second time right after the tap. The 60 boxes must still be opened and paid just
    // once, as the next checks show.
    Menu().lootBoxes->OpenAll();
    player.Wait(1);
    EXPECT_EQ(PartsOwned(), before + 60);
    // With 9 spares each win is at least the tenth and pays 10,000, also when the same item is won
    // repeatedly. The sum is 4,000 + 600,000 = 604,000.
    EXPECT_EQ(Cash(), 4'000 + 60 * 10'000);
    EXPECT_EQ(LootBoxPage::lootboxLeft(), 0);

    const std::vector<LootBoxItem*> rows = World::Current().FindAll<LootBoxItem>();
    ASSERT_FALSE(rows.empty());
    for (const LootBoxItem* row : rows) {
        // Takes off the 9 spares given before, which leaves what this item won. With 11 duplicates
        // that is 2, shown as "+2" and "+20,000".
        const int won = row->data->entity->duplicateCount() - 9;
        EXPECT_EQ(row->plus->text(), "+" + std::to_string(won));
        EXPECT_EQ(row->score->text(), "+" + std::to_string(won * 10) + ",000");
    }
    // The name of the row stands before the button's name, since other rows may have an "Equip" of
    // their own.
    player.Tap(rows[0]->object().name + "/Equip");
    EXPECT_TRUE(rows[0]->data->entity->isEquipped());
    EXPECT_FALSE(rows[0]->equipButton->active());
}

TEST_F(LootBoxes, WithoutAnyTheWayLeadsToTheStoreWhichSellsOneForOneDoubleTap) {
    Open({.gold = 40});
    player.Tap("LootBoxes");
    player.Wait(0.5);
    // Both taps go to one point, found beforehand. The 40 gold would pay for two boxes at 15, so
    // 25 left proves a single sale, while 10 would mean two.
    const Vector2 buy = *player.Find("LootBoxes1/Buy");
    player.TapAt(buy);
    player.TapAt(buy);
    OpenBox();
    player.Tap("Continue");
    player.WaitUntil([] { return Menu().isAtRestOn(Menu().store.get()); }, "the store is back");
    EXPECT_EQ(GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold), 25);
    EXPECT_EQ(PartsOwned(), 1);
    player.Wait(0.5);
    GoHome();
}

TEST_F(LootBoxes, AGameKilledAtOnceHasKeptThePriceAndThePart) {
    const auto gold = [] { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold); };
    game.InAnEarlierRun(
        [this] {
            Open({.gold = 40});
            player.Tap("LootBoxes");
            player.Wait(0.5);
            player.Tap("LootBoxes1/Buy");
            player.Tap("LootBoxes1/Buy");
            player.Wait(5);
        },
        [&] { return GameDatabase::instance() && gold() == 25; });
    game.InAnEarlierRun(
        [this] {
            game.OpenMenu();
            Menu().AddLootBoxes(2);
            OpenBox();
            player.Wait(5);
        },
        [] { return GameDatabase::instance() && PartsOwned() == 1; });
    // A third start, which knows only what the two earlier runs have stored.
    game.OpenMenu();
    EXPECT_EQ(gold(), 25);
    EXPECT_EQ(PartsOwned(), 1);
}

TEST_F(LootBoxes, AnEmptyPageTakesNoneAndAWatchedVideoBringsOne) {
    Open();
    SaveGame::profile().battleCounter = 9;
    Menu().lootBoxes->Show();
    // Showing the page without a box must leave the number at 0 and not take it below.
    EXPECT_EQ(PrefsData::boughtLootBoxes(), 0);
    EXPECT_EQ(player.Read("Next free box"), "Ranked battles to a free loot box: 3");

    Menu().lootBoxes->GrantForVideo();
    OpenBox();
    EXPECT_EQ(PartsOwned(), 1);
    EXPECT_EQ(player.Read("Counter"), "1 / 1");
}

TEST_F(LootBoxes, AfterAFaultThePageCanBeLeftWithTheOtherBoxes) {
    Open();
    // Taken away on purpose, so that opening the box runs into a null reference. The error must be
    // announced before the stroke, or it would count against the test.
    Menu().lootBoxes->subTitle = nullptr;
    Menu().AddLootBoxes(3);
    WaitForBox();
    player.ExpectError("LootboxPage null exception at part 2");
    // OpenBox is no use here, as it would wait for the announcement of a prize.
    Stroke(0.4f, 0.6f, 0.25f);
    player.Tap("Continue");
    player.WaitUntil(IsHome, "the main page is back");
    EXPECT_EQ(LootBoxPage::lootboxLeft(), 2);
}

// ---- The soldiers page ----

TEST_F(SoldiersPage, WhatLootBoxesBringIsWornInTheNextBattleAlsoAfterARestart) {
    game.InAnEarlierRun([&] {
        Open();
        // Each item lacks one part, so whatever the box holds completes its item and "Equip" is
        // offered.
        GiveEach(-1);
        Menu().AddLootBoxes(1);
        OpenBox();
        player.Tap("Equip");
        EXPECT_EQ(std::ranges::count_if(Loot(), &MultipartEntity::isEquipped), 1);
        player.Tap("Continue");

        GiveEach(0);
        player.Tap("Soldiers");
        player.Tap("Accessories");
        // Takes off the accessories first, so that the two chosen below are the only ones worn.
        // "Equip" is tapped only if wearing none isn't already the state.
        player.Tap("NoAccessory");
        if (!Accessories::instance()->GetItem(0)->isEquipped()) player.Tap("Equip");
        // The first pair fixes the type of the elements, and the bare braces after it are
        // converted to that type.
        for (const auto& [tab, item] : {std::pair("Characters", "Ozbelin"),
                                        {"Helmets", "Cap01"},
                                        {"Glasses", "Glasses02"},
                                        {"Accessories", "Keffiyeh01"},
                                        {"Accessories", "Radio01"}}) {
            player.Tap(tab);
            player.Tap(item);
            // The item won from the box may be one of these and already be worn. Then there is
            // nothing left to equip.
            if (!MySoldiersPage::SelectionOf(MySoldiersPage::instance()->tabs->selectedTab())->isEquipped()) {
                player.Tap("Equip");
            }
        }
        GoHome();
    });
    game.OpenMenu();
    player.patience = 60;
    game.TapBattle();
    player.WaitUntil([] { return ActorManager::mainPlayer() && BattleManager::battleEnable; }, "the fight is on");

    const Object& commander = ActorManager::mainPlayer()->object();
    EXPECT_EQ(Own().selectedCharacter(), 3);
    EXPECT_TRUE(commander.name.starts_with("Ozbelin")) << commander.name;
    // Cap01 has id 3, Glasses02 id 2, Keffiyeh01 and Radio01 ids 2 and 3. The lists are compared
    // with their order.
    EXPECT_EQ(WornBy(commander), (std::array{Ids{3}, Ids{2}, Ids{2, 3}}));
}

TEST_F(SoldiersPage, TryingOnChangesNothingAndOnlyAChangeIsUploaded) {
    Open();
    Helmets::instance()->GetItem(1)->setCount(2);
    Helmets::instance()->GetItem(4)->setCount(3);
    const uint8_t worn = Own().selectedHelmet();
    // Leaves time for uploads that follow from opening the menu, so that they are part of the
    // number noted next.
    player.Wait(3);
    const int uploads = game.CountOf("SavePlayerData");

    player.Tap("Soldiers");
    player.Tap("Helmets");
    player.Tap("Helmet01");
    EXPECT_EQ(Preview::helmet->loadedId(), 4);
    EXPECT_EQ(player.Read("Helmet01"), "3/6");
    EXPECT_FALSE(player.Sees("Equip"));
    player.Tap("Glasses");
    // Changing the tab drops the helmet that was only tried on and puts the worn one back.
    EXPECT_EQ(Preview::helmet->loadedId(), worn);
    player.Tap("Characters");
    player.Tap("Dervoli");
    GoHome();
    EXPECT_EQ(Preview::instance()->model(), nullptr);
    EXPECT_EQ(game.CountOf("SavePlayerData"), uploads);

    player.Tap("Soldiers");
    player.Tap("Helmets");
    // Dervoli was only looked at before, so the page must start again with the equipped soldier.
    EXPECT_EQ(Preview::instance()->path(), Soldiers::instance()->equippedCharacter().menuPath());
    player.Tap("Beanie01");
    player.Tap("Equip");
    WaitToSee("Equipped");
    GoHome();
    EXPECT_EQ(Own().selectedHelmet(), 1);
    EXPECT_EQ(game.CountOf("SavePlayerData"), uploads + 1);
    player.WaitUntil([] { return bool(Own().GetIcon(0)); }, "he has a new portrait");
}

TEST_F(SoldiersPage, ASecondTapTakesOffAnAccessoryThatIsOnlyTriedOn) {
    Open();
    GiveEach(0);
    // Accessory 2 is worn from the start, so it stays visible while others are tried on.
    Own().selectedAccessory2 = 2;
    player.Tap("Soldiers");
    player.Tap("Accessories");
    // What is shown after each tap. Cigarette01 (1) joins the worn 2 and goes at the second tap,
    // while tapping the worn Keffiyeh01 (2) changes nothing. Accessory5 stands alone, and Radio01
    // (3) then brings the 2 back beside it. "NoAccessory" drops what was tried on, and the worn
    // one goes only with "Equip".
    const struct {
        const char* tap;
        Ids shown;
    } steps[] = {{"Cigarette01", {1, 2}}, {"Cigarette01", {2}}, {"Keffiyeh01", {2}},  {"Keffiyeh01", {2}},
                 {"Accessory5", {5}},     {"Radio01", {2, 3}},  {"NoAccessory", {2}}, {"Equip", {}}};
    for (const auto& [tap, shown] : steps) {
        player.Tap(tap);
        EXPECT_EQ(Preview::accessory->LoadedObjectsIds(), shown) << tap;
    }
}

TEST_F(SoldiersPage, OpensOnAChosenItemAndSendsForWhatIsSoldToTheStore) {
    Open();
    auto& page = *Menu().object().FindBelow<MySoldiersPage>(true);
    // Chosen before the page is shown, since the test is about the tab and item it opens on.
    page.Select(*Helmets::instance()->GetItem(10));
    Menu().Show(&page);
    player.Wait(0.5);
    EXPECT_EQ(page.tabs->selectedTab(), MySoldiersPage::HelmetsTab);
    EXPECT_EQ(Preview::helmet->loadedId(), 10);
    EXPECT_EQ(player.Read("Equip"), Texts::Buy());

    player.Wait(1);
    // Taken only after the camera has had time to reach the close-up; it is the place compared
    // after the visit to the store.
    const Vector3 closeUp = Camera::Main()->place().position();
    player.Tap("Equip");
    player.Wait(0.5);
    EXPECT_EQ(Menu().topPage(), Menu().store.get());
    EXPECT_EQ(Menu().store->tabs->selectedTab(), StorePage::ValuePackTab);
    EXPECT_EQ(MenuObjectPreview::instance()->path(), ""); // the store doesn't hide what is behind it
    EXPECT_NE(Own().selectedHelmet(), 10);

    // Loot boxes move the camera. Afterwards it must be back where it was.
    Menu().AddLootBoxes(1);
    OpenBox();
    player.Tap("Continue");
    player.Wait(0.5);
    player.Tap("Back");
    player.Wait(1);
    EXPECT_LT((Camera::Main()->place().position() - closeUp).length(), 0.05f);
    EXPECT_EQ(Preview::helmet->loadedId(), 10);

    // A chosen soldier is the first that is seen, not the equipped one.
    player.Tap("Characters");
    player.Tap("MainChar05");
    // Kept now, because it is compared twice later: as soon as a soldier stands there and a second
    // afterwards, in case the equipped one should replace him late.
    const std::string chosen = MySoldiersPage::selectedSoldier()->menuPath();
    player.Tap("Equip");
    player.Wait(0.5);
    EXPECT_EQ(Preview::instance()->model(), nullptr);
    player.Tap("Back");
    player.WaitUntil([] { return Preview::instance()->model() != nullptr; }, "a soldier stands there again");
    EXPECT_EQ(Preview::instance()->path(), chosen);
    player.Wait(1);
    EXPECT_EQ(Preview::instance()->path(), chosen);
}

TEST_F(SoldiersPage, HairGoesThroughItsColoursWhileNoHelmetHidesIt) {
    Open();
    Own().selectedHelmet = 0;
    // The colour before the last one: the first tap goes on to 8 and the second starts again at 0.
    Own().hairColor = 7;
    player.Tap("Soldiers");
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("Stage/Hair"));
    player.Tap("Helmets");
    for (const int color : {8, 0}) {
        player.Tap("Stage/Hair");
        EXPECT_EQ(Own().hairColor(), color);
    }
    player.Tap("Beanie01");
    EXPECT_FALSE(player.Sees("Stage/Hair"));

    // The colours were changed twice by now. Leaving the page must send them in a single upload.
    const int uploads = game.CountOf("SavePlayerData");
    player.Tap("Back");
    player.Wait(1);
    EXPECT_EQ(game.CountOf("SavePlayerData"), uploads + 1);
}

TEST_F(SoldiersPage, FiguresKeepStillForTheCloseUp) {
    Open();
    player.Tap("Soldiers");
    player.Tap("Glasses");
    const Ref<MenuIdleAnimatorManager> idler = Preview::instance()->model()->Find<MenuIdleAnimatorManager>();
    Object& other = Object::Make("Poser");
    // The Animator is added and given the same controller as the soldier's before the component
    // that is to work with it.
    other.Add<Animator>().setController(idler->animator().controller());
    auto& poser = other.Add<FigureMenuIdleAnimatorManager>();

    player.Wait(0.25);
    // Eleven seconds without a gesture, checked once a second. An assertion ends the test at the
    // first movement, and -1 means that no gesture is chosen.
    for (int second = 0; second < 11; ++second) {
        ASSERT_TRUE(idler->ignore->value() && poser.ignore->value());
        ASSERT_EQ(idler->doSomething->value(), -1);
        player.Wait(1);
    }
    player.Tap("Characters");
    player.patience = 14;
    player.WaitUntil([&] { return !idler->ignore->value(); }, "he does something again");
    player.WaitUntil([&] { return !poser.ignore->value(); }, "the other makes his gesture");
}

} // namespace Olvex::Testing
