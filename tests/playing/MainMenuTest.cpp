// Tests the main page, the invitations, the dogtags and the search for an opponent.
#include <set>

#include "content/menus/search/Dogtags.h"
#include "engine/animation/Animator.h"
#include "engine/canvas/Image.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/SaveUtil.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/app/SceneLoader.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/app/watches/ConnectionCheck.h"
#include "game/battle/actors/looks/SoldierSlotLoader.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Soldiers.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/menus/dogtags/DogtagRows.h"
#include "game/menus/dogtags/DogtagsDialog.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/results/RankUpDialog.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/net/LeagueCalls.h"
#include "game/net/relay/ClientManager.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/state/saving/ServiceState.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TimerText.h"
#include "game/wire/service/AccountRecords.h"
#include "tests/player/Sight.h"
#include "tests/player/TestGame.h"
#include "tests/playing/Peer.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using Framework::UniversalTime;
using ServerEncoding::Encoder;
using Zub::Service::PlayerLoadData;
using Zub::Service::PlayerState;

namespace {

// The last part of this path is also the name that the loaded model carries, which the preview
// test relies on.
constexpr const char* Gunner = "Units/Menu/ShooterLMGSoldier";

// This dereferences the instance, so a test may call it only after the menu has been opened.
GameMainMenu& Menu() { return *GameMainMenu::instance(); }
UserData& Own() { return *SaveGame::profile().player(); }
int Tags() { return Dogtags::instance()->count(); }
uint32_t Gold() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold); }
bool IsHome() { return Menu().isAtRestOn(Menu().startPage.get()); }

// The check makes the same call as the search, and would use up the failures that are meant for the search.
void WithoutConnectionCheck() { World::Current().Find<ConnectionCheck>()->setEnabled(false); }

// The tags in the row: # for each one that the player has, and a dot for each empty place.
std::string TagsShown(const DogtagRow& row) {
    std::string shown;
    // The order in which the objects are found is the order of the characters, so "####." means
    // that the fifth place of five is the empty one.
    for (const DogTagUI* tag : row.object().FindAllBelow<DogTagUI>()) {
        shown += tag->object().Need<Image>().color() == tag->enableColor ? '#' : '.';
    }
    return shown;
}

// The base is a parameter because the tour needs another fixture than the plain tests. As the base
// depends on the template, its members must be reached through this->.
template <class Base>
class InTheMenu : public Base {
protected:
    // Prepares the player's record, opens the menu and then notes how many calls were made so far.
    // A test that must change the record before the menu reads it calls Prepare and OpenMenu
    // itself instead.
    void Open(const Veteran& veteran = {}) {
        Scenes::Register("Loading", [] {}); // an empty scene, because the real one has tests of its own
        this->game.Prepare(veteran);
        this->game.OpenMenu();
        this->player.patience = 20;
        // This must come after the menu has opened, or the calls made while opening would be
        // counted by CallsOf.
        before_ = std::ssize(this->game.calls());
    }
    void WaitFor(const std::string& text) {
        this->player.WaitUntil([&] { return this->player.Sees(text); }, text);
    }
    // Measures on the player's clock, the same one that the waits run on. The result begins at the
    // moment of the call, not at the tap that came before it.
    double SecondsUntil(const std::function<bool()>& holds) {
        const double start = this->player.clock.runningSeconds;
        this->player.WaitUntil(holds, "what is timed");
        return this->player.clock.runningSeconds - start;
    }
    int CallsOf(const std::string& name) const { // since the menu was opened
        return static_cast<int>(std::count(this->game.calls().begin() + before_, this->game.calls().end(), name));
    }
    // Works only while the search is on top: Back brings up the question, and Yes confirms it. It
    // returns once the main page is at rest, so the next tap can't hit a page that is still
    // leaving.
    void LeaveTheSearch() {
        this->player.Tap("Back");
        this->player.Tap("Yes");
        this->player.WaitUntil(IsHome, "the main page is back");
    }

private:
    ptrdiff_t before_ = 0;
};

using MainMenuTour = InTheMenu<GameTour>;
using MenuShell = InTheMenu<GameTest>;
using MenuPreview = InTheMenu<GameTest>;
using MenuDogtags = InTheMenu<GameTest>;
using OpponentSearch = InTheMenu<GameTest>;
TOUR(MainMenuTour);

} // namespace

TEST_P(MainMenuTour, FromTheMainPageToAnOpponent) {
    Open({.rank = 18, .cash = 24'860, .gold = 385});
    Own().winstreak = 3;
    // The streak is shown only for a limited time after this moment, so the count alone wouldn't
    // put it in the picture.
    SaveGame::profile().winstreakTimeL = UniversalTime::now().toBinary();
    player.Look("Main");
    player.Tap("Location");
    player.Look("Locations");
    player.Tap("Port");
    player.Tap("Dogtags");
    player.Look("Full dogtags");
    player.Tap("Close");

    game.TapBattle();
    WaitFor("Candidate");
    player.Look("Search");
    WaitFor("Start");
    player.Look("Found");
    player.Tap("Back");
    player.Look("Leaving");
    player.Tap("Yes");

    // The search that was just left has cost a tag, so the same dialog now shows an empty place.
    player.Tap("Dogtags");
    player.Look("Missing dogtags");
    player.Tap("Close");
    // Back is meant for the main page, where it asks whether to quit. Pressed earlier, it could
    // still go to the dialog.
    player.WaitUntil(IsHome, "the dialog has gone");
    player.PressBack();
    player.Look("Quit");
}

// Assets that are made at run time are never removed, and a player comes back from hundreds of battles. So the second
// menu must not make new ones.
TEST_F(MenuShell, ItsAnimationsAreMadeOnlyOnce) {
    // Collects the controllers by address, so two equal ones made separately count as two, and one
    // shared by several animators counts once.
    const auto made = [] {
        std::set<const AnimatorController*> controllers;
        for (const Animator* each : World::Current().FindAll<Animator>(true))
            controllers.insert(each->controller().get());
        return controllers;
    };
    Open();
    const std::set before = made();
    game.OpenMenu();
    const std::set after = made();
    // Two empty sets would pass the next check without proving anything, so there must be several
    // controllers to compare.
    EXPECT_GT(before.size(), 1u);
    // The second menu may use fewer controllers but no new one: {a, b} followed by {b} passes, {a,
    // b} followed by {b, c} fails. Both sets are sorted by address, as includes requires.
    EXPECT_TRUE(std::ranges::includes(before, after));
}

// ---- The end of the game ----

TEST_F(MenuShell, QuittingAsksUploadsAndFreesTheAccount) {
    Open();
    player.PressBack();
    player.Tap("No");
    player.Wait(3);
    EXPECT_EQ(CallsOf("DeactivateDevice"), 0);

    // The upload takes 3 seconds, so the look after 2 seconds falls into the middle of it. There
    // the message must still be up, a further Back must not start a second upload, and the account
    // must not be freed yet.
    game.Delay("SavePlayerData", 3);
    game.Fail("DeactivateDevice");
    player.PressBack();
    player.Tap("Yes");
    player.Wait(2);
    player.PressBack();
    EXPECT_TRUE(player.Sees(Texts::CloudSave()));
    EXPECT_EQ(CallsOf("SavePlayerData"), 1);
    EXPECT_EQ(CallsOf("DeactivateDevice"), 0);
    player.WaitUntil([] { return World::Current().quitting(); }, "the game ends");
    // The first call fails as arranged, and the second is the repetition that succeeds.
    EXPECT_EQ(CallsOf("DeactivateDevice"), 2);
    EXPECT_FALSE(ClientManager::instance()->isConnected());
}

TEST_F(MenuShell, QuittingGivesUpOnAServiceThatIsAway) {
    Open();
    // So many failures can't be used up before the game ends. What ends it is the limit on the
    // waiting, not a call that gets through at last.
    game.Fail("DeactivateDevice", 1'000);
    player.PressBack();
    player.Tap("Yes");
    EXPECT_NEAR(SecondsUntil([] { return World::Current().quitting(); }), 6, 0.5); // includes the fade
}

TEST_F(MenuShell, AFastQuitNeitherAsksNorSaves) {
    Open();
    Menu().FastQuit();
    player.WaitUntil([] { return World::Current().quitting(); }, "the game ends");
    // Counts can't be negative, so a sum of zero means that neither call was made.
    EXPECT_EQ(CallsOf("SavePlayerData") + CallsOf("DeactivateDevice"), 0);
}

TEST_F(MenuShell, AnotherDeviceEndsTheGameOnceThePlayerIsHomeAndHasReadIt) {
    Open();
    // The open dialog keeps the player from being home, which holds the notice back. The two
    // reports that follow must lead to a single notice, whose Ok ends the game.
    player.Tap("Location");
    Menu().ShowPlayerAlreadyConnected();
    Menu().ShowPlayerAlreadyConnected();
    player.Wait(3);
    EXPECT_FALSE(player.Sees(Texts::PlayerAlreadyConnectedMSG()));
    player.Tap("Close");
    WaitFor(Texts::PlayerAlreadyConnectedMSG());
    // Reading takes time: the game may not end by itself while the notice is open.
    player.Wait(3);
    EXPECT_FALSE(World::Current().quitting());
    player.Tap("Ok");
    player.WaitUntil([] { return World::Current().quitting(); }, "the game ends");
    EXPECT_EQ(CallsOf("SavePlayerData"), 0);
}

TEST_F(MenuShell, TheLoadingDialogGoesThoughANoticeCoveredIt) {
    Open();
    Menu().ShowLoading("Work");
    Menu().ShowInfo("News", "Something");
    WaitFor("Something");
    // The loading dialog lies under the notice at this moment. If the request to close it were
    // lost, it would come back after Ok and the main page would never be at rest.
    Menu().CloseLoading();
    player.Tap("Ok");
    player.WaitUntil(IsHome, "both have gone");
}

// ---- Invitations ----

TEST_F(MenuShell, FriendsReachThePlayerAgainAfterASleepOrALostLine) {
    Open();
    // Coming back to the relay may take longer than the 20 seconds that Open allows.
    player.patience = 35;
    // The line is cut in both rounds. In the first the device also sleeps for an hour after the
    // line is back, in the second the game simply runs on.
    for (const bool sleeps : {true, false}) {
        game.CutLine(true);
        player.Wait(0.3);
        EXPECT_FALSE(ClientManager::instance()->isConnected());
        game.CutLine(false);
        if (sleeps) game.Sleep(3'600);
        player.WaitUntil([] { return ClientManager::instance()->isConnected(); }, "the relay knows him again");
    }
}

TEST_F(MenuShell, InvitationsAreTakenOnlyWhenThePlayerIsFree) {
    using Result = ClientManager::InvittationResult;
    Open();
    const Ref<Peer> ann = &Peer::Join("ann");
    const auto invite = [&] {
        player.Wait(0.3);
        ann->Send(
            Zub::MPServer::InviteToBattleMSG{{"ann", Own().userId(), "Ann"}, ZubClient::Caller::current().version()});
    };
    const auto answer = [&] {
        // Earlier answers are forgotten first, so that the wait can't end on the reply to the
        // invitation before.
        ann->heard.clear();
        player.WaitUntil([&] { return ann->CountOf(MessageType::InviteBattleAnswer) > 0; }, "she has an answer");
        return ann->Last<Zub::MPServer::InviteBattleAnswerMSG>().result;
    };
    invite();
    EXPECT_EQ(answer(), Result::IsBusy); // the menu was opened only a moment ago

    // The time after opening in which the player counts as busy is over by now, so this invitation
    // does reach him and he can reject it himself.
    player.Wait(3.5);
    invite();
    player.Tap(Texts::Reject());
    EXPECT_EQ(answer(), Result::Rejected);

    game.TapBattle();
    invite();
    EXPECT_EQ(answer(), Result::IsBusy);
    // The refusal during a search is sent without asking the player, so no dialog may have opened.
    EXPECT_FALSE(Menu().isDialogOpen());
}

TEST_F(MenuShell, AnInvitationIsTakenBackOrLeadsToTheFriendsPage) {
    Open();
    Zub::MPServer::InviteToBattleMSG invitation;
    // The name arrives with the number in front, and the question shows it the other way round:
    // "734512 Fighter" becomes "Fighter 734512".
    invitation.inviterName = "734512 " + UserData::Fighter();
    Menu().NotifyYouInvited(invitation);
    Menu().NotifyYouInvited(invitation); // the second invitation is ignored, and isn't kept for later
    EXPECT_EQ(player.Read("Small question/Message"), "Fighter 734512 challenges you to a battle!");
    ClientManager::inviteCanceled();
    WaitFor(Texts::InvitationCanceled());
    player.Tap("Ok");
    player.Wait(1);
    // Had the second invitation been kept, its question would now stand over the main page.
    EXPECT_TRUE(IsHome());

    // The player is put on another page with a dialog open, so that accepting has to lead to the
    // friends' page from there and not from an empty main page.
    Menu().ShowPage(Content::Menus::AddMenuPage(Menu(), "Other").page);
    player.Tap("Dogtags");
    const Peer& ann = Peer::Join("ann");
    player.Wait(5); // nobody can be invited before this
    // The mode chooses the text of the question. The invitation above left it at its default and
    // was shown as a challenge, while this one must be shown as an invitation to play together.
    invitation.battleMode = Zub::MPServer::InviteBattleMode::CoopDailyBattle;
    invitation.version = ServerControl::AppVersionManager::currentVersion();
    invitation.invitedId = SaveGame::profile().userId();
    ann.Send(invitation);
    WaitFor(Texts::CoopInvitation());
    player.Tap(Texts::MoreDetails());
    player.WaitUntil([] { return Menu().isAtRestOn(Menu().playWithFriends.get()); }, "the friends' page is open");
    EXPECT_EQ(Menu().pageStackCount(), 2);
}

// ---- The main page ----

TEST_F(MenuShell, AWinStreakIsSeenUntilItsTimeIsOver) {
    Open();
    Own().winstreak = 3;
    // The win is 598 seconds old. After 1 second it is 599 and the streak is still seen, after 2
    // more it is 601 and the streak has gone, so the limit lies at about 600 seconds.
    SaveGame::profile().winstreakTimeL = (UniversalTime::now() - TimeSpan::FromSeconds(598)).toBinary();
    player.Wait(1);
    EXPECT_TRUE(player.Sees("Win streak"));
    player.Wait(2);
    EXPECT_FALSE(player.Sees("Win streak"));
}

TEST_F(MenuShell, NoBattleBeginsWhileTheServiceIsBusy) {
    Open();
    auto& page = dynamic_cast<MainPage&>(*Menu().startPage);
    // The flag below is set by hand. An answer from the service could clear it again in the middle
    // of the test, so these calls are made to fail.
    game.Fail("GetServerBusyState", 1'000);
    ServiceState::isServerBusy = true;
    page.StartBattle();
    player.Look("Busy");
    EXPECT_TRUE(player.Sees(Texts::ServerIsUpdatingWaitMSG()));
    EXPECT_EQ(OpacityOf(page.battleButtonText->object()), 1) << "it isn't as pale as the rest of a disabled button";
    EXPECT_FALSE(page.battleButton->interactable());
    EXPECT_TRUE(IsHome());

    ServiceState::isServerBusy = false;
    game.TapBattle();
    EXPECT_TRUE(Menu().findOpponent->isInStack());
}

TEST_F(MenuShell, EachNewRankIsCelebratedOnceAndInOrder) {
    game.Prepare({.rank = 8});
    // This has to be set between preparing the record and opening the menu, because the menu
    // compares it with the rank. With 5 noted and a rank of 8, the ranks 6, 7 and 8 are due.
    Own().lastRankReward = 5;
    game.OpenMenu();
    const RankUpDialog& dialog = *World::Current().Find<MainPage>()->rankUp;
    for (const int rank : {6, 7, 8}) {
        player.WaitUntil([&] { return Menu().topDialog() == &dialog; }, "the next rank is shown");
        EXPECT_EQ(dialog.rank, rank);
        player.PressBack();
        player.Wait(0.3);
        // Shortly after one dialog closes the main page is at rest, before the next one opens. The
        // loop then waits for the next dialog, so a rank that was skipped or repeated is caught by
        // the number.
        EXPECT_TRUE(IsHome());
    }
    player.Wait(2);
    EXPECT_TRUE(IsHome());
    // A rank pays two more than its own number: 8 for rank 6, 9 for rank 7 and 10 for rank 8,
    // together 27.
    EXPECT_EQ(Gold(), 8u + 9 + 10);
}

TEST_F(MenuShell, ARecordThatWasNeverCongratulatedOnlyNotesItsRank) {
    game.Prepare({.rank = 8});
    // Zero means that no rank was ever noted. Celebrating from there would open eight dialogs in a
    // row, so the current rank is noted without any.
    Own().lastRankReward = 0;
    game.OpenMenu();
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Own().lastRankReward(), 8);
}

TEST_F(MenuShell, TheChosenLocationIsThatOfTheBattle) {
    Open({.rank = 7});
    player.Wait(4); // until everything is saved
    EXPECT_EQ(player.Read("Location"), "Random");
    player.Tap("Location");
    EXPECT_EQ(player.Read("Maps/BrokenCity"), "Rank 8");
    // The player has rank 7 and this map needs 8, so the tap chooses nothing and the list stays
    // open for the next tap.
    player.Tap("Maps/BrokenCity");
    player.Tap("Maps/Random");
    // Neither a locked map nor the choice that was already made counts as a change, so there is
    // nothing new to save.
    EXPECT_FALSE(GameSaver::isDirty());

    player.Tap("Location");
    player.Tap("Maps/Port");
    EXPECT_TRUE(GameSaver::isDirty());
    game.TapBattle();
    EXPECT_EQ(SceneLoader::battleScene(), BattleScene::Port);
}

// ---- The preview ----

TEST_F(MenuPreview, LoadsOnlyTheLastModelAndGivesTheCameraBack) {
    Open();
    MenuObjectPreview& preview = *MenuObjectPreview::instance();
    // The place must be noted before the page with the preview opens, because the preview moves
    // the camera.
    const Vector3 home = Camera::Main()->place().position();
    struct Listener : Component {
        int loads = 0;
        void Count() { ++loads; }
    };
    auto& listener = Object::Make("Listener").Add<Listener>();
    MenuObjectPreview::objectChanged.Add(&listener, &Listener::Count);

    Menu().ShowPage(Content::Menus::AddMenuPage(Menu(), "Army").page);
    // The three paths follow each other without a frame between them. Only the last may be loaded,
    // so the listener hears of one model and not of three.
    for (const char* path : {"Units/Menu/ExplosiveTank", "", Gunner}) preview.SetPath(path);
    player.Look("Preview");
    EXPECT_EQ(listener.loads, 1);
    EXPECT_EQ(preview.model()->name, "ShooterLMGSoldier");
    EXPECT_NE(Camera::Main()->place().position(), home);

    preview.SetPath("Units/Menu/Nobody");
    player.Wait(0.1);
    // Nothing can be loaded from this path, yet the listeners are told, so that they don't go on
    // showing the old model. The model and its materials are gone as well.
    EXPECT_EQ(listener.loads, 2);
    EXPECT_FALSE(preview.model() || !MenuObjectPreview::materials.empty());

    // A model is loaded again so that leaving the page has something to remove.
    preview.SetPath(Gunner);
    player.Wait(0.1);
    player.PressBack();
    EXPECT_EQ(preview.model(), nullptr);
    // The model goes at once, but the camera gets one more frame to return to its place.
    player.Frame();
    EXPECT_EQ(Camera::Main()->place().position(), home);
}

TEST_F(MenuPreview, DressesTurnsAndComesClose) {
    Open();
    Menu().ShowPage(Content::Menus::AddMenuPage(Menu(), "Soldier").page);
    MenuObjectPreview& preview = *MenuObjectPreview::instance();
    const std::string path = Soldiers::instance()->GetItem(Own().selectedCharacter())->menuPath();
    preview.SetPath(path);
    player.Wait(1);
    const Ref<Object> model = preview.model();
    Own().selectedHelmet = 3;
    // The path hasn't changed, only the helmet. The soldier must put it on at once and stay the
    // same object, which the last line of the test checks.
    preview.SetPath(path);
    EXPECT_EQ(MenuObjectPreview::helmet->loadedId(), 3);

    const auto heading = [&] { return preview.cameraTarget->place().eulerAngles().y; };
    player.Drag({100, 300}, {260, 300}); // on the screen beside the soldier, where a drag must not turn him
    EXPECT_NEAR(heading(), 180, 0.01);
    // A drag of 160 to the right turns him from 180 to 90 degrees, a little more than half a
    // degree for each unit.
    player.Drag({560, 300}, {720, 300});
    EXPECT_NEAR(heading(), 90, 1);
    preview.RotateUpgrade();
    player.Wait(0.24);
    // After about a quarter of a second he is half a turn away from 90 degrees. The tolerance is
    // wide because he is moving fast, and a second later he must be back where he began.
    EXPECT_NEAR(heading(), 270, 15);
    player.Look("Upgrade");
    player.Wait(1);
    EXPECT_NEAR(heading(), 90, 1);

    const Vector3 far = Camera::Main()->place().position();
    preview.ResetRotation();
    preview.EnableHead(true);
    player.Wait(0.6);
    player.Look("Head");
    EXPECT_GT(Camera::Main()->place().position().z, far.z + 1);
    preview.RemoveHeadOffset();
    player.Frame();
    // The camera must be exactly where it was, not just near it, or repeated looks at the head
    // would shift it little by little.
    EXPECT_EQ(Camera::Main()->place().position(), far);
    EXPECT_EQ(preview.model(), model.get());
}

// ---- Dogtags ----

TEST_F(MenuDogtags, TheRowBreaksTheSpentTagAndGrowsForAVIP) {
    Open();
    DogTagsUIPanel& row = *DogTagsUIPanel::instance();
    Object& pieces = row.animation->object();
    // The place is noted before the tag is spent, to compare it with where the pieces appear.
    const Vector3 fifth = row.object().FindNamed("Tag 5")->place().position();
    row.Use();
    EXPECT_EQ(TagsShown(row), "####.");
    EXPECT_LT(Vector3::Distance(pieces.place().position(), fifth), 0.01f);

    player.Wait(0.6);
    row.Use(); // while the pieces of the first tag are still falling
    // This is 1.3 seconds after the first tag but only 0.7 after the second. The pieces must still
    // be out, so the end of the first fall may not put them away. Another 0.6 seconds later the
    // second fall is over too, and they are back in the row and hidden.
    player.Wait(0.7);
    EXPECT_EQ(pieces.parent(), &Menu().object());
    player.Wait(0.6);
    EXPECT_TRUE(pieces.parent() == &row.object() && !pieces.active());

    GameDatabase::instance()->BuyVIP(3'600);
    // The length counts the empty places too, so this shows that the row has grown from five
    // places to seven.
    EXPECT_EQ(TagsShown(row).size(), 7u);
}

TEST_F(MenuDogtags, WithoutOneTheDialogComesAndFollowsTheirReturn) {
    Open();
    player.Wait(3);
    while (Tags() > 0) Dogtags::instance()->Use();
    game.TapBattle();
    WaitFor(Texts::DogTagRequired());
    EXPECT_TRUE(player.Sees(Texts::NeedDogtag()));

    // A tag returns after ten minutes. Fifteen minutes therefore bring one tag and fill half of
    // the bar for the next.
    game.Sleep(15 * 60);
    WaitFor(Texts::WaitForDT());
    auto& dialog = dynamic_cast<DogtagsDialog&>(*Menu().topDialog());
    EXPECT_EQ(Tags(), 1);
    EXPECT_NEAR(dialog.fill->fillAmount(), 0.5f, 0.02f);

    // An hour has now passed, more than the fifty minutes that five tags take. The row stops at
    // five and there is nothing left to refill.
    game.Sleep(45 * 60);
    WaitFor("Full");
    EXPECT_FALSE(player.Sees("Refill"));
    player.Tap("GetVIP");
    player.Tap("VIP page/Back");
    game.TapBattle();
    EXPECT_EQ(TagsShown(*DogTagsUIPanel::instance()), "####.");
}

TEST_F(MenuDogtags, ComeBackWhileTheGameIsClosed) {
    game.InAnEarlierRun([&] {
        Open();
        player.Wait(3);
        while (Tags() > 0) Dogtags::instance()->Use();
        player.Wait(4); // until the number of tags is saved
    });
    // No game is running here, so only the clock moves on. The next start has to work out from the
    // saved record how many tags have returned.
    player.clock.Advance(3'600);
    game.OpenMenu();
    player.Wait(5);
    EXPECT_EQ(TagsShown(*DogTagsUIPanel::instance()), "#####");
}

TEST_F(MenuDogtags, ARefillIsPaidOnceAndOnlyWithEnoughGold) {
    Open({.gold = 60});
    Dogtags::instance()->Use();
    player.Tap("Dogtags");
    auto& dialog = dynamic_cast<DogtagsDialog&>(*Menu().topDialog());
    player.Tap("Refill");
    // The second request comes before the dialog has closed. The gold falls from 60 to 33, so the
    // price of 27 was taken once.
    dialog.RefillAll();
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(std::pair(Tags(), Gold()), std::pair(5, 33u));

    auto& invasion = Content::Menus::AddInvasionDogtags(Menu().startPage->object(),
                                                        {Content::Widgets::Middle(420), Content::Widgets::Middle(230)});
    // Fills the row without payment, so that the loop starts from three tags and 33 gold.
    InvasionDogtags::instance()->RefillAll();
    // In the first round a tag is spent and refilled for 27, which leaves 6 gold. In the second
    // round 6 isn't enough, so the place stays empty and the gold is untouched.
    for (const auto& [shown, gold] : {std::pair("###", 6u), {"##.", 6u}}) {
        InvasionDogTagsUIPanel::instance()->Use();
        WaitFor("Invasion dogtags: 2/3");
        player.Look("Invasion");
        invasion.RefillAll();
        EXPECT_EQ(TagsShown(*InvasionDogTagsUIPanel::instance()), shown);
        EXPECT_EQ(Gold(), gold);
    }
}

TEST_F(MenuDogtags, TheFreeOneCanBeHadAgainAfterTwentySeconds) {
    Open();
    auto& dialog = dynamic_cast<DogtagsDialog&>(*World::Current().Find<MainPage>()->dogtagsDialog);
    // A dialog without the button gets plain objects in its place, before it opens, so that the
    // waiting time can be tested either way.
    if (!dialog.freeVideoButton) {
        dialog.freeVideoButton = &Object::Make("Video");
        dialog.freeTimer = &Object::Make("Timer").Add<TimerText>();
    }
    Dogtags::instance()->SetCount(1);
    player.Tap("Dogtags");
    EXPECT_TRUE(dialog.freeVideoButton->active());
    dialog.AddFree();
    EXPECT_EQ(Tags(), 2);
    // The wait itself takes 20 seconds, which is all that Open allows, so the limit must be
    // raised.
    player.patience = 30;
    EXPECT_NEAR(SecondsUntil([&] { return dialog.freeVideoButton->active(); }), 20, 1);
}

// ---- The search ----

TEST_F(OpponentSearch, CountsFourSecondsDownForABeginner) {
    Open();
    WithoutConnectionCheck();
    // Every call made to fail here fails once. The search has to get over all of them and still
    // reach an opponent.
    game.Fail("ConnectServer");
    game.Delay("FindOpponent", 3);
    game.Fail("GetPlayerDataNew");
    game.Fail("IsFriends");
    game.Fail("BattleStarted");
    game.TapBattle();
    const double searched = SecondsUntil([&] { return player.Sees("Start"); });
    EXPECT_TRUE(searched > 5.4 && searched < 11) << searched;
    EXPECT_EQ(player.Read("Opponent's name"), GameBoard::opponent()->playerName());
    EXPECT_FALSE(GameBoard::opponent()->isPlayer());
    EXPECT_EQ(player.Read("Status"), Texts::OpponentIsReadyToBattle());
    EXPECT_EQ(PrefsData::looseReward(), 6);

    // Nobody taps Start in this test, so the countdown alone must end the search.
    EXPECT_NEAR(SecondsUntil([] { return !Menu().findOpponent->finder->isBusy(); }), 4, 0.3);
    game.WaitForScene("Loading", 2);
    EXPECT_EQ(Tags(), 4);
    EXPECT_EQ(CallsOf("BattleStarted"), 2);
    EXPECT_EQ(CallsOf("BattleFinished"), 0);
}

TEST_F(OpponentSearch, LeavesTimeForWarcardsUntilThePlayerStartsAndHidesAFriend) {
    Open({.rank = 20, .hasArmy = true});
    // The rival is a copy of the player's own record, which explains the rank of 20 below. Only
    // the name differs, so that it can be recognised if it is shown.
    UserData rival = Own().CloneCopy();
    rival.playerName = "Sam";
    using Framework::IO::SaveUtil;
    game.AnswerOnce("GetPlayerDataNew", Encoder::Encode(PlayerLoadData{.data = SaveUtil::SaveToBinaryContent(rival)}));
    game.AnswerOnce("IsFriends", Encoder::Encode(ServerEncoding::BooleanData{true}));
    game.TapBattle();
    WaitFor(Texts::OpponentIsPreparingBattle());
    EXPECT_EQ(GameBoard::opponent()->rank(), 20);
    EXPECT_NE(player.Read("Opponent's name"), "Sam");

    const double choosing = SecondsUntil([&] { return player.Sees(Texts::OpponentIsReadyToBattle()); });
    EXPECT_TRUE(choosing > 2.8 && choosing < 7.2) << choosing;
    // This player has an army and is given time to choose, so the battle waits for his tap instead
    // of a countdown.
    player.Tap("Start");
    EXPECT_TRUE(player.Sees(Texts::ReadyForBattle()));
    game.WaitForScene("Loading", 1.2);
}

TEST_F(OpponentSearch, LeavingCostsTheStreakOnceAndEndsEverything) {
    Open();
    Own().winstreak = 3;
    // The report of the battle keeps failing and is repeated, so there is still something running
    // that leaving must stop.
    game.Fail("BattleStarted", 1'000);
    game.Fail("BattleFinished");
    game.TapBattle();
    player.Wait(1);
    player.PressBack();
    player.Tap("No");
    WaitFor("Start");
    player.Tap("Back");
    EXPECT_EQ(player.Read("Cost"), "(-1)");
    player.Tap("Yes");
    player.Wait(0.2);
    // Counted just after leaving. The number must be the same 6 seconds later, or the repetitions
    // went on behind the main page.
    const int started = CallsOf("BattleStarted");

    player.Wait(6);
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Own().winstreak(), 2);
    EXPECT_EQ(PrefsData::looseReward(), 0);
    EXPECT_EQ(CallsOf("BattleStarted"), started);
    // The first report of the lost battle fails and the second gets through.
    EXPECT_EQ(CallsOf("BattleFinished"), 2);

    game.TapBattle();
    LeaveTheSearch(); // before an opponent is found
    // Long enough for anything left over from the search to show itself, such as a late opponent
    // or a dialog about lost time.
    player.Wait(41);
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Own().winstreak(), 2);
    // Both searches cost a tag, and leaving by choice gives none back: 5 - 2 = 3. The streak fell
    // only the first time, because in the second search no opponent had been found.
    EXPECT_EQ(Tags(), 3);
}

TEST_F(OpponentSearch, FallsBackOnTheLeagueAndThenOnADouble) {
    Open();
    game.Fail("FindOpponent");
    game.TapBattle();
    WaitFor("Start");
    // The opponent is the very object from the league's list and not a copy, and he is in it once.
    EXPECT_EQ(std::ranges::count(LeagueManager::player()->users(), GameBoard::opponent()), 1);
    EXPECT_TRUE(!GameBoard::opponent()->isPlayer() && GameBoard::opponent()->info);
    LeaveTheSearch();

    Zub::Service::LeagueData alone{.id = LeagueId::Rookie3};
    // The league now holds nobody but the player, so no opponent can be taken from it and one must
    // be made from his own record.
    alone.users.push_back({.userId = Own().userId()});
    game.AnswerOnce("LoadPlayerLeague", Encoder::Encode(alone));
    LeagueManager::player()->Reload();
    player.WaitUntil([] { return LeagueManager::player()->users().size() == 1; }, "the league is empty");
    const std::shared_ptr<UserData> twin = OpponentFinder::GetLocalOpponent();
    EXPECT_EQ(twin->xp(), Own().xp());
    EXPECT_NE(twin->playerName(), Own().playerName());
    EXPECT_NE(twin->warcardDeck(), Own().warcardDeck());
    // The double needs its own info object. With a shared one, a change to the double would also
    // change the player.
    EXPECT_TRUE(twin->info && twin->info != Own().info);
}

TEST_F(OpponentSearch, EachFailureIsToldOnceAndGivesTheTagBack) {
    // One way for a search to fail: how to bring it about, the errors that it logs, and how often
    // the named call is made before the search gives up.
    struct Mishap {
        std::function<void()> arrange;
        std::vector<std::string> errors;
        const char* call;
        int calls;
    };
    const auto answer = [&](PlayerLoadData record) { game.AnswerOnce("GetPlayerDataNew", Encoder::Encode(record)); };
    const std::vector<uint8_t> rubbish{7, 7};
    const Mishap mishaps[] = {
        {[&] { game.Fail("ConnectServer", 5); }, {}, "ConnectServer", 5},
        {[&] { answer({.data = rubbish}); }, {"not a saved record", "Error part 2 "}, "GetPlayerDataNew", 1},
        {[&] { answer({.state = PlayerState::NotFound}); }, {"Error part 3 "}, "GetPlayerDataNew", 1},
        {[&] { game.Fail("GetPlayerDataNew", 3); }, {"Error part 4 "}, "GetPlayerDataNew", 3},
        {[&] { game.Fail("FindOpponent"), game.Fail("GetPlayerInfo"); }, {"Time Over"}, "GetPlayerInfo", 1}};

    Open();
    WithoutConnectionCheck();
    player.patience = 45;
    Own().winstreak = 3;
    for (const Mishap& mishap : mishaps) {
        // The distance from the start of the array is the index of the mishap, which a failed
        // check then reports.
        SCOPED_TRACE(&mishap - mishaps);
        mishap.arrange();
        for (const std::string& error : mishap.errors) player.ExpectError(error);
        // CallsOf counts from the opening of the menu, so the calls of earlier mishaps must be
        // taken off.
        const int before = CallsOf(mishap.call);
        game.TapBattle();
        player.Tap("Back"); // the dialog about the failure opens above the question whether to leave
        // The tag is still missing while the dialog is open. It comes back once the player has
        // confirmed and is home.
        EXPECT_EQ(Tags(), 4);
        player.Tap("Server error/Ok");
        player.WaitUntil(IsHome, "the main page is back");
        EXPECT_EQ(CallsOf(mishap.call) - before, mishap.calls);
        EXPECT_EQ(Tags(), 5);
    }
    EXPECT_EQ(CallsOf("ReportExitBattle"), 5);
    // Five failed searches leave the streak alone, unlike leaving by choice.
    EXPECT_EQ(Own().winstreak(), 3);
}

TEST_F(OpponentSearch, AFriendWhoLeavesEndsItAndAMissionNeedsNoPage) {
    Open();
    OpponentFinder& finder = *Menu().findOpponent->finder;
    const auto opponent = OpponentFinder::GetLocalOpponent();
    const std::string friendId = opponent->userId();
    // The other side joins under the id of the opponent, so that the relay's messages and the
    // search speak of the same player.
    const Peer& peer = Peer::Join(friendId);
    player.Wait(5); // until he can be invited
    using namespace Zub::MPServer;
    ClientManager::instance()->InviteToBattle(*opponent, false, BattleScene::Port, InviteBattleMode::FriendBattle);
    player.WaitUntil([&] { return peer.CountOf(MessageType::InviteToBattle) == 1; }, "he is invited");
    peer.Send(
        InviteBattleAnswerMSG{peer.Last<InviteToBattleMSG>(), InviteBattleAnswerMSG::InvittationResult::Accepted});
    player.WaitUntil([] { return ClientManager::instance()->isInBattle(); }, "the relay prepares the battle");
    // The opponent is set before the page opens, so the page goes straight to him. That is why no
    // call to find one is counted at the end.
    finder.SetOpponent(friendId);
    Menu().ShowPage(*Menu().findOpponent);
    WaitFor("Start");
    EXPECT_EQ(GameBoard::opponent()->userId(), friendId);
    // Somebody else's leaving must not end the search, so the finder has to be still at work after
    // a second.
    ClientManager::playerDisconnected("somebody else");
    player.Wait(1);
    EXPECT_TRUE(finder.isBusy());
    ClientManager::playerDisconnected(friendId);
    WaitFor(Texts::BattleCanceledMsg());
    player.Tap("Ok");
    EXPECT_TRUE(IsHome());

    BattleManager::SetGameMode(GameMode::CoopDaily, 1, 2, false, false);
    finder.SetOpponent(friendId);
    // No page is open for a mission, so the finder is started directly, and PlayerIsReady does
    // what a tap on Start would do.
    finder.Find();
    finder.PlayerIsReady();
    game.WaitForScene("Loading", 4.5);
    // Neither the battle with a friend nor the mission costs a tag.
    EXPECT_EQ(Tags(), 5);
    EXPECT_EQ(CallsOf("FindOpponent") + CallsOf("BattleStarted") + CallsOf("BattleFinished"), 0);
}

} // namespace Olvex::Testing
