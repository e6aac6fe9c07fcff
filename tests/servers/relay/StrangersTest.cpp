// What others notice at the relay of those who keep to no rules.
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

class RelayStrangers : public testing::Test {
protected:
    // Frames go by until it holds. How long the machine takes for them decides nothing.
    static bool Reach(const std::function<bool()>& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            Engine::World::Current().RunFrame(0.001);
        }
        return true;
    }

    Engine::ManualClock clock;
    RelayStandIn server;
};

// One who says his name, and keeps what he is told.
class Guest {
public:
    Guest(uint16_t port, const std::string& id) : line(port, 1), id_(id) {
        line.heard = [this](size_t, MessageType type, RelayLines::Bytes body) {
            if (type == MessageType::PlayerInfo) {
                line.Say(0, PlayerInfoMSG{id_, ""});
                hasName_ = true;
            }
            if (type == MessageType::PlayersState) isSeen_ = MessageEncoder::Read<PlayersStateMSG>(body).states.at(0);
            ++counts_[type];
        };
    }

    int CountOf(MessageType type) {
        line.Serve();
        return counts_[type];
    }
    bool IsIn() {
        if (hasName_) line.Say(0, PlayersStateMSG{{id_}, {}});
        line.Serve();
        return isSeen_;
    }

    RelayLines line;

private:
    std::string id_;
    std::map<MessageType, int> counts_;
    bool hasName_ = false;
    bool isSeen_ = false;
};

} // namespace

TEST_F(RelayStrangers, CrowdsKeepNobodyOutAndStopNoBattle) {
    constexpr size_t Crowd = 600; // more than there are places
    for (const bool haveNames : {false, true}) {
        Guest player(server.port(), "1");
        ASSERT_TRUE(Reach([&] { return player.IsIn(); }));
        RelayLines crowd(server.port(), Crowd);
        crowd.heard = [&](size_t line, MessageType type, RelayLines::Bytes) {
            if (haveNames && type == MessageType::PlayerInfo) {
                crowd.Say(line, PlayerInfoMSG{std::to_string(1'000 + line), ""});
            }
        };
        EXPECT_TRUE(Reach([&] {
            clock.Advance(0.001);
            crowd.Serve();
            player.IsIn();
            return crowd.countOpen() > 512;
        }));
        Guest late(server.port(), "2");
        EXPECT_TRUE(Reach([&] { return late.IsIn(); }));
        const int answers = player.CountOf(MessageType::PlayersState);
        EXPECT_TRUE(Reach([&] { return player.IsIn() && player.CountOf(MessageType::PlayersState) > answers + 1; }));
    }
}

TEST_F(RelayStrangers, WhoNeverSaysHisNameHasToLeave) {
    RelayLines nameless(server.port(), 1);
    const auto serve = [&](const std::function<bool()>& condition) {
        return Reach([&] { return nameless.Serve(), condition(); });
    };
    bool isAsked = false;
    nameless.heard = [&](size_t, MessageType type, RelayLines::Bytes) { isAsked |= type == MessageType::PlayerInfo; };
    EXPECT_TRUE(serve([&] { return isAsked; }));
    EXPECT_EQ(nameless.ends(), 0);
    clock.Advance(11);
    EXPECT_TRUE(serve([&] { return nameless.ends() > 0; }));
}

TEST_F(RelayStrangers, WhoFallsSilentLosesHisPlaceOnlyWhenHeIsGone) {
    const auto isRefused = [](Guest& guest) { return guest.CountOf(MessageType::PlayerAlreadyConnected) > 0; };
    Guest player(server.port(), "1");
    ASSERT_TRUE(Reach([&] { return player.IsIn(); }));
    Guest stranger(server.port(), "1");
    const double end = clock.running() + 7;
    EXPECT_TRUE(Reach([&] {
        clock.Advance(0.02);
        EXPECT_FALSE(stranger.IsIn() || isRefused(stranger));
        return clock.running() > end;
    }));
    EXPECT_TRUE(Reach([&] {
        clock.Advance(0.02);
        player.IsIn(); // his line is back
        return isRefused(stranger);
    }));
    EXPECT_EQ(player.line.ends(), 0);

    Guest afterCrash(server.port(), "1"); // the old line says nothing more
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
    player.line.Say(0, TextMessageMSG{.roomId = room, .message = std::string(1'900, 'x')});
    ASSERT_TRUE(Reach([&] { return player.CountOf(MessageType::TextMessage) == 1; }));

    constexpr int Questions = 50;
    for (int i = 0; i < Questions; ++i) {
        player.line.Say(0, GetTextMessagesMSG{.maxMessageId = UINT32_MAX, .roomId = room, .count = 10});
    }
    player.line.Flush();
    Guest other(server.port(), "2");
    EXPECT_TRUE(Reach([&] { return other.IsIn(); }));
    EXPECT_LE(player.CountOf(MessageType::TextMessageCollection), 2);
    EXPECT_TRUE(Reach([&] { return player.CountOf(MessageType::TextMessageCollection) == Questions; }));
}
