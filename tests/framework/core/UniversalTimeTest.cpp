// Tests the time that the game gets from servers instead of the device.
#include "framework/core/UniversalTime.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/time/ManualClock.h"

using Engine::DateTime;
using Engine::Http::Answer;
using Olvex::Framework::SafeTimeWatch;
using Olvex::Framework::UniversalTime;

namespace {

using ServerType = UniversalTime::ServerType;

// The same moment as the header date "Mon, 06 May 2030 07:08:09 GMT" used below, so that synced
// time can be compared exactly.
const DateTime ServerNow(2030, 5, 6, 7, 8, 9, 0, Engine::DateKind::Utc);

// Listens to the clock's setRight event and counts how often it is raised.
struct Returns : Engine::Component {
    int count = 0;
    void Count() { ++count; }
};

class UniversalTimeTest : public testing::Test {
protected:
    // All requests end here. The addresses are noted in the order asked, and an address without an
    // entry gets a default Answer. The handler holds this fixture's pointer, which is why the
    // destructor has to take it out again.
    UniversalTimeTest() {
        Engine::Log::setEcho(false);
        Engine::Http::Replace([this](const Engine::Http::Question& question) {
            asked += question.address + " ";
            return answers[question.address];
        });
    }
    ~UniversalTimeTest() override { Engine::Http::Replace(nullptr); }

    // The servers are filled in by the function given to Add, so they belong to the component's
    // making and needn't be set on a clock that already runs.
    UniversalTime& MakeClock(std::vector<UniversalTime::ServerInfo> servers) {
        return Engine::Object::Make("clock").Add<UniversalTime>(
            [&](UniversalTime& made) { made.servers = std::move(servers); });
    }
    // Moves the device's clock and the world by the same time. Tests that change device.utc or
    // device.tickCount themselves do so to make the two disagree.
    void Pass(double seconds) {
        device.Advance(seconds);
        Engine::World::Current().RunFrame(seconds);
    }

    Engine::ManualClock device;
    std::map<std::string, Answer> answers;
    std::string asked;
};

TEST_F(UniversalTimeTest, ReadsEveryKindOfAnswer) {
    // A tick is a tenth of a microsecond, so 10,000,000 of them make a second.
    const std::string seconds = std::to_string((ServerNow - DateTime::UnixEpoch).ticks() / 10'000'000);
    // One case for each way to read a time. The first has blanks around its number and other
    // attributes beside it, the second another field before the one wanted, and the third is a 404
    // whose Date header still counts.
    const struct {
        UniversalTime::ServerInfo server;
        Answer answer;
    } cases[] = {
        {{"", ServerType::Nist, "a"}, {200, "<timestamp uptime=\"1\" time=\" " + seconds + "000 \" delay=\"0\"/>"}},
        {{"", ServerType::Json, "a", "unixtime", 1000}, {200, "{\"zone\":\"x\",\"unixtime\":" + seconds + "}"}},
        {{"", ServerType::Header, "a"}, {404, "", {{"Date", "Mon, 06 May 2030 07:08:09 GMT"}}}},
    };
    for (const auto& [server, answer] : cases) {
        answers["a"] = answer;
        UniversalTime& clock = MakeClock({server});
        Pass(0.2);
        EXPECT_TRUE(UniversalTime::isEverSynced());
        EXPECT_EQ(UniversalTime::now(), ServerNow);
        // The old clock has to go before the next case makes its own. As 0.3 seconds pass between
        // two checks, a time carried over would miss ServerNow, so each case proves that its
        // answer was read.
        clock.object().Destroy();
        Pass(0.1);
    }
}

TEST_F(UniversalTimeTest, TheDevicesDateDoesNotMoveIt) {
    answers["a"] = {200, "", {{"date", "Mon, 06 May 2030 07:08:09 GMT"}}};
    // The counter starts at the largest 32-bit value, so the first step already leads past that
    // range; the time measured across it must still be right.
    device.tickCount = 0xFFFFFFFF;
    UniversalTime& clock = MakeClock({{"", ServerType::Header, "a"}});
    // Until a server has answered, the device's date is used.
    EXPECT_EQ(UniversalTime::now(), device.utc);
    Pass(0.2);
    SafeTimeWatch watch;
    watch.Begin(60);
    asked.clear();

    // Ten seconds of difference cause no new request, whereas the 30 days below do.
    device.utc += Engine::TimeSpan::FromSeconds(10);
    Pass(0);
    EXPECT_EQ(asked, "");
    answers["a"] = {500};
    device.utc += Engine::TimeSpan::FromDays(30);
    Pass(1);
    Pass(0);
    EXPECT_EQ(asked, "a ");
    EXPECT_EQ(clock.syncInterval, 5);
    Pass(58);
    // The frames since the sync add up to 1 + 58 = 59 seconds. Neither jump of the device's date
    // is in the result, though the new request failed, and so the watch of 60 seconds ends exactly
    // one second later.
    EXPECT_EQ(UniversalTime::now(), ServerNow + Engine::TimeSpan::FromSeconds(59));
    EXPECT_TRUE(watch.isEnabledButNotOver());
    Pass(1);
    EXPECT_TRUE(watch.isEnabledAndOver());
}

TEST_F(UniversalTimeTest, AsksTheNextServerWhenOneFails) {
    // Four ways to fail: a text without a timestamp, broken JSON, an answer that is never ready,
    // and an error without a date.
    answers["a"] = {200, "no time here"};
    answers["b"] = {200, "{broken"};
    answers["c"] = {200, "never", {}, "", [] { return false; }};
    answers["d"] = {500, "", {}};
    UniversalTime& clock = MakeClock({{"", ServerType::Nist, "a"},
                                      {"", ServerType::Json, "b"},
                                      {"", ServerType::Json, "c"},
                                      {"", ServerType::Header, "d"}});
    for (int i = 0; i < 4; ++i) Pass(0.2);
    // The first two fail at once and the round moves on, but "c" is still awaited after 0.8
    // seconds.
    EXPECT_EQ(asked, "a b c ");
    EXPECT_TRUE(clock.isSyncing());
    // Ten more seconds exceed the patience with "c", so that "d" gets its turn.
    Pass(10);
    Pass(0.1);
    Pass(0.1);
    EXPECT_EQ(asked, "a b c d ");
    EXPECT_TRUE(clock.isFailed());
    EXPECT_FALSE(UniversalTime::isEverSynced());
    // A failed round isn't the end: a second later it starts over with the first server.
    Pass(1);
    EXPECT_EQ(asked, "a b c d a ");
}

// As if the phone had slept between the request and the answer.
TEST_F(UniversalTimeTest, DoesNotBelieveAnAnswerThatLayAbout) {
    bool hasArrived = false;
    answers["a"] = {200, "", {{"date", "Mon, 06 May 2030 07:08:09 GMT"}}, "", [&] { return hasArrived; }};
    MakeClock({{"", ServerType::Header, "a"}});
    Pass(0.2);
    hasArrived = true;
    // The tick counter leaps by 3,600,000 milliseconds while the frames stay short. The date in
    // the answer might be an hour old by now, so taking it would set the clock wrong.
    device.tickCount += 3'600'000;
    Pass(0);
    EXPECT_FALSE(UniversalTime::isEverSynced());
    Pass(0);
    // Asked anew, the server answers without delay, and this time its date is taken.
    Pass(1);
    EXPECT_EQ(UniversalTime::now(), ServerNow);
}

TEST_F(UniversalTimeTest, AsksAgainWhenItWasSwitchedOffMeanwhile) {
    answers["a"] = {200, "never", {}, "", [] { return false; }};
    UniversalTime& clock = MakeClock({{"", ServerType::Header, "a"}});
    Pass(0.2);
    // Switching the object off interrupts the wait for an answer that would not come anyway. Being
    // synced at the end therefore takes a new request, sent after the object is active again.
    clock.object().setActive(false);
    Pass(1);
    clock.object().setActive(true);
    answers["a"] = {200, "", {{"date", "Mon, 06 May 2030 07:08:09 GMT"}}};
    Pass(0.1);
    EXPECT_TRUE(UniversalTime::isCurrentlySynced());
}

TEST_F(UniversalTimeTest, IsNotTrustedAfterAnInterruption) {
    answers["a"] = {200, "", {{"date", "Mon, 06 May 2030 07:08:09 GMT"}}};
    UniversalTime& clock = MakeClock({{"", ServerType::Header, "a"}});
    auto& returns = clock.object().Add<Returns>();
    clock.setRight.Add(&returns, &Returns::Count);
    Pass(0.2);
    EXPECT_TRUE(UniversalTime::isCurrentlySynced());
    // Going into the pause and coming out of it both end the trust in the time, which returns with
    // the next answer.
    Engine::World::Current().NotifyPause(true);
    EXPECT_FALSE(UniversalTime::isCurrentlySynced());
    Pass(100);
    EXPECT_TRUE(UniversalTime::isCurrentlySynced()) << "the regular round goes on";
    Engine::World::Current().NotifyPause(false);
    EXPECT_FALSE(UniversalTime::isCurrentlySynced());
    Pass(0.1);
    EXPECT_TRUE(UniversalTime::isCurrentlySynced());
    // Once for the first sync, once for the round during the pause and once after it.
    EXPECT_EQ(returns.count, 3);
    // The server still names the old moment although 100 seconds have passed, so the clock is
    // corrected backwards and the event raised.
    Pass(100);
    EXPECT_EQ(returns.count, 4) << "the server's time was set back";
    // 07:09:11 is 62 seconds after 07:08:09, just what the clock itself has reached after the next
    // step. Nothing is corrected, so the count stays.
    answers["a"] = {200, "", {{"date", "Mon, 06 May 2030 07:09:11 GMT"}}};
    Pass(62);
    EXPECT_EQ(returns.count, 4) << "a regular round tells nothing new";
}

} // namespace
