// Tests the page on which weapons are bought, equipped and upgraded.
#include "game/database/equipment/Weapons.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/text/Format.h"
#include "framework/ui/pages/Dialog.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/database/GameDatabase.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/menus/store/StorePage.h"
#include "game/menus/weapons/MyWeaponsPage.h"
#include "game/menus/weapons/WeaponActions.h"
#include "game/menus/weapons/WeaponLists.h"
#include "game/menus/weapons/WeaponValues.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Colors.h"
#include "game/widgets/texts/TextFormat.h"
#include "tests/player/Fighter.h"
#include "tests/player/Sight.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
namespace Format = Framework::Format;

namespace {

// Cash and gold start out equal, so a test can tell from either balance whether anything was
// spent. With both at 90,000, for instance, a sum of 180,000 means that neither was touched.
constexpr uint32_t Plenty = 90'000;
const Veteran Rich{.rank = 14, .cash = Plenty, .gold = Plenty};

// These helpers look their object up at every call instead of keeping it, so a test can use them
// before and after the menu changes and gets the present value each time.
GameMainMenu& Menu() { return *GameMainMenu::instance(); }
uint32_t Cash() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash); }
uint32_t Gold() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold); }
std::string Selected() { return Ref(MyWeaponsPage::selectedWeapon())->object().name; }
const MyWeaponState& Values() { return *Ref(World::Current().Find<MyWeaponState>()); }

// Searches the list by object name. The result is dereferenced twice, first the iterator and then
// the Ref, so the name must be that of a weapon in the list.
WeaponEntity& The(std::string_view name) {
    const auto nameOf = [](const Ref<WeaponEntity>& weapon) { return weapon->object().name; };
    return **std::ranges::find(*Game::Weapons::instance(), name, nameOf);
}

// Writes the level straight into the database, under the id of the upgrade and not of the weapon.
// Nothing is paid and no upgrade task is started, so a page that is already open has to select the
// weapon afterwards to show it.
void SetLevel(WeaponEntity& weapon, int level) {
    GameDatabase::instance()->SetUpgradeLevel(weapon.upgrade().id, level);
}

// The price in gold follows from the time that is left, so it has to be read right before the tap
// that pays it. An upgrade must be running, as the task is dereferenced unchecked.
uint32_t PriceOfNotWaiting() {
    const float left = WeaponEntity::GetActiveUpgradeTask()->timeLeftToComplete();
    return static_cast<uint32_t>(GameDatabase::instance()->TimeToGolds(left));
}

// Adds the ways of the weapons page to either base, so that the picture tours and the plain tests
// share them. The members game and player come from the template parameter, which is why they are
// reached through this->. A test calls Open first; it prepares the player before the menu opens,
// and the other helpers expect the menu to be there.
template <class Base>
class AtTheWeapons : public Base {
protected:
    void Open(const Veteran& veteran = Rich) {
        this->game.Prepare(veteran);
        this->game.OpenMenu();
        Enter();
    }
    void Enter() { TapAndRest("Weapons"); }
    void Reenter() {
        TapAndRest("Back");
        Enter();
    }
    // The wait lets the page finish its slide, so the next look or tap meets a page at rest. Tests
    // that need a tap in the middle of a slide call player.Tap directly.
    void TapAndRest(std::string_view control) {
        this->player.Tap(control);
        this->player.Wait(1.1);
    }
    // The point is taken before the first tap, because the control may have moved or gone by the
    // second. The second tap therefore hits whatever lies there by then, which is how the tests
    // show that a double tap pays only once.
    void TapTwice(std::string_view control) {
        const Vector2 point = this->player.Find(control).value();
        this->player.Tap(control);
        this->player.TapAt(point);
        this->player.Wait(1.1);
    }
    // Sleeps one second longer than the upgrade needs, so rounding can't leave it unfinished, then
    // gives the page time to show it. This only makes the upgrade due; the player still has to
    // activate it.
    void WaitOutTheUpgrade() {
        this->game.Sleep(WeaponEntity::GetActiveUpgradeTask()->timeLeftToComplete() + 1);
        this->player.Wait(1.5);
    }
    // Checks which dialog is on top before it taps, so that a "No" in some other dialog can't pass
    // for a declined store.
    void DeclineTheStore() {
        EXPECT_EQ(Menu().topDialog(), Menu().askSmall.get());
        TapAndRest("No");
    }
    bool Offers(std::string_view state) const { return this->player.Sees(state); }
};

using WeaponsTour = AtTheWeapons<GameTour>;
using WeaponsPage = AtTheWeapons<GameTest>;
TOUR(WeaponsTour);

} // namespace

TEST_P(WeaponsTour, ShowsEveryStateOfAWeapon) {
    Open();
    player.Tap("G3");
    player.Look("For sale");
    TapAndRest("Buy");
    // The upgrade of the G3 that starts here serves the rest of the tour: it is the one that keeps
    // the special weapon waiting, and the one that is due at the end.
    TapAndRest("Upgrade");
    player.Look("Upgrading");
    player.Tap("M4");
    player.Look("In a pack");
    player.Tap("Tab panel/Special");
    player.Tap("Upgrade");
    player.Look("Another is upgrading");
    player.Tap("Wait");
    // The time runs out while another tab is open and nobody activates the upgrade, so the G3 is
    // still due when the tour returns to it.
    WaitOutTheUpgrade();
    player.Tap("Tab panel/Explosive");
    player.Tap("Grenade3");
    player.Look("Locked");
    player.Tap("Tab panel/Handgun");
    player.Look("Handgun");
    player.Tap("Tab panel/Primary");
    player.Tap("G3");
    player.Look("Due");
}

TEST_P(WeaponsTour, EveryWeapon) {
    Open();
    for (const Ref<WeaponEntity>& weapon : *Game::Weapons::instance()) {
        // The weapon is selected in code, without a tap, so the loop needs to know neither its tab
        // nor its place in the list.
        MyWeaponsPage::setSelectedWeapon(weapon.get());
        player.Wait(0.1);
        player.Check(weapon->object().name);
    }
}

// ---- Buying, equipping and upgrading ----

TEST_F(WeaponsPage, TheNextBattleHasTheWeaponThatWasBoughtEquippedAndUpgradedEachPaidOnce) {
    Open();
    // A call of this name is made to fail, so all that follows must hold without it.
    game.Fail("SavePlayerData");
    WeaponEntity& rifle = The("G3");
    TapAndRest("G3");
    EXPECT_EQ(player.Read("Buy/Price"), Format::Convert(rifle.buyPrice.count));
    TapTwice("Buy");
    // The second tap must not buy again: with a price P the cash is 90,000 - P, not 90,000 - 2P.
    EXPECT_EQ(rifle.count(), 1);
    EXPECT_EQ(Cash(), Plenty - rifle.buyPrice.count);
    EXPECT_FALSE(rifle.isEquipped());

    TapTwice("Equip");
    EXPECT_TRUE(Offers("Carried") && Offers("G3/Equipped"));
    // The Ak47 held the place until now, so equipping the G3 must also take the mark from it.
    EXPECT_FALSE(Offers("Equip") || Offers("Ak47/Equipped"));

    // The price is read before the tap, while it is still that of the first level.
    const uint32_t cashLeft = Cash() - rifle.upgrade().price().count;
    TapTwice("Upgrade");
    EXPECT_EQ(Cash(), cashLeft);
    // Full gold shows that the second tap on "Upgrade" did not go through to "Deliver now", which
    // appears in the same place. The level is still 0, because the cash only starts the upgrade.
    EXPECT_EQ(Gold(), Plenty);
    EXPECT_EQ(rifle.currentLevel(), 0);

    const uint32_t goldLeft = Gold() - PriceOfNotWaiting();
    // Makes sure that not waiting has a price at all; with a price of 0 the check after the tap
    // would prove nothing.
    ASSERT_LT(goldLeft, Plenty);
    TapTwice("Deliver now");
    EXPECT_EQ(Gold(), goldLeft);
    EXPECT_EQ(Cash(), cashLeft);
    EXPECT_EQ(player.Read("Next level"), "2");

    player.Tap("Back");
    game.TapBattle();
    // A battle takes longer to begin than a page to open, so the waits get more patience.
    player.patience = 90;
    Fighter(player).WaitForBattle();
    const GameWeapon& carried = *Ref(GameActorManager::player()->inventory()->GetWeapon(WeaponClassType::Primary));
    // Compares addresses: the battle must use the very entity that was upgraded, not one that
    // merely looks the same.
    EXPECT_EQ(carried.entity.get(), &rifle);
    EXPECT_EQ(carried.info().level, 1);
}

// "Deliver now" comes in under the finger after half a second.
TEST_F(WeaponsPage, ASteadyBeatOnThePriceOfAnUpgradeBuysLevelAfterLevelAndADoubleTapNoMoreThanThat) {
    Open();
    TapAndRest("Ak47");
    const auto& panel = *Ref(Menu().object().FindBelow<MyWeaponUpgradeState>());
    // One fixed point serves all taps of this test, as a finger that stays where it is. "Upgrade"
    // and "Deliver now" come under it in turn.
    const Vector2 point = AreaOf(panel.upgradePrice->object()).center();
    // The second tap follows 0.55 seconds after the first, just when "Deliver now" has come in. It
    // must not pay: cash has been spent, gold has not.
    for (const double pause : {0.55, 2.0}) {
        player.TapAt(point);
        player.Wait(pause);
    }
    EXPECT_LT(Cash(), Plenty);
    EXPECT_EQ(Gold(), Plenty);

    // A level takes two taps, one for the cash and one for the gold. The first upgrade is already
    // running, so fifteen taps could deliver eight levels at most; six are expected, as some taps
    // are held up.
    for (int tap = 0; tap < 15; ++tap) {
        player.TapAt(point);
        player.Wait(0.56);
    }
    EXPECT_EQ(The("Ak47").currentLevel(), 6); // only his first price has held him up
}

TEST_F(WeaponsPage, WithTooLittleMoneyTheStoreIsOfferedAndThePageStaysOnItsWeapon) {
    // Without cash and gold in the braces the player starts with none, so each price is too high
    // for him.
    Open({.rank = 14});
    TapAndRest("G3");
    TapAndRest("Tab panel/Handgun");
    TapAndRest("Tab panel/Primary"); // G3 was selected here before, so the page still remembers the handguns' tab
    TapTwice("Buy");
    DeclineTheStore();
    EXPECT_FALSE(The("G3").isBought());
    EXPECT_EQ(Selected(), "G3");

    TapAndRest("Buy");
    TapAndRest("Yes");
    EXPECT_TRUE(Menu().isAtRestOn(Menu().store.get()));
    EXPECT_EQ(MenuObjectPreview::instance()->path(), ""); // the store doesn't hide what is behind it
    TapAndRest("Back");
    EXPECT_EQ(MenuObjectPreview::instance()->path(), The("G3").menuPath());

    TapAndRest("Ak47");
    // The place is kept to show that neither the double tap nor the declined dialog scrolls the
    // list.
    const auto place = player.Find("Ak47");
    TapTwice("Upgrade");
    DeclineTheStore();
    EXPECT_EQ(player.Find("Ak47"), place) << "the list stays where it is";
    EXPECT_FALSE(WeaponEntity::GetActiveUpgradeTask());

    // The cash is exactly one price: enough to start the upgrade, with no gold to shorten it. So
    // "Upgrade" works and "Deliver now" leads to the store dialog.
    GameDatabase::instance()->SetCurrencyCount(CurrencyType::Cash, The("Ak47").upgrade().price().count);
    TapAndRest("Upgrade");
    TapTwice("Deliver now");
    DeclineTheStore();
    // Level 0 and empty balances together mean that the cash was taken for the start and that
    // declining delivered nothing.
    EXPECT_EQ(The("Ak47").currentLevel(), 0);
    EXPECT_EQ(Cash() + Gold(), 0u);
}

TEST_F(WeaponsPage, AWeaponOfAValuePackLeadsToThePacksAndALockedOneShowsOnlyItsRank) {
    Open();
    TapAndRest("Rifle5");
    // The rank needed is 20 and the player has 14, so the weapon stays locked however much money
    // he has.
    EXPECT_EQ(player.Read("Rifle5/Offer"), TextFormat::GetRank(20));
    EXPECT_TRUE(Offers("Locked") && Offers("Rifle5/Lock") && Offers("Buy to upgrade"));
    EXPECT_FALSE(Offers("For sale") || Offers("Upgradable"));

    TapAndRest("M4");
    EXPECT_TRUE(Offers("In a pack"));
    // For a weapon of a pack "Buy" spends nothing; it opens the store on the tab of the packs, and
    // the balances stay at 2 * 90,000.
    TapAndRest("Buy");
    EXPECT_TRUE(Menu().isAtRestOn(Menu().store.get()));
    EXPECT_EQ(Menu().store->tabs->selectedTab(), StorePage::ValuePackTab);
    EXPECT_FALSE(The("M4").isBought());
    EXPECT_EQ(Cash() + Gold(), 2 * Plenty);
}

TEST_F(WeaponsPage, TheFirstGrenadeIsCarriedAsSoonAsItIsBought) {
    Open();
    TapAndRest("Tab panel/Explosive");
    ASSERT_EQ(Selected(), "Grenade1");
    // The count is cleared behind the page's back, so the page has to be left and entered again
    // before it offers the grenade for sale.
    The("Grenade1").setCount(0);
    Reenter();
    TapAndRest("Buy");
    EXPECT_TRUE(Offers("Carried") && Offers("Upgradable"));
    EXPECT_FALSE(Offers("Equip"));
}

TEST_F(WeaponsPage, WhileOneUpgradeRunsAllElseWaitsUntilItIsPaidOffOrActivated) {
    Open();
    TapAndRest("Ak47");
    TapAndRest("Upgrade");
    // Noted after the upgrade of the Ak47 was paid, so any later difference could only come from
    // the G3.
    const uint32_t cash = Cash();
    TapAndRest("G3");
    TapAndRest("Buy");
    // "Wait" closes the dialog, and the running upgrade must go on untouched.
    TapAndRest("Wait");
    EXPECT_TRUE(WeaponEntity::GetActiveUpgradeTask());

    TapAndRest("Buy");
    // Paying off the Ak47 costs gold and frees the way, but the G3 is not bought along with it,
    // not even by the second tap.
    TapTwice("Upgrade in progress/Deliver");
    EXPECT_EQ(The("Ak47").currentLevel(), 1);
    EXPECT_LT(Gold(), Plenty);
    EXPECT_EQ(Cash(), cash) << "what he wanted is not bought for him";

    const uint32_t gold = Gold();
    TapAndRest("Ak47");
    TapAndRest("Upgrade");
    // He leaves the tab, so the upgrade of the Ak47 runs out while another weapon is shown. His
    // next "Upgrade" then meets a dialog that offers to activate the finished one, which costs no
    // gold.
    TapAndRest("Tab panel/Special");
    WaitOutTheUpgrade();
    TapAndRest("Upgrade");
    TapAndRest("Upgrade in progress/Activate");
    EXPECT_EQ(The("Ak47").currentLevel(), 2);
    EXPECT_EQ(Gold(), gold);
    // No task runs now, so the upgrade he asked for on the other tab was not started for him
    // either.
    EXPECT_FALSE(WeaponEntity::GetActiveUpgradeTask());
}

TEST_F(WeaponsPage, AfterTheLastLevelNoUpgradeIsOffered) {
    Open();
    // The two weapons finish their last level in different ways: the Springfield is paid off in
    // gold, the PM is waited for and activated. The first element names std::pair to give the list
    // its type, so the second can do with bare braces.
    for (const auto& [tab, name] : {std::pair{"Special", "Springfield"}, {"Handgun", "PM"}}) {
        WeaponEntity& weapon = The(name);
        // One level below the last leaves exactly one upgrade to buy. It is set before the tab is
        // tapped, so the page opens on the new level.
        SetLevel(weapon, weapon.upgrade().levelCount() - 1);
        TapAndRest(std::string("Tab panel/") + tab);
        TapAndRest("Upgrade");
        const bool waits = weapon.type == WeaponType::Handgun;
        if (waits) WaitOutTheUpgrade();
        TapTwice(waits ? "Due/Activate" : "Deliver now");
        EXPECT_FALSE(weapon.upgrade().canLevelUp()) << name;
        EXPECT_FALSE(Offers("Upgradable") || Offers("Running") || Offers("Due")) << name;
        EXPECT_EQ(Values().attack->plus->text(), "");
        EXPECT_EQ(player.Read("Inside/Power/Plus"), "0");
    }
}

TEST_F(WeaponsPage, AnotherWeaponInTheMiddleOfASlideShowsItsOwnStatesAtOnce) {
    Open();
    TapAndRest("G3");
    // The place is looked up before "Buy", so nothing delays the second tap and it falls into the
    // slide that the purchase starts.
    const Vector2 ownRifle = player.Find("Ak47").value();
    player.Tap("Buy");
    player.TapAt(ownRifle);
    // Looks once at once and once a second later, since the end of the interrupted slide could
    // still bring back a state of the G3. The wait stands in the loop's step and so follows each
    // look.
    for (int looks = 0; looks < 2; ++looks, player.Wait(1)) {
        EXPECT_TRUE(Offers("Carried"));
        EXPECT_FALSE(Offers("For sale") || Offers("Owned"));
    }
}

// ---- Where it opens ----

TEST_F(WeaponsPage, EachTabOpensOnItsLastWeaponAlsoAfterARestart) {
    game.InAnEarlierRun([&] {
        Open();
        TapAndRest("MP5");
        TapAndRest("Tab panel/Special");
        TapAndRest("Shotgun5");
        // Written out by hand, so that the next run finds the selection of both tabs.
        SaveGame::myInstance()->Save(false);
    });
    game.OpenMenu();
    Enter();
    EXPECT_EQ(Selected(), "Shotgun5");
    EXPECT_TRUE(player.Find("Shotgun5/Selected")) << "the list has scrolled to it";
    TapAndRest("Tab panel/Primary");
    EXPECT_EQ(Selected(), "MP5");
    EXPECT_EQ(PrefsData::preSelectedWPTab(), 1) << "nothing has changed since";

    TapAndRest("Back");
    EXPECT_EQ(MenuObjectPreview::instance()->path(), "");
    // Selects while the page is closed; on entering, this choice must win over the weapon that the
    // tab remembers.
    Menu().weapons->Select(&The("Dragonov"));
    Enter();
    EXPECT_EQ(Selected(), "Dragonov");
    World::Current().Find<MyWeaponsTab>()->Select(&The("G3"));
    EXPECT_EQ(Selected(), "Dragonov") << "no tab takes a weapon of another class";
}

TEST_F(WeaponsPage, AtFirstItOpensOnWhatIsNewAndBadgesCountWhatWasNotLookedAt) {
    Open({.rank = 8}); // rank 8 unlocks a shotgun, and rank 7 a sniper rifle
    EXPECT_EQ(Selected(), "Shotgun1");
    // Gives an empty text when the badge is hidden and also when no button has that name. That is
    // why the first checks ask for real numbers before the last one expects nothing.
    const auto badgeOf = [](const char* tab) {
        for (const auto* button : World::Current().FindAll<MyWeaponTabButton>()) {
            if (button->object().name == tab && button->notification->active()) return button->notificationText->text();
        }
        return std::string();
    };
    // The page opened on Shotgun1, which counts as looked at, so only the Dragonov is left. Once
    // that is tapped the badge goes.
    EXPECT_EQ(badgeOf("Special"), "1");
    EXPECT_EQ(badgeOf("Primary"), "3");
    TapAndRest("Dragonov");
    EXPECT_EQ(badgeOf("Special"), "");
}

// ---- What it shows ----

TEST_F(WeaponsPage, ValuesAreSetAgainstTheEquippedWeapon) {
    Open();
    TapAndRest("Ak47");
    // The Ak47 is itself the equipped weapon, so there is nothing to compare: no marker is shown
    // and the colours are neutral.
    for (const auto& bar : {Values().attack, Values().magazine, Values().reload}) {
        EXPECT_FALSE(bar->position->object().active());
        EXPECT_EQ(bar->fill->color(), Colors::PlayerColor.normal);
        EXPECT_EQ(bar->value->color(), Color::White);
    }

    const WeaponEntity& gun = The("MG42"); // better than the present weapon in magazine size, but slower to reload
    TapAndRest("MG42");
    // The largest magazine of the class is the full width of the bar. The fill shows the selected
    // weapon and the marker the equipped one on the same scale, so the two can be compared by eye.
    const auto best = static_cast<float>(gun.weaponClass().maxMagazine());
    EXPECT_EQ(Values().magazine->value->color(), Colors::GreenText.normal);
    EXPECT_FLOAT_EQ(Values().magazine->fill->fillAmount(), static_cast<float>(gun.currentMagazine()) / best);
    EXPECT_FLOAT_EQ(Values().magazine->position->anchorMin().x,
                    static_cast<float>(The("Ak47").currentMagazine()) / best);
    EXPECT_EQ(Values().reload->fill->color(), Colors::RedText.normal);

    TapAndRest("Tab panel/Explosive");
    EXPECT_EQ(Values().magazine->title->text(), Texts::Ammo());
    TapAndRest("Tab panel/Handgun");
    EXPECT_TRUE(Offers("No magazine") && !Values().magazine->object().active());
}

TEST_F(WeaponsPage, ABarWordsWholeNumbersWithoutDecimals) {
    Open();
    struct Case {
        float value, min, max, plus;
        std::string shown;
    };
    // A min above the max means that less is better, so the best value is worded "min", as for 2.5
    // and 1.5. The value itself drops a needless decimal, 2.0 becoming "2", while the best one
    // keeps it, as in "min 2.0". A plus of 0 leaves its text empty.
    const Case cases[] = {{2.0f, 2.5f, 1.5f, -0.1f, "2 | min 1.5 | -0.1"},
                          {2.5f, 2.5f, 2.0f, 0, "2.5 | min 2.0 | "},
                          {1'200, 900, 4'500, 30, "1,200 | max 4,500 | +30"}};
    MyWeaponStateBar& bar = *Values().reload;
    for (const Case& each : cases) {
        bar.SetData({.title = "", .value = each.value, .min = each.min, .max = each.max, .plus = each.plus});
        EXPECT_EQ(bar.value->text() + " | " + bar.max->text() + " | " + bar.plus->text(), each.shown);
    }
}

TEST_F(WeaponsPage, AFullyUpgradedWeaponHasTheBestValuesThatItWasPromised) {
    Open();
    for (const Ref<WeaponEntity>& weapon : *Game::Weapons::instance()) {
        // The level is set before the weapon is selected, so the bars are filled with the values
        // of the last level.
        SetLevel(*weapon, weapon->upgrade().levelCount());
        MyWeaponsPage::setSelectedWeapon(weapon.get());
        for (const auto& bar : {Values().attack, Values().magazine, Values().reload}) {
            // A hidden bar, such as the magazine of a handgun, has nothing to compare.
            if (!bar->object().active()) continue;
            const std::string &value = bar->value->text(), &best = bar->max->text();
            // The space before the value stops a mere tail from matching: "0" is no match for "max
            // 30". The ".0" is needed because a whole value is worded "2" while the best one reads
            // "min 2.0".
            EXPECT_TRUE(best.ends_with(" " + value) || best.ends_with(" " + value + ".0"))
                << weapon->object().name << ": " << value << ", " << best;
        }
    }
}

TEST_F(WeaponsPage, EveryWeaponsModelFillsTheRoomBetweenThePanels) {
    Open();
    MenuObjectPreview& preview = *MenuObjectPreview::instance();
    // A turning model would be measured at a different angle each time, so it is stopped and set
    // straight first.
    preview.rotationEnable = false;
    preview.ResetRotation();
    for (const Ref<WeaponEntity>& weapon : *Game::Weapons::instance()) {
        MyWeaponsPage::setSelectedWeapon(weapon.get());
        player.Wait(0.06);
        ASSERT_TRUE(preview.model()) << Selected();
        // The box starts as a point at the model's own position and grows with every vertex, each
        // taken to world space by the part it belongs to.
        Box bounds(preview.model()->place().position(), {});
        for (const auto* part : preview.model()->FindAllBelow<MeshRenderer>()) {
            for (const Vector3& vertex : part->mesh()->vertices()) {
                bounds.Encapsulate(part->place().PointToWorld(vertex));
            }
        }
        // The depth is left out, so both corners lie in the plane through the middle of the box,
        // and the camera shows them at one scale.
        const Vector3 across(bounds.extents.x, bounds.extents.y, 0);
        const Vector3 low = Camera::Main()->ToViewport(bounds.center - across);
        const Vector3 high = Camera::Main()->ToViewport(bounds.center + across);
        // Viewport coordinates run from 0 to 1 across the screen, so the free room is 0.35 of its
        // width and 0.62 of its height.
        EXPECT_TRUE(low.x > 0.34f && high.x < 0.69f && low.y > 0.2f && high.y < 0.82f)
            << Selected() << ": " << low.x << " to " << high.x << ", " << low.y << " to " << high.y;
        // The longer side must take up more than 0.17 of the screen, or a tiny model would pass as
        // one that fits.
        EXPECT_GT(std::max(high.x - low.x, high.y - low.y), 0.17f) << Selected();
    }
}

} // namespace Olvex::Testing
