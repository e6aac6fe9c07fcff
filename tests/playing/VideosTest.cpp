// Tests the films that the player watches for a reward, from the button to the end card.
#include "ads/Utility.h"
#include "ads/videos/FileDownloader.h"
#include "content/menus/search/Dogtags.h"
#include "engine/canvas/text/Label.h"
#include "engine/picture/Display.h"
#include "engine/picture/MovieScreen.h"
#include "engine/sound/Sound.h"
#include "engine/storage/Files.h"
#include "engine/time/Time.h"
#include "framework/core/UniversalTime.h"
#include "game/app/ads/InterstitialUI.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/rewards/RewardGenerator.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/menus/dogtags/DogtagsDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/soldier/LootBoxPage.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "servers/web/Database.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using Framework::Managers::CurrencyType;

namespace {

// In seconds, so 4 * Hour below makes a sleep of 14,400 seconds.
constexpr double Hour = 3600;

GameMainMenu& Menu() { return *GameMainMenu::instance(); }
int Gold() { return static_cast<int>(GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold)); }

// Adds up copies and not kinds: two of one card and one of another make 3. Gold and buddy cards
// are left out, so a card of those sorts would not show in a comparison of two results.
int CardsHeld() {
    int count = 0;
    for (const WarcardType tier : {WarcardType::Bronze, WarcardType::Silver}) {
        for (const Ref<WarcardEntity>& card : Warcards::instance()->GetCards(tier)) count += card->count();
    }
    return count;
}

// The number of watched films that the service has counted.
int ReportedFilms() {
    Servers::Database service(Files::persistentFolder() + "/WebService.db");
    // SUM over no rows gives NULL, which COALESCE turns into 0, so the question can be asked
    // before the first film has been counted.
    return service.AskOne("SELECT COALESCE(SUM(count), 0) AS sum FROM advert_views WHERE name LIKE 'Video %'")["sum"]
        .As<int>();
}

// The steps that the tests and the tour share; Base has to bring game and player. Open comes
// first, as the other steps tap in the menu that it opens. Watch is made of Begin, WaitForCard and
// the tap that closes the card, and a test that checks something in between calls those parts
// itself.
template <class Base>
class WithFilms : public Base {
protected:
    using Base::game;
    using Base::player;

    void Open(const Veteran& veteran) {
        game.Prepare(veteran);
        Profile& profile = SaveGame::profile();
        // One moment is stored for all three. Five hours cover even the longest wait in these
        // tests, the four hours for a warcard and for a shorter upgrade.
        profile.lastGoldenBoxTimeL = profile.lastRandomWarcardL = profile.lastReduceMovieTimeL =
            // Long enough ago for all these rewards to be available.
            (Framework::UniversalTime::now() - TimeSpan::FromHours(5)).toBinary();
        game.OpenMenu();
        player.patience = 20;
        // This can be done only now, since the generator is an object of the menu that has just
        // been opened.
        auto& goldenCase = Menu().object().FindNamed("Golden case")->template Need<RewardGenerator>();
        // All definitions become alike, so whichever is drawn pays exactly 3 gold, and the tests
        // can expect 3 after one film and 6 after two.
        for (auto& reward : goldenCase.definitions)
            reward = {.type = RewardType::Gold, .weight = 1, .min = 3, .max = 3};
    }

    // Returns while the film is still running, so that the caller can look at it.
    void Begin(const std::string& button) {
        player.Tap(button);
        player.WaitUntil(&MovieScreen::showing, "a film is shown");
    }
    // The film counts as over when its card can be closed. The card is left open for the caller,
    // who closes it by the button or by the back key.
    void WaitForCard() {
        player.WaitUntil([this] { return player.CanTap("End card/Close"); }, "the film is over");
    }
    void Watch(const std::string& button) {
        Begin(button);
        WaitForCard();
        player.Tap("End card/Close");
    }

    void WaitForSwipe() {
        player.WaitUntil([this] { return player.Sees("Swipe prompt"); }, "a box waits");
        player.Wait(0.7);
    }
    void OpenBox() {
        WaitForSwipe();
        // The points are shares of the screen, so the swipe fits every size: on 1000 by 800 it
        // runs level from (400, 200) to (600, 200).
        const Vector2 screen = Display::area().size();
        player.Swipe(Vector2::Scale(screen, {0.4f, 0.25f}), Vector2::Scale(screen, {0.6f, 0.25f}));
    }
    // The weapon has to be bought before it can be upgraded, so callers open the menu with a high
    // rank and plenty of cash. It ends with the upgrade running, where "Speed up" can be tapped.
    void BeginUpgrade() {
        player.Tap("Weapons");
        for (const char* button : {"SAR17", "Buy", "Upgrade"}) {
            player.Tap(button);
            player.Wait(1);
        }
    }
};

using Films = WithFilms<GameTest>;
using FilmsTour = WithFilms<GameTour>;
TOUR(FilmsTour);

} // namespace

// ---- Every place ----

TEST_F(Films, TheGoldenCasePaysOnceWhenTheEndCardIsClosed) {
    Open({});
    // Read before the film silences the game, so that the check at the end asks for the player's
    // own volume and not just for some sound.
    const float volume = Sound::volume();
    player.WaitUntil([this] { return player.CanTap("Golden case"); }, "it is due");
    player.TapAt(player.Find("Golden case/State").value()); // the plate beside the button, which says "Free"
    player.WaitUntil(&MovieScreen::showing, "a film is shown");
    EXPECT_EQ(Sound::volume(), 0);
    WaitForCard();
    EXPECT_EQ(Time::scale(), 0);
    // Gives a reward that came without the closing tap time to show up, before the check that
    // there is none yet.
    player.Wait(2);
    EXPECT_EQ(Gold(), 0);

    // The point is kept because the first tap takes the button away. The second tap falls on the
    // same place and must not pay another 3 gold.
    const Vector2 close = *player.Find("End card/Close");
    player.TapAt(close);
    player.TapAt(close);
    EXPECT_EQ(Gold(), 3);
    EXPECT_EQ(Time::scale(), 1);
    EXPECT_EQ(Sound::volume(), volume);
    player.Tap("Thanks!");
    // The count is read from the service's database and not from the game, so it is polled instead
    // of being expected at once.
    player.WaitUntil([] { return ReportedFilms() == 1; }, "the service has counted it");

    EXPECT_FALSE(player.CanTap("Golden case")) << "the next one is not due";
    game.Sleep(15 * 60);
    player.Wait(2);
    Watch("Golden case");
    EXPECT_EQ(Gold(), 6);
}

TEST_F(Films, AWatchedFilmBringsOneMoreLootBox) {
    Open({.rank = 10});
    PrefsData::rewardLootBoxe = true;
    Menu().lootBoxes->Show();
    OpenBox();
    Watch("Watch video");
    // No box is left to be dealt, though the second is still closed: it is already on the screen,
    // and OpenBox can follow directly.
    EXPECT_EQ(LootBoxPage::lootboxLeft(), 0) << "it lies before him";
    OpenBox();
    player.WaitUntil([&] { return player.Sees("Continue"); }, "it has been opened");
    player.Wait(1);
    // The second of two: the box that he had and the one for the film.
    EXPECT_EQ(player.Read("Counter"), "2 / 2");
    EXPECT_FALSE(player.Sees("Watch video")) << "only one";
}

TEST_F(Films, AWatchedFilmBringsAWarcardEveryFourHours) {
    Open({.rank = 10});
    player.Tap("Warcards");
    const int before = CardsHeld();
    Watch("Free card button");
    // The card is his as soon as the end card is closed, before he taps "Continue".
    EXPECT_EQ(CardsHeld(), before + 1);
    player.Tap("Continue");
    player.Wait(1);
    EXPECT_FALSE(player.CanTap("Free card button"));
    game.Sleep(4 * Hour);
    player.Wait(1);
    EXPECT_TRUE(player.CanTap("Free card button"));
}

TEST_F(Films, AWatchedFilmBringsADogtagOfEitherKind) {
    Open({.rank = 10});
    // Starting from 1, the check for 2 tells a film that paid once from one that paid nothing or
    // twice.
    Dogtags::instance()->SetCount(1);
    player.Tap("Dogtags");
    Watch("Free dogtag");
    EXPECT_EQ(Dogtags::instance()->count(), 2);
    player.Wait(1);
    EXPECT_FALSE(player.CanTap("Free dogtag")) << "it is back after twenty seconds";
    player.Tap("Dogtags dialog/Close");
    player.Wait(1);

    // Refilled and then used once, the stock is one short of full. The single dogtag for the film
    // brings it to 3, where the text for a full stock has to appear.
    InvasionDogtags::instance()->RefillAll();
    InvasionDogtags::instance()->Use();
    Content::Menus::AddInvasionDogtags(Menu().startPage->object(),
                                       {Content::Widgets::Middle(400), Content::Widgets::Middle(200)});
    Watch("Invasion dogtags/Free dogtag");
    EXPECT_EQ(InvasionDogtags::instance()->count(), 3);
    EXPECT_TRUE(player.Sees(Texts::DogTagsFull()));
}

TEST_F(Films, AWatchedFilmShortensAnUpgrade) {
    Open({.rank = 45, .cash = 200'000});
    BeginUpgrade();
    player.Tap("Speed up");
    Watch("Shorter upgrade/Watch video");
    // Uses up the booster that the film brought, then returns to the running upgrade to see that
    // no second film is offered there.
    for (const char* button : {"Time booster/Ok", "Activate", "Upgrade", "Speed up"}) player.Tap(button);
    player.Wait(1);
    EXPECT_FALSE(player.CanTap("Shorter upgrade/Watch video")) << "it is back after four hours";

    // The offer is left open on purpose during this wait. It has to go by itself once so little of
    // the upgrade remains that it can be delivered at once.
    player.Wait(15);
    EXPECT_TRUE(player.CanTap("Deliver now"));
    EXPECT_FALSE(player.CanTap("Speed up")) << "a film could take longer";
    EXPECT_FALSE(player.Sees("Shorter upgrade")) << "nor from the offer that he has left open";
}

// ---- What can go wrong ----

TEST_F(Films, TheBackKeyClosesTheCardAndNothingBelow) {
    Open({.rank = 10});
    Dogtags::instance()->SetCount(1);
    player.Tap("Dogtags");
    Begin("Free dogtag");
    WaitForCard();
    player.PressBack();
    // Had the key reached the dialog below as well, this gives it time to close before the check.
    player.Wait(1);
    EXPECT_EQ(Dogtags::instance()->count(), 2);
    EXPECT_TRUE(player.Sees("Dogtags dialog"));
}

TEST_F(Films, WithoutAFilmThePanelSaysSoAndCanBeClosed) {
    // Set before the menu opens, so that no film can have been fetched by the time the case is
    // tapped.
    for (const char* file : {"Convoy.mp4", "Frostline.mp4"}) game.Fail(file, 1000);
    Open({});
    // The first round closes the panel by its button, the second by the back key. The second also
    // shows that a film that did not come has not used up the golden case, since it can be tapped
    // again.
    for (const bool byKey : {false, true}) {
        player.Tap("Golden case");
        player.WaitUntil([&] { return player.Sees("No video"); }, "he is told that there is none");
        byKey ? player.PressBack() : player.Tap("No video/Cancel");
        player.Wait(0.5);
        EXPECT_FALSE(InterstitialUI::isOnTop());
        EXPECT_EQ(Menu().topPage(), Menu().startPage.get());
    }
    EXPECT_EQ(Gold(), 0);
    EXPECT_EQ(Time::scale(), 1);
}

TEST_F(Films, AFilmWhoseDownloadWasCutIsFetchedAgain) {
    // A download under way is told by its list on the disk. The earlier run gets this condition
    // along with its steps, so that the cut falls into a download.
    const auto isFetching = [] { return Files::Exists(Advertisement::FileDownloader::downloadListFilePath()); };
    game.InAnEarlierRun(
        [this] {
            // Held back as long as the run waits below, so that neither film is complete when it
            // ends.
            for (const char* file : {"Convoy.mp4", "Frostline.mp4"}) game.Delay(file, 60);
            Open({});
            player.Tap("Golden case");
            player.Wait(60);
        },
        isFetching);
    // Not Open, which would prepare a new veteran: this run has to go on from what the earlier one
    // left behind.
    game.OpenMenu();
    game.Sleep(15 * 60); // until the next golden case is available
    player.Wait(2);
    player.patience = 20;
    Watch("Golden case");
}

// ---- The looks ----

TEST_P(FilmsTour, AllPlacesAndPanels) {
    Open({.rank = 45, .cash = 200'000});
    player.Look("Main");
    Begin("Golden case");
    player.Wait(2);
    player.Look("Film");
    WaitForCard();
    player.Look("Card");
    player.Tap("End card/Close");
    player.Tap(Texts::Thanks());
    player.Wait(1);

    Dogtags::instance()->SetCount(1);
    player.Tap("Dogtags");
    player.Look("Dogtags");
    Watch("Free dogtag");
    player.Wait(1);
    player.Look("Next free dogtag");
    player.Tap("Dogtags dialog/Close");

    player.Tap("Warcards");
    player.Look("Free card");
    player.Tap("Warcards page/Back");
    player.Wait(1);

    PrefsData::rewardLootBoxe = true;
    Menu().lootBoxes->Show();
    OpenBox();
    player.WaitUntil([&] { return player.CanTap("Watch video"); }, "one more is offered");
    player.Look("One more loot box");
    player.Tap("No more/Continue");
    player.Wait(1);

    BeginUpgrade();
    player.Look("Upgrading");
    player.Tap("Speed up");
    player.Look("Shorter upgrade");
    // Films seen earlier in the tour lie on the disk, so failing downloads alone would not be
    // enough: each file is deleted first. Fail takes the bare name, so "films/Convoy.mp4" is cut
    // after its last slash to "Convoy.mp4".
    for (const std::string& film : Files::List(Advertisement::Utility::rooPath(), "*.mp4")) {
        Files::Delete(film);
        game.Fail(film.substr(film.rfind('/') + 1), 1000);
    }
    player.Tap("Shorter upgrade/Watch video");
    player.Wait(1);
    player.Look("Loading");
    player.WaitUntil([&] { return player.Sees("No video"); }, "he is told that there is none");
    player.Look("No film");
    player.Tap("No video/Cancel");
    // Switched on by hand, since nothing that the tour does before brings up this panel.
    InterstitialUI::instance()->zoneNotAvailable->setActive(true);
    player.Look("No more films today");
}

} // namespace Olvex::Testing
