// Tests the connection to the relay: order of the messages, large ones, and lost connections.
#include "engine/outside/Relay.h"

#include <gtest/gtest.h>
#include <sys/time.h>

#include <chrono>
#include <thread>

#include "engine/base/Errors.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/time/ManualClock.h"
#include "tests/duel/SlowLine.h"

using namespace Engine;

namespace {

// Runs a relay server and its clients in one process and checks what arrives at each end. The
// server of the RelayTest fixture passes a message on to all other clients, counts it in `passed`
// and keeps the ids of those present in `clients`, while a Player records the events of one
// RelayClient. Tests let the connection work by running frames, usually through Reach, or by
// calling ServeAll alone. Time is shifted in two ways: `secondsAhead` moves the date that
// gettimeofday reports, and a ManualClock is advanced to let long waits pass at once.
time_t secondsAhead = 0;

} // namespace

// Stands in for the system's date, which the library behind the relay reads.
extern "C" int gettimeofday(timeval* now, void*) noexcept {
    timespec time{};
    // The time comes from another function, because a call of gettimeofday would end up here
    // again.
    clock_gettime(CLOCK_REALTIME, &time);
    *now = {time.tv_sec + secondsAhead, time.tv_nsec / 1'000};
    return 0;
}

namespace {

using Bytes = std::vector<uint8_t>;

// Records the events of a player's RelayClient.
class Player : public Component {
public:
    void Follow(RelayClient& relay) {
        // Join calls Follow before Connect, so the recorder listens before the first event can
        // come.
        relay.connected.Add(this, &Player::Connected);
        relay.disconnected.Add(this, &Player::Disconnected);
        relay.received.Add(this, &Player::Take);
    }
    void Connected() { ++connections; }
    void Disconnected() { ++disconnections; }
    void Take(uint16_t tag, std::span<const uint8_t> bytes) {
        // A span doesn't own its bytes, so they are copied to outlive the call.
        messages.emplace_back(tag, Bytes(bytes.begin(), bytes.end()));
        // The message is recorded before the exception, so a test can check that one failing
        // receiver doesn't hold up the messages after it.
        if (tag == 666) throw InvalidOperation("can't be read");
    }

    int connections = 0;
    int disconnections = 0;
    std::vector<std::pair<uint16_t, Bytes>> messages;
};

class RelayTest : public testing::Test {
protected:
    RelayTest() {
        server = std::make_unique<RelayServer>();
        server->joined = [this](uint32_t client) { clients.push_back(client); };
        server->left = [this](uint32_t client) { std::erase(clients, client); };
        // Each message is passed on unchanged to all others.
        server->received = [this](uint32_t from, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode) {
            // Counted before it is passed on, so a test with a single client can also see that its
            // message has reached the server.
            ++passed;
            for (const uint32_t client : clients) {
                if (client != from) server->Send(client, tag, bytes, mode);
            }
        };
    }

    // Runs frames until the condition is true, for ten seconds at most.
    static bool Reach(const std::function<bool()>& condition) {
        // The steady clock isn't affected by `secondsAhead`, so a changed date can't shorten or
        // lengthen the wait.
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        // The condition is checked before the first frame and then once after each one. Some tests
        // rely on this and send a message from within the condition.
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            World::Current().RunFrame(0.01);
        }
        return true;
    }

    RelayClient& Join(Player*& player) { return Join(player, server->port()); }
    RelayClient& Join(Player*& player, uint16_t port) {
        Object& object = Object::Make("player");
        RelayClient& relay = object.Add<RelayClient>();
        player = &object.Add<Player>();
        player->Follow(relay);
        relay.host = "127.0.0.1";
        relay.port = port;
        relay.Connect();
        EXPECT_EQ(relay.state(), RelayState::Connecting);
        const size_t before = clients.size();
        // The client and the server may notice the connection in different frames, so both are
        // waited for. The number of ids has to grow, since an earlier client may already be in the
        // list.
        EXPECT_TRUE(Reach([&] { return player->connections == 1 && clients.size() > before; })) << relay.error();
        EXPECT_EQ(relay.state(), RelayState::Connected);
        return relay;
    }

    // Over a line that carries nothing while `isCut` is set.
    RelayClient& JoinFromAfar(Player*& player) {
        line.emplace(Olvex::Duel::LineQuality(), isCut, server->port());
        // The client connects to the port of the line instead of the server's, so nothing gets
        // through unless Carry is called. The server does that whenever it invokes `served`.
        server->served = [this] { line->Carry(); };
        return Join(player, line->port());
    }

    std::unique_ptr<RelayServer> server;
    std::vector<uint32_t> clients;
    int passed = 0;
    std::atomic<bool> isCut = false;
    std::optional<Olvex::Duel::SlowLine> line;
};

} // namespace

TEST_F(RelayTest, AServerGoesOnWhileItsWorldStandsStill) {
    Player* player = nullptr;
    Join(player).Send(7, Bytes{1}, DeliveryMode::Reliable);
    // One frame gives the client its turn. After that only ServeAll runs, so the message has to be
    // received without any further frame.
    World::Current().RunFrame(0.01);
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    while (passed == 0 && std::chrono::steady_clock::now() < end) RelayServer::ServeAll();
    EXPECT_EQ(passed, 1);
    EXPECT_LT(server->silence(clients.at(0)), 5);
}

TEST_F(RelayTest, MessagesArriveWholeAndInOrderWhateverTheirModeAndSize) {
    Player *one = nullptr, *two = nullptr;
    RelayClient& first = Join(one);
    Join(two);

    // The edge cases come first: an empty message, the lowest and highest tag, and the longest
    // message allowed, whose tag makes the receiver throw.
    std::vector<std::pair<uint16_t, Bytes>> sent = {{0, {}}, {65535, {0, 255}}, {666, Bytes(LongestRelayMessage, 7)}};
    // Sizes run from 31 to 3,069 bytes, and each message is filled with its own number, so mixed
    // up or badly joined pieces would show in the comparison.
    for (uint16_t i = 1; i < 100; ++i) sent.emplace_back(i, Bytes(i * 31u, static_cast<uint8_t>(i)));
    for (const auto& [tag, bytes] : sent) first.Send(tag, bytes, DeliveryMode::Reliable);
    ASSERT_TRUE(Reach([&] { return two->messages.size() == sent.size(); }));
    EXPECT_EQ(two->messages, sent);
    EXPECT_TRUE(one->messages.empty());

    EXPECT_THROW(first.Send(1, Bytes(LongestRelayMessage + 1), DeliveryMode::Reliable), ArgumentError);
    EXPECT_TRUE(Reach([&] {
        // An unreliable message may be lost, so it is sent again at each check. The last reliable
        // one had tag 99, so a 16 at the end can only come from here.
        first.Send(16, Bytes{1, 2, 3}, DeliveryMode::Unreliable);
        return two->messages.back().first == 16;
    }));
}

TEST_F(RelayTest, AChangedDateEndsNoConnection) {
    Player *one = nullptr, *two = nullptr;
    RelayClient& first = Join(one);
    Join(two);
    // The changes add up: the date is 3,600 seconds ahead, then right again, then 86,400 ahead and
    // finally 13,600 behind.
    for (const time_t change : {3'600, -3'600, 86'400, -100'000}) {
        for (uint16_t i = 0; i < 20; ++i) {
            // The date jumps between the tenth and the eleventh message, while the connection is
            // in use.
            if (i == 10) secondsAhead += change;
            first.Send(i, Bytes(100), DeliveryMode::Reliable);
            World::Current().RunFrame(0.01);
        }
        EXPECT_TRUE(Reach([&] { return two->messages.size() == 20 || two->disconnections > 0; }));
        // Taking the list out leaves it empty, so the next round counts its 20 messages from zero.
        EXPECT_EQ(std::exchange(two->messages, {}).size(), 20) << "after a change of " << change << " seconds";
    }
    EXPECT_EQ(one->disconnections + two->disconnections, 0);
}

TEST_F(RelayTest, LastMessagesBeforeGoodbyeArriveOnBothSides) {
    Player *one = nullptr, *two = nullptr;
    RelayClient& leaver = Join(one);
    RelayClient& banned = Join(two);

    for (uint16_t i = 0; i < 50; ++i) leaver.Send(i, Bytes(5000), DeliveryMode::Reliable);
    // Disconnect follows at once on 250,000 bytes. The state and the event change immediately, yet
    // all 50 messages must still reach the server.
    leaver.Disconnect();
    EXPECT_EQ(leaver.state(), RelayState::Disconnected);
    EXPECT_EQ(one->disconnections, 1);
    ASSERT_TRUE(Reach([&] { return clients.size() == 1; }));
    EXPECT_EQ(passed, 50);

    const uint32_t client = clients[0];
    server->Send(client, 36, {}, DeliveryMode::Reliable);
    // The order matters: the message with tag 36 is sent before the drop and must still arrive,
    // while what the client sends after the drop must not be counted.
    server->Drop(client);
    banned.Send(1, {}, DeliveryMode::Reliable);
    ASSERT_TRUE(Reach([&] { return two->disconnections == 1 && clients.empty(); }));
    EXPECT_EQ(two->messages.back().first, 36);
    EXPECT_EQ(passed, 50); // messages of a disconnected client are ignored
    EXPECT_NE(banned.error(), "");

    banned.Connect();
    // The same RelayClient can connect again, but the server gives it a new id.
    EXPECT_TRUE(Reach([&] { return clients.size() == 1 && clients[0] != client; }));
}

TEST_F(RelayTest, AShortSilenceEndsNoConnectionOnALineHoweverQuickItIs) {
    const ManualClock clock; // only the library knows how long it takes
    Player* player = nullptr;
    RelayClient& client = Join(player);
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(8);
    while (std::chrono::steady_clock::now() < end) { // the player's game stands still
        RelayServer::ServeAll();
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    // Arrives only if the connection has survived the eight seconds in which the client did
    // nothing.
    client.Send(7, Bytes{1}, DeliveryMode::Reliable);
    EXPECT_TRUE(Reach([&] { return passed == 1; }));
}

TEST_F(RelayTest, WhatWasSentWhileALineWasDeadArrivesSoonAfterItIsBack) {
    Player* player = nullptr;
    RelayClient& client = JoinFromAfar(player);
    isCut = true;
    // 24 rounds of 250 ms keep the line dead for six seconds, with one message waiting in each
    // direction per round.
    for (int i = 0; i < 24; ++i) {
        client.Send(7, {}, DeliveryMode::Reliable);
        server->Send(clients.at(0), 8, {}, DeliveryMode::Reliable);
        const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(250);
        while (std::chrono::steady_clock::now() < end) World::Current().RunFrame(0.01);
    }
    isCut = false;
    EXPECT_TRUE(Reach([&] { return passed == 24 && player->messages.size() == 24; }));
}

TEST_F(RelayTest, AfterALongSilenceTheConnectionIsLostOnBothEndsAtOnce) {
    ManualClock clock;
    Player* player = nullptr;
    JoinFromAfar(player);
    isCut = true; // neither can tell the other
    clock.Advance(11);
    // A single frame must be enough for both ends to give up, each by its own reckoning, since no
    // goodbye can cross the cut line.
    World::Current().RunFrame(0.01);
    EXPECT_EQ(player->disconnections, 1);
    EXPECT_TRUE(clients.empty());
}

TEST_F(RelayTest, WhoHearsTheServerIsToldThatItNoLongerHearsHim) {
    ManualClock clock;
    Player* player = nullptr;
    RelayClient& client = Join(player);
    // The server answers him, but says nothing that he would have to answer.
    EXPECT_TRUE(Reach([&] {
        // The server has dropped him, so the loop ends without sending another message.
        if (clients.empty()) return true;
        std::this_thread::sleep_for(std::chrono::milliseconds(2)); // else two answers could look like one
        // The clock gains four seconds per round while only about two milliseconds really pass.
        clock.Advance(4);
        client.Send(7, {}, DeliveryMode::Reliable);
        return false;
    }));
    EXPECT_TRUE(Reach([&] { return player->disconnections == 1; }));
}

TEST_F(RelayTest, TheServerLearnsAtOnceThatAProgramHasEnded) {
    Player* player = nullptr;
    Join(player).Send(1, Bytes(50'000), DeliveryMode::Reliable);
    World::Current().End();
    RelayClient::SayGoodbye();
    // One second is far less than the eight seconds of silence that a connection survives in
    // another test, so only a goodbye can explain that the client is gone so soon.
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(1);
    while (!clients.empty() && std::chrono::steady_clock::now() < end) RelayServer::ServeAll();
    EXPECT_TRUE(clients.empty());
}

TEST_F(RelayTest, ClientLearnsThatServerIsGoneAndWhatItSendsThenIsNoHarm) {
    Player* player = nullptr;
    RelayClient& relay = Join(player);
    server = nullptr;
    ASSERT_TRUE(Reach([&] { return player->disconnections == 1; }));
    // Sending and disconnecting on a lost connection must neither throw nor raise a second
    // disconnected event.
    relay.Send(1, {}, DeliveryMode::Reliable);
    relay.Disconnect();
    EXPECT_EQ(player->disconnections, 1);
}

TEST_F(RelayTest, ConnectingWithoutAnswerFailsAfterTenSeconds) {
    ManualClock clock;
    Object& object = Object::Make("player");
    RelayClient& relay = object.Add<RelayClient>();
    Player& player = object.Add<Player>();
    player.Follow(relay);
    relay.host = "127.0.0.1";
    relay.port = server->port();
    // The port was read while the server still existed; now nobody answers there.
    server = nullptr;
    relay.Connect();
    relay.Connect(); // ignored while the first attempt is running
    World::Current().RunFrame(0.01);
    EXPECT_EQ(relay.state(), RelayState::Connecting);
    clock.Advance(11);
    World::Current().RunFrame(0.01);
    EXPECT_EQ(relay.state(), RelayState::Disconnected);
    EXPECT_EQ(player.disconnections, 1);
    // A failed attempt raises the disconnected event although there was never a connected one.
    EXPECT_EQ(player.connections, 0);
    EXPECT_NE(relay.error(), "");
}
