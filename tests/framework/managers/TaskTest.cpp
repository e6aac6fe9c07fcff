// Tests tasks that take time: repeats, payment and shortening.
#include "framework/managers/Task.h"

#include "tests/framework/managers/Economy.h"

namespace {

class TaskTest : public Economy {
protected:
    // Two frames, one second in all, so that the clock is synchronised before a test begins. The
    // trace of setting the cash is thrown away.
    TaskTest() {
        Pass(0.2);
        Pass(0.8);
        database->SetCurrencyCount(Cash, 100);
        TakeTrace();
    }
    // The handler is added after the task is created, so a payment at the beginning is traced
    // earlier, through the database.
    TaskPtr Start(Database::TaskData data) {
        const TaskPtr task = database->CreateTask(std::move(data));
        task->complete.Add(bookkeeper.get(), &Bookkeeper::TaskIsComplete);
        return task;
    }
};

TEST_F(TaskTest, RepeatsThatAreDueAreExecutedTogether) {
    const TaskPtr task = Start({.name = "ticket",
                                .itemId = RifleId,
                                .autoComplete = true,
                                .interval = 10,
                                .repeatCount = 3,
                                .actionValue = 1});
    // Of 3 * 10 seconds 15 have passed: one repeat is done, the second is half done, and 15
    // seconds are left.
    Pass(15);
    EXPECT_EQ(TakeTrace(), "count 1; ");
    EXPECT_EQ(task->counter(), 1);
    EXPECT_FLOAT_EQ(task->totalProgress(), 0.5f);
    EXPECT_FLOAT_EQ(task->timeLeftToNextRepeat(), 5);
    EXPECT_FLOAT_EQ(task->currentRepeatProgress(), 0.5f);
    EXPECT_FLOAT_EQ(task->timeLeftToComplete(), 15);
    // At 35 seconds the repeats of 20 and 30 are both due in the same frame. Each is executed with
    // its own event, then the task completes once.
    Pass(20);
    EXPECT_EQ(TakeTrace(), "count 2; count 3; ticket complete; ticket removed; ");
    Pass(20);
    EXPECT_EQ(TakeTrace(), "");
    EXPECT_TRUE(database->GetAllActiveTasks().empty());
}

TEST_F(TaskTest, DoesNotWaitForATimeThatTheClockHasTakenBack) {
    const TaskPtr task = Start({.name = "ticket",
                                .itemId = RifleId,
                                .autoComplete = true,
                                .interval = 10,
                                .repeatCount = 2,
                                .actionValue = 1});
    Pass(15);
    // Measured against the new time, the task would begin a year ahead. The repeat under way
    // starts afresh instead, while the one already counted stays counted.
    serverTime -= Engine::TimeSpan::FromDays(365);
    Pass(60); // until the clock is synchronised
    TakeTrace();
    Pass(1);
    // One second of the new 10 has passed, so 9 are left.
    EXPECT_FLOAT_EQ(task->timeLeftToComplete(), 9) << "the repeat that was under way has begun anew";
    Pass(9);
    EXPECT_EQ(TakeTrace(), "count 2; ticket complete; ticket removed; ");
}

TEST_F(TaskTest, IsPaidAtItsBeginningOrAtItsEnd) {
    // Three repeats at 10 are paid in advance: 100 - 30 = 70.
    const TaskPtr early = Start({.interval = 10, .repeatCount = 3, .priceMode = BuyAtBegin, .repeatPrice = {10, Cash}});
    EXPECT_EQ(cash(), 70u);
    Pass(11);
    // One repeat is done after 11 seconds, so the two others are paid back: 70 + 20 = 90.
    // Cancelling again must not pay twice.
    database->CancelTask(*early);
    database->CancelTask(*early);
    EXPECT_EQ(cash(), 90u);
    TakeTrace();

    Start({.name = "ticket",
           .itemId = RifleId,
           .autoComplete = true,
           .interval = 1,
           .repeatCount = 2,
           .actionValue = 2,
           .repeatPrice = {40, Cash}});
    // Both repeats are due in one frame. Their price, 2 * 40, is taken as one sum before the last
    // count, which leaves 90 - 80 = 10.
    Pass(5);
    EXPECT_EQ(TakeTrace(), "count 2; cash -80; count 4; ticket complete; ticket removed; ") << "also without money";

    // 4 * 2^30 is 2^32, which wraps to 0 in 32 bits.
    Start({.interval = 10, .repeatCount = 4, .priceMode = BuyAtBegin, .repeatPrice = {1 << 30, Cash}});
    EXPECT_EQ(cash(), 10u) << "in 32 bits it would cost nothing";
}

TEST_F(TaskTest, FinishNowExecutesWhatIsLeftOnce) {
    const TaskPtr task = Start({.name = "ticket",
                                .itemId = RifleId,
                                .interval = 1000,
                                .repeatCount = 3,
                                .actionValue = 1,
                                .priceMode = BuyAtBegin,
                                .repeatPrice = {10, Cash}});
    TakeTrace();
    // Executes all three repeats without waiting; the second call finds nothing left to do.
    task->FinishNow();
    task->FinishNow();
    EXPECT_EQ(TakeTrace(), "count 1; count 2; count 3; ticket complete; ");
    // A finished task can't be found any more, although its removal is reported in the next frame.
    EXPECT_EQ(database->GetTaskById(RifleId, ""), nullptr);
    EXPECT_EQ(task->totalPriceLeft().count, 0);
    Pass(5);
    EXPECT_EQ(TakeTrace(), "ticket removed; ");
}

TEST_F(TaskTest, AnUpgradeWaitsToBeCollected) {
    // A third level leaves room for the last step, from 2 to 3.
    upgrade().levels.resize(3);
    const TaskPtr task = Start({.itemId = RifleUpgradeId,
                                .interval = 60,
                                .actionValue = 2,
                                .action = UpgradeEntity,
                                .tag = "WPUpgrade",
                                .reducible = true});
    // Without autoComplete the task stays in the list long after its 60 seconds, with its progress
    // held at 1, until FinishNow applies both levels.
    Pass(1000);
    EXPECT_EQ(upgrade().currentLevel(), 0);
    EXPECT_EQ(database->GetTasksByTag("WPUpgrade"), std::vector{task});
    EXPECT_EQ(task->totalProgress(), 1);
    task->FinishNow();
    EXPECT_EQ(upgrade().currentLevel(), 2);
    Start({.itemId = RifleUpgradeId, .actionValue = 1, .action = UpgradeEntity})->FinishNow();
    EXPECT_EQ(upgrade().currentLevel(), 3);
}

TEST_F(TaskTest, CanBeShortenedAndProlonged) {
    const TaskPtr task = Start({.interval = 10, .repeatCount = 3, .reducible = true});
    // Shortening works on each repeat: 3 * (10 - 2) = 24, then half of each 8 gives 3 * 4 = 12.
    task->ReduceExact(2);
    EXPECT_FLOAT_EQ(task->duration(), 24);
    task->ReduceRelative(0.5f);
    EXPECT_FLOAT_EQ(task->duration(), 12);
    Pass(5);
    // Of the three repeats two can go although five were asked for; one is left. Four more make 5
    // * 4 = 20 seconds.
    EXPECT_EQ(task->RemoveRepeatCount(5), 2);
    task->AddRepeatCount(4);
    EXPECT_FLOAT_EQ(task->duration(), 20);
    // Even a full reduction keeps 0.1 seconds for each repeat: 5 * 0.1 = 0.5.
    task->ReduceRelative(1);
    EXPECT_FLOAT_EQ(task->duration(), 0.5f);
    task->setReducible(false);
    EXPECT_THROW(task->ReduceExact(1), Engine::InvalidOperation);
    EXPECT_THROW(task->AddRepeatCount(0), Engine::OutOfRange);
}

// A handler that throws, or that removes another finished task.
class Saboteur : public Engine::Component {
public:
    // Must be set before the first count changes. The shared pointer keeps the task usable after
    // the database has dropped it.
    TaskPtr victim;

    void Strike(Database& database, int) {
        // Cancels before it throws, so that the database meets both disturbances in the same
        // event.
        database.CancelTask(*victim);
        throw std::runtime_error("strike");
    }
};

// Two equal tasks fall due in the same frame. While the first one counts, the handler cancels the
// second and throws. The first must still complete without counting again, and the second must not
// count at all. The bookkeeper was added before the saboteur, so its "count 1" is written before
// the throw.
TEST_F(TaskTest, NoRepeatIsExecutedTwiceOrAfterItsTaskIsGone) {
    Saboteur& saboteur = Engine::Object::Make().Add<Saboteur>();
    database->entityCountChanged.Add(&saboteur, &Saboteur::Strike);
    const Database::TaskData data = {
        .name = "ticket", .itemId = RifleId, .autoComplete = true, .interval = 10, .actionValue = 1};
    Start(data);
    saboteur.victim = Start(data);
    Pass(11);
    Pass(1);
    EXPECT_EQ(TakeTrace(), "count 1; ticket complete; ticket removed; ");
    // A cancelled task that someone still holds must not act any more.
    saboteur.victim->FinishNow();
    EXPECT_EQ(TakeTrace(), "");
}

} // namespace
