/*
 * Keeps a count of tickets, a database task that adds the next one, and a stored due date in step
 * with each other. Each new task writes its completion time as the due date. When it completes,
 * OnRefilled adds what else came due and starts the next task. At the start of the game, the
 * derived kinds wait for the menu, take the missed periods, and then resume the refill. That order
 * matters, since a new task replaces the due date.
 */
#include "game/database/goals/tickets/Tickets.h"

#include "engine/math/Round.h"
#include "framework/core/UniversalTime.h"
#include "framework/managers/Task.h"
#include "game/database/MainMenu.h"
#include "game/state/StoredDate.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::TimeSpan;
using Framework::UniversalTime;
using Framework::Managers::Database;

namespace {

// GetTask finds the refill by this tag and the entity's id, so CreateTask has to set the same one.
constexpr std::string_view RefillTag = "Create";

bool IsMenuReady() {
    const SaveGame* save = SaveGame::myInstance();
    return save && save->isDatabaseLoaded() && UniversalTime::isCurrentlySynced() && MainMenu::current;
}

} // namespace

void Tickets::SetCount(int count) { setCount(std::min(count, maxCount())); }

void Tickets::GoOn() {
    if (isFull()) return;
    const TimeSpan period = TimeSpan::FromMinutes(periodMinutes());
    // The task is dated back by one period so that it ends at the stored date: due at 12:40 with
    // 60 minutes, it starts at 11:40. Without a stored date a new period begins.
    if (const std::optional<Engine::DateTime> due = ReadDate(nextTime()())) {
        CreateTask(*due - period, period.ticks() / TimeSpan::TicksPerSecond);
    } else {
        CreateTask();
    }
}

void Tickets::RefillAll() {
    // A refill left running could add a ticket on top of the full count.
    CancelTasks();
    setCount(maxCount());
}

// ---- The refill ----

std::shared_ptr<Tickets::Task> Tickets::GetTask() const { return database()->GetTaskById(id, RefillTag); }

std::shared_ptr<Tickets::Task> Tickets::CreateTask() {
    if (isFull() || GetTask()) return nullptr;

    // The elapsed part of the current period counts, so that the tickets keep their rhythm.
    const int64_t period = int64_t{periodMinutes()} * 60;
    // With a period of 60 minutes and a due date 150 minutes ago, 9000 % 3600 leaves 1800 seconds
    // passed, so the next ticket comes in 30 minutes. A date still to come counts as nothing
    // passed. The check avoids a division by zero.
    const int64_t passed = period > 0 ? CorrectTimeOverdue().ticks() / TimeSpan::TicksPerSecond % period : 0;
    return CreateTask(UniversalTime::now(), period - passed);
}

std::shared_ptr<Tickets::Task> Tickets::CreateTask(const Engine::DateTime& start, int64_t seconds) {
    const std::shared_ptr<Task> task = database()->CreateSavedTask({.name = std::string(taskName()),
                                                                    .itemId = id,
                                                                    .startTime = Framework::IO::DateTime(start),
                                                                    .autoComplete = true,
                                                                    .interval = static_cast<float>(seconds),
                                                                    .repeatCount = 1,
                                                                    .actionValue = 1,
                                                                    .action = Database::TaskAction::AddEntity,
                                                                    .priceMode = Database::TaskPriceMode::BuyAtFinish,
                                                                    .tag = std::string(RefillTag),
                                                                    .repeatPrice = {0, CurrencyType::Gold}});
    Follow(*task);
    nextTime() = task->completeTime().toBinary();
    return task;
}

void Tickets::Follow(Task& task) {
    // The task may be followed already, if a ticket was used before ResumeRefill ran.
    task.complete.Remove(this, &Tickets::OnRefilled);
    task.complete.Add(this, &Tickets::OnRefilled);
}

// The task itself has added one ticket. More came due after it if the phone has slept.
void Tickets::OnRefilled(Task& task) {
    task.complete.Remove(this, &Tickets::OnRefilled);
    // If a 60-minute task completes 130 minutes late, this adds 2 more and moves the due date on
    // by 120 minutes. CreateTask then finds 10 minutes passed and waits 50.
    SetCount(count() + TakePeriodsMissed());
    CreateTask();
}

void Tickets::CancelTasks() {
    for (const std::shared_ptr<Task>& task : database()->GetTasksById(id)) database()->CancelTask(*task);
}

TimeSpan Tickets::CorrectTimeOverdue() {
    const TimeSpan period = TimeSpan::FromMinutes(periodMinutes());
    // The next ticket can't be more than one period away, so a later date is pulled back to
    // exactly that.
    if (IsAheadOfClock(DueDate(nextTime()) - period)) nextTime() = (UniversalTime::now() + period).toBinary();
    return std::max(UniversalTime::now() - DueDate(nextTime()), TimeSpan());
}

// ---- Opening ----

Engine::Routine Tickets::WaitForTheMenu() {
    while (!IsMenuReady()) co_await Engine::Seconds(1);
}

// The ticket of the due date itself isn't in the result: 59 minutes overdue gives 0 for a period
// of 60. Only whole periods are taken off, and the rest stays overdue for CreateTask to count.
int Tickets::TakePeriodsMissed() {
    const int period = periodMinutes();
    const int missed = period > 0 ? Engine::Round::TowardsZero(CorrectTimeOverdue().totalMinutes()) / period : 0;
    if (missed > 0) nextTime() = (DueDate(nextTime()) + TimeSpan::FromMinutes(missed * period)).toBinary();
    return missed;
}

// The count is capped first, because the maximum may have fallen and CreateTask depends on whether
// the count is full. A restored task needs its handler attached again, or no further refill would
// follow it.
void Tickets::ResumeRefill() {
    SetCount(count());
    if (const std::shared_ptr<Task> restored = GetTask()) {
        Follow(*restored);
    } else {
        CreateTask();
    }
}

} // namespace Olvex::Game
