#include "servers/relay/RelayStandIn.h"

#include <gtest/gtest.h>

#include <chrono>

#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "game/state/BattleScene.h"
#include "game/wire/relay/InputMessages.h"
#include "game/wire/relay/MessageEncoder.h"

using namespace Zub::MPServer;
using Engine::DeliveryMode;
using Olvex::Servers::RelayStandIn;

namespace {

// A game that says who it is, and keeps what it is sent until somebody waits for it.
class Game : public Engine::Component {
public:
    std::string userId;
    Engine::Ref<Engine::RelayClient> relay;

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
        relay->Send(static_cast<uint16_t>(message.type), MessageEncoder::Write(message),
                    MessageEncoder::ModeOf(message));
    }
    void Send(MessageType type) { Send(EmptyMSG{type}); }

    // The next message, which must be of that type.
    template <class T = EmptyMSG>
    T Await(MessageType type = T().type) {
        EXPECT_TRUE(Reach([&] { return !messages_.empty(); })) << "nothing came";
        if (messages_.empty()) return {};
        const auto [got, body] = messages_.front();
        messages_.erase(messages_.begin());
        EXPECT_EQ(static_cast<int>(got), static_cast<int>(type));
        return got == type ? MessageEncoder::Read<T>(body) : T();
    }

    // Whether nothing has come although the server has answered a later question.
    bool HearsNothing() {
        Send(FeatureStateMSG{.userId = "probe"});
        EXPECT_TRUE(Reach([&] { return !messages_.empty(); }));
        return Await<FeatureStateMSG>().userId == "probe";
    }

    // Frames go by until it holds, for ten seconds at most.
    static bool Reach(const std::function<bool()>& condition) {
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

class RelayStandInTest : public testing::Test {
protected:
    Game& Connect(const std::string& userId) {
        Engine::Object& object = Engine::Object::Make("game");
        auto& relay = object.Add<Engine::RelayClient>();
        Game& game = object.Add<Game>();
        game.userId = userId;
        game.relay = &relay;
        relay.received.Add(&game, &Game::Take);
        relay.host = "127.0.0.1";
        relay.port = server.port();
        relay.Connect();
        return game;
    }

    // Connects a game and waits until the server knows whose it is.
    Game& Join(const std::string& userId) {
        Game& game = Connect(userId);
        EXPECT_TRUE(Game::Reach([&] {
            if (game.relay->state() != Engine::RelayState::Connected) return false;
            game.Send(PlayersStateMSG{{userId}, {}});
            return game.Await<PlayersStateMSG>().states == std::vector<bool>{true};
        }));
        return game;
    }

    static InviteToBattleMSG Invitation(const std::string& invited) {
        InviteToBattleMSG invitation;
        invitation.inviterId = "somebody else";
        invitation.invitedId = invited;
        invitation.version = 310;
        return invitation;
    }

    // Two players in a battle that both are to load.
    void Pair(Game& host, Game& guest) {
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
    other.Send(InviteBattleAnswerMSG{invitation, Accepted}); // nobody has asked him
    EXPECT_TRUE(other.HearsNothing());
    guest.Send(InviteBattleAnswerMSG{invitation, Accepted});
    EXPECT_EQ(host.Await<InviteBattleAnswerMSG>().result, Accepted);

    const auto first = host.Await<PrepareForBattleMSG>();
    const auto second = guest.Await<PrepareForBattleMSG>();
    EXPECT_EQ(first.playerId, 1);
    EXPECT_EQ(second.playerId, 2);
    EXPECT_EQ(first.yourOpponent, "2");
    EXPECT_EQ(second.yourOpponent, "1");
    EXPECT_NE(first.switchSide, second.switchSide);
    EXPECT_EQ(first.sceneId, second.sceneId);
    EXPECT_NE(first.sceneId, Olvex::Game::BattleScene::Random);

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

    host.Send(MessageType::EndBattle); // the last hit may follow
    host.Send(EmptyMSG{MessageType::FinalHit});
    guest.Await(MessageType::FinalHit);
    guest.relay->Disconnect();
    EXPECT_EQ(host.Await<PlayerDisconnectedMSG>().playerId, "2");
    EXPECT_TRUE(other.HearsNothing());
}

TEST_F(RelayStandInTest, InvitationsEndWhenEitherPlayerIsGoneOrThinksAgain) {
    Game& one = Join("1");
    one.Send(Invitation("2"));
    EXPECT_EQ(one.Await<InviteBattleAnswerMSG>().result, InviteBattleAnswerMSG::InvittationResult::Disconnected);

    Game& two = Join("2");
    one.Send(Invitation("2"));
    const InviteToBattleMSG invitation = two.Await<InviteToBattleMSG>();
    one.Send(CancelInvitationMSG{invitation});
    EXPECT_EQ(two.Await<CancelInvitationMSG>().inviterId, "1");
    two.Send(InviteBattleAnswerMSG{invitation, Accepted}); // too late
    EXPECT_TRUE(two.HearsNothing());
    EXPECT_TRUE(one.HearsNothing());

    one.Send(Invitation("2"));
    two.Await<InviteToBattleMSG>();
    two.relay->Disconnect();
    EXPECT_EQ(one.Await<PlayerDisconnectedMSG>().playerId, "2");
}

TEST_F(RelayStandInTest, PlayersWhoWaitForAnybodyOfTheirVersionMeet) {
    Game& one = Join("1");
    Game& old = Join("2");
    Game& three = Join("3");
    old.Send(GetReadyOpponentMSG{.version = 309});
    one.Send(GetReadyOpponentMSG{.version = 310});
    EXPECT_TRUE(one.HearsNothing());
    three.Send(GetReadyOpponentMSG{.version = 310});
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
        one.Send(TextMessageMSG{.senderId = "3", .roomId = room, .message = std::to_string(i)});
        const TextMessageMSG heard = two.Await<TextMessageMSG>();
        EXPECT_EQ(heard.senderId, "1");
        EXPECT_EQ(heard.messageId, static_cast<uint32_t>(i));
        one.Await<TextMessageMSG>();
    }
    two.Send(DeleteMessageMSG{.messageId = 11, .roomId = room});
    one.Await<DeleteMessageMSG>();
    two.Await<DeleteMessageMSG>();

    const GetTextMessagesMSG question{.minMessageId = 1, .maxMessageId = UINT32_MAX, .roomId = room, .count = 3};
    two.Send(question);
    const auto page = two.Await<TextMessageCollectionMSG>();
    ASSERT_EQ(page.messages.size(), 3u);
    EXPECT_EQ(page.messages[0].message, "9");
    EXPECT_EQ(page.messages[2].message, "12");
    two.Send(GetTextMessagesMSG{.maxMessageId = 3, .roomId = room, .count = 10});
    EXPECT_EQ(two.Await<TextMessageCollectionMSG>().messages.size(), 2u);

    three.Send(question);
    three.Send(TextMessageMSG{.roomId = room, .message = "let me in"});
    EXPECT_TRUE(three.HearsNothing());
    two.Send(RoomListMSG{});
    EXPECT_EQ(two.Await<RoomListMSG>().rooms, std::vector<std::string>{room});
}

TEST_F(RelayStandInTest, TurnsAwayWhoIsBannedOrThereAlready) {
    server.banned = {"9"};
    Join("1");
    Game& again = Connect("1");
    again.Await(MessageType::PlayerAlreadyConnected);
    Game& banned = Connect("9");
    banned.Await(MessageType::Banned);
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
    for (uint16_t tag = 0; tag < 60; ++tag) {
        const bool isPassedOn = (tag >= 12 && tag <= 24) || (tag >= 28 && tag <= 31) || tag == 38 || tag == 39;
        const bool isStep = tag == 6 || tag == 8 || tag == 10 || tag == 32;
        if (!isPassedOn && !isStep) one.relay->Send(tag, nonsense, DeliveryMode::Reliable);
    }
    one.Await<PrepareForBattleMSG>();
    two.Await<PrepareForBattleMSG>();
    one.Await<RoomListMSG>();
    EXPECT_TRUE(one.HearsNothing());
    EXPECT_TRUE(two.HearsNothing());
}
