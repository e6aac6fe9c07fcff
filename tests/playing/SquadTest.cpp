// Tests the player's own squad: how he founds, joins, leads and leaves it. The other members come from the local
// service.
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/text/Text.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Format.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/database/Costs.h"
#include "game/menus/squad/SquadMembers.h"
#include "game/menus/squad/SquadSettingsTab.h"
#include "game/widgets/leagues/SquadEmblems.h"
#include "game/wire/Encoder.h"
#include "tests/player/Sight.h"
#include "tests/playing/WithSquad.h"

namespace Olvex::Testing {

using Zub::Service::JoinSquadState;

namespace {

// Sets the lowest xp of the rank, one above the maximum of the rank before: for rank 5 that is
// MaxXpOfRank(4) + 1. Only the game's own copy of the player is changed, not the service's.
void SetRank(int rank) {
    UserData& player = *SaveGame::profile().player();
    player.xp = static_cast<int64_t>(GameDatabase::instance()->MaxXpOfRank(rank - 1)) + 1;
    player.lastRankReward = static_cast<uint16_t>(rank); // or the dialog about a new rank would appear
}

using SquadTour = WithSquad<GameTour>;
using SquadTest = WithSquad<GameTest>;
TOUR(SquadTour);

} // namespace

// ---- Pictures ----

TEST_P(SquadTour, TheWaysToASquad) {
    // Rank 6 may join but not yet found a squad, so the first picture shows one way open and one
    // closed.
    Open({.rank = 6});
    OpenPage();
    player.Look("Choice");
    player.Tap("JoinSquad");
    player.Tap("Worldwide");
    player.Look("Search");
    SetRank(20);
    player.PressBack(); // back to the choice between founding and joining
    LeavePage();
    OpenPage();
    player.Tap("CreateSquad");
    Enter("New squad name", "abc");
    player.Tap("Found");
    player.Look("Founding");
    player.PressBack(); // back to the choice between founding and joining
    LeavePage();

    Menu().RequestJoinSquad(FoundAnother("Night Owls", true));
    Dismiss(Texts::RequestHasBeenSent());
    OpenPage();
    player.Look("Requested");
    // Answers the request directly in the service's database. The game learns of it only when it
    // asks again, which is why the page is left and opened once more.
    Service().Run("UPDATE join_requests SET rejected = 1");
    player.Tap("Wait");
    WaitForMainPage();
    OpenPage();
    player.Look("Rejected");
}

TEST_P(SquadTour, TheOwnSquad) {
    Open({.rank = 20, .gold = 5'000});
    Found("Wolves");
    for (const Degree degree : {CoLeader, General, Captain, Corporal, Private}) Join(degree, 900 - 100 * int(degree));
    const std::string captive = Join(Sergeant, 1'250);
    // Both he and another member are captives for half a day, so the list shows his own row and a
    // stranger's in that state.
    Service().Run("UPDATE players SET hostage_until = ? WHERE id IN (?, ?)",
                  {Servers::Players::now() + Day / 2, captive, OwnId()});
    // Gives values from 20 to 109, for example 25 to the player with number 95, so that the rows
    // differ.
    Service().Run("UPDATE players SET reputation = 20 + number % 90 WHERE squad = ?", {OwnSquad()});
    AskToJoin();
    const std::string message =
        "New here? So are we. We fight every evening at eight, share our cards, and free whoever is taken.";
    Service().Run("UPDATE squads SET message = ? WHERE id = ?", {message, OwnSquad()});
    // The changes above went past the game straight into the database, and it shows them only
    // after a load.
    Reload();
    player.Look("Members");
    player.Tap("Emblem");
    player.Look("Emblems");
    player.Tap("Settings");
    player.Look("Settings");
    player.Tap("Co-leaders");
    player.Look("Rights");
    player.PressBack();
    player.Tap("Hand over");
    player.Look("Leadership");
    player.PressBack();
    player.Tap("Members");
    player.Tap("Leave squad");
    player.Look("Leaving");
    player.PressBack();
    // Fills the squad to its limit, ten players between loads. The limit depends on the squad's
    // xp, so the xp of the members is held at 0 while the loop works towards it.
    while (Squad().members() < Zub::Service::DivisionDesc::GetMaxMember(Squad().xp())) {
        for (int i = 0; i < 10; ++i) Service().Run("UPDATE players SET xp = 0 WHERE id = ?", {Join(Private, 0)});
        Service().Run("UPDATE players SET xp = 0 WHERE squad = ?", {OwnSquad()});
        Reload();
    }
    player.Tap("Head/Invite");
    player.Look("Full");
    player.Tap("Ok");

    // He becomes a private and a co-leader takes his place, so the squad isn't without a leader in
    // the pictures that follow.
    Service().Run("UPDATE players SET degree = ? WHERE id = ?", {Private, OwnId()});
    Service().Run("UPDATE players SET degree = ? WHERE id = (SELECT id FROM players WHERE degree = ? AND squad = ?)",
                  {Leader, CoLeader, OwnSquad()});
    Reload();
    player.Tap("Settings");
    player.Look("Settings of a private");
    player.Tap("Emblem");
    player.Look("Emblems of a private");
    player.Tap("Members");
    player.Look("Members for a private");
}

// ---- Ways in ----

TEST_F(SquadTest, ASquadIsFoundedOnceItsNameIsGood) {
    Open();
    OpenPage();
    player.Tap("CreateSquad");
    // Spaces at the end don't help a name to its length: "ab    " has six characters but is
    // refused like "abc".
    for (const char* tooShort : {"abc", "ab    "}) {
        Enter("New squad name", tooShort);
        player.Tap("Found");
        EXPECT_EQ(player.Read("Error"), Texts::SquadNameShort());
    }
    // Names that are too short are refused by the game itself, without asking the service.
    EXPECT_EQ(game.CountOf("CreateNewSquad"), 0);

    // Takes the name of an existing squad that is long enough to pass the game's own check, so
    // that the refusal must come from the service.
    Enter("New squad name", Service().AskOne("SELECT name FROM squads WHERE length(name) BETWEEN 4 AND 15")["name"]);
    player.Tap("Found");
    WaitFor(Texts::SquadNameNotUnique());
    // Applies to the next call of that name. The attempt after it goes through again.
    game.Fail("CreateNewSquad");
    Enter("New squad name", "Wolves");
    player.Tap("Found");
    WaitFor(Texts::CreateSquadFailed());
    EXPECT_EQ(OwnSquad(), "");

    Enter("New squad message", "We hunt at night");
    Enter("Needed medals", "120");
    player.Tap("Ask first");
    player.Tap("Found");
    WaitUntilLoaded();
    EXPECT_EQ(player.Read("Head/Squad name"), "Wolves");
    // Reads the service's own record, as the page could also show what was typed without its
    // having been stored.
    const auto founded = Service().AskOne("SELECT * FROM squads WHERE id = ?", {OwnSquad()});
    EXPECT_EQ(founded["message"].As<std::string>(), "We hunt at night");
    EXPECT_EQ(founded["min_medals"].As<int>(), 120);
    EXPECT_TRUE(founded["asks_first"].As<bool>());
    EXPECT_EQ(DegreeOf(OwnId()), Leader);
}

TEST_F(SquadTest, WhoIsInASquadLearnsItThoughTheAnswerWasLost) {
    Open();
    player.patience = 30;
    // The answer comes later than the test is willing to wait, so the squad has to be discovered
    // in another way than through it.
    game.Delay("CreateNewSquad", 60); // the service founds the squad
    Found("Wolves");
    EXPECT_EQ(player.Read("Head/Squad name"), "Wolves");
    player.Tap("Head/Leave");
    player.Tap("Yes");
    WaitFor(Texts::JoinOrCreateMsg());

    const std::string other = FoundAnother("Night Owls", false);
    game.Delay("JoinSquad", 60);
    Menu().JoinSquad(other);
    // He is told of a failure although the service has let him in. The load that follows must
    // correct this.
    Dismiss(Texts::FailedCServer());
    WaitUntilLoaded();
    EXPECT_EQ(player.Read("Head/Squad name"), "Night Owls");
}

TEST_F(SquadTest, ARequestIsKnownThoughItsAnswerWasLost) {
    Open();
    player.patience = 30;
    const std::string squad = FoundAnother("Night Owls", true);
    game.Delay("JoinSquad", 60);
    // The service notes the request and only its answer is late. Opening the page asks for the
    // state and must find the request, name of the squad included.
    Menu().JoinSquad(squad);
    Dismiss(Texts::FailedCServer());
    OpenPage();
    WaitFor(Texts::WaitingForAnswer());
    EXPECT_EQ(SaveGame::profile().joinRequestedSquadName(), "Night Owls");
}

TEST_F(SquadTest, EachWayOpensAtItsRank) {
    // The ranks lie on both sides of each limit: joining opens between 4 and 5, founding between 7
    // and 8.
    const struct {
        int rank;
        bool joins, founds;
    } cases[] = {{4, false, false}, {5, true, false}, {7, true, false}, {8, true, true}};
    Open();
    for (const auto& [rank, joins, founds] : cases) {
        SetRank(rank);
        OpenPage();
        player.Wait(0.5);
        // Compared as a pair, so that a failure shows both buttons at once, with the rank beside
        // them.
        EXPECT_EQ(std::pair(player.CanTap("JoinSquad/JoinSquad"), player.CanTap("CreateSquad/CreateSquad")),
                  std::pair(joins, founds))
            << rank;
        LeavePage();
    }
}

TEST_F(SquadTest, ARequestWaitsForItsAnswer) {
    Open();
    const std::string squad = FoundAnother("Night Owls", true);
    Menu().JoinSquad(squad);
    Dismiss(Texts::RequestHasBeenSent());
    OpenPage();
    WaitFor(Texts::WaitingForAnswer());
    player.Tap("Wait");
    WaitForMainPage();

    // Makes him a member behind the game's back, as if a leader had accepted him. The next visit
    // must open the squad and forget the request.
    Service().Run("UPDATE players SET squad = ? WHERE id = ?", {squad, OwnId()});
    OpenPage();
    WaitUntilLoaded();
    EXPECT_EQ(player.Read("Head/Squad name"), "Night Owls");
    EXPECT_EQ(SaveGame::profile().joinRequestedSquadId(), "");
}

TEST_F(SquadTest, ARequestCanBeTakenBackAndItsRejectionIsTold) {
    Open();
    const std::string squad = FoundAnother("Night Owls", true);
    Menu().JoinSquad(squad);
    Dismiss(Texts::RequestHasBeenSent());
    OpenPage();
    // If the service can't be told, the request must stay known to the game, or he could not
    // cancel it again or hear the answer.
    game.Fail("ClearJoinSquadRequest");
    player.Tap("Cancel request");
    Dismiss(Texts::FailedCServer());
    WaitForMainPage();
    EXPECT_EQ(SaveGame::profile().joinRequestedSquadId(), squad);

    Service().Run("UPDATE join_requests SET rejected = 1");
    OpenPage();
    WaitFor(Texts::RequestJoinRejected());
    // The rejection is told on one visit only; the next one offers the ways to a squad again.
    LeavePage();
    OpenPage();
    WaitFor(Texts::JoinOrCreateMsg());
    LeavePage();

    Menu().JoinSquad(squad);
    Dismiss(Texts::RequestHasBeenSent());
    OpenPage();
    player.Tap("Cancel request");
    WaitForMainPage();
    // AskOne gives something false when no row fits, so this means that the request is gone from
    // the service too.
    EXPECT_FALSE(Service().AskOne("SELECT 1 FROM join_requests"));
    OpenPage();
    WaitFor(Texts::JoinOrCreateMsg());
}

TEST_F(SquadTest, WhateverTheServiceSaysOfARequestThePageCanBeLeft) {
    const struct {
        JoinSquadState state;
        const std::string& notice;
        bool isForgotten = true;
    } cases[] = {{JoinSquadState::SquadIsFull, Texts::SquadFullMsg()},
                 {JoinSquadState::NotEnoughMedals, Texts::NotEnoughMedalsToJoin()},
                 {JoinSquadState::AlreadyJoined, Texts::JoiningSameSquad()},
                 {JoinSquadState::JoinedAnotherSquad, Texts::AlreadyMember()}};
    Open();
    Profile& profile = SaveGame::profile();
    for (const auto& [state, notice, isForgotten] : cases) {
        // The id needs no squad behind it, because the question about its state is answered by the
        // test.
        profile.joinRequestedSquadId = "900";
        game.AnswerOnce("GetSquadState", ServerEncoding::Encoder::Encode(Zub::Service::SquadState{"900", state, ""}));
        OpenPage();
        Dismiss(notice);
        WaitForMainPage();
        EXPECT_EQ(profile.joinRequestedSquadId(), "") << notice;
    }

    // A failed call says nothing about the request, unlike the answers above, so here it must be
    // kept.
    profile.joinRequestedSquadId = "900";
    game.Fail("GetSquadState");
    OpenPage();
    Dismiss(Texts::FailedCServer());
    WaitForMainPage();
    EXPECT_EQ(profile.joinRequestedSquadId(), "900");
}

TEST_F(SquadTest, ASquadIsFoundAndInvitesOthers) {
    Open();
    FoundAnother("Night Owls", false);
    OpenPage();
    player.Tap("JoinSquad");
    player.Tap("ByName");
    Enter("Wanted", "Night Owls");
    player.Tap("Search");
    player.Tap("Join");
    WaitUntilLoaded();
    EXPECT_EQ(player.Read("Head/Squad name"), "Night Owls");
    // A newcomer is a private and may not invite. As a corporal, which he becomes next, he may.
    EXPECT_FALSE(player.Sees("Head/Invite"));

    Service().Run("UPDATE players SET degree = ? WHERE id = ?", {Corporal, OwnId()});
    Reload();
    player.Tap("Head/Invite");
    // Somebody without a squad, taken from the players made up by the service.
    const auto other = Service().AskOne("SELECT id, name FROM players WHERE made_up AND squad = ''");
    Enter("Wanted", other["name"]);
    player.Tap("Search");
    player.Tap("Invite player/Invite");
    player.WaitUntil(
        [&] {
            return bool(Service().AskOne("SELECT 1 FROM messages WHERE receiver = ?", {other["id"].As<std::string>()}));
        },
        "he is invited");
}

TEST_F(SquadTest, AnOpenSquadIsJoinedAtOnceButNotBelowRank5) {
    Open({.rank = 4});
    const std::string squad = FoundAnother("Night Owls", false);
    Menu().JoinSquad(squad);
    WaitFor("Unlocks at rank 5");
    player.Tap("Ok");
    // Below rank 5 the game refuses by itself and the service is not asked.
    EXPECT_EQ(game.CountOf("JoinSquad"), 0);

    SetRank(5);
    game.Fail("JoinSquad");
    Menu().JoinSquad(squad);
    Dismiss(Texts::FailedCServer());
    // Each answer has its own notice, and `None` is treated like a failed call. After none of them
    // may he believe himself in the squad.
    for (const auto& [state, notice] : {std::pair(JoinSquadState::None, Texts::FailedCServer()),
                                        std::pair(JoinSquadState::Rejected, Texts::RequestJoinRejected()),
                                        std::pair(JoinSquadState::SquadIsFull, Texts::SquadFullMsg())}) {
        game.AnswerOnce("JoinSquad", ServerEncoding::Encoder::Encode(Zub::Service::JoinSquadOutput{state, squad, ""}));
        Menu().JoinSquad(squad);
        Dismiss(notice);
        EXPECT_EQ(OwnSquad(), "");
    }

    Menu().JoinSquad(squad);
    WaitUntilLoaded();
    OpenPage();
    EXPECT_EQ(player.Read("Head/Squad name"), "Night Owls");
    // The founder of the other squad and he himself.
    EXPECT_EQ(Squad().members(), 2);
    EXPECT_TRUE(player.CanTap("CardPool"));
    player.Tap("Emblem");
    player.Wait(1);
    // The emblems are blocked and dimmed by a group above them, so it is the group that is checked
    // and not the single emblem.
    const auto* choice = Shown<SquadEmblemItem>().at(4)->object().FindAbove<Engine::CanvasGroup>();
    EXPECT_TRUE(choice && !choice->interactable() && choice->alpha() < 1) << "only the leader may choose";
    LeavePage();
    // Falling below rank 5 must close the card pool but not cost him his squad.
    SetRank(4);
    OpenPage();
    EXPECT_FALSE(player.CanTap("CardPool"));
}

// ---- Members ----

TEST_F(SquadTest, TheButtonsOfARowFollowBothDegreesAndTheRights) {
    // Bits of the `authority` column, which holds what co-leaders may do. Both together are 3.
    constexpr int Kick = 1, Raise = 2;
    // The member's row as it must look to the viewer. A private with 849 points can be removed by
    // the leader, one with 850 can't. A co-leader needs the matching right, can't raise a general
    // to his own degree and has no power over equals or the leader. Rights mean nothing to a
    // general.
    const struct {
        Degree viewer, member;
        int rights, points;
        const char* buttons;
    } cases[] = {
        {Leader, Private, 0, 849, "Remove Promote "},
        {Leader, Private, 0, 850, "Promote "},
        {Leader, General, 0, 0, "Remove Downgrade Raise "},
        {Leader, CoLeader, 0, 0, "Remove Downgrade "},
        {CoLeader, Corporal, 0, 0, ""},
        {CoLeader, Corporal, Kick, 0, "Remove "},
        {CoLeader, Corporal, Raise, 0, "Downgrade Raise "},
        {CoLeader, General, Raise, 0, "Downgrade "},
        {CoLeader, CoLeader, Kick | Raise, 0, ""},
        {CoLeader, Leader, Kick | Raise, 0, ""},
        {General, Private, Kick | Raise, 0, ""},
    };
    Open();
    Found("Wolves");
    const std::string member = Join(Private);
    // Collects the visible buttons of one row in the order of the list below, with a blank after
    // each, so the expected texts must keep that order and the blank at the end. A missing row
    // gives the same empty text as one without buttons.
    const auto buttonsOf = [&](const std::string& id) {
        std::string shown;
        for (const auto* row : Menu().object().FindAllBelow<SquadMemberItem>()) {
            if (row->user()->userId() != id) continue;
            for (const char* name : {"Remove", "Downgrade", "Raise", "Promote", "Leave squad", "Accept", "Free"}) {
                if (row->object().FindNamed(name)->activeInTree()) shown += std::string(name) + " ";
            }
        }
        return shown;
    };
    for (const auto& [viewer, degree, rights, points, buttons] : cases) {
        Service().Run("UPDATE players SET degree = ? WHERE id = ?", {viewer, OwnId()});
        Service().Run("UPDATE players SET degree = ?, squad_points = ? WHERE id = ?", {degree, points, member});
        Service().Run("UPDATE squads SET authority = ? WHERE id = ?", {rights, OwnSquad()});
        // The three statements change the service only, so the rows are compared after a load.
        Reload();
        EXPECT_EQ(buttonsOf(member), buttons) << int(viewer) << " sees " << int(degree) << ", " << points;
        // His own row offers leaving to a leader and to a co-leader, but not to a general.
        EXPECT_EQ(buttonsOf(OwnId()), viewer == General ? "" : "Leave squad ");
    }

    // Captivity for another day hides the other buttons of the row, even from the leader.
    Service().Run("UPDATE players SET hostage_until = ? WHERE id = ?", {Servers::Players::now() + Day, member});
    Service().Run("UPDATE players SET degree = ? WHERE id = ?", {Leader, OwnId()});
    Reload();
    EXPECT_EQ(buttonsOf(member), "Free ");
    player.Tap("Free");
    WaitFor(Texts::FreeHostageTitle());
}

TEST_F(SquadTest, ALeaderRaisesRemovesAndAcceptsMembers) {
    Open();
    Found("Wolves");
    const std::string member = Join(Private);
    Reload();
    player.Tap("Promote");
    WaitUntilLoaded();
    EXPECT_EQ(DegreeOf(member), Corporal);
    player.Tap("Downgrade");
    WaitUntilLoaded();
    EXPECT_EQ(DegreeOf(member), Private);
    game.Fail("RaiseUpSquadMember");
    player.Tap("Promote");
    Dismiss(Texts::SquadUserPromoteError());

    player.Tap("Remove");
    // Refuses once before agreeing, so that the question is seen to come up again after a "No".
    player.Tap("No");
    player.Tap("Remove");
    player.Tap("Yes");
    WaitForMembers(1);

    const std::string first = AskToJoin();
    Reload();
    player.Tap("Accept");
    WaitForMembers(2);
    player.WaitUntil([&] { return bool(Service().AskOne("SELECT 1 FROM messages WHERE receiver = ?", {first})); },
                     "he is told");
    const std::string second = AskToJoin();
    Reload();
    // The request vanishes while its row is still on the screen. Rejecting it must then explain
    // this and take the row away.
    Service().Run("DELETE FROM join_requests");
    player.Tap("Reject");
    Dismiss(Texts::SquadJoinRequestNotExists());
    EXPECT_FALSE(player.Sees("Accept"));
}

TEST_F(SquadTest, AfterEachChangeThereIsNobodyToTapUntilTheListIsLoaded) {
    Open();
    Found("Wolves");
    // The order matters: the player accepted in the first round is the one removed in the second,
    // and the third brings a general of its own.
    for (const std::string button : {"Accept", "Remove", "Raise"}) {
        if (button == "Accept") AskToJoin();
        if (button == "Raise") Join(General);
        Reload();
        // The load takes three seconds. After one second there may be no row, and four seconds
        // later the rows must be back.
        game.Delay("LoadDivision", 3);
        player.Tap(button);
        if (button == "Remove") player.Tap("Yes");
        player.Wait(1);
        EXPECT_TRUE(Menu().object().FindAllBelow<SquadMemberItem>().empty()) << button;
        player.Wait(4);
        EXPECT_FALSE(Menu().object().FindAllBelow<SquadMemberItem>().empty()) << button;
    }
}

TEST_F(SquadTest, TheListStaysWhereItIsWhenItIsLoadedAgain) {
    Open();
    Found("Wolves");
    // Twelve more members, so that the list is long enough to be scrolled.
    for (int i = 0; i < 12; ++i) Join(Private);
    Reload();
    // The reference is used again after the load, so the list must keep this view and only fill it
    // anew.
    Engine::ScrollView& view = *Shown<SquadMembers>().at(0)->scrollView->scrollView();
    view.SetScrollPosition(Engine::Axis::Vertical, 0.2f);
    player.Wait(0.5);
    game.Delay("LoadDivision", 1);
    Squad().Reload();
    player.Wait(2);
    EXPECT_NEAR(view.scrollPosition().y, 0.2f, 0.01f);
}

// Whoever raises a co-leader hands over the squad.
TEST_F(SquadTest, TapsOnRaiseMakeNobodyTheLeader) {
    Open();
    Found("Wolves");
    const std::string eager = Join(General);
    Reload();
    // The raise succeeds but the load after it fails. The list goes back to the old rows, where a
    // second tap on the same button would make a leader of him.
    game.Fail("LoadDivision");
    player.Tap("Raise");
    player.Wait(1);
    player.Tap("Raise"); // the old list is back, so he is still shown as a general
    Dismiss(Texts::FailedCServer());
    EXPECT_FALSE(player.Sees("Raise"));
    EXPECT_EQ(DegreeOf(eager), CoLeader);

    const std::string unlucky = Join(General);
    Reload();
    game.Delay("RaiseUpSquadMember", 60); // the service raises him, but its answer is lost
    player.Tap("Raise");
    player.patience = 60;
    Dismiss(Texts::SquadUserPromoteError());
    WaitUntilLoaded();
    // The button is gone because a general has become a co-leader, and the service must have him
    // at that degree and no higher.
    EXPECT_FALSE(player.Sees("Raise"));
    EXPECT_EQ(DegreeOf(unlucky), CoLeader);
    // Had a second raise gone through, the leadership would have passed from him.
    EXPECT_EQ(DegreeOf(OwnId()), Leader);
}

TEST_F(SquadTest, AMemberIsGoneAtOnceThoughTheSquadIsJustBeingLoaded) {
    Open();
    Found("Wolves");
    Join(Private);
    Reload();
    // Only opens the question. The load is started between it and the "Yes", so its answer is
    // older than the removal.
    player.Tap("Remove");
    game.Delay("LoadDivision", 3);
    Squad().Reload(); // the answer still has him
    player.Tap("Yes");
    // Outlasts the delay of three seconds, so the late answer has arrived and has not brought him
    // back.
    player.Wait(5);
    EXPECT_EQ(Squad().members(), 1);
}

TEST_F(SquadTest, ARecordThatCantBeReadLeavesTheOthersInTheList) {
    Open();
    Found("Wolves");
    Join(Private, 200);
    const std::string broken = Join(Captain, 300), asking = AskToJoin();
    // Spoils the records of a member and of somebody who asks to join, so both kinds of row are
    // tried.
    Service().Run("UPDATE players SET data = x'FF00FF' WHERE id IN (?, ?)", {broken, asking});
    Reload();
    // He himself, the private, the captain and the one who asks. The two unreadable records still
    // get their rows.
    EXPECT_EQ(Menu().object().FindAllBelow<SquadMemberItem>().size(), 4u);
    player.Tap("Accept");
    WaitForMembers(4);
}

// ---- Ways out ----

TEST_F(SquadTest, TheLastMemberDisbandsTheSquad) {
    Open();
    Found("Wolves");
    const std::string squad = OwnSquad();
    // The first attempt fails, and he must still be in his squad afterwards and able to try again.
    game.Fail("LeaveSquad");
    player.Tap("Head/Leave");
    WaitFor(Texts::LeaveSquadLeaderText());
    player.Tap("Yes");
    Dismiss(Texts::SquadLeaveError());
    EXPECT_EQ(OwnSquad(), squad);

    WaitUntilLoaded();
    player.Tap("Head/Leave");
    player.Tap("Yes");
    WaitFor(Texts::JoinOrCreateMsg());
    EXPECT_EQ(OwnSquad(), "");
    // With nobody left in it, the squad itself is deleted.
    EXPECT_FALSE(Service().AskOne("SELECT 1 FROM squads WHERE id = ?", {squad}));
}

TEST_F(SquadTest, ALeaderHandsOverBeforeHeLeaves) {
    Open();
    Found("Wolves");
    const std::string squad = OwnSquad(), heir = Join(General);
    Reload();
    // While others are in the squad, a leader doesn't get the quick way out. He has to use the
    // button in his own row, which asks for a successor.
    EXPECT_FALSE(player.Sees("Head/Leave"));
    player.Tap("Leave squad");
    player.Tap("Yes");
    WaitFor(Texts::NoColeaderExists());
    player.Wait(0.5);
    player.PressBack();

    // The general becomes a co-leader and with that somebody to whom the squad can be handed.
    player.Tap("Raise");
    WaitUntilLoaded();
    // The handover fails on the way out, so he stays, and still as the leader.
    game.Fail("RaiseUpSquadMember");
    player.Tap("Leave squad");
    player.Tap("Yes");
    player.Tap("Leadership/Promote");
    Dismiss(Texts::ChangeLeadershipError());

    // After this failure, handing over the leadership must not make him leave the squad.
    player.Tap("Settings");
    player.Tap("Hand over");
    player.Tap("Leadership/Promote");
    player.Tap("Yes");
    player.WaitUntil([&] { return DegreeOf(heir) == Leader; }, "the heir leads");
    WaitUntilLoaded();
    // He drops by one degree and remains a member. The settings of a leader are closed to him from
    // now on.
    EXPECT_EQ(DegreeOf(OwnId()), CoLeader);
    EXPECT_EQ(OwnSquad(), squad);
    EXPECT_FALSE(player.Sees("Hand over") || player.Sees("ChangeName"));

    player.Tap("Head/Leave");
    player.Tap("Yes");
    WaitFor(Texts::JoinOrCreateMsg());
    // The heir is left, so the squad lives on, unlike the one whose last member leaves.
    EXPECT_EQ(Service().AskOne("SELECT members FROM squads WHERE id = ?", {squad})["members"].As<int>(), 1);
}

TEST_F(SquadTest, WhoIsRemovedSeesTheWaysToASquad) {
    Open();
    Found("Wolves");
    // Changes the service only. The game believes him a member until the load below tells it
    // otherwise.
    Service().Run("UPDATE players SET squad = '' WHERE id = ?", {OwnId()});
    Squad().Reload();
    WaitFor(Texts::JoinOrCreateMsg());
    EXPECT_EQ(OwnSquad(), "");
}

TEST_F(SquadTest, ASquadThatCantBeLoadedIsAskedForAtTheNextVisit) {
    Open();
    Found("Wolves");
    LeavePage();
    // Fails each load for as long as the function is set, where a single Fail would let a second
    // attempt of the page succeed.
    game.beforeCall = [&](const std::string& call) {
        if (call == "LoadDivision") game.Fail(call);
    };
    // Throws away what is known of the squad, or the page could show it without loading.
    Squad().Unload();
    OpenPage();
    WaitFor("???");
    EXPECT_FALSE(player.Sees("Head/Leave"));
    LeavePage();
    // From here on loads work again, and the visit that follows must ask by itself.
    game.beforeCall = nullptr;
    OpenPage();
    WaitUntilLoaded();
    EXPECT_EQ(player.Read("Head/Squad name"), "Wolves");
}

TEST_F(SquadTest, ANewSquadIsLoadedWhateverTabWasLeftOpen) {
    Open();
    Found("Wolves");
    // The settings are the open tab when he leaves, so the new squad is first met there and not in
    // the list of members.
    player.Tap("Settings");
    player.Tap("Head/Leave");
    player.Tap("Yes");
    WaitFor(Texts::JoinOrCreateMsg());
    player.Tap("CreateSquad");
    Enter("New squad name", "Bears");
    Enter("New squad message", "We sleep in winter");
    player.Tap("Found");
    WaitUntilLoaded();
    EXPECT_EQ(player.Read("Head/Squad name"), "Bears");
    EXPECT_TRUE(player.Sees("We sleep in winter") && player.CanTap("ChangeSquadMessage"));
}

// ---- Settings ----

TEST_F(SquadTest, ANewNameCostsMoreSoonAfterTheLast) {
    Open({.rank = 20, .gold = 110});
    Found("Wolves");
    // Eight days, as a new name costs more within the seven days after the last change. After them
    // the plain price holds.
    game.Sleep(8 * 86'400);
    const int price = Costs::instance()->changeName.count;
    player.Tap("Settings");
    Enter("SquadName", "Bears");
    game.Fail("ModifySquad");
    player.Tap("ChangeName");
    Dismiss(Texts::FailedCServer());
    EXPECT_EQ(Gold(), 110u) << "the service has not heard of it";
    // The name isn't sent with its button this time. Leaving the tab sends what is still typed in
    // the field, and it is paid for then.
    player.Tap("Members");
    WaitUntilLoaded();
    player.Tap("Settings");
    EXPECT_EQ(Gold(), 110u - price);
    EXPECT_EQ(player.Read("Head/Squad name"), "Bears");
    EXPECT_EQ(Service().AskOne("SELECT name FROM squads WHERE id = ?", {OwnSquad()})["name"].As<std::string>(),
              "Bears");

    // The name was changed a moment ago, so the price is higher and the rest of the 110 gold isn't
    // enough. The text leads to the store.
    Enter("SquadName", "Foxes");
    player.Tap("ChangeName");
    Dismiss(Texts::NoResGoToStore2());
    Enter("SquadName", "abc");
    player.Tap("ChangeName");
    Dismiss(Texts::SquadNameShort());
    EXPECT_EQ(Gold(), 110u - price);

    // The message is still the old one, so the button must neither send nor charge.
    player.Tap("ChangeSquadMessage");
    player.Wait(1);
    EXPECT_EQ(Gold(), 110u - price) << "nothing has changed";
    Enter("SquadMessage", "We sleep in winter");
    player.Tap("ChangeSquadMessage");
    WaitUntilLoaded();
    // One price for the name and the same once more for the message.
    EXPECT_EQ(Gold(), 110u - 2 * price);
    EXPECT_EQ(Squad().message(), "We sleep in winter");
}

TEST_F(SquadTest, WhoEndsTheGameRightAfterRenamingHisSquadHasPaidForIt) {
    const auto rename = [this] {
        Open({.rank = 20, .gold = 3'000});
        Found("Wolves");
        game.Sleep(8 * 86'400);
        player.Tap("Settings");
        Enter("SquadName", "Bears");
        player.Tap("ChangeName");
        player.Wait(9);
    };
    // The earlier run counts as done once the change is sent and the gold is taken, with seconds
    // of its waiting still to go.
    game.InAnEarlierRun(rename, [this] { return game.CountOf("ModifySquad") > 0 && Gold() < 3'000; });
    game.OpenMenu();
    // Exactly one price is missing after the restart: the payment was stored and is not taken
    // again.
    EXPECT_EQ(Gold(), 3'000u - Costs::instance()->changeName.count);
}

TEST_F(SquadTest, ANameFromAnEarlierVersionIsDrawnAnewForNothing) {
    Open({.rank = 20, .gold = 3'000});
    Found("محمّد");
    // The same name in another spelling, made of Arabic presentation forms. It is written to the
    // service in place of the one the game stored.
    const std::string name = Squad().name(), parted = "\uFEA9\u0651\uFEE2\uFEA4\uFEE3";
    Service().Run("UPDATE squads SET name = ? WHERE id = ?", {parted, OwnSquad()});
    Reload();
    EXPECT_EQ(Squad().name(), parted);
    const uint32_t gold = Gold();
    player.Tap("Settings");
    // Typed as at the founding. It differs from the stored spelling, so it is sent, but as it is
    // the same name it must cost nothing.
    Enter("SquadName", "محمّد");
    player.Tap("ChangeName");
    WaitUntilLoaded();
    EXPECT_EQ(Squad().name(), name);
    EXPECT_EQ(Gold(), gold);
}

TEST_F(SquadTest, ThePriceOfANewNameFallsWhileTheLeaderThinksAboutIt) {
    Open({.rank = 20, .gold = 10'000});
    Found("Wolves");
    // Puts the last change at this moment, where the price is at its highest.
    SaveGame::profile().lastSquadChangeNameL = Framework::UniversalTime::now().toBinary();
    player.Tap("Settings");
    // Reads the price from the button, without the commas: "1,250" becomes 1250.
    const auto price = [&] { return std::stoi(Engine::ReplaceAll(player.Read("Name/Change"), ",", "")); };
    const int first = price();
    game.Sleep(3 * 86'400);
    player.Wait(1);
    // The price falls evenly over seven days. After three of them 4/7 are left, so 700 would have
    // become 400, and 20 either way is accepted.
    EXPECT_NEAR(price(), first * 4 / 7, 20);
    Enter("SquadName", "Bears");
    // The price goes on falling, so it is read right before the purchase.
    const uint32_t left = Gold() - static_cast<uint32_t>(price());
    player.Tap("ChangeName");
    WaitUntilLoaded();
    EXPECT_EQ(Gold(), left);
}

TEST_F(SquadTest, WhatTheLeaderSetsIsSentWhenHeLeavesTheTab) {
    Open();
    Found("Wolves");
    player.Tap("Emblem");
    player.Wait(1);
    player.TapAt(AreaOf(Shown<SquadEmblemItem>().at(4)->object()).center());
    // The tap on an emblem is only remembered. The call goes out when the tab is left.
    EXPECT_EQ(game.CountOf("ModifySquad"), 0);
    player.Tap("Settings");
    WaitUntilLoaded();
    Enter("Needed medals", "350");
    player.Tap("Co-leaders");
    player.Tap("CoAuthority_Kick");
    player.PressBack();
    player.Tap("Members");
    WaitUntilLoaded();
    const auto saved = Service().AskOne("SELECT * FROM squads WHERE id = ?", {OwnSquad()});
    EXPECT_EQ(saved["min_medals"].As<int>(), 350);
    // All four rights together are 15. Switching off Kick, the bit 1, leaves 14.
    EXPECT_EQ(saved["authority"].As<int>(), 14);
    // The item at place 4 has the number 5, as places count from 0 and icons from 1.
    EXPECT_EQ(saved["icon"].As<int>(), 5);

    // For a general the same tab is there to look at. Opening and leaving it must not send
    // anything.
    Service().Run("UPDATE players SET degree = ? WHERE id = ?", {General, OwnId()});
    Reload();
    const int sent = game.CountOf("ModifySquad");
    player.Tap("Settings");
    player.Wait(0.5);
    EXPECT_FALSE(player.CanTap("Needed medals") || player.CanTap("Ask first") || player.Sees("ChangeName"));
    player.Tap("Members");
    player.Wait(0.5);
    EXPECT_EQ(game.CountOf("ModifySquad"), sent);
}

TEST_F(SquadTest, WhatTheLeaderSetsOutlastsEachLoad) {
    Open();
    Found("Wolves");
    // Starts a load whose answer is 1.5 seconds away, so that what follows happens while it is
    // under way.
    const auto loadsAgain = [&] {
        game.Delay("LoadDivision", 1.5);
        Squad().Reload();
    };
    player.Tap("Emblem");
    player.Wait(1);
    player.TapAt(AreaOf(Shown<SquadEmblemItem>().at(4)->object()).center());
    Reload();
    player.Tap("Settings");
    WaitUntilLoaded();
    // The same switch is looked at before and after the loads, so an answer that resets it would
    // be noticed.
    const Engine::Toggle& asksFirst = *Shown<SquadSettingsTab>().at(0)->memberAccept;
    const bool asked = asksFirst.on();
    player.Tap("Ask first");
    Enter("Needed medals", "350");
    player.Tap("Co-leaders");
    player.Tap("CoAuthority_Kick");
    // Emblem and settings differ now in where they are: the emblem was sent, the switch, the
    // medals and the right are still unsent. The load must not overwrite them.
    loadsAgain();
    player.PressBack();
    WaitUntilLoaded();
    EXPECT_NE(asksFirst.on(), asked);
    loadsAgain();
    player.Tap("Members"); // the answer to this load doesn't know the changes that are sent meanwhile
    player.Wait(4);
    WaitUntilLoaded();
    // The game's own copy has to hold the new value too, not just the service's record checked
    // below.
    EXPECT_NE(Squad().memberNeedAccepted(), asked);
    const auto saved = Service().AskOne("SELECT * FROM squads WHERE id = ?", {OwnSquad()});
    EXPECT_EQ(saved["icon"].As<int>(), 5);
    EXPECT_EQ(saved["asks_first"].As<bool>(), !asked);
    EXPECT_EQ(saved["min_medals"].As<int>(), 350);
    EXPECT_EQ(saved["authority"].As<int>(), 14);
}

TEST_F(SquadTest, ANewNameIsPaidThoughTheSquadIsLoadedMeanwhile) {
    Open({.rank = 20, .gold = 3'000});
    Found("Wolves");
    game.Sleep(8 * 86'400);
    player.Tap("Settings");
    WaitUntilLoaded();
    Enter("SquadName", "Bears");
    // The change takes three seconds, and the load started next runs beside it. Whichever answer
    // comes first, the name must be new at the end and paid once.
    game.Delay("ModifySquad", 3);
    player.Tap("ChangeName");
    Squad().Reload();
    player.Wait(4);
    WaitUntilLoaded();
    EXPECT_EQ(Squad().name(), "Bears");
    EXPECT_EQ(Gold(), 3'000u - Costs::instance()->changeName.count);
}

TEST_F(SquadTest, ALostCallKeepsNobodyFromChangingHisSquad) {
    Open({.rank = 20, .gold = 100'000});
    player.patience = 30;
    Found("Wolves");
    player.Tap("Settings");
    const auto rename = [&](const char* name) {
        Enter("SquadName", name);
        player.Tap("ChangeName");
    };
    const auto describe = [&](const char* message) {
        Enter("SquadMessage", message);
        player.Tap("ChangeSquadMessage");
    };
    uint32_t before = Gold();
    // Checks the service's record and that gold has gone down since the last check. std::exchange
    // hands out the old amount and stores the present one, so each call compares with the one
    // before.
    const auto expect = [&](const char* name, const char* message) {
        WaitUntilLoaded();
        const auto saved = Service().AskOne("SELECT name, message FROM squads WHERE id = ?", {OwnSquad()});
        EXPECT_EQ(saved["name"].As<std::string>(), name);
        EXPECT_EQ(saved["message"].As<std::string>(), message);
        EXPECT_LT(Gold(), std::exchange(before, Gold())) << name << " has a price";
    };
    // Nothing has reached the service after this failure, so the same name must be accepted at the
    // second attempt.
    game.Fail("ModifySquad");
    rename("Bears");
    Dismiss(Texts::FailedCServer());
    rename("Bears");
    expect("Bears", "");

    game.Delay("ModifySquad", 60); // only the answer is lost
    rename("Foxes");
    player.Wait(16);
    expect("Foxes", "");
    // The next change must go through although the answer to the last one was lost.
    describe("We hunt at night");
    expect("Foxes", "We hunt at night");

    // The second change is made while the squad is still being loaded after the first, and neither
    // may undo the other.
    game.Delay("LoadDivision", 3); // the load after the first of two changes
    rename("Lions");
    describe("We sleep in winter");
    expect("Lions", "We sleep in winter");
}

TEST_F(SquadTest, TheRightsStayWhenTheirDialogIsOpenedWhileTheSquadLoads) {
    Open();
    Found("Wolves");
    // 5 is Kick (1) and 4. It differs from the 15 of a new squad, so a dialog filled with old
    // values would give itself away.
    Service().Run("UPDATE squads SET authority = 5 WHERE id = ?", {OwnSquad()});
    player.Tap("Settings");
    player.Wait(1);
    game.Delay("LoadDivision", 3);
    Squad().Reload();
    player.Tap("Co-leaders");
    player.Wait(1);
    // Until the load is through, the switches are blocked, since they would start from outdated
    // rights.
    EXPECT_FALSE(player.CanTap("CoAuthority_Kick"));
    player.WaitUntil([&] { return player.CanTap("CoAuthority_Kick"); }, "the squad is loaded");
    player.Tap("CoAuthority_Kick");
    // Another load while the dialog is open and the change not yet sent. It must not bring Kick
    // back.
    Squad().Reload();
    player.Wait(1);
    player.PressBack();
    player.Tap("Members");
    WaitUntilLoaded();
    // 5 without the bit 1 is 4: only the switch he tapped has changed.
    EXPECT_EQ(Service().AskOne("SELECT authority FROM squads WHERE id = ?", {OwnSquad()})["authority"].As<int>(), 4);
}

} // namespace Olvex::Testing
