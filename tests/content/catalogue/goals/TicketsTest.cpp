// Tests dogtags and skirmishes, which come back with time.
#include "engine/objects/World.h"
#include "framework/managers/Task.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Olvex::Game;
using Engine::TimeSpan;

namespace {

// Lets tickets refill on a simulated device. The fixture starts with all dogtags there and the
// menu open. A test then spends tickets and lets time go by: it plays on, sleeps with the game
// open, or restarts after some minutes. Afterwards it compares the count, the time left and the
// number of tasks stored under the tickets' id. A restart closes the menu, and without it nothing
// is refilled, so most ways back go through EnterMenu.
constexpr int Minute = 60;

class TicketsTest : public NewPlayer {
protected:
    TicketsTest() {
        tags().RefillAll();
        EnterMenu();
    }

    void EnterMenu() {
        OpenMenu();
        Play(6); // the counters of tickets start after some seconds
    }
    void ComeBackAfter(int minutes) {
        Restart(minutes * Minute);
        EnterMenu();
    }
    // The game stays open. With `isLate` its clock learns only some seconds after the return how long that was.
    void SleepFor(int minutes, bool isLate = false) {
        Engine::World::Current().NotifyPause(true);
        const uint32_t ticks = device.tickCount;
        device.Advance(minutes * Minute);
        // Puts back the tick counter, which Advance has moved along with the date, so that the
        // return finds a new date but old ticks.
        if (isLate) device.tickCount = ticks;
        hasTime = !isLate;
        Engine::World::Current().NotifyPause(false);
        Play(4); // the tasks are checked two seconds after a return
        hasTime = true;
        if (isLate) Play(8);
    }
    void UseAll() {
        while (tags().count() > 0) tags().Use();
        while (invasionTags().count() > 0) invasionTags().Use();
        skirmishes().Clear();
    }

    static Dogtags& tags() { return *Dogtags::instance(); }
    static InvasionDogtags& invasionTags() { return *InvasionDogtags::instance(); }
    static Skirmishes& skirmishes() { return *Skirmishes::instance(); }
    // Gives 1 while a refill is under way, however many tickets are missing, and 0 when none is.
    static size_t TasksOf(const Tickets& tickets) { return database().GetTasksById(tickets.id).size(); }
};

} // namespace

TEST_F(TicketsTest, DogtagsComeBackOneAfterTheOther) {
    // A day and about four minutes. If this time counted, the odd minutes would be missing from
    // the full ten expected after the first use.
    PassDays(1.003); // while all dogtags are there, time doesn't count
    EXPECT_EQ(tags().TimeLeftToNextTag(), 0);
    tags().Use();
    EXPECT_EQ(tags().TimeLeftToNextTag(), 10 * Minute);

    Pass(4 * Minute);
    tags().Use();
    tags().GoEnd(); // only the time until the next dogtag can be shortened
    EXPECT_EQ(tags().count(), 3);
    // 10 - 4 = 6: neither the second use nor GoEnd has changed the running wait.
    EXPECT_EQ(tags().TimeLeftToNextTag(), 6 * Minute);
    EXPECT_EQ(TasksOf(tags()), 1u);

    Pass(6 * Minute);
    EXPECT_EQ(tags().count(), 4);
    EXPECT_EQ(TasksOf(tags()), 1u);
    Pass(10 * Minute);
    EXPECT_EQ(tags().count(), 5);
    EXPECT_EQ(TasksOf(tags()), 0u);
}

TEST_F(TicketsTest, DogtagsMakeUpForTheTimeInWhichTheGameWasClosed) {
    const struct {
        // The last row is 34,560,000 seconds away, far more than five dogtags take, and must still
        // stop at 5.
        int held, minutesAway, after;
    } cases[] = {{1, 5, 1}, {1, 15, 2}, {1, 29, 2}, {1, 45, 4}, {2, 45, 5}, {0, 60 * 24 * 400, 5}};
    for (const auto& [held, minutesAway, after] : cases) {
        // Also drops the refill left by the row before, so that each row waits from its own first
        // use.
        tags().RefillAll();
        while (tags().count() > held) tags().Use();
        ComeBackAfter(minutesAway);
        EXPECT_EQ(tags().count(), after) << held << " held, " << minutesAway << " minutes away";
        EXPECT_EQ(TasksOf(tags()), after < 5 ? 1u : 0u);
    }
}

TEST_F(TicketsTest, ANightFillsThemHoweverThePhoneSpendsIt) {
    // 540 minutes are enough for each kind from empty: 5 x 10 for dogtags, 5 x 30 for skirmishes
    // and 3 x 120 for invasion dogtags.
    constexpr int Night = 9 * 60;
    const std::pair<const char*, std::function<void()>> nights[] = {
        {"the game is open", [&] { SleepFor(Night); }},
        {"its clock is late", [&] { SleepFor(Night, true); }},
        {"it is closed", [&] { ComeBackAfter(Night); }},
        {"it is closed soon after the return",
         [&] {
             SleepFor(Night / 2);
             ComeBackAfter(Night / 2);
         }},
    };
    for (const auto& [name, pass] : nights) {
        SCOPED_TRACE(name);
        UseAll();
        pass();
        for (const Tickets* tickets : std::initializer_list<Tickets*>{&tags(), &invasionTags(), &skirmishes()}) {
            EXPECT_EQ(tickets->count(), tickets->maxCount());
            EXPECT_EQ(TasksOf(*tickets), 0u);
        }
    }
}

TEST_F(TicketsTest, AsManyComeBackInNapsAsInAWakingGame) {
    invasionTags().RefillAll();
    UseAll();
    int passed = 0;
    // The naps add up to 7, 15, 36, 74, 123 and 223 minutes. The first two are each shorter than a
    // dogtag's ten minutes, yet together they bring one, so the part of a period that a nap leaves
    // over must be kept.
    for (const int nap : {7, 8, 21, 38, 49, 100}) {
        SleepFor(nap);
        passed += nap;
        SCOPED_TRACE(std::to_string(passed) + " minutes");
        EXPECT_EQ(tags().count(), std::min(passed / 10, 5));
        EXPECT_EQ(skirmishes().count(), std::min(passed / skirmishes().duration, 5));
        EXPECT_EQ(invasionTags().count(), passed / 120);
        if (!skirmishes().isFull()) {
            const int left = skirmishes().duration - passed % skirmishes().duration;
            // After 74 minutes, for example, 30 - 74 % 30 = 16 are left. The tolerance covers the
            // four seconds played after each nap.
            EXPECT_NEAR(skirmishes().timeLeftToNextSlot(), left * Minute, Minute);
        }
    }
}

TEST_F(TicketsTest, WhoUsesADogtagAtOnceKeepsThoseThatCameMeanwhile) {
    while (tags().count() > 1) tags().Use();
    Restart(45 * Minute);
    OpenMenu();
    // Less than the six seconds of EnterMenu, so the dogtag is used before the time away has been
    // made up for.
    Play(2);
    tags().Use();
    Play(6);
    // One held and 45 minutes away give 4, as in the table above; less the one used, 3 remain.
    EXPECT_EQ(tags().count(), 3);
}

TEST_F(TicketsTest, ARefillThatWasSavedIsFollowedByTheNext) {
    tags().Use();
    tags().Use();
    ComeBackAfter(5);
    Pass(5 * Minute);
    Pass(10 * Minute);
    EXPECT_EQ(tags().count(), 5);
}

TEST_F(TicketsTest, NothingIsRefilledBeforeTheMenuIsThere) {
    tags().Load(2);
    skirmishes().Clear();
    // Long enough to fill both kinds, but no menu is opened afterwards, and the ten seconds of
    // play must not replace it.
    Restart(300 * Minute);
    Play(10);
    EXPECT_EQ(tags().TimeLeftToNextTag(), 0);
    EXPECT_EQ(tags().count(), 2);
    EXPECT_EQ(skirmishes().count(), 0);
}

TEST_F(TicketsTest, DogtagsStayWithinTheirLimits) {
    tags().AddFree();
    EXPECT_EQ(tags().count(), 5);
    tags().Load(200);
    EXPECT_EQ(tags().count(), 5);
    tags().Load(-1);
    tags().Use();
    EXPECT_EQ(tags().count(), 0);
    tags().AddFree();
    EXPECT_EQ(tags().count(), 1);
    EXPECT_GT(tags().TimeLeftToNextTag(), 0) << "asking starts the refill";

    while (!tags().isFull()) tags().AddFree();
    // The wait that began at a count of 1 still runs out here, and its dogtag must meet the limit.
    Pass(10 * Minute);
    EXPECT_EQ(tags().count(), 5) << "the refill that was under way adds no sixth";

    tags().Use();
    tags().RefillAll();
    EXPECT_EQ(tags().count(), 5);
    EXPECT_EQ(TasksOf(tags()), 0u);
}

TEST_F(TicketsTest, TheExtraDogtagsOfAVipLastUntilOneIsUsed) {
    database().BuyVIP(3600);
    tags().RefillAll();
    EXPECT_EQ(tags().count(), 7);
    info().vip = VIPState();
    Play(3);
    EXPECT_EQ(tags().count(), 7);
    tags().Use();
    // The surplus goes with the first use: 7 is cut to the usual 5 and one is taken from that,
    // which leaves 4 and not 6.
    EXPECT_EQ(tags().count(), 4);
}

TEST_F(TicketsTest, InvasionDogtagsHaveATimeOfTheirOwn) {
    invasionTags().RefillAll();
    invasionTags().Use();
    invasionTags().Use();
    EXPECT_EQ(invasionTags().TimeLeftToNextTag(), 120 * Minute);
    EXPECT_EQ(profile().nextInvasionDogtagTime(), device.utc + TimeSpan::FromHours(2));
    EXPECT_LE(profile().nextDogtagTime(), device.utc);
    ComeBackAfter(24 * 60);
    EXPECT_EQ(invasionTags().count(), 3);
}

TEST_F(TicketsTest, ASubscriptionCardShortensTheWait) {
    SubscriptionCardEntity& card = *SubscriptionCardEntity::instance();
    card.dogtagSpeed = 30;
    EXPECT_EQ(tags().duration(), 10);
    card.Bought();
    // 30 percent less: 10 becomes 7, and 120 becomes 84.
    EXPECT_EQ(tags().duration(), 7);
    EXPECT_EQ(invasionTags().duration(), 84);
}

TEST_F(TicketsTest, WithAPeriodOfZeroTheyComeAtOnce) {
    tags().Load(0);
    Restart(60 * Minute);
    // Takes the whole period away. This is done after the restart but before the menu, so the
    // counters already start with a period of zero.
    SubscriptionCardEntity::instance()->dogtagSpeed = 100;
    SubscriptionCardEntity::instance()->Bought();
    skirmishes().duration = 0;
    EnterMenu();
    Play(12);
    EXPECT_TRUE(tags().isFull());
    EXPECT_TRUE(skirmishes().isFull());
}

TEST_F(TicketsTest, SkirmishesKeepTheirBeatWhileTheGameIsClosed) {
    skirmishes().RefillAll();
    skirmishes().SetCount(1);
    // Lets the beat start now. 75 minutes hold two whole periods of 30, so 1 + 2 = 3 are there,
    // and 15 minutes of the next period remain.
    profile().nextSkirmishTimeL = device.utc.toBinary();
    ComeBackAfter(75);
    EXPECT_EQ(skirmishes().count(), 3);
    EXPECT_NEAR(skirmishes().timeLeftToNextSlot(), 15 * Minute, 6);

    Pass(15 * Minute);
    Pass(30 * Minute);
    EXPECT_EQ(skirmishes().count(), 5);
    EXPECT_EQ(skirmishes().timeLeftToNextSlot(), 0);
}

TEST_F(TicketsTest, ASkirmishEmptiesAllSlotsAndBeginsAWholePeriod) {
    skirmishes().SetCount(9);
    EXPECT_EQ(skirmishes().count(), 5);
    // All slots are full during these 20 minutes, so they must not shorten the wait that Clear
    // begins.
    Pass(20 * Minute);
    skirmishes().Clear();
    EXPECT_EQ(skirmishes().count(), 0);
    EXPECT_EQ(skirmishes().timeLeftToNextSlot(), 30 * Minute);
    EXPECT_EQ(TasksOf(skirmishes()), 1u);
}
