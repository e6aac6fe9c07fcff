// Tests the friends page: lists, friendships and invitations to battles.
#include "engine/objects/World.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/menus/chat/ChatHandler.h"
#include "game/menus/friends/FriendItem.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/rewards/AssignmentsDialog.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/TransactionDialog.h"
#include "game/net/FriendCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/wire/Encoder.h"
#include "tests/player/TestGame.h"
#include "tests/playing/Peer.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using namespace Zub::MPServer;

namespace {

std::string OwnId() { return SaveGame::profile().userId(); }

// The player has friends and last opponents among the made-up players. One friend, Ann, is connected to the relay.
template <class Base>
class AmongFriends : public Base {
protected:
    Ref<Peer> ann;

    // The made-up players are taken in the order of the service's answer: first the friends, then
    // the last opponents. With the defaults Id(0) to Id(6) are friends and Id(7) to Id(9)
    // opponents. Id(0) is Ann, even when there are no friends at all.
    void Open(int friends = 7, int opponents = 3) {
        this->game.Prepare({.rank = 12, .hasArmy = true});
        ZubClient::SearchPlayer everybody("", 0, false, 0);
        WaitFor(everybody);
        for (const auto& each : everybody.result().users) {
            // The search finds the player too, and he can be neither his own friend nor his own
            // opponent.
            if (each.userId != OwnId()) others_.push_back(each.userId);
        }
        for (int i = 0; i < friends; ++i) {
            // Friendships are made at the service, while the opponents below are entered in the
            // player's own profile. This is why the two lists of the page can fail separately.
            ZubClient::MakeFriends call(Id(i), OwnId());
            WaitFor(call);
        }
        for (int i = 0; i < opponents; ++i) SaveGame::profile().RegisterBattle(Id(friends + i));
        ann = &Peer::Join(Id(0));
        this->game.OpenMenu();
        this->player.Wait(5); // friends can't be invited before this
    }
    void OpenPage() {
        this->player.Tap("Friends");
        WaitForPage();
    }
    void WaitForPage() {
        // Both conditions are needed: the page can be at rest while its lists are still loading.
        this->player.WaitUntil([&] { return Menu().isAtRestOn(&Page()) && !Page().loading->active(); },
                               "the lists are there");
    }

    // Throws if the service knows too few players. A negative index becomes a huge one in the cast
    // and throws as well.
    const std::string& Id(int index) const { return others_.at(static_cast<size_t>(index)); }
    static GameMainMenu& Menu() { return *GameMainMenu::instance(); }
    static PlayWithFriendsPage& Page() { return *Menu().playWithFriends; }

    std::string AnnsName() const { // Ann's row is known by the name that it shows
        for (const Framework::RowData& row : Page().friends->entries()) {
            const UserData& user = *row.As<FriendEntry>()->user;
            if (user.userId() == Id(0)) return user.playerName();
        }
        return "";
    }

    // The name is "Ann" whoever sends it, so a test with a second inviter has to tell them apart
    // by their peers. The version is the game's own, so it gives no cause for a refusal.
    static void SendInvitation(const Peer& from) {
        from.Send(InviteToBattleMSG{{.inviterId = from.id,
                                     .invitedId = OwnId(),
                                     .inviterName = "Ann",
                                     .equalSettings = true,
                                     .battleMode = InviteBattleMode::FriendBattle,
                                     .sceneId = BattleScene::Port},
                                    ServerControl::AppVersionManager::currentVersion()});
    }
    void AnnInvites() { SendInvitation(*ann); }
    void AnnAnswers(InviteBattleAnswerMSG::InvittationResult result) {
        // Echoes the last invitation that she has received, because an answer has to fit the
        // question. One must have reached her before this is called.
        ann->Send(InviteBattleAnswerMSG{ann->Last<InviteToBattleMSG>(), result});
    }

    // Needs the friends page with Ann selected, and leaves the dialog open in which the player
    // waits. In most tests she is the only friend and needs no tap on her row.
    void InviteAnn() {
        this->player.Tap("Friends page/Play");
        this->player.Tap("Battle invitation/Accept");
        this->player.WaitUntil([&] { return this->player.CanTap("Waiting for an answer/Cancel"); }, "it is sent");
    }
    void Refresh() {
        // The page drops a refresh while the last one is less than about five seconds old. Without
        // the wait the tap could do nothing.
        this->player.Wait(5);
        this->player.Tap("Friends page/Refresh");
        WaitForPage();
    }

    template <class Call>
    void WaitFor(Call& call) {
        // Frames go on while the answer is awaited, so the game keeps running around the call.
        this->player.WaitUntil([&] { return call.done(); }, "the service has answered");
    }

private:
    std::vector<std::string> others_;
};

using FriendsTour = AmongFriends<GameTour>;
using FriendsTest = AmongFriends<GameTest>;

} // namespace

TOUR(FriendsTour);

TEST_P(FriendsTour, ThePageAndItsDialogs) {
    Open();
    player.Look("Way");
    for (const char* text : {"Are you there?", "I have a new tank.", "Come and try it!"}) {
        ann->Send(TextMessageMSG{
            .senderName = "Ann", .roomId = TextMessageMSG::GetUserRoomId(Id(0), OwnId()), .message = text});
    }
    OpenPage();
    // There are seven friends, and just one of them is connected to the relay. The invitation
    // below has to go to her row.
    player.Tap(AnnsName());
    player.Wait(1);
    player.Look("Friends");
    player.Tap("LastBattles");
    player.Look("Last battles");
    player.Tap("Friends page/Friends");
    player.Tap("Friends page/Play");
    player.Look("Inviting");
    player.Tap("Battle invitation/Accept");
    player.WaitUntil([&] { return player.CanTap("Waiting for an answer/Cancel"); }, "the invitation is under way");
    player.Look("Waiting");
    AnnAnswers(InviteBattleAnswerMSG::InvittationResult::Rejected);
    player.WaitUntil([&] { return player.CanTap(Texts::Ok()); }, "he hears of it");
    player.Look("Rejected");
    player.Tap(Texts::Ok());
    AnnInvites();
    player.WaitUntil([&] { return player.CanTap("Battle invitation/Accept"); }, "he is asked");
    player.Look("Invited");
}

TEST_P(FriendsTour, NobodyYet) {
    Open(0, 0);
    // The first load fails, so the page can't know whether there are friends. The refresh then
    // succeeds with an empty list, and the two pictures show the difference.
    game.Fail("GetFriends");
    OpenPage();
    player.Look("Unknown");
    Refresh();
    player.Look("Nobody");
}

// ---- The lists ----

TEST_F(FriendsTest, RowsComeAndGoWithTheServicesAnswers) {
    Open(2, 1);
    // Keeps the page from filling the last opponents from the chats, which would blur the count of
    // battles.
    SaveGame::profile().restoreBattles = false;
    OpenPage();
    EXPECT_EQ(Page().friends->count(), 2);
    EXPECT_EQ(Page().battles->count(), 1);
    const std::string chosen = Page().selectedFriend()->user->userId();
    EXPECT_EQ(Page().chat->selectedRoom(), TextMessageMSG::GetUserRoomId(OwnId(), chosen));

    game.Fail("GetFriends");
    game.Fail("GetBattleInfo");
    Refresh();
    // The lists treat a failed call differently: the friends stay as they were, while the last
    // battles are emptied.
    EXPECT_EQ(Page().friends->count(), 2);
    EXPECT_EQ(Page().battles->count(), 0);
}

TEST_F(FriendsTest, NobodyIsToldThatHeHasNoFriendsBeforeTheServiceSaysSo) {
    Open(1, 0);
    game.Fail("GetFriends");
    OpenPage();
    // An empty list alone would look like an answer from the service, so the failure has to be
    // named.
    player.WaitUntil([&] { return player.Sees(Texts::FailedCServer()); }, "he is told why the list is empty");
    Refresh();
    EXPECT_EQ(Page().friends->count(), 1);
}

TEST_F(FriendsTest, ARecentOpponentWhoBecomesAFriendIsListedAmongTheFriends) {
    Open(1, 1);
    OpenPage();
    // Id(1) is the opponent here. He is selected first, to show that the selection follows the
    // person when his row moves to the other list.
    Page().Select(Page().battles->at(0).As<FriendEntry>());
    // The friendship is made behind the page's back, so it learns of it through the refresh.
    ZubClient::MakeFriends call(Id(1), OwnId());
    WaitFor(call);
    Refresh();
    EXPECT_EQ(Page().friends->count(), 2);
    EXPECT_EQ(Page().battles->count(), 0);
    EXPECT_EQ(Page().selectedFriend()->user->userId(), Id(1));
}

TEST_F(FriendsTest, ARefreshIsDroppedWhileTheLastOneIsFresh) {
    Open(1, 0);
    OpenPage();
    // Lets the load from the opening grow old, so that the first refresh below counts as a new
    // one.
    player.Wait(5);
    const int calls = game.CountOf("GetFriends");
    Page().Refresh();
    Page().Refresh();
    // At 4.5 seconds the last load still counts as fresh. Of the three refreshes just the first
    // reaches the service.
    player.Wait(4.5);
    Page().Refresh();
    EXPECT_EQ(game.CountOf("GetFriends"), calls + 1);
}

TEST_F(FriendsTest, LastOpponentsOfANewPhoneComeFromTheChats) {
    Open(1, 0);
    for (int other = 0; other < 3; ++other) {
        ann->Send(TextMessageMSG{.roomId = TextMessageMSG::GetUserRoomId(Id(0), OwnId()), .message = "Hi"});
    }
    const Ref<Peer> bob = &Peer::Join(Id(4));
    player.Wait(0.5);
    bob->Send(TextMessageMSG{.roomId = TextMessageMSG::GetUserRoomId(Id(4), OwnId()), .message = "Hi"});
    // This room belongs to two others. If it were searched as well, Id(5) would turn up among the
    // last opponents.
    bob->Send(TextMessageMSG{.roomId = TextMessageMSG::GetUserRoomId(Id(4), Id(5)), .message = "Hi"});
    player.Wait(0.5);
    // Asks for the restoration, and has to be set before the page opens. The page clears it once
    // the chats have been read.
    SaveGame::profile().restoreBattles = true;
    OpenPage();
    EXPECT_EQ(SaveGame::profile().lastBattles(), std::vector{Id(4)}); // a friend isn't listed as a last opponent
    EXPECT_FALSE(SaveGame::profile().restoreBattles());
}

TEST_F(FriendsTest, AFriendshipEndsOnceThePlayerIsSure) {
    Open(1, 0);
    OpenPage();
    player.Wait(5);
    player.Tap("Friends page/Remove");
    player.Tap(Texts::No());
    player.Tap("Friends page/Remove");
    player.Tap(Texts::Yes());
    player.WaitUntil([] { return Page().friends->count() == 0; }, "the row has gone");
    EXPECT_EQ(Page().chat->selectedRoom(), "");
    // One call in total proves that the first answer, No, sent nothing.
    EXPECT_EQ(game.CountOf("CancelFriendship"), 1);
}

TEST_F(FriendsTest, TheOtherOpponentsStayWhenOneIsTakenOffTheList) {
    Open(0, 3);
    OpenPage();
    // With three opponents at the indices 0 to 2, Id(2) goes first and leaves two, then Id(1) goes
    // and leaves one. Half a second is too short for a refresh, so the rows must go without one.
    for (const int left : {2, 1}) { // removes the second one before the list is refreshed
        Page().RemoveFromLastBattles(Id(left), "Bob");
        player.Tap(Texts::Yes());
        player.Wait(0.5);
        EXPECT_EQ(Page().battles->count(), left);
    }
}

TEST_F(FriendsTest, ARecordThatCannotBeReadLeavesTheOthersInTheList) {
    Open(2, 0);
    // Replaces one answer of the service with three records, of which two must end up as rows. A
    // bad record must not cost the whole list.
    game.AnswerOnce("GetFriends", ServerEncoding::Encoder::Encode(Zub::Service::FriendsData{
                                      {{.userId = Id(0), .data = {1, 2, 3}}, {.userId = Id(1)}, {.userId = ""}}}));
    OpenPage();
    EXPECT_EQ(Page().friends->count(), 2);
}

TEST_F(FriendsTest, ThePageCanBeLeftWhileTheServersAreAway) {
    Open(1, 1);
    game.CutLine(true);
    player.Tap("Main page/Friends");
    player.Wait(12);
    // More than one dialog may have piled up while the servers were away. Back closes the top one,
    // and a last press then leaves the page itself.
    while (Menu().topDialog()) {
        player.PressBack();
        player.Wait(1);
    }
    player.PressBack();
    player.WaitUntil([] { return Menu().topPage() == Menu().startPage.get(); }, "he is home");
}

// ---- Messages ----

TEST_F(FriendsTest, MessagesAboutFriendsAreShownOneByOne) {
    Open(0, 1);
    // The decayed type makes a shared copy of the concrete message. With the reference type that
    // auto deduces, make_shared would not compile.
    const auto write = [](const auto& message) {
        MessageManager::instance()->Add(std::make_shared<std::decay_t<decltype(message)>>(message));
    };
    write(RequestFriendshipMessage({Id(3), "Cyrus"}));
    write(FriendshipRequestAnsweredMessage({Id(4), "Dara", false}));
    // Id(0) is the one last opponent from Open, so this message has a row to remove. The empty
    // list at the end proves that it did.
    write(LastBattleCanceledMessage({Id(0), "Ella"}));
    write(SendCurrencyMessage({"Farid", CurrencyType::Gold, 5}));
    player.Tap("Friends"); // this page asks for new messages when it opens

    player.Tap(Texts::Accept());
    // The second text may appear only after the first has been closed, and the loop follows that
    // order.
    for (const char* text :
         {"Your friend request to Dara was rejected.", "Ella removed you from their recent battles."}) {
        player.WaitUntil([&] { return player.Sees(text); }, text);
        player.Tap(Texts::Ok());
    }
    player.Wait(2);
    EXPECT_EQ(game.CountOf("MakeFriends"), 1);
    EXPECT_EQ(SaveGame::profile().lastBattles(), std::vector<std::string>());
    EXPECT_EQ(MessageManager::instance()->count(), 1); // the gift is left for the inbox
}

// ---- Inviting ----

TEST_F(FriendsTest, EachAnswerToAnInvitationHasItsText) {
    using enum InviteBattleAnswerMSG::InvittationResult;
    Open(1, 0);
    OpenPage();
    player.WaitUntil([] { return Page().friends->count() > 0; }, "Ann is listed");
    // A name made of a number and the word for a fighter is turned round for display: "734512
    // Fighter" must be read as "Fighter 734512".
    Page().friends->at(0).As<FriendEntry>()->user->playerName = "734512 " + UserData::Fighter();
    const std::pair<InviteBattleAnswerMSG::InvittationResult, std::string> answers[] = {
        {Rejected, "Fighter 734512 declined your challenge."},
        {Disconnected, Texts::PlayerDisconnected()},
        {IsBusy, Texts::PlayerIsBusy()},
        {IsNotInLobby, Texts::PlayerIsNotInLobby()},
        {VersionMissmatch, Texts::VersionMissmatch()}};
    for (const auto& [answer, text] : answers) {
        // An answer ends the waiting, so each one needs a new invitation.
        InviteAnn();
        AnnAnswers(answer);
        player.WaitUntil([&] { return player.CanTap("Ok"); }, "he hears of it");
        EXPECT_NE(player.Read("Small notice").find(text), std::string::npos) << text;
        player.Tap("Ok");
    }
}

TEST_F(FriendsTest, OnlyWhoWasInvitedAnswers) {
    Open(1, 0);
    OpenPage();
    InviteAnn();
    // Handed straight to the client's receiver, since AnnAnswers would echo the true invitation.
    // The inviter is right and the invited one is wrong, so the game must compare both.
    const InviteBattleAnswerMSG answer{{.inviterId = OwnId(), .invitedId = "a stranger"},
                                       InviteBattleAnswerMSG::InvittationResult::Rejected};
    ClientManager::instance()->object().Need<RelayClient>().received(static_cast<uint16_t>(answer.type),
                                                                     MessageEncoder::Write(answer));
    player.Wait(1);
    EXPECT_TRUE(player.CanTap("Waiting for an answer/Cancel"));
}

TEST_F(FriendsTest, NobodyWaitsForAnAnswerThatCannotCome) {
    Open(1, 0);
    OpenPage();
    InviteAnn();
    // The line breaks after the invitation has gone out. The dialog must close on its own account,
    // as no answer will arrive to do it.
    RelayServer::CutInMemory(true);
    player.WaitUntil([&] { return player.Sees(Texts::FailedCServer()); }, "he is told");
    player.Tap("Ok");
    player.WaitUntil([] { return Menu().isAtRestOn(&Page()); }, "the wait is over");
}

TEST_F(FriendsTest, NobodyIsInvitedOnABrokenLine) {
    Open(1, 0);
    OpenPage();
    player.Tap("Friends page/Play");
    RelayServer::CutInMemory(true);
    // The game has to have noticed the break before the tap. Otherwise this would test a line that
    // breaks during the waiting, as the test above does.
    player.WaitUntil([] { return !ClientManager::instance()->isConnected(); }, "the line has broken");
    player.Tap("Battle invitation/Accept");
    player.WaitUntil([&] { return player.Sees(Texts::FailedCServer()); }, "he is told");
    player.Tap("Ok");
    player.WaitUntil([] { return Menu().isAtRestOn(&Page()); }, "there is nothing to wait for");
}

// The menu and the page both depend on the same connection. Whatever the player does with the page
// while it is being made, a failure must be told once, and a success not at all.
TEST_F(FriendsTest, WhoOpensThePageWhileTheMenuConnectsIsToldOnceIfThatFails) {
    Open(1, 0);
    // Slow enough that the page can be opened, left and opened again before the attempt is
    // decided.
    game.DelayRelay(8);
    const auto leave = [&] {
        player.Wait(1); // the page begins to load
        WaitForPage();
        player.PressBack();
        player.WaitUntil([] { return Menu().isAtRestOn(Menu().startPage.get()); }, "the page has closed");
    };
    // The order matters: the comparison with Leaves below covers ComesBack too, as both leave the
    // page first.
    enum class Case : uint8_t { Reachable, Stays, Leaves, ComesBack };
    for (const Case each : {Case::Reachable, Case::Stays, Case::Leaves, Case::ComesBack}) {
        SCOPED_TRACE(static_cast<int>(each));
        RelayServer::CutInMemory(each != Case::Reachable);
        ClientManager& relay = *ClientManager::instance();
        // Each case starts a connection of its own. The old one must be seen to be gone, or the
        // new attempt would overlap with it.
        relay.Disconnect();
        player.WaitUntil([&] { return !relay.isConnected(); }, "the line has broken");
        relay.Connect();
        OpenPage();
        if (each >= Case::Leaves) leave();
        if (each == Case::ComesBack) OpenPage();
        if (each != Case::Reachable) {
            player.WaitUntil([&] { return player.Sees(Texts::FailedCServer()); }, "he is told");
            player.Tap("Ok");
        }
        // Longer than the relay's delay of 8, so a second notice would have appeared by now.
        player.Wait(12);
        EXPECT_FALSE(Menu().isDialogOpen());
        // In the case Leaves he is already at home, and there is no page left to close.
        if (each != Case::Leaves) leave();
    }
}

TEST_F(FriendsTest, TwoWhoInviteEachOtherDontWait) {
    Open(1, 0);
    OpenPage();
    player.Tap("Friends page/Play");
    AnnInvites(); // while the player is about to invite her
    player.Wait(0.5);
    player.Tap("Battle invitation/Accept");
    player.Wait(0.5);
    // If two players invite each other, the invitation of the one with the smaller id counts.
    if (OwnId() < Id(0)) AnnAnswers(InviteBattleAnswerMSG::InvittationResult::Accepted);
    player.WaitUntil([] { return Menu().findOpponent->isInStack(); }, "the battle is prepared");
    // Whoever's invitation counts becomes the server of the battle.
    EXPECT_EQ(BattleManager::isServer(), OwnId() < Id(0));
}

TEST_F(FriendsTest, ABattleThatNeverBeginsCostsNoDogtag) {
    Open(1, 0);
    OpenPage();
    const int tags = Dogtags::instance()->count();
    InviteAnn();
    AnnAnswers(InviteBattleAnswerMSG::InvittationResult::Accepted);
    player.WaitUntil([] { return Menu().findOpponent->timerObject->activeInTree(); }, "the seconds are counted down");
    // The tag is taken when the countdown starts, not when the battle begins. It therefore has to
    // be given back if the line breaks in between.
    EXPECT_EQ(Dogtags::instance()->count(), tags - 1);
    RelayServer::CutInMemory(true);
    player.Tap("Server error/Ok");
    player.WaitUntil([] { return Menu().isAtRestOn(&Page()); }, "he is back");
    EXPECT_EQ(Dogtags::instance()->count(), tags);
}

// The relay has ended the battle by then.
TEST_F(FriendsTest, ABrokenLineEndsTheSearchThoughItIsBackAtOnce) {
    Open(1, 0);
    OpenPage();
    InviteAnn();
    AnnAnswers(InviteBattleAnswerMSG::InvittationResult::Accepted);
    player.WaitUntil([] { return Menu().findOpponent->timerObject->activeInTree(); }, "the seconds are counted down");
    ClientManager& relay = *ClientManager::instance();
    relay.Disconnect();
    // Reconnects without letting the player do anything in between. The line looks whole again at
    // once, and still the search must fail.
    while (!relay.isConnected()) {
        relay.Connect();
        player.Frame();
    }
    player.WaitUntil([&] { return player.Sees("Server error"); }, "the search has failed");
}

TEST_F(FriendsTest, AFriendHearsOfAFailedSearchBeforeThePlayerHasReadOfIt) {
    Open(1, 0);
    OpenPage();
    // Fails often enough that repeated attempts don't save the search.
    game.Fail("ConnectServer", 50);
    InviteAnn();
    AnnAnswers(InviteBattleAnswerMSG::InvittationResult::Accepted);
    player.WaitUntil([&] { return player.Sees("Server error"); }, "the search has failed");
    // The notice hasn't been closed yet. Ann must hear of it now and not after the player's tap on
    // Ok.
    player.Wait(0.1);
    EXPECT_EQ(ann->CountOf(MessageType::LeaveBattle), 1);
}

// He has given up waiting, but on a slow line his friend accepts before she hears of it.
TEST_F(FriendsTest, WhoAcceptsWhenHeIsOffToSomethingElseIsTold) {
    // Two ways to be busy when the late answer arrives: a ranked battle and a skirmish, for which
    // he needs one in stock.
    const std::function<void()> others[] = {[&] { game.TapBattle(); },
                                            [&] {
                                                Skirmishes::instance()->SetCount(1);
                                                player.Tap("Skirmish");
                                            }};
    for (const auto& goesOn : others) {
        game.InAnEarlierRun([&] {
            Open(1, 0);
            OpenPage();
            InviteAnn();
            // Slows the relay after the invitation has arrived, so that his withdrawal and her
            // acceptance cross on the way.
            TestGame::DelayRelay(2);
            player.Tap("Waiting for an answer/Cancel");
            AnnAnswers(InviteBattleAnswerMSG::InvittationResult::Accepted);
            player.PressBack();
            player.WaitUntil([] { return Menu().isAtRestOn(Menu().startPage.get()); }, "he is home");
            goesOn();
            player.patience = 30;
            player.WaitUntil([&] { return ann->CountOf(MessageType::LeaveBattle) == 1; }, "she is told");
            // Her acceptance must not turn what he is doing now into a battle between friends.
            EXPECT_EQ(BattleManager::gameMode, GameMode::RankedBattle);
        });
    }
}

TEST_F(FriendsTest, NobodyWaitsForAFriendWhoHasGoneAtOnce) {
    Open(1, 0);
    OpenPage();
    const int tags = Dogtags::instance()->count();
    InviteAnn();
    AnnAnswers(InviteBattleAnswerMSG::InvittationResult::Accepted);
    // She goes right after her acceptance, before the countdown is awaited. The tag must be back
    // or untouched in the end.
    ann->client().Disconnect();
    player.WaitUntil([&] { return player.Sees(Texts::BattleCanceledMsg()); }, "he hears of it");
    player.Tap("Ok");
    player.WaitUntil([] { return Menu().isAtRestOn(&Page()); }, "he is back");
    EXPECT_EQ(Dogtags::instance()->count(), tags);
}

// His answer counts only when the question has closed, and by then the battle is being loaded.
TEST_F(FriendsTest, InTheLastMomentBeforeABattleNobodyCanCallItOff) {
    // Both begin with the question open and about 0.2 seconds left. In the first he says Yes too
    // late, and the fight takes place. In the second he says No, Ann goes while the battle loads,
    // and it ends without costing a tag.
    const std::function<void()> moments[] = {
        [&] {
            // The button is looked up and hit at its present place. If the question were not open,
            // value() would throw.
            player.TapAt(player.Find("Leave the search/Yes").value());
            player.WaitUntil(&BattleManager::instance, "the battlefield is there");
            ann->Send(MessageType::BattleSceneLoaded);
            player.WaitUntil([] { return BattleManager::battleEnable; }, "they fight");
        },
        [&] {
            player.TapAt(player.Find("Leave the search/No").value());
            player.WaitUntil([] { return !Menu().findOpponent->finder->isBusy(); }, "it is being loaded");
            ann->client().Disconnect();
            player.WaitUntil(&BattleManager::instance, "the battlefield is there");
            player.WaitUntil([] { return GameMainMenu::instance(); }, "the battle without a friend has ended");
            EXPECT_EQ(Dogtags::instance()->count(), 5);
        }};
    for (const auto& passes : moments) {
        game.InAnEarlierRun([&] {
            Open(1, 0);
            OpenPage();
            InviteAnn();
            AnnAnswers(InviteBattleAnswerMSG::InvittationResult::Accepted);
            const FindOpponentPage& search = *Menu().findOpponent;
            player.WaitUntil([&] { return search.timerObject->activeInTree(); }, "ten seconds are counted down");
            // Taken at the moment the timer appears, so the wait below can stop just before the
            // countdown is over.
            const double end = player.clock.runningSeconds + 10;
            ann->Send(MessageType::ReadyToLoadBattleScene);
            // Back doesn't end the search at once but opens the question that the two endings
            // answer.
            player.PressBack();
            // The waits that follow span the rest of the countdown and the loading of the
            // battlefield.
            player.patience = 40;
            player.WaitUntil([&] { return player.clock.runningSeconds > end - 0.2; }, "they are nearly over");
            passes();
        });
    }
}

TEST_F(FriendsTest, AnInvitationIsWithdrawnWhenNobodyAnswers) {
    Open(1, 0);
    OpenPage();
    InviteAnn();
    // Back must not close the waiting dialog, which is still there 55 seconds later. It goes
    // between 55 and 61 seconds, and Ann is told once.
    player.PressBack();
    player.Wait(55);
    EXPECT_TRUE(player.Sees("Waiting for an answer"));
    player.Wait(6);
    EXPECT_FALSE(player.Sees("Waiting for an answer"));
    EXPECT_EQ(ann->CountOf(MessageType::CancelInvitation), 1);
}

TEST_F(FriendsTest, AChallengeIsSentAlsoWhenThePageIsFresh) {
    Open(2, 0);
    OpenPage();
    // Holds the user by shared pointer, so he outlives the row if the list is built anew.
    const std::shared_ptr<UserData> user = Page().selectedFriend()->user;
    player.Tap("Friends page/Back");
    player.WaitUntil([] { return Menu().isAtRestOn(Menu().startPage.get()); }, "he is back");
    BattleManager::gameMode = GameMode::SoloDaily; // the mode of his last battle must not matter
    // The challenge is set before the page is shown. The lists are still fresh then, so the
    // invitation must not depend on a new load to appear.
    Page().ChallengePlayer(user);
    Menu().Show(&Page());
    player.WaitUntil([&] { return player.CanTap("Battle invitation/Accept"); }, "the invitation is there");
    EXPECT_EQ(player.Read("Battle invitation/Message"),
              "Do you want to challenge " + user->playerName() + " to a battle?");
}

TEST_F(FriendsTest, AMissionIsCalledOffWhenTheOtherOneGoesBeforeIt) {
    Open(1, 0);
    DailyMissionData& day = SaveGame::profile().dailyMissions;
    MissionGenerator::RegenerateMissions(day);
    // The chosen mission decides the kind of invitation that the friends page sends, which the
    // check on Ann's side confirms.
    BattleManager::SetGameMode(day.coopMissions().at(0), true);
    Menu().Show(&Page());
    WaitForPage();
    InviteAnn();
    EXPECT_EQ(ann->Last<InviteToBattleMSG>().battleMode, InviteBattleMode::CoopDailyBattle);
    AnnAnswers(InviteBattleAnswerMSG::InvittationResult::Accepted);
    // A mission shows its preparation on the friends page itself and doesn't go through the search
    // page.
    player.WaitUntil([] { return Page().loading->active(); }, "the mission is prepared");
    ann->client().Disconnect();
    player.WaitUntil([&] { return player.Sees(Texts::BattleCanceledMsg()); }, "he hears of it");
    player.Tap("Ok");
    player.PressBack();
    player.WaitUntil([] { return Menu().isAtRestOn(Menu().startPage.get()); }, "he is home");
}

// ---- Being invited ----

TEST_F(FriendsTest, AnInvitationGoesWithWhoeverSentIt) {
    Open(1, 0);
    for (const bool isPageOpen : {false, true}) {
        if (isPageOpen) OpenPage();
        AnnInvites();
        // Away from the friends page he is first asked whether he wants to go there. On the page
        // the invitation itself appears.
        const std::string question = isPageOpen ? "Battle invitation" : "Small question";
        player.WaitUntil([&] { return player.Sees(question); }, "he is asked");
        player.Wait(1);
        ann->client().Disconnect();
        player.WaitUntil([&] { return player.CanTap("Ok"); }, "he hears of it");
        player.Tap("Ok");
        player.Wait(1);
        EXPECT_FALSE(Menu().topDialog());
        // A new peer with the same id takes her place, because the next round needs her connected
        // again.
        ann = &Peer::Join(Id(0));
        player.Wait(1);
    }
}

TEST_F(FriendsTest, AnInvitationLeavesTheFormThatHeIsFillingIn) {
    Open(1, 0);
    player.Tap("Main page/Squad");
    player.Tap("CreateSquad/CreateSquad");
    player.Tap("New squad name");
    player.Type("Wolves");
    AnnInvites();
    player.WaitUntil([&] { return player.CanTap("Small question/Yes"); }, "he is asked");
    // The question lies over the form and must neither close it nor clear what he has typed.
    EXPECT_EQ(player.Read("New squad name"), "Wolves");
    player.Tap("Small question/Yes");
    player.Tap("Battle invitation/Reject");
    WaitForPage();
    player.PressBack();
    player.WaitUntil([] { return Menu().isAtRestOn(Menu().startPage.get()); }, "he is home");
}

// When these dialogs close, they lead on to another page.
TEST_F(FriendsTest, WhoAcceptsAnInvitationComesToHisFriendAndNowhereElse) {
    Open(1, 0);
    const std::function<void()> dialogs[] = {[] {
                                                 AssignmentsDialog& assignments =
                                                     *Menu().object().FindBelow<AssignmentsDialog>(true);
                                                 // Gives the dialog somewhere to go when it closes.
                                                 // Accepting the invitation closes it too, and the
                                                 // way to the friend must win over this page.
                                                 assignments.nextPage = Menu().findOpponent;
                                                 assignments.ShowDialog();
                                             },
                                             [] {
                                                 PrefsData::boughtLootBoxes = 1;
                                                 Menu().transaction->ShowReward(RewardType::Lootbox, 1);
                                             }};
    for (const auto& open : dialogs) {
        open();
        player.Wait(1);
        AnnInvites();
        player.Tap("Small question/Yes");
        player.Tap("Battle invitation/Reject");
        WaitForPage();
        player.PressBack();
        player.WaitUntil([] { return Menu().isAtRestOn(Menu().startPage.get()); }, "he is home");
    }
}

// Ann accepts while he is on his way to Bob, and his withdrawal comes too late.
TEST_F(FriendsTest, ABattleBeginsWithWhoeverAcceptsFirstAndTheOtherOneHearsThatHeIsBusy) {
    Open(1, 0);
    const Ref<Peer> bob = &Peer::Join(Id(1));
    OpenPage();
    InviteAnn();
    // From now on messages are slow. Ann already has her invitation, while his withdrawal will
    // reach her after she has accepted.
    game.DelayRelay(4);
    SendInvitation(*bob);
    player.Wait(1);
    AnnAnswers(InviteBattleAnswerMSG::InvittationResult::Accepted);
    player.Tap("Waiting for an answer/Cancel");
    player.Tap("Friends page/Back");
    player.Tap("Main page/Units");
    player.Tap("Active units");
    // This answers the question about Bob. The dialog of the units is open at that time, so the
    // way to the friends page isn't finished when Ann's acceptance arrives.
    player.Tap("Small question/Yes");
    player.WaitUntil([] { return Menu().findOpponent->isInStack(); }, "the battle with Ann is prepared");
    player.WaitUntil([&] { return bob->CountOf(MessageType::InviteBattleAnswer) == 1; }, "Bob has his answer");
    EXPECT_EQ(bob->Last<InviteBattleAnswerMSG>().result, InviteBattleAnswerMSG::InvittationResult::IsBusy);
}

// Otherwise the way to Ann would close the question about Bob, and so turn him down.
TEST_F(FriendsTest, WhoIsOnHisWayToAFriendWhoGivesUpIsAskedAboutTheNextOne) {
    Open(1, 0);
    const Peer& bob = Peer::Join(Id(1));
    player.Tap("Main page/Units");
    player.Tap("Active units");
    AnnInvites();
    player.Tap("Small question/Yes");
    // Time enough to set out for the friends page, but Ann goes before her invitation is shown
    // there.
    player.Wait(0.5);
    ann->client().Disconnect();
    SendInvitation(bob);
    // The notice concerns Ann, the question after it Bob. Bob's must survive the end of the way to
    // Ann, and his answer shows that it did.
    player.Tap("Small notice/Ok");
    player.Tap("Small question/Yes");
    player.Tap("Battle invitation/Accept");
    player.WaitUntil([&] { return bob.CountOf(MessageType::InviteBattleAnswer) == 1; }, "Bob has his answer");
    EXPECT_EQ(bob.Last<InviteBattleAnswerMSG>().result, InviteBattleAnswerMSG::InvittationResult::Accepted);
}

TEST_F(FriendsTest, WhoIsOffToABattleIsBusy) {
    Open(1, 0);
    MissionGenerator::RegenerateMissions(SaveGame::profile().dailyMissions);
    player.Tap("Missions");
    player.Tap("Solo/Mission 1/Play");
    player.Tap("Mission dialog/Start");
    // He has started a mission, so the game answers for him and asks nothing.
    AnnInvites();
    player.WaitUntil([&] { return ann->CountOf(MessageType::InviteBattleAnswer) == 1; }, "Ann has her answer");
    EXPECT_EQ(ann->Last<InviteBattleAnswerMSG>().result, InviteBattleAnswerMSG::InvittationResult::IsBusy);
}

// The dialog of his army can't be closed while a slot is empty.
TEST_F(FriendsTest, AnInvitationWaitsUntilHisArmyIsComplete) {
    Open(1, 0);
    player.Tap("Units");
    player.Tap("Active units");
    // The first tap takes the soldier out and leaves a slot empty. The same tap further down puts
    // him back, and then the dialog can close.
    player.Tap("Active units dialog/ShooterLMGSoldier");
    AnnInvites();
    player.WaitUntil([&] { return player.CanTap("Small question/Yes"); }, "he is asked");
    player.Tap("Small question/Yes");
    // He has agreed to go, but the open dialog holds him back. Her withdrawal during this time
    // must still reach him.
    player.Wait(2);
    ann->client().Disconnect(); // which withdraws her invitation
    player.WaitUntil([&] { return player.CanTap("Ok"); }, "he hears of it");
    player.Tap("Ok");
    ann = &Peer::Join(Id(0));
    player.Wait(1);
    AnnInvites();
    player.WaitUntil([&] { return player.CanTap("Small question/Yes"); }, "he is asked again");
    player.Wait(1);
    player.Tap("Small question/Yes");
    player.Wait(2);
    player.Tap("Active units dialog/ShooterLMGSoldier");
    player.Tap("Active units dialog/Close");
    // The second invitation appears only now that the army is complete and its dialog closed.
    player.Tap("Battle invitation/Reject");
    WaitForPage();
}

TEST_F(FriendsTest, WhoHasNoDogtagIsBusy) {
    Open(1, 0);
    OpenPage();
    // The tags are taken away after the page has opened, so the check has to be made when the
    // invitation arrives.
    Dogtags::instance()->SetCount(0);
    AnnInvites();
    player.WaitUntil([&] { return ann->CountOf(MessageType::InviteBattleAnswer) == 1; }, "Ann has her answer");
    EXPECT_EQ(ann->Last<InviteBattleAnswerMSG>().result, InviteBattleAnswerMSG::InvittationResult::IsBusy);
    player.WaitUntil([&] { return player.Sees("Dogtags dialog"); }, "he can get some");
}

TEST_F(FriendsTest, WhoBlocksAnInviterIsNoFriendOfHisAnyMore) {
    Open(1, 0);
    OpenPage();
    AnnInvites();
    player.Tap("Battle invitation/RejectForever");
    player.WaitUntil([&] { return game.CountOf("CancelFriendship") == 1; }, "the friendship is cancelled");
    player.Wait(0.2);
    EXPECT_EQ(ann->Last<InviteBattleAnswerMSG>().result, InviteBattleAnswerMSG::InvittationResult::Rejected);
    // The same arguments as in Open, where the call made them friends. The refusal therefore comes
    // from the block.
    ZubClient::MakeFriends again(Id(0), OwnId());
    WaitFor(again);
    EXPECT_FALSE(again.result()) << "he is blocked";
}

// ---- The way to it ----

TEST_F(FriendsTest, ThePageOpensFromRankSevenOn) {
    // Prepares the game without Open, which would give him rank 12. Six is the highest rank at
    // which the tap must leave him on the start page.
    game.Prepare({.rank = 6});
    game.OpenMenu();
    player.Tap("Main page/Friends");
    player.Wait(1);
    EXPECT_TRUE(Menu().isAtRestOn(Menu().startPage.get()));
}

} // namespace Olvex::Testing
