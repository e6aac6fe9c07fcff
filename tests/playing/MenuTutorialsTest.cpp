// Tests the tutorials of the menu.
#include "game/menus/tutorials/MenuTutorials.h"

#include "content/catalogue/MadeUpArmies.h"
#include "engine/canvas/Image.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/app/startup/Lessons.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/menus/results/RankUpDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/tutorials/MainTutorial.h"
#include "game/menus/tutorials/UnitCatImage.h"
#include "game/menus/weapons/MyWeaponsPage.h"
#include "game/state/BootcampState.h"
#include "game/state/WeaponNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "tests/player/Pupil.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;

namespace {

using Names = std::vector<std::string>;

// Plays the menu's tutorials as a player meets them, on profiles that are set up by hand. The
// fixture brings him to a starting point, either back from a battle with a new rank or into the
// menu as a graduate of the boot camp. Attend then follows whatever appears and returns the names,
// which the tests compare with the expected order. The last tests do without that path: one asks
// the tutorials directly whether they are due, the other watches the pictures of one of them. All
// of them read and write the one current profile, so a value must be set before the scene that
// depends on it is loaded.
GameMainMenu& Menu() { return *GameMainMenu::instance(); }
GameDatabase& Economy() { return *GameDatabase::instance(); }
Profile& Own() { return SaveGame::profile(); }
WeaponEntity& Grenade() { return *Game::Weapons::instance()->GetWeapon(WeaponNames::Grenade); }
UnitEntity& Rifleman() { return *Units::instance()->GetUnit(UnitNames::DefenderRifleSoldier); }
bool IsHome() { return Menu().isAtRestOn(Menu().startPage.get()); }

// The count is the total he shall own, not a number to add: after OwnUnits(8), OwnUnits(9) buys a
// single unit. If he already has that many, nothing happens.
void OwnUnits(int count) {
    for (const Ref<UnitEntity>& unit : *Units::instance()) {
        // The number is asked again for each unit, because every purchase changes it.
        if (Units::instance()->numberOfUnlockedUnits() < count) Economy().Buy(unit->id);
    }
}

// The base decides whether a test runs as a tour or as a plain test; the helpers are the same for
// both. The using lines are needed because names from a base that is a template parameter are not
// found otherwise.
template <class Base>
class Taught : public Base {
protected:
    using Base::game;
    using Base::player;

    std::function<void()> beforeNewRank; // called while the bar on the result page is still filling

    Taught() { player.patience = 30; }

    // Returns from a battle that was won without being fought. Ends at the new rank's dialog with the item that it
    // unlocks.
    void ComeBackWith(int newRank, uint32_t cash) {
        GameBoard& board = *GameBoard::instance();
        // He must enter the battle one rank below the new one. For rank 5 that is one point more
        // than the most that rank 3 holds.
        Own().player()->xp = static_cast<int64_t>(Economy().MaxXpOfRank(newRank - 2)) + 1;
        GameBoard::setOpponent(Content::MadeUpArmies().Make("Night Owl", 3, 5));
        board.SimulateABattle(true);
        // Without cards in the result, the way to the new rank's dialog does not depend on what
        // the battle gave.
        board.results.warcards.clear();
        // Replaces what the battle gave with the experience that just reaches the new rank: for
        // rank 5, ten points above the most of rank 4. The profile and the board's state must
        // agree on it.
        Own().player()->xp = board.currentState.xp = static_cast<int64_t>(Economy().MaxXpOfRank(newRank - 1)) + 10;
        // Only ranks 2 and 3 belong to the boot camp here, as its states 1 and 2. For higher ranks
        // the state stays as it was prepared.
        if (newRank <= 3) Own().bootcamp = static_cast<BootcampState>(newRank - 1);
        // Set after the battle, so that he has exactly this much whatever the victory paid.
        Economy().SetCurrencyCount(CurrencyType::Cash, cash);
        // Must be set before the scene is loaded, as it chooses the page on which the menu starts.
        Game::MainMenu::startUpPage = Game::MainMenu::StartUpPage::Results;
        Scenes::Load("BackToMainMenu");
        game.WaitForScene("MainMenu");
        if (beforeNewRank) {
            player.WaitUntil([&] { return player.Sees("Results tab"); }, "the result is being told");
            beforeNewRank();
        }
        player.WaitUntil([&] { return player.Sees("Rank up/Details"); }, "the new rank opens something");
    }

    void Recruit() {
        game.Prepare({.rank = 1});
        Lessons::ResetTutorials();
    }

    // Follows all tutorials that appear. When a tutorial ends on another page, he goes back to the main page. Returns
    // their names.
    Names Attend(bool looks = false) {
        Names attended;
        int step = 0;
        // Called for each step of a tutorial. Steps in a row of the same tutorial give one name,
        // but one that came back after another would be listed twice and fail the comparison. The
        // pictures are numbered on across all tutorials.
        const auto look = [&](const std::string& tutorial) {
            if (attended.empty() || attended.back() != tutorial) attended.push_back(tutorial);
            if (looks) player.Look(tutorial + " " + std::to_string(++step));
        };
        // Ends after four looks in vain at the start. After a tutorial it takes three, since the
        // reset to 0 is followed by the loop's own increment. The pauses leave time for the next
        // tutorial to appear.
        for (int idle = 0; idle < 4; ++idle) {
            if (FollowTutorial(player, look)) idle = 0;
            player.Wait(0.7);
            // Goes back only if no tutorial is showing, so that he does not leave a page on which
            // one has just begun.
            if (!IsHome() && !Framework::Tutorial::isShowing) player.PressBack();
        }
        return attended;
    }

    void OpenAsGraduate() {
        game.Prepare({.rank = 20, .hasSeenTutorials = false});
        Own().bootcamp = BootcampState::Completed;
        // Together with the lines below this makes all five tutorials due at once: a name he has
        // not chosen, no question about a code so far, 13 battles, which satisfy the thresholds of
        // 8 and 13, and nine units.
        Own().player()->playerName = "7 " + UserData::Fighter();
        Own().getInvitationCode = false;
        Own().battleCounter = 13;
        OwnUnits(9);
        Scenes::Load("MainMenu");
        player.WaitUntil(AreTutorialsUnderWay, "the tutorials begin");
    }
};

using MenuTutorialsTour = Taught<GameTour>;
using MenuTutorials = Taught<GameTest>;
TOUR(MenuTutorialsTour);

} // namespace

TEST_P(MenuTutorialsTour, BetweenTheBattlesOfTheBootCampHeBuysAGrenadeAndAUnit) {
    Recruit();
    // With 1 in cash he cannot pay for the grenade himself. That the same 1 is left afterwards
    // shows that he was given the price, no more and no less.
    ComeBackWith(2, 1);
    EXPECT_EQ(Attend(true), Names{"First grenade"});
    EXPECT_TRUE(Grenade().isBought() && IsHome());
    EXPECT_EQ(Economy().GetCurrencyCount(CurrencyType::Cash), 1u) << "he is given the whole price";

    ComeBackWith(3, Rifleman().buyPrice.count + 5);
    EXPECT_EQ(Attend(true), Names{"First unit"});
    EXPECT_TRUE(Rifleman().isBought() && IsHome());
    EXPECT_EQ(Economy().GetCurrencyCount(CurrencyType::Cash), 5u) << "and nothing when he can pay";
}

TEST_P(MenuTutorialsTour, AfterItTheOthersComeOneAtATimeAndNeverAgain) {
    OpenAsGraduate();
    EXPECT_EQ(Attend(true), (Names{"Own name", "Invitation", "Unit categories", "Own look", "Own army"}));
    // The second start of the menu would show any tutorial that had not been recorded as seen.
    Scenes::Load("MainMenu");
    player.Wait(5);
    EXPECT_TRUE(IsHome() && !AreTutorialsUnderWay());
}

TEST_F(MenuTutorials, OnlyTheSpotlightTakesTapsUntilADialogComesInBetween) {
    Recruit();
    ComeBackWith(2, 0);
    player.Wait(2);
    EXPECT_FALSE(player.CanTap("Rank up/Awesome"));
    player.Tap("Rank up/Details");
    player.Wait(2);
    player.PressBack();
    // One page further the spotlight has moved on, yet neither going back nor the other grenade
    // may be open to him.
    EXPECT_FALSE(player.CanTap("Back") || player.CanTap("Grenade2"));

    // This dialog has nothing to do with the tutorial. Its button must take a tap all the same,
    // and the tutorial must then still lead to the purchase.
    Menu().askSmall->ShowDialog("", "Still there?");
    player.Tap("Yes");
    EXPECT_EQ(Attend(), Names{"First grenade"});
    EXPECT_TRUE(Grenade().isBought());
}

TEST_F(MenuTutorials, LaterAnItemOfANewRankLeadsToItsPageWithoutOne) {
    game.Prepare({.rank = 4});
    ComeBackWith(5, 0);
    player.Wait(2);
    EXPECT_FALSE(AreTutorialsUnderWay());
    const auto items = Menu().topDialog()->object().FindAllBelow<RankupRewardItem>();
    // Kept before the tap, so that the comparison below need not reach through an item of a dialog
    // he has left.
    const Ref<Entity> weapon = items.back()->entity;
    // The player finds controls by name, and this gives the last item's button one that is unique.
    items.back()->details->name = "The weapon";
    player.Tap("The weapon");
    player.Wait(2);
    EXPECT_TRUE(Menu().isAtRestOn(Menu().weapons.get()));
    EXPECT_EQ(MyWeaponsPage::selectedWeapon(), weapon.get());
    player.Tap("Back");
    player.WaitUntil(IsHome, "the main page is there, not the result");
}

TEST_F(MenuTutorials, ANoticeUnderTheNewRankKeepsNoResultUnderItsPage) {
    game.Prepare({.rank = 4});
    // Shown while the bar is filling, so the notice is already open when the new rank's dialog
    // comes and lies under it.
    beforeNewRank = [] { Framework::InfoDialog::Show("Notice", "It came in a moment before."); };
    ComeBackWith(5, 0);
    player.Wait(2);
    Menu().topDialog()->object().FindAllBelow<RankupRewardItem>().back()->details->name = "The weapon";
    player.Tap("The weapon");
    player.Tap("Ok");
    player.WaitUntil([] { return Menu().isAtRestOn(Menu().weapons.get()); }, "the weapon's page is there");
    player.Tap("Back");
    player.WaitUntil(IsHome, "the main page is there, not the result");
}

TEST_F(MenuTutorials, EachIsDueFromItsThresholdOn) {
    game.Prepare({.rank = 29});
    Object& host = Object::Make("Tutorials");
    auto& categories = host.Add<UnitCategories>();
    auto& looks = host.Add<Customization>();
    // The values stand on both sides of each threshold: 7 and 8 for the categories, 12 and 13 for
    // the looks.
    for (const int battles : {7, 8, 12, 13}) {
        Own().battleCounter = battles;
        EXPECT_EQ(categories.IsAvailable(), battles >= 8) << battles;
        EXPECT_EQ(looks.IsAvailable(), battles >= 13) << battles;
    }

    auto& army = host.Add<SelectActiveUnits>();
    OwnUnits(8);
    EXPECT_FALSE(army.IsAvailable());
    OwnUnits(9);
    EXPECT_TRUE(army.IsAvailable());
    // One point above the most of rank 29 makes him rank 30. The nine units are still his, so the
    // rank alone ends the tutorial.
    Own().player()->xp = static_cast<int64_t>(Economy().MaxXpOfRank(29)) + 1;
    EXPECT_FALSE(army.IsAvailable());

    Own().bootcamp = BootcampState::Completed;
    Own().player()->playerName = std::string("Kaveh");
    EXPECT_FALSE(host.Add<ChangeName>().IsAvailable());
    auto& friendsCode = host.Add<GetInvitationCode>();
    EXPECT_TRUE(friendsCode.IsAvailable());
    Own().getInvitationCode = true;
    EXPECT_FALSE(friendsCode.IsAvailable()) << "he has been asked";
}

TEST_F(MenuTutorials, ThePicturesOfTheCategoriesChangeInTurn) {
    game.Prepare({.rank = 5, .hasSeenTutorials = false});
    // Exactly the threshold of the categories, and below the 13 battles from which the own look
    // would be due too.
    Own().battleCounter = 8;
    Scenes::Load("MainMenu");
    player.WaitUntil([&] { return player.Sees("Categories"); }, "they are explained");
    player.Wait(0.1);
    const auto& pictures = World::Current().Find<UnitCatImageAnimation>()->images;
    const auto shown = [&](size_t index) { return pictures[index]->object().Need<Image>().sprite(); };
    const auto first = shown(0), second = shown(1);
    // The pictures take turns: after the first three seconds only the first has changed, after
    // three more the second has as well.
    player.Wait(3);
    EXPECT_TRUE(shown(0) != first && shown(1) == second);
    player.Wait(3);
    EXPECT_TRUE(shown(1) != second);
    // The change must also have ended with the picture fully opaque.
    EXPECT_EQ(pictures[0]->object().Need<Image>().color().a, 1);
}

} // namespace Olvex::Testing
