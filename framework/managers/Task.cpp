/*
 * Computes a task's progress from its start time and interval, and carries out its repeats on the
 * database. Elapsed time divided by the interval gives the repeats that are over, while
 * executeCount holds those already carried out; the gap between the two is what is due.
 * NeedsUpdate detects that gap and Execute closes it. Changes to the saved data go through Edit,
 * which marks the database as changed. Shortening the interval or finishing early works by
 * changing the same numbers, not by a separate state.
 */
#include "framework/managers/Task.h"

#include "engine/base/Log.h"
#include "engine/math/Round.h"
#include "framework/core/UniversalTime.h"

namespace Olvex::Framework::Managers {

using Engine::TimeSpan;

namespace {

float HoldInterval(float interval) { return std::max(0.1f, interval); } // also turns not-a-number into 0.1

void CheckCount(int count) {
    if (count < 1) throw Engine::OutOfRange("count must be greater than zero");
}

} // namespace

// Counter and currentRepeatProgress divide by the interval, so it must have been held above zero
// before they are called. The constructor doesn't do this itself.
void Database::TaskData::Validate() { interval = HoldInterval(interval); }

Database::Task::Task(Database& database, TaskData data)
    : database_(&database), data_(std::move(data)), startTime_(data_.startTime.toSystem()) {}

float Database::Task::elapsedTime() const { return ElapsedTime(UniversalTime::now()); }

// Takes `now` as a parameter so that a caller can test a task against one fixed moment. Before the
// first synchronisation it returns the saved value, which begins at 0. A start in the future
// counts as 0, not as negative time.
float Database::Task::ElapsedTime(const Engine::DateTime& now) const {
    if (UniversalTime::isEverSynced()) {
        savedElapsedTime_ = std::max(0.0f, static_cast<float>((now - startTime_).totalSeconds()));
    }
    return savedElapsedTime_;
}

float Database::Task::totalProgress() const {
    const float whole = duration();
    // A task without length counts as complete, which also avoids dividing by zero.
    return whole > 0 ? std::min(elapsedTime() / whole, 1.0f) : 1;
}

int Database::Task::counter() const { return Counter(UniversalTime::now()); }

int Database::Task::Counter(const Engine::DateTime& now) const {
    return Engine::Round::Down(ElapsedTime(now) / data_.interval);
}

Engine::DateTime Database::Task::nextRepeatTime() const {
    // With an interval of 60 and 150 seconds elapsed, counter() is 2, so the next repeat is at 180
    // seconds. That leaves 30 seconds and a repeat progress of 0.5.
    return startTime_ + TimeSpan::FromSeconds(data_.interval * (counter() + 1.0));
}

float Database::Task::timeLeftToNextRepeat() const {
    return static_cast<float>((nextRepeatTime() - UniversalTime::now()).totalSeconds());
}

float Database::Task::currentRepeatProgress() const {
    return std::clamp(1 - timeLeftToNextRepeat() / data_.interval, 0.0f, 1.0f);
}

int Database::Task::repeatsLeft() const {
    // Repeats that are over but not yet executed don't count as left. With 10 repeats, a counter
    // of 4 and 3 executed, 6 are left.
    return std::max(0, data_.repeatCount - std::max(counter(), data_.executeCount));
}

int64_t Database::Task::countLeftToPay() const {
    // Only BuyAtBegin has paid for future repeats, so the other mode gives 0. The product is taken
    // in 64 bits: a price of 3,000,000 for 1,000 repeats is beyond 32 bits, and totalPriceLeft
    // then caps it.
    return data_.priceMode == TaskPriceMode::BuyAtBegin ? int64_t{data_.repeatPrice.count} * repeatsLeft() : 0;
}

Price Database::Task::totalPriceLeft() const {
    return {static_cast<int32_t>(std::min<int64_t>(countLeftToPay(), INT32_MAX)), data_.repeatPrice.currency};
}

// Write to data_ through this, or the database won't know that it has changed.
Database::TaskData& Database::Task::Edit() {
    if (database_) database_->isChanged_ = true;
    return data_;
}

void Database::Task::FinishNow() {
    // Must come before Execute: isCompleted is false without autoComplete, so the complete event
    // would not be raised.
    Edit().autoComplete = true;
    // Shortens the interval so that the counter agrees with the finished state. For 50 elapsed
    // seconds and 10 repeats it becomes 4.99, and 50 / 4.99 rounds down to 10. The 0.01 keeps
    // rounding from leaving the counter one short.
    data_.interval = HoldInterval(elapsedTime() / static_cast<float>(std::max(1, data_.repeatCount)) - 0.01f);
    Execute(data_.repeatCount);
}

void Database::Task::ReduceRelative(float factor) {
    // The start time stays, so a shorter interval can make repeats due at once. With 150 seconds
    // elapsed, a factor of 0.25 turns 60 into 45 seconds and the counter goes from 2 to 3.
    SetInterval(data_.interval * (1 - std::clamp(factor, 0.0f, 1.0f)));
}

void Database::Task::ReduceExact(float seconds) { SetInterval(data_.interval - seconds); }

void Database::Task::SetInterval(float interval) {
    if (!data_.reducible) throw Engine::InvalidOperation("Task is not reducible");
    Edit().interval = HoldInterval(interval);
}

void Database::Task::AddRepeatCount(int count) {
    CheckCount(count);
    Edit().repeatCount += count;
}

int Database::Task::RemoveRepeatCount(int count) {
    CheckCount(count);
    const int removed = std::min(count, repeatsLeft());
    Edit().repeatCount -= removed;
    return removed;
}

// A start in the future, from when the clock was wrong, would stop the task until then. Its present repeat starts now.
void Database::Task::HoldStart(const Engine::DateTime& now) {
    if (startTime_ <= now) return;
    // Sets the start back by the executed repeats so that they still count. With 3 executed at 60
    // seconds each, the start is 180 seconds ago and the counter is 3.
    startTime_ = now - TimeSpan::FromSeconds(data_.interval * static_cast<double>(data_.executeCount));
    Edit().startTime = IO::DateTime(startTime_);
}

bool Database::Task::NeedsUpdate(const Engine::DateTime& now) const {
    return data_.autoComplete && (isCompleted() || Counter(now) > data_.executeCount);
}

void Database::Task::Execute(int dueCount) {
    // Leaving early for a completed task keeps its complete event from being raised twice.
    if (!database_ || isCompleted()) return;
    // After a long absence the counter can be far above repeatCount, so the end is capped.
    const int end = std::min(dueCount, data_.repeatCount);
    // database_ is tested in each pass because a handler may take the task off the list.
    while (database_ && data_.executeCount < end) {
        // Counts even if a handler throws; otherwise the repeat would be executed again and again.
        Engine::Log::Contain("Task", database_.get(), [this] { ExecuteRepeat(); });
        ++Edit().executeCount;
    }
    if (database_ && isCompleted()) complete(*this);
}

void Database::Task::ExecuteRepeat() {
    // Taken before the action runs, so the payment below doesn't depend on database_, which the
    // action may clear.
    Database& database = *database_;
    const int id = data_.itemId;
    const int value = data_.actionValue;
    switch (data_.action) {
        case TaskAction::AddEntity:
            database.AddEntity(id, value);
            break;
        case TaskAction::UpgradeEntity:
            database.SetUpgradeLevel(id, value == 1 ? database.GetUpgradeLevel(id) + 1 : value);
            break;
        case TaskAction::SetEntityCount:
            database.SetEntityCount(id, value);
            break;
    }
    if (data_.priceMode == TaskPriceMode::BuyAtFinish) database.Buy(data_.repeatPrice, value);
}

} // namespace Olvex::Framework::Managers
