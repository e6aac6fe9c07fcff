// Tests the pages on which units are bought, trained and chosen.
#include "engine/canvas/text/Label.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/hud/units/UnitSpawnerHud.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/menus/units/ActiveUnitsDialog.h"
#include "game/menus/units/MyUnitsPage.h"
#include "game/menus/units/MyUnitsTab.h"
#include "game/menus/units/TrainUnitDialog.h"
#include "game/menus/units/UnitConfig.h"
#include "game/presentation/materials/UnitMaterial.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TextFormat.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using enum UnitNames;

namespace {

constexpr uint32_t Plenty = 5'000'000;

// Looked up at every call, so it is still right after a scene has been loaded again. A menu must
// be open, as the pointer is dereferenced unchecked.
GameMainMenu& Menu() { return *GameMainMenu::instance(); }
GameDatabase& Economy() { return *GameDatabase::instance(); }
UserData& Own() { return *SaveGame::profile().player(); }
UnitEntity& Unit(UnitNames id) { return *Units::instance()->GetUnit(id); }
// The same name is the last part of the unit's control path in the list and in the army dialog,
// which is why Select() and Choose() build their paths from it.
const std::string& NameOf(UnitNames id) { return Unit(id).object().name; }
int Cash() { return static_cast<int>(Economy().GetCurrencyCount(CurrencyType::Cash)); }
int Gold() { return static_cast<int>(Economy().GetCurrencyCount(CurrencyType::Gold)); }
// Asks for the page at rest and not just on top, so waiting for it also waits for a dialog or a
// change of page to be over.
bool IsOnThePage() { return Menu().isAtRestOn(Menu().units.get()); }

// Buys from the database directly, without the page. The army is validated once at the end, when
// all the units are owned; with an empty list that still happens.
void Give(std::initializer_list<UnitNames> ids) {
    for (const UnitNames id : ids) Economy().Buy(Unit(id).id);
    Units::instance()->ValidateActiveUnits();
}

// A template because units and their abilities both have an upgrade. The level is set at once,
// without price, task or waiting.
template <class Item>
void SetLevel(const Item& item, int level) {
    Economy().SetUpgradeLevel(item.upgrade().id, level);
}

// Drives the units page and its dialogs for the tours and the plain tests alike, which is why the
// base is a parameter. Open() brings up the page, and the other helpers tap on it by control path;
// the tests then compare the display with the units, the currencies and the save. Since player and
// game belong to a base that depends on the parameter, they are reached through this->.
template <class Base>
class OnTheUnitsPage : public Base {
protected:
    void Open(const Veteran& veteran, std::initializer_list<UnitNames> owned = {}) {
        this->game.Prepare(veteran);
        this->game.OpenMenu();
        // The units are given once the menu is open but before the page is entered, so the page
        // opens with them already owned.
        Give(owned);
        this->player.Tap("Units");
        this->player.Wait(0.5);
    }
    void Select(UnitNames id) { this->player.Tap("Unit list/" + NameOf(id)); }
    // Works as a switch: a tap takes a unit out of the army or puts it in. The dialog may refuse,
    // so tests check isEquipped() afterwards.
    void Choose(UnitNames id) { this->player.Tap("Active units dialog/" + NameOf(id)); }
    void Train(const std::string& what = "Level") {
        this->player.Tap("Training/Train");
        this->player.Tap(what + "/Start");
        this->player.Wait(1);
    }
    void TapTwice(const std::string& control) {
        this->player.Wait(0.6);
        // Found once and then tapped twice without a wait. After the first tap the control may
        // have gone or given way to another, and a second search would miss what a hasty double
        // tap really hits.
        const Vector2 point = this->player.Find(control).value();
        this->player.TapAt(point);
        this->player.TapAt(point);
    }
    void DeclineTheStore() {
        this->player.Tap("Small question/No");
        this->player.WaitUntil(IsOnThePage, "the question has gone");
    }
    // Only taps the button. The dialog stays open if the army breaks a rule, so the tests look at
    // what is shown next.
    void CloseArmy() {
        this->player.Tap("Active units dialog/Close");
        this->player.Wait(0.5);
    }
};

using UnitsTour = OnTheUnitsPage<GameTour>;
using UnitsPage = OnTheUnitsPage<GameTest>;
using ActiveUnits = OnTheUnitsPage<GameTest>;
TOUR(UnitsTour);

} // namespace

TEST_P(UnitsTour, BuyingAndTraining) {
    Open({.rank = 14, .cash = 248'600, .gold = 385});
    Select(RusherShotgun);
    player.Look("On offer");
    player.Tap("Buy");
    player.Tap("Training/Train");
    player.Look("Ability not active");
    player.Tap("Level/Start");
    player.Look("Training");

    UnitEntity& gunner = Unit(ShooterLMGSoldier);
    // Tier and levels are set directly, so the looks that follow need no long row of trainings.
    gunner.TierUp();
    SetLevel(gunner, 15);
    SetLevel(*gunner.ability(), 10);
    Select(ShooterLMGSoldier);
    // The training of the first unit is still running, so this tap brings up the question about it
    // before the dialog for this unit.
    player.Tap("Training/Train");
    player.Look("In progress");
    player.Tap("Deliver");
    player.Look("Page");
    player.Tap("Training/Train");
    player.Look("Promotions");
    player.PressBack(); // closes the dialog, not the page

    player.Tap("Active units");
    player.Look("Small army");
    CloseArmy();
    Select(DefenderArcher);
    player.Tap("Category info");
    player.Tap("Ability info");
    player.Look("Locked");
}

TEST_P(UnitsTour, AVeteransArmy) {
    Open({.rank = 55, .cash = Plenty, .hasArmy = true}, {ExplosiveTank, RusherFlamer});
    Select(ExplosiveTank);
    player.Look("Tank");
    player.Tap("Training/Train");
    player.Look("Train");
    player.Tap("Train dialog/Close");
    player.Tap("Active units");
    player.Tap("Covert slot");
    player.Look("Army");
}

TEST_P(UnitsTour, EveryUnit) {
    Open({.rank = 34, .cash = Plenty});
    // Goes through the catalogue itself, so a unit added to it is toured without a change here.
    for (const Ref<UnitEntity>& unit : *Units::instance()) {
        MyUnitsPage::setSelectedUnit(unit.get());
        player.Wait(0.1);
        player.Check(unit->object().name);
    }
}

// ---- Buying and training ----

TEST_F(UnitsPage, AUnitIsBoughtTrainedOverARestartPromotedChosenAndFights) {
    // Only what was saved in this block reaches the rest of the test, hence the wait at its end.
    // The unit is looked up again after the restart.
    game.InAnEarlierRun([&] {
        Open({.rank = 16, .cash = Plenty}, {RusherParatrooper, RusherShield});
        Select(RusherShotgun);
        player.Tap("Buy");
        SetLevel(Unit(RusherShotgun), 4);
        Train();
        player.Wait(4); // until the training is saved
    });
    player.clock.Advance(3'600);
    game.OpenMenu();
    UnitEntity& rusher = Unit(RusherShotgun);
    // The hour has ended the training, but the level rises from 4 to 5 only when the player
    // activates it.
    EXPECT_EQ(rusher.currentLevel(), 4);
    player.Tap("Units");
    player.Tap("Activate"); // the page opens with this unit
    EXPECT_EQ(rusher.currentLevel(), 5);

    const int cash = Cash();
    player.Tap("Training/Train");
    // The second tap falls where the next offer may appear. The tier must rise by one only, and
    // the unchanged cash shows that no training was started by accident.
    TapTwice("Level/Promote");
    EXPECT_EQ(rusher.tier(), 2);
    EXPECT_EQ(Cash(), cash);
    player.Tap("Train dialog/Close");
    player.Wait(0.5);
    const auto rows = Menu().units->tab->object().FindAllBelow<TierGroup>();
    const auto second = std::ranges::find(rows, TextFormat::GetTier(2), [](auto* row) { return row->name->text(); });
    ASSERT_NE(second, rows.end());
    // Screen y grows upwards, so a smaller value means that the unit is listed below the heading
    // of its new tier.
    EXPECT_LT(player.Find(NameOf(RusherShotgun)).value().y, (*second)->place().position().y);

    EXPECT_FALSE(rusher.isEquipped());
    player.Tap("Active units");
    // Both are rushers and the class has two places, both taken, so one has to leave before the
    // other can enter.
    Choose(RusherShield);
    Choose(RusherShotgun);
    CloseArmy();
    player.Tap("Back");
    player.patience = 60;
    game.TapBattle();
    game.WaitForScene("Loading");
    player.WaitUntil([] { return World::Current().Find<UnitSpawnerHud>(); }, "the battle has begun");
    std::set<const UnitEntity*> offered;
    UnitCandidator dealer(true, 1);
    // A draw of three shows only part of the army. Fifty of them are gathered in a set, so that
    // the absence of the unit that was taken out means something.
    for (int draw = 0; draw < 50; ++draw) {
        for (const UnitCandidate& each : dealer.GetCandidates(3)) offered.insert(each.entity.get());
    }
    EXPECT_TRUE(offered.contains(&rusher));
    EXPECT_FALSE(offered.contains(&Unit(RusherShield)));
    EXPECT_EQ(SaveGame::profile().playerInfo()->GetUnit(rusher.unitId).level(), 5);
}

TEST_F(UnitsPage, NothingIsPaidTwiceAlsoWithTheServiceAway) {
    Open({.rank = 8, .cash = Plenty, .gold = 500});
    // Enough failures for saving to stay out of order during the whole test.
    game.Fail("SavePlayerData", 100);
    UnitEntity& sniper = Unit(ShooterSniperSoldier);
    const int level = sniper.currentLevel();
    // Worked out before the taps with the price taken off once, so a second payment would show as
    // a difference.
    int cash = Cash() - sniper.buyPrice.count;
    Select(ShooterSniperSoldier);
    TapTwice("Buying/Buy");
    EXPECT_EQ(Cash(), cash);
    EXPECT_TRUE(sniper.isEquipped());

    cash -= sniper.upgrade().price().count;
    // The second tap on the place of the buy button may already have opened the dialog.
    if (!Menu().units->trainDialog->isShowing()) player.Tap("Training/Train");
    TapTwice("Level/Start");
    EXPECT_EQ(Cash(), cash);
    EXPECT_EQ(UnitEntity::GetUpgradeTasksCount(), 1);

    player.Wait(0.5);
    // The label is a fixed text followed by the price. The text is cut off by its length, and
    // stoi() skips a blank before the number: " 12" gives 12.
    const int price = std::stoi(player.Read("Deliver now").substr(Texts::DeployNow().size()));
    EXPECT_GT(price, 0);
    auto& panel = *Menu().units->object().FindBelow<MyUnitsTrainState>();
    player.Tap("Deliver now");
    // A second delivery straight after the tap, past the button, which may be gone by now. It must
    // take no gold and add no level.
    panel.DeliverNow();
    EXPECT_EQ(Gold(), 500 - price);
    EXPECT_EQ(sniper.currentLevel(), level + 1);
    EXPECT_TRUE(player.Sees("Training/Train"));
}

TEST_F(UnitsPage, TheModelTurnsOnlyByADragThatBeginsOnIt) {
    Open({.rank = 8});
    const auto heading = [] { return MenuObjectPreview::instance()->cameraTarget->place().localEulerAngles().y; };
    const auto drag = [&] {
        const Vector2 middle = Display::area().center();
        const float before = heading();
        player.Swipe(middle, middle + Vector2(60, 0));
        // Taken as an angle and not as a plain difference: a turn from 5 to 350 is -15 degrees,
        // not 345.
        return Math::DeltaAngle(before, heading());
    };
    EXPECT_LT(drag(), -10);
    player.Tap("Active units");
    player.Wait(0.5);
    EXPECT_EQ(drag(), 0) << "a dialog lies over it";
}

TEST_F(UnitsPage, TapsAndPurchasesAreHeard) {
    Open({.rank = 16, .cash = Plenty});
    // Counts all the sounds of this name played so far, not those since the last question, so the
    // expected numbers grow in the course of the test.
    const auto heard = [](const char* signal) {
        return std::ranges::count(Sound::oneShots(), std::string("Menu/") + signal,
                                  [](const OneShot& each) { return each.clip->name; });
    };
    // This is the tap on "Units" in Open().
    EXPECT_EQ(heard("Click"), 1);
    EXPECT_EQ(heard("Page"), 2); // one for the main page and one for this page
    Select(RusherShotgun);
    EXPECT_EQ(heard("Click"), 2);
    EXPECT_EQ(heard("Pay"), 0);
    player.Tap("Buy");
    EXPECT_EQ(heard("Pay"), 1);
    player.Wait(1);
    player.Tap("Training/Train");
    player.Wait(1);
    EXPECT_EQ(heard("Window"), 1);
    player.Tap("Train dialog/Close");
    EXPECT_EQ(heard("Back"), 1);
}

TEST_F(UnitsPage, WithoutMoneyTheStoreIsOfferedAndNothingChanges) {
    Open({.rank = 8});
    Select(ShooterSniperSoldier);
    // Remembered before the question appears, to be compared with the place after it has been
    // declined.
    const auto place = player.Find("Unit list/" + NameOf(ShooterSniperSoldier));
    player.Tap("Buy");
    DeclineTheStore();
    player.Wait(0.5);
    EXPECT_EQ(player.Find("Unit list/" + NameOf(ShooterSniperSoldier)), place) << "the list stays where it is";
    EXPECT_FALSE(Unit(ShooterSniperSoldier).isBought());

    Select(ShooterLMGSoldier);
    player.Tap("Training/Train");
    player.Tap("Level/Start");
    DeclineTheStore();
    EXPECT_FALSE(UnitEntity::GetActiveUpgradeTask());
    player.PressBack();
    player.WaitUntil([] { return !Menu().units->trainDialog->object().active(); }, "the dialog is closed");
    EXPECT_TRUE(IsOnThePage());

    // Now there is cash for the training but too little gold to deliver it at once, so the store
    // is offered a second time, for the other currency.
    Economy().SetCurrencyCount(CurrencyType::Cash, Plenty);
    player.Tap("Training/Train");
    player.Tap("Level/Start");
    player.Tap("Deliver now");
    player.Tap("Small question/Yes");
    player.WaitUntil([] { return Menu().topPage() != Menu().units.get(); }, "the store is open");
    EXPECT_EQ(MenuObjectPreview::instance()->path(), "");
    player.Wait(1);
    player.Tap("Back");
    player.WaitUntil(IsOnThePage, "the page is back");
    // On the way back the page has to show the model of the selected unit again. The level below
    // is still 0, because a visit to the store delivers nothing.
    EXPECT_EQ(MenuObjectPreview::instance()->path(), Unit(ShooterLMGSoldier).menuPath());
    EXPECT_EQ(Unit(ShooterLMGSoldier).currentLevel(), 0);
}

TEST_F(UnitsPage, ATrainingHoldsUpAllElseUntilItIsPaidOffOrActivated) {
    Open({.rank = 8, .cash = Plenty, .gold = 500});
    UnitEntity& gunner = Unit(ShooterLMGSoldier);
    SetLevel(gunner, 5);
    // An ability is not active at the first tier, so the unit needs the second one before its
    // ability can be trained.
    gunner.TierUp();
    Select(ShooterLMGSoldier);
    Train("Ability");
    Select(ShooterSniperSoldier);
    player.Tap("Buy");
    // Waiting leaves the purchase undone as well. Delivering, further down, ends the training for
    // gold.
    player.Tap("Wait");
    EXPECT_FALSE(Unit(ShooterSniperSoldier).isBought());
    player.Tap("Buy");
    player.Tap("Deliver");
    player.Wait(0.5);
    EXPECT_EQ(gunner.ability()->currentLevel(), 1);
    EXPECT_LT(Gold(), 500);

    const int gold = Gold();
    Select(ShooterLMGSoldier);
    Train();
    Select(ShooterSniperSoldier);
    player.Tap("Buy");
    player.WaitUntil([&] { return player.CanTap("Upgrade in progress/Wait"); }, "he is asked");
    // The question was asked while the training ran, and its time runs out with the question still
    // open. The button must then activate the training and take no gold.
    player.clock.Advance(gunner.upgrade().duration());
    player.Tap("Upgrade in progress/Activate"); // it has ended while he was thinking
    player.Wait(0.5);
    EXPECT_EQ(gunner.currentLevel(), 6);
    EXPECT_EQ(Gold(), gold);
    EXPECT_FALSE(player.Sees("Activate"));
    EXPECT_EQ(MyUnitsPage::selectedUnit(), &Unit(ShooterSniperSoldier)); // the next tap must not buy for another unit
}

TEST_F(UnitsPage, ARunningTrainingShowsAWordAndItsTimeInTurnsAndThenWaits) {
    Open({.rank = 8, .cash = Plenty});
    UnitEntity& gunner = Unit(ShooterLMGSoldier);
    SetLevel(gunner, 4);
    Select(ShooterLMGSoldier);
    Train();
    std::string shown;
    // Notes once a second whether the word or the time is shown, eight letters in all.
    for (int second = 0; second < 8; ++second, player.Wait(1))
        shown += player.Sees(Texts::TrainInProgress()) ? 'w' : 't';
    // Each is shown for two seconds. The pattern is searched for anywhere, since the first look
    // may fall on any second of the turn: "twwttwwt" contains it too, from the second letter on.
    EXPECT_NE(shown.find("wwttw"), std::string::npos) << shown;

    player.clock.Advance(gunner.upgrade().duration());
    player.Wait(1.1);
    EXPECT_TRUE(player.Sees("Activate"));
    EXPECT_TRUE(player.Sees(NameOf(ShooterLMGSoldier) + "/Badge"));
    // A training that has ended waits for the player; time alone doesn't raise the level.
    EXPECT_EQ(gunner.currentLevel(), 4);
}

TEST_F(UnitsPage, TheDialogOffersWhatLevelsTiersAndRankAllow) {
    struct Case {
        int tier, level, abilityLevel;
        std::string levelOffer, abilityOffer;
    };
    // At level 5 the first tier has to be promoted, while the second goes on training. An ability
    // trains up to 10, and its promotion is on offer at the fourth tier but not yet at the third.
    const Case cases[] = {{1, 4, 0, "Start", ""},          {1, 5, 0, "Promote", ""},
                          {2, 5, 9, "Start", "Start"},     {3, 16, 10, "Start", ""},
                          {4, 31, 10, "Start", "Promote"}, {4, 50, 10, "", "Promote"}}; // the fifth tier needs rank 17
    Open({.rank = 13, .cash = Plenty});
    UnitEntity& gunner = Unit(ShooterLMGSoldier);
    const auto offerOf = [&](const std::string& option) -> std::string {
        return player.Sees(option + "/Start") ? "Start" : player.Sees(option + "/Promote") ? "Promote" : "";
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.level);
        // The tier of a unit is kept as its count, so this sets it directly, without promotions.
        gunner.setCount(each.tier);
        SetLevel(gunner, each.level);
        SetLevel(*gunner.ability(), each.abilityLevel);
        Menu().units->trainDialog->Show(gunner);
        player.Wait(0.4);
        EXPECT_EQ(offerOf("Level"), each.levelOffer);
        EXPECT_EQ(offerOf("Ability"), each.abilityOffer);
        EXPECT_EQ(player.Sees(Texts::AbNotActive()), each.tier == 1);
    }
    // After the last case the unit has tier 4 and ability level 10, so a promotion of the ability
    // is on offer.
    MyUnitsPage::setSelectedUnit(&gunner);
    Menu().units->trainDialog->Show(gunner);
    player.Tap("Ability/Promote");
    // A tap half a second after the promotion must be ignored, which the check at the start of the
    // second round shows. The tap a little later counts and starts the training.
    for (const double pause : {0.5, 0.1}) { // the first tap is one too many
        EXPECT_FALSE(gunner.ability()->GetUpgradeTask());
        player.Wait(pause);
        player.TapAt(player.Find("Ability/Start").value()); // in the same place
    }
    EXPECT_EQ(gunner.ability()->tier(), 3);
    EXPECT_TRUE(gunner.ability()->GetUpgradeTask());
}

// ---- The selection ----

TEST_F(UnitsPage, OpensOnWhatWasAskedForElseOnWhatIsNewElseAsItWasLeft) {
    const auto reopen = [&] {
        player.Tap("Back");
        player.Tap("Units");
        player.Wait(0.5);
    };
    // Done without Open(), because a unit has to be asked for before the page is entered for the
    // first time.
    game.Prepare({.rank = 8});
    game.OpenMenu();
    Menu().units->Select(&Unit(ExplosiveTank));
    player.Tap("Units");
    player.Wait(0.5);
    EXPECT_EQ(player.Read("Unit name"), Unit(ExplosiveTank).uiName());
    EXPECT_TRUE(player.Find(NameOf(ExplosiveTank)));
    EXPECT_FALSE(player.Sees("Buying/Buy"));
    EXPECT_EQ(MenuObjectPreview::instance()->path(), Unit(ExplosiveTank).menuPath());

    reopen();
    // Nothing was asked for this time, so a unit with something new comes first. Showing it uses
    // that up, its count of actions falls to 0, and the next opening keeps the last selection.
    EXPECT_EQ(MyUnitsPage::selectedUnit(), &Unit(DefenderShotgunSoldier));
    EXPECT_EQ(Unit(DefenderShotgunSoldier).actionCount(), 0);
    Select(RusherShotgun);
    reopen();
    EXPECT_EQ(MyUnitsPage::selectedUnit(), &Unit(RusherShotgun));
}

TEST_F(UnitsPage, EveryUnitHasItsModelAndItsEnergyMarks) {
    Open({.rank = 55});
    const auto& costs = *Menu().units->object().FindBelow<MyUnitLockBuyCostState>();
    for (const Ref<UnitEntity>& unit : *Units::instance()) {
        SCOPED_TRACE(unit->object().name);
        MyUnitsPage::setSelectedUnit(unit.get());
        player.Wait(0.06);
        EXPECT_TRUE(MenuObjectPreview::previewParams);
        EXPECT_EQ(std::ranges::count_if(costs.energyCosts, [](auto& mark) { return mark->active(); }),
                  unit->energyCost);
        const auto& holders = MenuObjectPreview::materials;
        // The button is there only if the first material has more than one texture. The list may
        // be empty, which is checked before its first element is read.
        EXPECT_EQ(player.Sees("Skin"), !holders.empty() && holders[0]->textures.size() > 1);
    }
}

TEST_F(UnitsPage, SkinsGoRound) {
    Open({});
    Select(ShooterLMGSoldier);
    player.Wait(0.1);
    const int skins = static_cast<int>(MenuObjectPreview::materials.at(0)->textures.size());
    for (int taps = 1; taps <= skins; ++taps) {
        player.Tap("Skin");
        // With three skins the taps give 1, 2 and 0, so the last tap comes back to the skin shown
        // at the start.
        EXPECT_EQ(Unit(ShooterLMGSoldier).materialIndex(), taps % skins);
        const auto swatches = Menu().units->object().FindAllBelow<MenuMaterialItem>();
        // ASSERT, because the next line uses the result as an index into this list.
        ASSERT_EQ(std::ssize(swatches), skins);
        EXPECT_TRUE(swatches[static_cast<size_t>(taps % skins)]->isSelected());
    }
}

// ---- The army ----

TEST_F(ActiveUnits, HaveRoomForWhateverIsAddedToTheCatalogue) {
    Open({.rank = 55});
    UnitEntity& robot = Unit(ShooterRobot);
    robot.category = UnitCategory::Defender; // one more than there were
    robot.energyCost = 5;
    Give({ShooterRobot});
    // Loads the menu again, so that the page and its dialog are built from the changed catalogue.
    Scenes::Load("MainMenu");
    player.Wait(5);
    player.Tap("Units");
    Select(ShooterRobot);
    EXPECT_EQ(std::ranges::count_if(Menu().units->object().FindBelow<MyUnitLockBuyCostState>()->energyCosts,
                                    [](const auto& mark) { return mark->active(); }),
              5);
    player.Tap("Active units");
    EXPECT_TRUE(robot.isEquipped());
    Choose(ShooterRobot);
    EXPECT_FALSE(robot.isEquipped());
}

TEST_F(ActiveUnits, TheDialogIsLeftOnlyWithFullSlots) {
    Open({.rank = 17}, {ShooterSniperSoldier, ShooterCyborg, RusherShotgun});
    player.Tap("Active units");
    Choose(RusherShield); // refused: the player doesn't own this unit
    EXPECT_FALSE(Unit(RusherShield).isEquipped());
    Choose(ShooterCyborg); // refused: it would be the third one in this class
    EXPECT_FALSE(Unit(ShooterCyborg).isEquipped());
    // The refusal points at a unit that holds one of the two places, and the mark is gone a second
    // later.
    EXPECT_TRUE(player.Sees(NameOf(ShooterSniperSoldier) + "/Highlight"));
    player.Wait(1);
    EXPECT_FALSE(player.Sees("Highlight"));
    // The player has rank 17 here; the test of the covert slot uses rank 18.
    EXPECT_FALSE(player.Sees("Covert slot"));

    Choose(RusherShotgun);
    EXPECT_EQ(player.Read("Rusher/Count"), "0/2");
    // With a place empty, neither the back key nor the close button may end the dialog.
    player.PressBack();
    CloseArmy();
    EXPECT_TRUE(player.Sees("Slots rule/Highlight"));
    Choose(RusherShotgun);
    CloseArmy();
    EXPECT_TRUE(IsOnThePage());
}

TEST_F(ActiveUnits, AFifthMachineIsRefusedUnlessNoSoldierCanTakeItsPlace) {
    Open({.rank = 55}, {ShooterPredator, DefenderDrone, ExplosiveTank, RusherWheely, ExplosiveGrenadeSoldier});
    Unit(ExplosiveGrenadeSoldier).isMechanical = true;
    // Four machines and a soldier turned into one make five. With no soldier in reserve to take a
    // place, this army is accepted.
    ASSERT_EQ(Units::instance()->GetEqiuppedMechanicalCount(), 5);
    player.Tap("Active units");
    CloseArmy();
    ASSERT_TRUE(IsOnThePage());

    Give({DefenderArcher}); // this unit replaces a machine
    player.Tap("Active units");
    // The archer goes out and the drone comes back, so there are five machines again. This time a
    // soldier is in reserve, and closing is refused until the two are exchanged once more.
    Choose(DefenderArcher);
    Choose(DefenderDrone);
    CloseArmy();
    EXPECT_TRUE(player.Sees("Machines rule/Highlight"));
    Choose(DefenderDrone);
    Choose(DefenderArcher);
    CloseArmy();
    EXPECT_TRUE(IsOnThePage());
}

TEST_F(ActiveUnits, TheCovertSlotGoesThroughTheReservesAndNeedsAFullArmy) {
    const auto covert = [] { return static_cast<UnitNames>(Own().covertSlot()); };
    Open({.rank = 18}, {ShooterSniperSoldier, ShooterCyborg, DefenderRifleSoldier, DefenderDrone, RusherShotgun,
                        RusherParatrooper, RusherShield, ExplosiveGrenadeSoldier, ExplosiveRpgSoldier});
    player.Tap("Active units");
    // Only two of the owned units are outside the army, so the third tap comes back to the first
    // of them.
    for (const UnitNames next : {ShooterCyborg, RusherShield, ShooterCyborg}) {
        player.Tap("Covert slot");
        EXPECT_EQ(covert(), next);
    }
    Choose(DefenderDrone);
    player.Tap("Covert slot");
    // The army lacks a unit now, so the slot is empty and a tap doesn't fill it. Once the drone is
    // back, the slot has its former unit again.
    EXPECT_EQ(Own().covertSlot(), 0);
    Choose(DefenderDrone);
    EXPECT_EQ(covert(), ShooterCyborg);
    Choose(ShooterSniperSoldier);
    Choose(ShooterCyborg);
    // The army is full again, but the covert unit is now part of it. The slot stays empty and is
    // not passed on to another reserve by itself.
    EXPECT_EQ(Own().covertSlot(), 0);
}

} // namespace Olvex::Testing
