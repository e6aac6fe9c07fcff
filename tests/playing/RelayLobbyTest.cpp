// Tests the connection to the relay outside battles: invitations, chats and bans.
#include "app/career/UnseenMenu.h"
#include "content/startup/StartUp.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "framework/core/UniversalTime.h"
#include "game/app/SceneLoader.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/MainMenu.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/wire/Encoder.h"
#include "game/wire/SingleValues.h"
#include "tests/player/TestGame.h"
#include "tests/playing/Peer.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using namespace Olvex::Testing;
using namespace Zub::MPServer;
using Result = ClientManager::InvittationResult;

namespace {

// Writes down what the menu is told and what the client announces.
class Listener : public Olvex::App::UnseenMenu {
public:
    // Returned by CanAcceptaBattle. While it is false the client turns invitations down with
    // IsBusy, provided the versions match.
    bool accepts = true;

    // Empties the notes as it returns them, so each check covers just what happened since the
    // previous call. Notes that a test doesn't take show up in its next check.
    std::string TakeNotes() { return std::exchange(notes_, {}); }

    void ShowPlayerAlreadyConnected() override { Note("elsewhere"); }
    bool CanAcceptaBattle() const override { return accepts; }
    void NotifyYouInvited(const InviteToBattleMSG& invitation) override { Note("ask " + invitation.inviterId); }

    // The object has to survive scene changes, because some tests load other scenes and go on
    // reading the notes afterwards.
    void Created() override {
        current = this;
        object().SurviveSceneChanges();
        ClientManager::playersState.Add(this, &Listener::OnPlayersState);
        ClientManager::playerDisconnected.Add(this, &Listener::OnGone);
        ClientManager::storeState.Add(this, &Listener::OnStoreState);
        ClientManager::getReadyOpponentResult.Add(this, &Listener::OnMatch);
        ClientManager::roomList.Add(this, &Listener::OnRooms);
        ClientManager::invited.Add(this, &Listener::OnInvited);
        ClientManager::answered.Add(this, &Listener::OnAnswered);
        ClientManager::inviteCanceled.Add(this, &Listener::OnCanceled);
        ClientManager::prepareBattle.Add(this, &Listener::OnPrepare);
        ClientManager::opponentReady.Add(this, &Listener::OnReady);
        ClientManager::loadBattleScene.Add(this, &Listener::OnLoad);
    }

private:
    using Text = const std::string&;

    // Each note ends with "; ", the last one too, so two notes read "bob off; ann on; " and
    // expected texts need the trailing separator.
    void Note(Text what) { notes_ += what + "; "; }
    void OnPlayersState(const std::vector<std::string>& ids, const std::vector<bool>& online) {
        // Throws if there are fewer states than ids, so a truncated answer can't pass unnoticed.
        for (size_t i = 0; i < ids.size(); ++i) Note(ids[i] + (online.at(i) ? " on" : " off"));
    }
    void OnGone(Text id) { Note("gone " + id); }
    void OnStoreState(Text id, int days) { Note("store " + id + " " + std::to_string(days)); }
    void OnMatch(Text id) { Note("match " + id); }
    void OnRooms(const std::vector<std::string>& rooms) { Note("rooms " + std::to_string(rooms.size())); }
    void OnInvited(Text id, Text, InviteBattleMode, bool) { Note("invited " + id); }
    void OnAnswered(Text id, Text, InviteBattleMode, Result result) {
        // The result is written as its number: in the expected texts below, 1 stands for Accepted
        // and 3 for IsBusy. Renumbering the enum breaks those texts.
        Note("answer " + id + " " + std::to_string(static_cast<int>(result)));
    }
    void OnCanceled() { Note("canceled"); }
    void OnPrepare(Text id) { Note("prepare " + id); }
    void OnReady() { Note("ready"); }
    void OnLoad() { Note("load"); }

    std::string notes_;
};

ClientManager& Client() { return *ClientManager::instance(); }
std::string OwnId() { return SaveGame::profile().userId(); }
int32_t OwnVersion() { return ServerControl::AppVersionManager::currentVersion(); }

// Both the player and Ann are online.
class RelayLobby : public GameTest {
protected:
    // The listener and Ann are there before the client connects, so nothing that follows from the
    // connection is missed. The final wait lets the connection come about before a test body
    // starts.
    RelayLobby() {
        game.Prepare();
        menu = &Object::Make("Menu").Add<Listener>();
        ear = &Client().object().Add<RelayEar>();
        ann = &Peer::Join("ann");
        Client().Connect();
        Settle();
    }

    // Long enough for a message and its answer, but shorter than the delays given to game.Delay,
    // so a delayed service call is still pending when this returns.
    void Settle() { player.Wait(0.3); }

    // The inviter is written as "ann" whoever sends it. Tests also send it as other peers, and the
    // menu is then told the sender's id: from "~" it yields "ask ~". The parameter newer is added
    // to the player's version, so -1 makes an older inviter and 1 a newer one.
    static InviteToBattleMSG Invitation(InviteBattleMode mode = InviteBattleMode::FriendBattle, int newer = 0) {
        return {{.inviterId = "ann",
                 .invitedId = OwnId(),
                 .equalSettings = true,
                 .battleMode = mode,
                 .sceneId = BattleScene::Port},
                OwnVersion() + newer};
    }
    // Sends and waits, so that the next line can check the outcome. Call Send on the peer directly
    // if a second message has to follow without a pause.
    template <class T>
    void Say(const Peer& peer, const T& message) {
        peer.Send(message);
        Settle();
    }
    // Uses the scene Road where Invitation uses Port, so the scene of a battle tells whose
    // invitation it came from.
    void Invite(const std::string& id, InviteBattleMode mode = InviteBattleMode::FriendBattle) {
        UserData user;
        user.userId = id;
        Client().InviteToBattle(user, false, BattleScene::Road, mode);
        Settle();
    }
    void InviteAnn(InviteBattleMode mode) { Invite("ann", mode); }
    // The answer repeats the last invitation that Ann has received, so the player must have
    // invited her before.
    void AnnAnswers(Result result) { Say(*ann, InviteBattleAnswerMSG{ann->Last<InviteToBattleMSG>(), result}); }
    void BeAnnsGuest(InviteBattleMode mode) {
        Say(*ann, Invitation(mode));
        Client().AcceptBattle();
        Settle();
    }
    // Holds for one call of the service. The invitation sent next uses it up, and later inviters
    // count as not blocked again.
    void BlockNextInviter() {
        game.AnswerOnce("IsFriendshipBlocked", ServerEncoding::Encoder::Encode(ServerEncoding::BooleanData{true}));
    }
    // Acts as if the relay had sent this message. For messages that no player can make the stand-in send.
    template <class T>
    void RelaySays(const T& message) {
        // Hands the encoded message straight to the client's receiving end. Nothing travels, so
        // tests can check the effect right away without Settle.
        ear->client().received(static_cast<uint16_t>(message.type), MessageEncoder::Write(message));
    }

    Ref<Listener> menu;
    Ref<RelayEar> ear;
    Ref<Peer> ann;
};

} // namespace

// ---- The connection ----

TEST_F(RelayLobby, EachAttemptToConnectIsAnsweredOnce) {
    std::string answers;
    const auto connect = [&] { Client().Connect([&](bool yes) { answers += yes ? "yes " : "no "; }); };
    connect();
    // The fixture has already connected, so the answer comes within the call itself.
    EXPECT_EQ(answers, "yes ");

    game.CutLine(true);
    Settle();
    EXPECT_FALSE(Client().isConnected());
    connect();
    Settle();
    EXPECT_EQ(answers, "yes no ");

    game.CutLine(false);
    Settle();
    EXPECT_FALSE(Client().isConnected()); // the client doesn't connect again by itself
    // Two attempts in a row: one is refused at once, which gives the second "no", and the other
    // gets its "yes" when the connection stands. No attempt is left without an answer.
    connect();
    connect();
    EXPECT_EQ(answers, "yes no no ");
    Settle();
    // Ending the connection must not call the callback of an earlier attempt again.
    Client().Disconnect();
    EXPECT_EQ(answers, "yes no no yes ");
}

TEST_F(RelayLobby, TheRelaySwitchesFeatures) {
    EXPECT_TRUE(ClientManager::friendBattleEnable && ClientManager::coopBattleEnable && ClientManager::arenaEnable &&
                ClientManager::groupChatEnable && ClientManager::userChatEnable);
    // The message carries the whole state and not a change: the three features it leaves out are
    // switched off.
    RelaySays(FeatureStateMSG{.coopBattle = true, .userChat = true});
    EXPECT_TRUE(ClientManager::coopBattleEnable && ClientManager::userChatEnable);
    EXPECT_FALSE(ClientManager::friendBattleEnable || ClientManager::arenaEnable || ClientManager::groupChatEnable);
}

TEST_F(RelayLobby, ABanLastsForTheRun) {
    RelaySays(EmptyMSG{MessageType::Banned});
    std::optional<bool> answer;
    Client().Connect([&](bool yes) { answer = yes; });
    // The optional is empty until the callback runs, so this holds only if the refusal came at
    // once, before any waiting.
    EXPECT_EQ(answer, false);
    Settle();
    EXPECT_TRUE(Client().isBanned());
    EXPECT_FALSE(Client().isConnected());
}

TEST_F(RelayLobby, TheMenuHearsOfAnotherDeviceWithTheAccount) {
    // The client has to leave first, so that the other device holds the account when the client
    // comes back.
    Client().Disconnect();
    Settle();
    Peer::Join(OwnId());
    Settle();
    Client().Connect();
    Settle();
    EXPECT_EQ(menu->TakeNotes(), "elsewhere; ");
    EXPECT_TRUE(MainMenu::playerAlreadyConnected);
}

TEST_F(RelayLobby, OneClientLastsThroughAllScenes) {
    Scenes::Load("Preparation");
    Settle();
    // Loading a scene must neither destroy the client nor add a second one.
    EXPECT_EQ(World::Current().FindAll<ClientManager>().size(), 1u);
    EXPECT_TRUE(Client().isConnected());
}

// ---- Other players ----

TEST_F(RelayLobby, AsksWhoIsOnlineAndReady) {
    // An empty question must go unanswered. The count below proves it: of the two questions, one
    // brought a PlayersState message.
    Client().GetPlayerState({});
    Client().GetPlayerState({"bob", "ann"});
    Settle();
    EXPECT_EQ(menu->TakeNotes(), "bob off; ann on; ");
    EXPECT_EQ(ear->CountOf(MessageType::PlayersState), 1);

    Client().GetReadyOpponent();
    // The player gives up the search before Ann begins hers, so neither her request nor a result
    // that names bob may be announced as a match.
    Client().RemoveReadyOpponent();
    Say(*ann, GetReadyOpponentMSG{"ann", OwnVersion()});
    RelaySays(ReadyOpponentResultMSG{"bob", "ann"});
    EXPECT_EQ(menu->TakeNotes(), "");
    // Ann's request from above is still waiting at the relay, so the player's new search finds her
    // without another message from her.
    Client().GetReadyOpponent();
    Settle();
    EXPECT_EQ(menu->TakeNotes(), "match ann; ");
}

TEST_F(RelayLobby, TellsTheWholeDaysOfTheSubscription) {
    // Parts of days are dropped and an expired subscription counts as zero: 4.9 days are told as
    // 4, half a day as 0, and three days ago as 0 and not as -3.
    for (const auto& [left, told] : {std::pair(4.9, 4), {0.5, 0}, {-3, 0}}) {
        SubscriptionCardEntity::instance()->setEndTime(Framework::UniversalTime::now() + TimeSpan::FromDays(left));
        Say(*ann, StoreStateMSG{.recieverId = OwnId(), .get = true});
        EXPECT_EQ(ann->Last<StoreStateMSG>().subscriptionDays, told) << left;
        EXPECT_FALSE(ann->Last<StoreStateMSG>().get);
    }

    Client().GetStoreInfo("ann");
    Settle();
    EXPECT_TRUE(ann->Last<StoreStateMSG>().get);
    // The state meant for bob leaves no note. Just the one with the player's own id is announced.
    RelaySays(StoreStateMSG{"ann", "bob", false, 9});
    Say(*ann, StoreStateMSG{"ann", OwnId(), false, 7});
    EXPECT_EQ(menu->TakeNotes(), "store ann 7; ");
}

TEST_F(RelayLobby, RecentBattlesAreForgottenOnBothSides) {
    // Bob is registered too, to show that deleting Ann leaves the other entries alone.
    for (const char* id : {"ann", "bob"}) SaveGame::profile().RegisterBattle(id);
    Say(*ann, RecentBattleDeletedMSG{"ann", OwnId()});
    EXPECT_EQ(SaveGame::profile().lastBattles(), std::vector<std::string>{"bob"});

    // The other direction: Ann is told, and player1 holds the id of the one who deletes.
    Client().RemoveFromLastBattles("ann");
    Settle();
    EXPECT_EQ(ann->Last<RecentBattleDeletedMSG>().player1, OwnId());
}

TEST_F(RelayLobby, WritesDeletesAndFetchesChatMessages) {
    const std::string room = TextMessageMSG::GetUserRoomId(OwnId(), "ann");
    for (int i = 1; i <= 12; ++i) Client().SendTextMessage(room, RoomType::User, std::to_string(i));
    Settle();
    const auto last = ann->Last<TextMessageMSG>();
    EXPECT_EQ(last.senderName, SaveGame::profile().player()->playerName());
    // The difference is signed, so the clock of the message may be up to a second off either way.
    EXPECT_NEAR((Framework::UniversalTime::now() - last.dateTime).totalSeconds(), 0, 1);

    // Removes message 12, so 11 remain. Although 100 are asked for, 10 come back, and they end
    // with the newest one left, "11".
    Client().DeleteTextMessage(room, RoomType::User, last.messageId);
    Client().GetTextMessages(room, RoomType::User, 0, 100);
    Client().GetRoomList();
    Settle();
    const auto fetched = ear->Last<TextMessageCollectionMSG>().messages;
    ASSERT_EQ(fetched.size(), 10u);
    EXPECT_EQ(fetched.back().message, "11");
    EXPECT_EQ(menu->TakeNotes(), "rooms 1; ");
}

// ---- Being invited ----

TEST_F(RelayLobby, InvitationsThatThePlayerNeverSees) {
    // The cases share one fixture and their changes stay, so their order matters. The menu is
    // still busy in the case "newer", which shows that the version is checked before the menu's
    // readiness. In "no menu" the inviter is newer as well, yet the answer is IsBusy, so a missing
    // menu outweighs the version.
    const struct {
        const char* name;
        std::function<void()> arrange;
        int newer;
        Result answer;
    } cases[] = {
        {"blocked", [&] { BlockNextInviter(); }, 0, Result::Rejected},
        {"older", [] {}, -1, Result::VersionMissmatch},
        {"the menu is busy", [&] { menu->accepts = false; }, 0, Result::IsBusy},
        {"newer", [] {}, 1, Result::VersionMissmatch},
        {"no menu", [] { MainMenu::current = nullptr; }, 1, Result::IsBusy},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        // Without this, Last could return the answer of the previous case.
        ann->heard.clear();
        each.arrange();
        Say(*ann, Invitation(InviteBattleMode::FriendBattle, each.newer));
        EXPECT_EQ(ann->Last<InviteBattleAnswerMSG>().result, each.answer);
        EXPECT_FALSE(Client().invitedMessage());
        EXPECT_EQ(menu->TakeNotes(), "");
    }
}

TEST_F(RelayLobby, OnlyANewerInviterMakesTheGameAskForAnUpdate) {
    game.OpenMenu();
    player.Wait(3);
    // The older inviter comes first and uses another mode. If the game wrongly showed a dialog for
    // him, it would stand in front of the coop text awaited below.
    Say(*ann, Invitation(InviteBattleMode::FriendBattle, -1));
    Say(*ann, Invitation(InviteBattleMode::CoopDailyBattle, 1));
    player.WaitUntil([&] { return player.Sees(Texts::CoopInvitation()); },
                     "the dialog about the newer one comes first");
}

TEST_F(RelayLobby, OthersLeaveAPendingInvitationAlone) {
    game.Fail("IsFriendshipBlocked"); // if the call fails, nobody counts as blocked
    Say(*ann, Invitation());
    EXPECT_EQ(menu->TakeNotes(), "ask ann; invited ann; ");

    const Ref<Peer> bob = &Peer::Join("bob");
    Settle();
    Say(*bob, Invitation());
    EXPECT_EQ(bob->Last<InviteBattleAnswerMSG>().result, Result::IsBusy);
    // Being blocked outweighs being busy: Bob now gets Rejected, although Ann's invitation is
    // still pending.
    BlockNextInviter();
    Say(*bob, Invitation());
    EXPECT_EQ(bob->Last<InviteBattleAnswerMSG>().result, Result::Rejected);
    // Sent without waiting, so that the withdrawal follows on its heels. It must not end Ann's
    // invitation, so no "canceled" may be noted.
    bob->Send(Invitation());
    Say(*bob, CancelInvitationMSG{Invitation()});
    EXPECT_EQ(menu->TakeNotes(), "");

    // With true the inviter hears IsBusy. The single answer counted below shows that accepting
    // afterwards sent nothing.
    Client().RejectBattle(true);
    Client().AcceptBattle(); // must do nothing, because the invitation has been rejected
    Settle();
    ASSERT_EQ(ann->CountOf(MessageType::InviteBattleAnswer), 1);
    EXPECT_EQ(ann->Last<InviteBattleAnswerMSG>().result, Result::IsBusy);
}

TEST_F(RelayLobby, AnInvitationEndsWithItsWithdrawalOrTheConnection) {
    const std::function<void()> ends[] = {[&] { ann->Send(CancelInvitationMSG{Invitation()}); },
                                          [] { Client().Disconnect(); }};
    for (const auto& end : ends) {
        for (const bool isStillChecked : {false, true}) {
            // The rounds that end by Disconnect leave the client offline, so each round connects
            // anew.
            Client().Connect();
            Settle();
            // Keeps the check for blocked players pending when the invitation ends. The wait of 4
            // further down outlasts this delay, so a late result would have time to bring the
            // invitation back, which must not happen.
            if (isStillChecked) game.Delay("IsFriendshipBlocked", 3);
            Say(*ann, Invitation());
            EXPECT_EQ(Client().invitedMessage().has_value(), !isStillChecked);
            end();
            player.Wait(4);
            EXPECT_FALSE(Client().invitedMessage());
            // Compares just the beginning, because the end may cause further notes after
            // "canceled". An invitation still being checked was never announced, so it can't be
            // announced as canceled either.
            EXPECT_EQ(menu->TakeNotes().starts_with("ask ann; invited ann; canceled; "), !isStillChecked);
        }
    }
}

// ---- Into a battle ----

TEST_F(RelayLobby, WhoAcceptsIsTheGuest) {
    BeAnnsGuest(InviteBattleMode::FriendBattle);
    EXPECT_EQ(BattleManager::gameMode, GameMode::FriendBattle);
    // The guest is player 2 and the host player 1. The unary plus turns both ids into plain values
    // for the comparison.
    EXPECT_EQ(std::pair(+BattleManager::playerId, +BattleManager::opponentId), std::pair(2, 1));
    EXPECT_TRUE(BattleManager::switchSide && BattleManager::equalSettings);
    EXPECT_EQ(SceneLoader::battleScene(), BattleScene::Port);

    // Ann's readiness alone brings "ready". The scene is loaded once the player has reported his
    // own as well, hence "ready; load; " in this order.
    Say(*ann, MessageType::ReadyToLoadBattleScene);
    Client().ReadyForBattle();
    Settle();
    EXPECT_EQ(menu->TakeNotes(), "ask ann; invited ann; prepare ann; ready; load; ");
    // A friend battle has no daily mission to fetch. The coop test at the end expects exactly one
    // such request.
    EXPECT_EQ(ann->CountOf(MessageType::RequestDailyMissionData), 0);
}

TEST_F(RelayLobby, WhoInvitesHearsTheAnswerAndHosts) {
    InviteAnn(InviteBattleMode::FriendBattle);
    const auto invitation = ann->Last<InviteToBattleMSG>();
    EXPECT_EQ(invitation.version, OwnVersion());
    EXPECT_EQ(invitation.inviterName, SaveGame::profile().player()->playerName());
    // A refusal closes the invitation, so the player can invite Ann again right after it.
    AnnAnswers(Result::IsBusy);

    InviteAnn(InviteBattleMode::FriendBattle);
    UserData user;
    user.userId = "ann";
    Client().CancelInvitation(user);
    Settle();
    EXPECT_EQ(ann->CountOf(MessageType::CancelInvitation), 1);

    InviteAnn(InviteBattleMode::FriendBattle);
    AnnAnswers(Result::Accepted);
    // The withdrawn second invitation leaves no note. The 3 is Ann's refusal as busy and the 1 her
    // acceptance, after which the battle is prepared.
    EXPECT_EQ(menu->TakeNotes(), "answer ann 3; answer ann 1; prepare ann; ");
    EXPECT_TRUE(BattleManager::isMultiplayer() && BattleManager::isServer());
    EXPECT_EQ(SceneLoader::battleScene(), BattleScene::Road);
}

TEST_F(RelayLobby, WhoElseHasInvitedThePlayerIsToldThatHeFights) {
    InviteAnn(InviteBattleMode::FriendBattle);
    const Ref<Peer> bob = &Peer::Join("bob");
    Settle();
    Say(*bob, Invitation());
    // While the player's own invitation is open, Bob's is kept without an answer. It is settled
    // when Ann accepts: the client drops it and tells Bob that the player is busy.
    EXPECT_EQ(bob->CountOf(MessageType::InviteBattleAnswer), 0);
    AnnAnswers(Result::Accepted);
    EXPECT_FALSE(Client().invitedMessage());
    ASSERT_EQ(bob->CountOf(MessageType::InviteBattleAnswer), 1);
    EXPECT_EQ(bob->Last<InviteBattleAnswerMSG>().result, Result::IsBusy);
}

TEST_F(RelayLobby, TwoWhoInviteEachOtherFightByTheInvitationOfTheSmallerId) {
    for (const bool isHost : {false, true}) {
        // In ASCII "!" sorts before letters and digits and "~" after them, so the player's id lies
        // between the two. Against "!" the other's invitation counts and the player is the guest;
        // against "~" his own counts and he hosts.
        const std::string id = isHost ? "~" : "!";
        const Ref<Peer> other = &Peer::Join(id);
        Settle();
        // The other player's invitation arrives before the player sends his own (0), while the service is asked whether
        // he is blocked (1), or later (2).
        for (const int order : {0, 1, 2}) {
            SCOPED_TRACE(id + std::to_string(order));
            other->heard.clear();
            // Longer than the wait in Say, so the player's invitation goes out while the check is
            // still running. The later wait of 2 covers the rest of the delay.
            if (order == 1) game.Delay("IsFriendshipBlocked", 1);
            if (order < 2) Say(*other, Invitation());
            // Only in order 0 has the check ended by now. In order 1 it is still running, and in
            // order 2 nothing has been sent yet.
            EXPECT_EQ(menu->TakeNotes(), order == 0 ? "ask " + id + "; invited " + id + "; " : "");
            Invite(id);
            if (order == 2) Say(*other, Invitation());
            player.Wait(2);
            if (isHost) {
                // As host the player doesn't answer the crossing invitation; the battle begins
                // when the other accepts his. As guest he needs no further step, because inviting
                // back counts as accepting.
                EXPECT_EQ(other->CountOf(MessageType::InviteBattleAnswer), 0);
                Say(*other, InviteBattleAnswerMSG{other->Last<InviteToBattleMSG>(), Result::Accepted});
            }
            // The host reads "answer ~ 1; prepare ~; " and the guest just "prepare !; ". A
            // crossing invitation in order 1 or 2 must not reach the menu.
            EXPECT_EQ(menu->TakeNotes(), (isHost ? "answer ~ 1; prepare " : "prepare ") + id + "; ");
            EXPECT_EQ(BattleManager::isServer(), isHost);
            // Two invitations must still make one battle, so the other side is told to prepare
            // once.
            EXPECT_EQ(other->CountOf(MessageType::PrepareForBattle), 1);
            // Ends the battle, so that the next order starts with both players free.
            Client().LeaveBattle();
            Settle();
        }
    }
}

TEST_F(RelayLobby, AnInvitationThatCrossedTheOwnCountsWhenThatIsWithdrawn) {
    const Ref<Peer> other = &Peer::Join("~");
    Settle();
    Invite("~");
    Say(*other, Invitation());
    // The own invitation to "~" takes precedence, so his is held back silently. It isn't lost:
    // once the own one is withdrawn, the menu is asked about it as if it had just arrived.
    EXPECT_EQ(menu->TakeNotes(), "");
    UserData user;
    user.userId = "~";
    Client().CancelInvitation(user);
    Settle();
    EXPECT_EQ(menu->TakeNotes(), "ask ~; invited ~; ");
}

TEST_F(RelayLobby, TheOpponentsLeavingCountsFromReadinessUntilTheMenuOrTheNextBattle) {
    // An empty scene is enough, because only the change to the menu matters here.
    Scenes::Register("MainMenu", [] {});
    const PrepareForBattleMSG battle{
        .playerId = 1, .opponentId = 2, .sceneId = BattleScene::Port, .yourOpponent = "ann"};
    // Three messages that mean the same: the opponent's connection is gone, he has left the
    // battle, or his answer reports him as disconnected.
    const std::function<void()> leavings[] = {
        [&] { RelaySays(PlayerDisconnectedMSG{"ann"}); }, [&] { RelaySays(EmptyMSG{MessageType::LeaveBattle}); },
        [&] { RelaySays(InviteBattleAnswerMSG{{.invitedId = "ann"}, Result::Disconnected}); }};
    // Each pair holds what starts the span in which a leaving counts and what ends it: from the
    // player's own readiness to the menu, and from the loading of the battle scene to the next
    // preparation.
    const std::pair<std::function<void()>, std::function<void()>> spans[] = {
        {[] { Client().ReadyForBattle(); }, [] { Scenes::Load("MainMenu"); }},
        {[&] { RelaySays(EmptyMSG{MessageType::LoadBattleScene}); }, [&] { RelaySays(battle); }}};
    RelaySays(battle);
    for (const auto& leave : leavings) {
        for (const auto& [begin, end] : spans) {
            // Too early to count. The same message is sent again after begin and must then have an
            // effect.
            leave();
            EXPECT_FALSE(Client().opponentLeaveBattle());
            begin();
            // Bob isn't the opponent, so his disconnection changes nothing even within the span.
            RelaySays(PlayerDisconnectedMSG{"bob"});
            EXPECT_FALSE(Client().opponentLeaveBattle());
            leave();
            EXPECT_TRUE(Client().opponentLeaveBattle());
            // Resets the flag but not the opponent: after the menu, the second span begins without
            // a new preparation, and Ann's disconnection still has to count there.
            end();
            EXPECT_FALSE(Client().opponentLeaveBattle());
        }
    }
}

TEST_F(RelayLobby, TheHostsMissionReachesHisGuest) {
    const DailyMissionDataMSG mission{{9, 18}, {3, 4}, {5, 6}, 1, 90, 700, 80, 12, 2, 1, BattleScene::Port};
    Say(*ann, MessageType::RequestDailyMissionData);
    BeAnnsGuest(InviteBattleMode::CoopDailyBattle);
    // Accepting a coop battle makes the guest ask the host for the mission, once. The next line is
    // Ann's reply.
    EXPECT_EQ(ann->CountOf(MessageType::RequestDailyMissionData), 1);
    Say(*ann, mission);
    ASSERT_TRUE(BattleManager::dailyMission);
    EXPECT_EQ(BattleManager::dailyMission->state(), DailyMissionState::Open);
    EXPECT_EQ(BattleManager::dailyMission->cashReward(), 700);
    // A second message must not disturb the mission already held. The comparison at the end would
    // show any change.
    Say(*ann, DailyMissionDataMSG{.dailyMissionType = 4});

    // If the player is the host, the mission is the same, and a message from the guest can't replace it.
    InviteAnn(InviteBattleMode::CoopDailyBattle);
    AnnAnswers(Result::Accepted);
    Say(*ann, DailyMissionDataMSG{.goldReward = 1'000});
    Say(*ann, MessageType::RequestDailyMissionData);
    // Compares the encoded bytes, so every field that is written counts. The mission has gone from
    // message to game state and back without a loss, and the guest's 1'000 gold has left no trace.
    EXPECT_EQ(MessageEncoder::Write(ann->Last<DailyMissionDataMSG>()), MessageEncoder::Write(mission));
}
