// Tests the local relay: invitations, battles and chats.
#include "servers/relay/RelayStandIn.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>

#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "game/state/BattleScene.h"
#include "game/wire/relay/BattleMessages.h"
#include "game/wire/relay/InputMessages.h"
#include "game/wire/relay/MessageEncoder.h"

using namespace Zub::MPServer;
using Engine::DeliveryMode;
using Olvex::Servers::ChatRooms;
using Olvex::Servers::RelayStandIn;

namespace {

// A game that tells the server its id, and keeps the received messages until a test waits for them.
class Game : public Engine::Component {
public:
    // Must be set before the connection is made, because Take answers the server with it.
    std::string userId;
    Engine::Ref<Engine::RelayClient> relay;

    // Answers the question for the player's id at once, so that no test ever sees it. Everything
    // else is queued in the order in which it came. The body is copied, since the queue keeps it
    // beyond this call.
    void Take(uint16_t tag, std::span<const uint8_t> body) {
        const auto type = static_cast<MessageType>(tag);
        if (type == MessageType::PlayerInfo) {
            Send(PlayerInfoMSG{userId, "Player " + userId});
        } else {
            messages_.emplace_back(type, std::vector<uint8_t>(body.begin(), body.end()));
        }
    }

    template <class T>
    void Send(const T& message) {
        // The message itself decides its tag and, through ModeOf, how it is delivered.
        relay->Send(static_cast<uint16_t>(message.type), MessageEncoder::Write(message),
                    MessageEncoder::ModeOf(message));
    }
    void Send(MessageType type) { Send(EmptyMSG{type}); }

    // Waits for the next message, which must be of this type.
    template <class T = EmptyMSG>
    T Await(MessageType type = T().type) {
        EXPECT_TRUE(Reach([&] { return !messages_.empty(); })) << "nothing came";
        // After a timeout the test has failed already; an empty message lets it go on without
        // touching the empty queue.
        if (messages_.empty()) return {};
        const auto [got, body] = messages_.front();
        messages_.erase(messages_.begin());
        // A message of the wrong type is taken out as well and fails the test. Its body isn't
        // decoded, and the caller gets an empty T.
        EXPECT_EQ(static_cast<int>(got), static_cast<int>(type));
        return got == type ? MessageEncoder::Read<T>(body) : T();
    }

    // Waits until the server knows that this player is there.
    void AwaitPlayer(const std::string& id) {
        // Asks again until the server says yes. Each round takes its own answer from the queue, so
        // none is left over. No other message may come meanwhile, as Await would fail on it.
        EXPECT_TRUE(Reach([&] {
            Send(PlayersStateMSG{{id}, {}});
            return Await<PlayersStateMSG>().states == std::vector<bool>{true};
        }));
    }

    // Whether no message has come. Asks the server something, so that earlier messages would have arrived before the
    // answer.
    bool HearsNothing() {
        // If something else lies before the answer, Await takes that instead, fails, and returns
        // an empty id, which isn't "probe".
        Send(FeatureStateMSG{.userId = "probe"});
        EXPECT_TRUE(Reach([&] { return !messages_.empty(); }));
        return Await<FeatureStateMSG>().userId == "probe";
    }

    // Runs frames until the condition holds, for ten seconds at most.
    static bool Reach(const std::function<bool()>& condition) {
        // Measures real time, whereas the frames are told 0.01 seconds each. The condition is
        // asked before the first frame, so one that holds already costs nothing.
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            Engine::World::Current().RunFrame(0.01);
        }
        return true;
    }

private:
    std::vector<std::pair<MessageType, std::vector<uint8_t>>> messages_;
};

// Returns at once, before the connection stands. That suits tests in which the server refuses the
// player or another message may come first.
Game& Connect(uint16_t port, const std::string& userId) {
    Engine::Object& object = Engine::Object::Make("game");
    auto& relay = object.Add<Engine::RelayClient>();
    Game& game = object.Add<Game>();
    game.userId = userId;
    game.relay = &relay;
    // The id and this listener are in place before Connect, so that the server's first question
    // can't be missed.
    relay.received.Add(&game, &Game::Take);
    relay.host = "127.0.0.1";
    relay.port = port;
    relay.Connect();
    return game;
}

// Connects a game, and waits until the server knows its player.
Game& Join(uint16_t port, const std::string& userId) {
    Game& game = Connect(port, userId);
    EXPECT_TRUE(Game::Reach([&] { return game.relay->state() == Engine::RelayState::Connected; }));
    // Being connected isn't enough: until the server has the id, an invitation to this player
    // would be answered as if he were away.
    game.AwaitPlayer(userId);
    return game;
}

class RelayStandInTest : public testing::Test {
protected:
    // The colons are needed, because the plain name would find this method, which takes a single
    // argument.
    Game& Connect(const std::string& userId) { return ::Connect(server.port(), userId); }
    Game& Join(const std::string& userId) { return ::Join(server.port(), userId); }

    static InviteToBattleMSG Invitation(const std::string& invited) {
        InviteToBattleMSG invitation;
        // A false name on purpose. The server must put the sender's own id in its place.
        invitation.inviterId = "somebody else";
        invitation.invitedId = invited;
        invitation.version = 310;
        return invitation;
    }

    // Puts two players into a battle that both are about to load.
    void Pair(Game& host, Game& guest) {
        // Goes through the invitation only. A PrepareForBattleMSG then waits in the queue of each
        // player, and the test must take it before it awaits anything else.
        host.Send(Invitation(guest.userId));
        guest.Send(InviteBattleAnswerMSG{guest.Await<InviteToBattleMSG>(), Accepted});
        EXPECT_EQ(host.Await<InviteBattleAnswerMSG>().result, Accepted);
    }

    static constexpr auto Accepted = InviteBattleAnswerMSG::InvittationResult::Accepted;

    RelayStandIn server;
};

} // namespace

TEST_F(RelayStandInTest, InvitationLeadsToBattleOfTwo) {
    Game& host = Join("1");
    Game& guest = Join("2");
    Game& other = Join("3");

    host.Send(Invitation("2"));
    const InviteToBattleMSG invitation = guest.Await<InviteToBattleMSG>();
    EXPECT_EQ(invitation.inviterId, "1");
    EXPECT_EQ(invitation.version, 310);
    other.Send(InviteBattleAnswerMSG{invitation, Accepted}); // this player wasn't invited
    EXPECT_TRUE(other.HearsNothing());
    guest.Send(InviteBattleAnswerMSG{invitation, Accepted});
    EXPECT_EQ(host.Await<InviteBattleAnswerMSG>().result, Accepted);

    const auto first = host.Await<PrepareForBattleMSG>();
    const auto second = guest.Await<PrepareForBattleMSG>();
    // Whoever invited is player 1, and the invited one is player 2.
    EXPECT_EQ(first.playerId, 1);
    EXPECT_EQ(second.playerId, 2);
    EXPECT_EQ(first.yourOpponent, "2");
    EXPECT_EQ(second.yourOpponent, "1");
    EXPECT_NE(first.switchSide, second.switchSide);
    EXPECT_EQ(first.sceneId, second.sceneId);
    // The invitation names no scene, so the server must have chosen a real one, the same for both.
    EXPECT_NE(first.sceneId, Olvex::Game::BattleScene::Random);

    // The server passes this step on to the opponent. When both have taken it, both are told to
    // load, and the battle starts after both have reported their scene.
    host.Send(MessageType::ReadyToLoadBattleScene);
    guest.Await(MessageType::ReadyToLoadBattleScene);
    guest.Send(MessageType::ReadyToLoadBattleScene);
    host.Await(MessageType::ReadyToLoadBattleScene);
    for (Game* game : {&host, &guest}) {
        game->Await(MessageType::LoadBattleScene);
        game->Send(MessageType::BattleSceneLoaded);
    }
    for (Game* game : {&host, &guest}) game->Await(MessageType::StartBattle);

    WalkerInputMSG input;
    input.controllerId = 77;
    input.isFiring = true;
    guest.Send(input);
    EXPECT_EQ(host.Await<WalkerInputMSG>().controllerId, 77);

    host.Send(MessageType::EndBattle); // the message about the last hit may come after the end
    host.Send(EmptyMSG{MessageType::FinalHit});
    // The end itself isn't passed on, or it would come before the last hit and Await would fail.
    guest.Await(MessageType::FinalHit);
    guest.relay->Disconnect();
    // The two still belong together after the end of the battle, so the host hears that his
    // opponent has gone.
    EXPECT_EQ(host.Await<PlayerDisconnectedMSG>().playerId, "2");
    EXPECT_TRUE(other.HearsNothing());
}

TEST_F(RelayStandInTest, WhoGoesToAnotherBattleLeavesHisOwn) {
    Game& one = Join("1");
    Game& two = Join("2");
    Game& three = Join("3");
    Pair(one, two);
    // Empties both queues, so that the next messages are those of the change to another battle.
    one.Await<PrepareForBattleMSG>();
    two.Await<PrepareForBattleMSG>();
    Pair(three, one);
    // Player 1 is still connected, but for his former opponent he counts as gone.
    EXPECT_EQ(two.Await<PlayerDisconnectedMSG>().playerId, "1");
    EXPECT_EQ(one.Await<PrepareForBattleMSG>().yourOpponent, "3");
    // His battle is over already, so leaving it must neither bring an answer nor disturb player 1
    // in his new one.
    two.Send(MessageType::LeaveBattle);
    EXPECT_TRUE(two.HearsNothing());
    EXPECT_TRUE(one.HearsNothing());
}

TEST_F(RelayStandInTest, InvitationsEndWhenEitherPlayerIsGoneOrThinksAgain) {
    Game& one = Join("1");
    // Nobody with this id is there yet, and the server itself answers for him.
    one.Send(Invitation("2"));
    EXPECT_EQ(one.Await<InviteBattleAnswerMSG>().result, InviteBattleAnswerMSG::InvittationResult::Disconnected);

    Game& two = Join("2");
    one.Send(Invitation("2"));
    const InviteToBattleMSG invitation = two.Await<InviteToBattleMSG>();
    one.Send(CancelInvitationMSG{invitation});
    EXPECT_EQ(two.Await<CancelInvitationMSG>().inviterId, "1");
    two.Send(InviteBattleAnswerMSG{invitation, Accepted}); // too late, because the invitation was cancelled
    EXPECT_TRUE(two.HearsNothing());
    EXPECT_TRUE(one.HearsNothing());

    one.Send(Invitation("2"));
    two.Await<InviteToBattleMSG>();
    // The invitation is still open, so the inviter must be told that nobody will answer it.
    two.relay->Disconnect();
    EXPECT_EQ(one.Await<PlayerDisconnectedMSG>().playerId, "2");
}

TEST_F(RelayStandInTest, PlayersWhoWaitForAnybodyOfTheirVersionMeet) {
    Game& one = Join("1");
    Game& old = Join("2");
    Game& three = Join("3");
    old.Send(GetReadyOpponentMSG{.version = 309});
    one.Send(GetReadyOpponentMSG{.version = 310});
    // Shows that version 309 doesn't suit 310. The answer to the probe also proves that the server
    // has dealt with this wish before player 3 utters his.
    EXPECT_TRUE(one.HearsNothing());
    three.Send(GetReadyOpponentMSG{.version = 310});
    // Both get the result, each with the other as opponent, and player 2 goes on waiting.
    EXPECT_EQ(three.Await<ReadyOpponentResultMSG>().opponentId, "1");
    const auto result = one.Await<ReadyOpponentResultMSG>();
    EXPECT_EQ(result.playerId, "1");
    EXPECT_EQ(result.opponentId, "3");
    EXPECT_TRUE(old.HearsNothing());
}

TEST_F(RelayStandInTest, ChatsAreNumberedKeptAndReadByTheirUsersOnly) {
    Game& one = Join("1");
    Game& two = Join("2");
    Game& three = Join("3");
    const std::string room = TextMessageMSG::GetUserRoomId("2", "1");
    for (int i = 1; i <= 12; ++i) {
        // The sender's id is false again, and the server must replace it with "1".
        one.Send(TextMessageMSG{.senderId = "3", .roomId = room, .message = std::to_string(i)});
        const TextMessageMSG heard = two.Await<TextMessageMSG>();
        EXPECT_EQ(heard.senderId, "1");
        EXPECT_EQ(heard.messageId, static_cast<uint32_t>(i));
        // The server sends a message back to its author too, so his copy must be taken from the
        // queue in each round.
        one.Await<TextMessageMSG>();
    }
    two.Send(DeleteMessageMSG{.messageId = 11, .roomId = room});
    one.Await<DeleteMessageMSG>();
    two.Await<DeleteMessageMSG>();

    const GetTextMessagesMSG question{.minMessageId = 1, .maxMessageId = UINT32_MAX, .roomId = room, .count = 3};
    two.Send(question);
    const auto page = two.Await<TextMessageCollectionMSG>();
    // Number 11 is deleted, so the newest three are 9, 10 and 12, and they come with the oldest
    // first.
    ASSERT_EQ(page.messages.size(), 3u);
    EXPECT_EQ(page.messages[0].message, "9");
    EXPECT_EQ(page.messages[2].message, "12");
    two.Send(GetTextMessagesMSG{.maxMessageId = 3, .roomId = room, .count = 10});
    // The upper bound itself is left out: below 3 there are the messages 1 and 2.
    EXPECT_EQ(two.Await<TextMessageCollectionMSG>().messages.size(), 2u);

    // Player 3 isn't one of the room's two users, so he gets neither an answer nor his own message
    // back, and the others don't hear it.
    three.Send(question);
    three.Send(TextMessageMSG{.roomId = room, .message = "let me in"});
    EXPECT_TRUE(three.HearsNothing());
    two.Send(RoomListMSG{});
    EXPECT_EQ(two.Await<RoomListMSG>().rooms, std::vector<std::string>{room});
}

TEST(ChatRooms, OutliveTheRelayAndGiveNoNumberTwice) {
    const std::string file = Engine::Files::persistentFolder() + "/Chats.db";
    const std::string room = TextMessageMSG::GetUserRoomId("1", "2");
    // Opens the file anew for each message, as after a restart, so that nothing can come from
    // memory. Add writes the new number into the message.
    const auto say = [&](const std::string& text) {
        TextMessageMSG message{.senderId = "1", .senderName = "Sara", .roomId = room, .message = text};
        message.dateTime = Engine::DateTime(2026, 3, 1);
        ChatRooms(file).Add(message);
        return message.messageId;
    };
    const auto texts = [&] {
        std::string all;
        const GetTextMessagesMSG question{.maxMessageId = UINT32_MAX, .roomId = room, .count = 200};
        for (const TextMessageMSG& each : ChatRooms(file).Find(question)) all += each.message + " ";
        return all;
    };
    // The quotes must come back unchanged, as part of the text.
    say("'one'");
    say("two");
    ChatRooms(file).Delete({.messageId = 2, .roomId = room});
    // The deleted message had the highest number, 2, and yet it isn't given again.
    EXPECT_EQ(say("three"), 3u);
    EXPECT_EQ(texts(), "'one' three ");
    const GetTextMessagesMSG newest{.maxMessageId = UINT32_MAX, .roomId = room, .count = 1};
    const TextMessageMSG last = ChatRooms(file).Find(newest).at(0);
    EXPECT_EQ(last.senderName, "Sara");
    EXPECT_EQ(last.dateTime, Engine::DateTime(2026, 3, 1));

    // With 'one' and three that makes 101 messages, so just the oldest must go. The question
    // allows 200 and thus doesn't hide one that was kept too long.
    for (int i = 0; i < 99; ++i) say("x");
    EXPECT_EQ(texts().find("one"), std::string::npos) << "of each room the last 100 are kept";
    EXPECT_EQ(texts().find("three"), 0u);

    // A file that can't be read as a database must lead to empty rooms and not to an error.
    Engine::Files::Replace(file, std::string_view("this was a database once, before the disk was full......"));
    EXPECT_EQ(texts(), "");
}

TEST_F(RelayStandInTest, TurnsAwayWhoIsBannedOrThereAlready) {
    server.banned = {"9"};
    Join("1");
    // Join would wait in vain here, because the server turns this second connection away.
    Game& again = Connect("1");
    again.Await(MessageType::PlayerAlreadyConnected);
    Game& banned = Connect("9");
    banned.Await(MessageType::Banned);
    // Each of them is first told the reason, and then the server ends the connection.
    EXPECT_TRUE(Game::Reach([&] {
        return again.relay->state() == Engine::RelayState::Disconnected &&
               banned.relay->state() == Engine::RelayState::Disconnected;
    }));
}

TEST_F(RelayStandInTest, NonsenseDisturbsNobody) {
    Game& one = Join("1");
    Game& two = Join("2");
    Pair(one, two);
    const std::vector<uint8_t> nonsense = {0, 1, 0xFF, 0xFF, 0xFF, 0xFF, 7};
    // Leaves out the tags that the server passes on, since player 2 would rightly hear those, and
    // the steps that would lead the battle on. All others up to 59 are sent, known to the server
    // or not.
    for (uint16_t tag = 0; tag < 60; ++tag) {
        const bool isPassedOn = (tag >= 12 && tag <= 24) || (tag >= 28 && tag <= 31) || tag == 38 || tag == 39;
        const bool isStep = tag == 6 || tag == 8 || tag == 10 || tag == 32;
        if (!isPassedOn && !isStep) one.relay->Send(tag, nonsense, DeliveryMode::Reliable);
    }
    // Besides the start of the battle, which was due before, player 1 gets just a list of rooms.
    // Nothing else is answered, and player 2 hears nothing of it all.
    one.Await<PrepareForBattleMSG>();
    two.Await<PrepareForBattleMSG>();
    one.Await<RoomListMSG>();
    EXPECT_TRUE(one.HearsNothing());
    EXPECT_TRUE(two.HearsNothing());
}

namespace {

// Both sides run this at the same time. Each sends its step before it waits for the other's, so
// neither can block the other.
void LoadBattle(Game& game) {
    game.Send(MessageType::ReadyToLoadBattleScene);
    game.Await(MessageType::ReadyToLoadBattleScene);
    game.Await(MessageType::LoadBattleScene);
    game.Send(MessageType::BattleSceneLoaded);
    game.Await(MessageType::StartBattle);
}

const std::string Room = TextMessageMSG::GetUserRoomId("1", "2");

void PlayAsHost(Game& game) {
    // The guest runs in another process, and an invitation sent before he is known would be
    // refused.
    game.AwaitPlayer("2");
    InviteToBattleMSG invitation;
    invitation.invitedId = "2";
    // The Persian name must arrive unchanged, which the guest checks. So must his message later.
    invitation.inviterName = "آرش";
    invitation.sceneId = Olvex::Game::BattleScene::Port;
    game.Send(invitation);
    EXPECT_EQ(game.Await<InviteBattleAnswerMSG>().result, InviteBattleAnswerMSG::InvittationResult::Accepted);
    EXPECT_EQ(game.Await<PrepareForBattleMSG>().playerId, 1);
    LoadBattle(game);

    const auto wish = game.Await<ClientSpawnNPCMSG>();
    EXPECT_EQ(wish.count, 2);
    // Answers the wish with the asset it names. 60000 is above 32767, so a signed 16-bit number
    // couldn't carry it.
    game.Send(NPCSpawnedMSG{wish.assetId, 400, 60000, {1, -2, 3}, {0, 1, 0, 0}});
    const auto input = game.Await<WalkerInputMSG>();
    EXPECT_EQ(input.controllerId, 60000);
    EXPECT_TRUE(input.isFiring);
    // The guest hasn't set this part of the input, and it must arrive as unchanged.
    EXPECT_FALSE(input.aimH.isChanged);
    game.Send(HealthChangedMSG{60000, 12.5f});
    game.Send(UnitKilledMSG{60000, 1});
    game.Send(MessageType::EndBattle);

    // The chat goes on after the battle, and the guest's own end of the battle isn't passed on
    // before it.
    EXPECT_EQ(game.Await<TextMessageMSG>().message, "خوب بود!");
    game.Send(TextMessageMSG{.roomId = Room, .message = "Again?"});
    game.Await<TextMessageMSG>();
}

void PlayAsGuest(Game& game) {
    // Must be the first message that this player gets, so he asks the server nothing before.
    const auto invitation = game.Await<InviteToBattleMSG>();
    EXPECT_EQ(invitation.inviterName, "آرش");
    game.Send(InviteBattleAnswerMSG{invitation, InviteBattleAnswerMSG::InvittationResult::Accepted});
    const auto battle = game.Await<PrepareForBattleMSG>();
    EXPECT_EQ(battle.playerId, 2);
    EXPECT_EQ(battle.sceneId, Olvex::Game::BattleScene::Port);
    LoadBattle(game);

    game.Send(ClientSpawnNPCMSG{.assetId = 3, .count = 2});
    // The relay has passed the wish to the host, whose answer brings back the same asset.
    const auto unit = game.Await<NPCSpawnedMSG>();
    EXPECT_EQ(unit.assetId, 3);
    EXPECT_EQ(unit.position, Engine::Vector3(1, -2, 3));
    WalkerInputMSG input;
    input.controllerId = unit.controllerId;
    input.isFiring = true;
    game.Send(input);
    EXPECT_EQ(game.Await<HealthChangedMSG>().health, 12.5f);
    // The input, the health and the death all speak of the unit by the id that the host gave it.
    EXPECT_EQ(game.Await<UnitKilledMSG>().controllerId, unit.controllerId);
    game.Send(MessageType::EndBattle);

    game.Send(TextMessageMSG{.roomId = Room, .message = "خوب بود!"});
    // First comes his own message back, then the host's reply, and the room must hold both.
    game.Await<TextMessageMSG>();
    EXPECT_EQ(game.Await<TextMessageMSG>().senderId, "1");
    game.Send(GetTextMessagesMSG{.maxMessageId = UINT32_MAX, .roomId = Room, .count = 10});
    EXPECT_EQ(game.Await<TextMessageCollectionMSG>().messages.size(), 2u);
}

} // namespace

TEST(RelayStandInProcesses, TwoGamesPlayAndChatFromProcessesOfTheirOwn) {
    int ports[2];
    ASSERT_EQ(pipe(ports), 0);
    const pid_t guest = fork(); // must come before the server is made, or the guest would inherit its socket
    ASSERT_GE(guest, 0);
    uint16_t port = 0;
    if (guest == 0) {
        alarm(30); // ends the process at the latest after 30 seconds
        // Blocks until the parent has made the server and written its port into the pipe.
        EXPECT_EQ(read(ports[0], &port, sizeof port), static_cast<ssize_t>(sizeof port));
        // Must not wait for its own id to be known, because the host may invite it at once.
        PlayAsGuest(Connect(port, "2"));
        // Gives the result to the parent as exit status, 0 if no check has failed, and keeps this
        // copy from going on with the parent's part of the test.
        _exit(HasFailure());
    }

    const RelayStandIn server;
    port = server.port();
    ASSERT_EQ(write(ports[1], &port, sizeof port), static_cast<ssize_t>(sizeof port));
    PlayAsHost(Join(port, "1"));
    // Keeps its -1 if the guest hangs, so that the last check fails as well.
    int status = -1;
    // Waits without blocking, so that the host's frames go on while the guest finishes.
    EXPECT_TRUE(Game::Reach([&] { return waitpid(guest, &status, WNOHANG) == guest; })) << "the guest hangs";
    EXPECT_EQ(status, 0) << "the guest has failed";
}
