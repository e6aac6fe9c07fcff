// Tests that players at the relay aren't harmed by others who break the rules.
#include <gtest/gtest.h>

#include <chrono>

#include "engine/objects/World.h"
#include "engine/time/ManualClock.h"
#include "game/wire/relay/ChatMessages.h"
#include "game/wire/relay/LobbyMessages.h"
#include "servers/relay/RelayStandIn.h"
#include "tests/floods/RelayLines.h"

using namespace Zub::MPServer;
using Olvex::Floods::RelayLines;
using Olvex::Servers::RelayStandIn;

namespace {

// Runs frames until the condition holds. The limit is generous, so that a slow machine doesn't fail the test.
bool Reach(const std::function<bool()>& condition) {
    // The limit is measured in real time, because the tests' own clock stands still unless a test
    // advances it.
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    // The condition is asked before each frame and usually does work too: most tests serve their
    // connections inside it, so messages move only while it is being asked.
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        Engine::World::Current().RunFrame(0.001);
    }
    return true;
}

// A player who tells the server his id, and keeps the received messages.
class Guest {
public:
    Guest(uint16_t port, const std::string& ownId) : id(ownId), line(port, 1) {
        // The handler keeps this, so a Guest has to stay at the address where it was made.
        line.heard = [this](size_t, MessageType type, RelayLines::Bytes body) {
            if (type == MessageType::PlayerInfo) {
                line.Say(0, PlayerInfoMSG{id, ""});
                hasName_ = true;
            }
            // IsIn asks about one id only, so the first state is the guest's own. A later answer
            // replaces an earlier one.
            if (type == MessageType::PlayersState) isSeen_ = MessageEncoder::Read<PlayersStateMSG>(body).states.at(0);
            ++counts_[type];
        };
    }

    // Serves the connection before it looks, so a Reach condition can both take messages and count
    // them. The count runs from the start of the connection, and is 0 for a type that never came.
    int CountOf(MessageType type) {
        line.Serve();
        return counts_[type];
    }
    // Sends a new question at each call once the id has been told, and returns what the latest
    // answer said. It therefore has to be called over several frames, and each call may add one
    // more PlayersState to the counts.
    bool IsIn() {
        if (hasName_) line.Say(0, PlayersStateMSG{{id}, {}});
        line.Serve();
        return isSeen_;
    }

    const std::string id;
    RelayLines line;

private:
    std::map<MessageType, int> counts_;
    bool hasName_ = false;
    bool isSeen_ = false;
};

class RelayStrangers : public testing::Test {
protected:
    // Takes both guests from connecting to the start of a battle: wait until both are in, invite,
    // accept. It returns void because the ASSERT macros of GoogleTest need that.
    static void LetFight(Guest& player, Guest& opponent) {
        ASSERT_TRUE(Reach([&] { return player.IsIn() && opponent.IsIn(); }));
        const InviteToBattleMSG invitation{{.inviterId = opponent.id, .invitedId = player.id}};
        opponent.line.Say(0, invitation);
        // The opponent is asked too because this serves his connection, which carries the
        // invitation.
        ASSERT_TRUE(Reach([&] { return opponent.IsIn() && player.CountOf(MessageType::InviteToBattle) == 1; }));
        player.line.Say(0, InviteBattleAnswerMSG{invitation, InviteBattleAnswerMSG::InvittationResult::Accepted});
        // A sum evaluates both calls in each frame, so both connections are served. With && the
        // second would wait for the first.
        ASSERT_TRUE(Reach([&] {
            return player.CountOf(MessageType::PrepareForBattle) + opponent.CountOf(MessageType::PrepareForBattle) == 2;
        }));
    }

    // Members are made in this order and destroyed in reverse, so the clock is there before the
    // server starts and until after it has ended.
    Engine::ManualClock clock;
    RelayStandIn server;
};

} // namespace

TEST_F(RelayStrangers, CrowdsKeepNobodyOutAndStopNoBattle) {
    constexpr size_t Crowd = 600; // more than twice as many as may have a name at the same time
    // In the first round the crowd only connects and never answers, in the second it also gives
    // ids. The server stays the same for both.
    for (const bool haveNames : {false, true}) {
        Guest player(server.port(), "1");
        ASSERT_TRUE(Reach([&] { return player.IsIn(); }));
        RelayLines crowd(server.port(), Crowd);
        std::vector<size_t> asked; // lines on which the server has asked for an id
        size_t named = 0;
        // Lines are only noted here. The loop below answers them, which lets it limit how many get
        // a name in one frame.
        crowd.heard = [&](size_t line, MessageType type, RelayLines::Bytes) {
            if (type == MessageType::PlayerInfo) asked.push_back(line);
        };
        EXPECT_TRUE(Reach([&] {
            clock.Advance(0.001);
            // Asks the server something in each frame, so that this player is never the silent
            // one.
            player.IsIn();
            crowd.Serve();
            // Only some in each frame. If all places were taken in one, the player would be who is silent longest.
            for (int i = 0; haveNames && i < 50 && named < asked.size(); ++i, ++named) {
                // The ids run from 1000 to 1599 and so can't collide with the guests "1" and "2".
                crowd.Say(asked[named], PlayerInfoMSG{std::to_string(1'000 + asked[named]), ""});
            }
            // At 50 names a frame, 513 names take at least 11 frames, which is 11 milliseconds on
            // the test's clock.
            return asked.size() > 512 && (!haveNames || named > 512);
        }));
        Guest late(server.port(), "2");
        EXPECT_TRUE(Reach([&] { return late.IsIn(); }));
        const int answers = player.CountOf(MessageType::PlayersState);
        // Two further answers are required, so a single one that was still under way when the
        // count was taken isn't enough.
        EXPECT_TRUE(Reach([&] { return player.IsIn() && player.CountOf(MessageType::PlayersState) > answers + 1; }));
    }
}

// A newcomer is about to send his id when hundreds of others connect at once. The server must drop those who have had
// more time to do so, even if they send many other messages.
TEST_F(RelayStrangers, ACrowdLeavesANewcomerTheTimeToAnswer) {
    RelayLines talkers(server.port(), 950);
    // These lines have no handler, so they never answer the question for their id. The comma
    // serves them before each check.
    ASSERT_TRUE(Reach([&] { return talkers.Serve(), talkers.countOpen() > 900; }));
    // Makes the newcomer one second younger than the talkers. After the next step he has waited
    // one second and they two.
    clock.Advance(1);
    RelayLines newcomer(server.port(), 1);
    bool isAsked = false, isIn = false;
    newcomer.heard = [&](size_t, MessageType type, RelayLines::Bytes) {
        isAsked |= type == MessageType::PlayerInfo;
        isIn |= type == MessageType::RoomList;
    };
    ASSERT_TRUE(Reach([&] { return newcomer.Serve(), isAsked; }));
    clock.Advance(1);
    for (size_t line = 0; line < 950; ++line) {
        talkers.Say(line, FeatureStateMSG());
        if (line % 50 != 0) continue;
        talkers.Serve();
        Engine::World::Current().RunFrame(0.001);
    }

    RelayLines crowd(server.port(), 300);
    // The second crowd has to be connected before the newcomer answers, otherwise he wouldn't be
    // competing with it for a place.
    ASSERT_TRUE(Reach([&] { return crowd.Serve(), crowd.countOpen() > 250; }));
    newcomer.Say(0, PlayerInfoMSG{"1", ""});
    newcomer.Say(0, RoomListMSG());
    // A closed connection also ends the wait, so a failure shows at once and not after 30 seconds.
    // The next line then tells the two outcomes apart.
    EXPECT_TRUE(Reach([&] { return newcomer.Serve(), isIn || newcomer.ends() > 0; }));
    EXPECT_TRUE(isIn);
}

// More players than the server allows connect, while two others load their battle and are silent.
TEST_F(RelayStrangers, ACrowdOfPlayersEndsNoBattle) {
    Guest player(server.port(), "1"), opponent(server.port(), "2");
    LetFight(player, opponent);
    // Neither fighter is served from here until the whole crowd has names, so both are silent for
    // these 20 seconds.
    clock.Advance(20);
    RelayLines crowd(server.port(), 300);
    size_t named = 0;
    crowd.heard = [&](size_t line, MessageType type, RelayLines::Bytes) {
        if (type != MessageType::PlayerInfo) return;
        crowd.Say(line, PlayerInfoMSG{std::to_string(1'000 + line), ""});
        ++named;
    };
    ASSERT_TRUE(Reach([&] { return crowd.Serve(), named == 300; }));
    clock.Advance(0.1);
    player.line.Say(0, MessageType::BulletDead, {});
    // The message reaches the opponent only if both connections and the battle between them still
    // exist. The player's line is served directly, because IsIn would send questions as well.
    EXPECT_TRUE(Reach([&] { return player.line.Serve(), opponent.CountOf(MessageType::BulletDead) == 1; }));
}

TEST_F(RelayStrangers, WhoNeverSaysHisNameHasToLeave) {
    RelayLines nameless(server.port(), 1);
    const auto serve = [&](const std::function<bool()>& condition) {
        return Reach([&] { return nameless.Serve(), condition(); });
    };
    bool isAsked = false;
    nameless.heard = [&](size_t, MessageType type, RelayLines::Bytes) { isAsked |= type == MessageType::PlayerInfo; };
    EXPECT_TRUE(serve([&] { return isAsked; }));
    // He must still be connected when asked, so that the end below comes from the time that
    // passes.
    EXPECT_EQ(nameless.ends(), 0);
    clock.Advance(11);
    EXPECT_TRUE(serve([&] { return nameless.ends() > 0; }));
}

TEST_F(RelayStrangers, WhoFallsSilentLosesHisPlaceOnlyWhenHeIsGone) {
    const auto isRefused = [](Guest& guest) { return guest.CountOf(MessageType::PlayerAlreadyConnected) > 0; };
    Guest player(server.port(), "1");
    ASSERT_TRUE(Reach([&] { return player.IsIn(); }));
    Guest stranger(server.port(), "1");
    // For seven seconds, about 350 steps of 0.02, the first player isn't served. The server can't
    // know yet whether he is gone, so the stranger is neither let in nor refused.
    const double end = clock.running() + 7;
    EXPECT_TRUE(Reach([&] {
        clock.Advance(0.02);
        EXPECT_FALSE(stranger.IsIn() || isRefused(stranger));
        return clock.running() > end;
    }));
    EXPECT_TRUE(Reach([&] {
        clock.Advance(0.02);
        player.IsIn(); // the first player answers again
        return isRefused(stranger);
    }));
    EXPECT_EQ(player.line.ends(), 0);

    // From here nobody serves the first player again, so his silence lasts until the server gives
    // his place to the new connection.
    Guest afterCrash(server.port(), "1"); // the old connection doesn't answer any more
    EXPECT_TRUE(Reach([&] {
        clock.Advance(0.02);
        return afterCrash.IsIn();
    }));
    EXPECT_FALSE(isRefused(afterCrash));
}

TEST_F(RelayStrangers, AQuestionWaitsUntilTheAnswerBeforeItWasTaken) {
    Guest player(server.port(), "1");
    ASSERT_TRUE(Reach([&] { return player.IsIn(); }));
    const std::string room = TextMessageMSG::GetUserRoomId("1", "2");
    // The long text makes each answer below large: 50 answers carry about 95,000 characters.
    player.line.Say(0, TextMessageMSG{.roomId = room, .message = std::string(1'900, 'x')});
    ASSERT_TRUE(Reach([&] { return player.CountOf(MessageType::TextMessage) == 1; }));

    constexpr int Questions = 50;
    for (int i = 0; i < Questions; ++i) {
        player.line.Say(0, GetTextMessagesMSG{.maxMessageId = UINT32_MAX, .roomId = room, .count = 10});
    }
    // Sends the questions without CountOf, which would also take answers. While the other guest
    // gets in, this player takes none.
    player.line.Flush();
    Guest other(server.port(), "2");
    EXPECT_TRUE(Reach([&] { return other.IsIn(); }));
    // This call serves the player for the first time since his questions, so it sees what the
    // server sent ahead of him. The other answers must still come, one after another, as he takes
    // them.
    EXPECT_LE(player.CountOf(MessageType::TextMessageCollection), 2);
    EXPECT_TRUE(Reach([&] { return player.CountOf(MessageType::TextMessageCollection) == Questions; }));
}

TEST_F(RelayStrangers, NobodyHidesTheRoomsOfAnother) {
    Guest player(server.port(), "1"), stranger(server.port(), "2");
    ASSERT_TRUE(Reach([&] { return stranger.IsIn() && player.IsIn(); }));
    // A hundred names of more than 1,900 characters make a list of over 190,000. They begin with
    // the player's id and end with the stranger's.
    for (int i = 0; i < 100; ++i) {
        const std::string room = "1TO" + std::to_string(i) + std::string(1'900, 'x') + "TO2";
        stranger.line.Say(0, TextMessageMSG{.roomId = room, .message = "x"});
    }
    stranger.line.Say(0, RoomListMSG());
    // Waiting for the stranger's list first makes sure that the player asks after those rooms were
    // sent.
    ASSERT_TRUE(Reach([&] { return stranger.CountOf(MessageType::RoomList) == 1; }));
    player.line.Say(0, RoomListMSG());
    EXPECT_TRUE(Reach([&] { return player.CountOf(MessageType::RoomList) == 1; }));
    Guest boaster(server.port(), std::string(2'000, 'x')); // this id would become a part of the rooms' names
    EXPECT_TRUE(Reach([&] {
        clock.Advance(0.1);
        EXPECT_FALSE(boaster.IsIn());
        return boaster.line.ends() > 0;
    }));
}

TEST_F(RelayStrangers, WhoFloodsHisOpponentHasToLeaveHimself) {
    Guest player(server.port(), "1"), flooder(server.port(), "2");
    LetFight(player, flooder);

    const std::vector<uint8_t> body(60'000);
    EXPECT_TRUE(Reach([&] { // the other player reads nothing in the meantime
        // Keeps up to five messages, 300,000 bytes, under way. The line is checked first because
        // the server may close it during the loop.
        while (flooder.line.isOpen(0) && flooder.line.underWay(0) < 5) {
            flooder.line.Say(0, MessageType::BulletDead, body);
        }
        return flooder.CountOf(MessageType::PlayerDisconnected) > 0 || flooder.line.ends() > 0;
    }));
    // Had the server dropped the silent player, the flooder would have been told so. None of these
    // messages means that it was the flooder's own line that ended.
    EXPECT_EQ(flooder.CountOf(MessageType::PlayerDisconnected), 0);
    EXPECT_TRUE(Reach([&] { return player.CountOf(MessageType::PlayerDisconnected) == 1; }));
    EXPECT_EQ(player.line.ends(), 0);
}

// Here the sender is as fast as the server: it sends the next message as soon as one arrives.
TEST(RelayServerStrangers, WhoTakesNothingIsLostBeforeMuchWaitsForHim) {
    Engine::RelayServer server;
    std::vector<uint32_t> clients;
    server.joined = [&](uint32_t client) { clients.push_back(client); };
    server.left = [&](uint32_t client) { std::erase(clients, client); };
    RelayLines deaf(server.port(), 1), loud(server.port(), 1);
    // Only deaf is served until the first client has joined, so the first entry in clients is his.
    EXPECT_TRUE(Reach([&] { return deaf.Serve(), clients.size() == 1; }));
    EXPECT_TRUE(Reach([&] { return deaf.Serve(), loud.Serve(), clients.size() == 2 && loud.isOpen(0); }));

    const std::vector<uint8_t> body(10'000);
    const auto goOn = [&] {
        while (loud.isOpen(0) && loud.underWay(0) < 20) loud.Say(0, MessageType::BulletDead, body);
        loud.Serve();
    };
    // A copy, because the left handler erases the entry when this client is dropped.
    const uint32_t taker = clients.front();
    size_t most = 0;
    server.received = [&](uint32_t, uint16_t tag, RelayLines::Bytes bytes, Engine::DeliveryMode mode) {
        server.Send(taker, tag, bytes, mode);
        most = std::max(most, server.untaken(taker));
        // Refilling from within the handler keeps 20 messages under way however fast the server
        // reads. The deaf line is no longer served, so what is sent to him piles up.
        goOn();
    };
    EXPECT_TRUE(Reach([&] { return goOn(), !std::ranges::count(clients, taker); }));
    EXPECT_LT(most, 24'000'000);
}
