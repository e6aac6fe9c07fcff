// What the player has chosen, learnt or lost is still so when his game is killed a few seconds later.
#include "engine/objects/Object.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/menus/search/OpponentFinder.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/tutorials/MainTutorial.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/menus/welcome/WelcomeDialogs.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Game;
using namespace std::string_literals;

namespace {

// The streak before the search. It must be above 0, because giving up is recognised by a lower
// number.
constexpr int FirstStreak = 20;
constexpr int Lesson = MainTutorial::GetId(99);

GameMainMenu& Menu() { return *GameMainMenu::instance(); }

// One thing to be kept. The same isKept judges the profile in memory and the stored one, so it may
// look at nothing but the profile it is given.
struct Choice {
    const char* name;
    std::function<void(TestGame&, Player&)> make; // begins on the main page
    std::function<bool(const Profile&)> isKept;
};

const Choice Choices[] = {
    {"NotToBeAskedForARating",
     [](TestGame&, Player& player) {
         Menu().startUpDialogs->rateDialog->ShowRating();
         for (const char* control : {"Do not ask", "Rating/Later"}) player.Tap(control);
     },
     [](const Profile& stored) { return stored.rated(); }},

    {"ALessonThatIsOver", [](TestGame&, Player&) { SaveGame::profile().Unlock(Lesson); },
     [](const Profile& stored) { return stored.IsUnlocked(Lesson); }},

    {"CardsForACraft",
     [](TestGame&, Player& player) {
         // One card is added first, because crafting takes a card from the player's stock.
         WarcardEntity& card = *Warcards::instance()->GetCards(WarcardType::Bronze).front();
         card.Add(1);
         for (const std::string& control : {"Warcards"s, "Crafting"s, card.object().name + "/Take"})
             player.Tap(control);
     },
     [](const Profile& stored) { return !stored.IsCraftSlotsEmpty(); }},

    {"AStreakGivenUpInTheSearch",
     [](TestGame& game, Player& player) {
         game.Delay("ReportExitBattle", 4); // until after the save that the search has caused itself
         game.TapBattle();
         player.WaitUntil([] { return OpponentFinder::lastCost > 0; }, "the opponent is found");
         // Leaving the search after an opponent is found counts as giving up. The back key asks
         // first, and "Yes" confirms it.
         player.PressBack();
         player.Tap("Yes");
     },
     [](const Profile& stored) { return stored.player()->winstreak() < FirstStreak; }},
};

void PrintTo(const Choice& choice, std::ostream* out) { *out << choice.name; }

class KeptChoices : public GameTest, public testing::WithParamInterface<Choice> {};

} // namespace

TEST_P(KeptChoices, OutliveTheGame) {
    game.Prepare({.rank = 12, .hasArmy = true});
    // Set before the menu opens, so that it is saved with everything else from the start.
    SaveGame::profile().player()->winstreak = FirstStreak;
    game.OpenMenu();
    player.Wait(8); // until all from the start is saved
    // The stored profile must not have the change yet. Otherwise the last check would pass without
    // a new save.
    EXPECT_FALSE(GetParam().isKept(*StoredProfile()));
    GetParam().make(game, player);
    player.Wait(9);
    // Memory is checked before the store: if this fails, the choice was never made, and a look at
    // the save would mislead. The 9 seconds before it are the time the game has to save.
    ASSERT_TRUE(GetParam().isKept(SaveGame::profile()));
    EXPECT_TRUE(GetParam().isKept(*StoredProfile()));
}

INSTANTIATE_TEST_SUITE_P(Each, KeptChoices, testing::ValuesIn(Choices),
                         [](const auto& each) { return std::string(each.param.name); });

} // namespace Olvex::Testing
