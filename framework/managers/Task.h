// A task that takes time: an upgrade, a production, a refill.
#pragma once

#include "framework/io/DateTime.h"
#include "framework/managers/Database.h"

namespace Olvex::Framework::Managers {

// The data of a task, for creating and for saving it. Set only the fields that matter; the others have defaults:
//
//     database()->CreateTask({.name = "Upgrade Weapon", .itemId = upgrade->id, .interval = upgrade->duration(), ...});
struct Database::TaskData {
    std::string name = {};
    int32_t itemId = 0; // the id of the entity or upgrade
    IO::DateTime startTime = {};
    bool autoComplete = false; // false: nothing happens before FinishNow
    float interval = 0;        // seconds for each repeat, at least 0.1
    int32_t repeatCount = 0;   // at least 1
    int32_t actionValue = 0;   // the count to add or set, or the new level; 1 means the next level
    TaskAction action = TaskAction::AddEntity;
    // BuyAtFinish: each repeat is paid when it ends, its price times `actionValue`. BuyAtBegin: all are paid at the
    // start.
    TaskPriceMode priceMode = TaskPriceMode::BuyAtFinish;
    std::string tag = {}; // the kind of task, for finding it
    Price repeatPrice = {};
    bool reducible = false;
    int32_t executeCount = 0; // repeats that are completed

    void Validate();

    static const IO::RecordTable& recordTable();
};

// Tasks run on the server's clock, so they go on while the game is closed. The database checks its tasks once a second
// and executes the repeats that are due. Completed tasks are then removed from the list.
class Database::Task {
public:
    const std::string& name() const { return data_.name; }
    int itemId() const { return data_.itemId; }
    const std::string& tag() const { return data_.tag; }
    TaskAction action() const { return data_.action; }
    TaskPriceMode priceMode() const { return data_.priceMode; }
    int repeatCount() const { return data_.repeatCount; }
    bool reducible() const { return data_.reducible; }
    void setReducible(bool reducible) { Edit().reducible = reducible; }

    // Times are in seconds. Until the clock is synchronised, no time elapses.
    const Engine::DateTime& startTime() const { return startTime_; }
    Engine::DateTime completeTime() const { return startTime_ + Engine::TimeSpan::FromSeconds(duration()); }
    float duration() const { return data_.interval * static_cast<float>(data_.repeatCount); }
    float elapsedTime() const;
    float timeLeftToComplete() const { return duration() - elapsedTime(); } // negative if it is overdue
    float totalProgress() const;                                            // 0 to 1

    int counter() const; // repeats whose time is over, even if they haven't been executed yet
    Engine::DateTime nextRepeatTime() const;
    float timeLeftToNextRepeat() const;
    float currentRepeatProgress() const; // 0 to 1

    bool isCompleted() const { return data_.autoComplete && data_.executeCount >= data_.repeatCount; }
    Price totalPriceLeft() const; // the refund for cancelling it

    void FinishNow(); // executes all remaining repeats

    // These shorten each repeat. They throw InvalidOperation unless the task is reducible.
    void ReduceRelative(float factor); // by this part of its length, 0 to 1
    void ReduceExact(float seconds);

    void AddRepeatCount(int count);
    int RemoveRepeatCount(int count); // only those that aren't due yet; returns how many were removed

    Engine::Event<Task&> complete;

private:
    friend class Database;

    Task(Database& database, TaskData data);

    TaskData& Edit();
    void SetInterval(float interval);
    float ElapsedTime(const Engine::DateTime& now) const;
    int Counter(const Engine::DateTime& now) const;
    int repeatsLeft() const;
    int64_t countLeftToPay() const;

    void HoldStart(const Engine::DateTime& now);
    bool NeedsUpdate(const Engine::DateTime& now) const;
    void Execute(int dueCount);
    void ExecuteRepeat();

    Engine::Ref<Database> database_; // none after the task has left the list: then it has no effect
    TaskData data_;
    Engine::DateTime startTime_;
    mutable float savedElapsedTime_ = 0; // at the last call with a synchronised clock
};

} // namespace Olvex::Framework::Managers
