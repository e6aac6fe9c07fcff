// What takes its time: an upgrade, a production, a refill.
#pragma once

#include "framework/io/DateTime.h"
#include "framework/managers/Database.h"

namespace Olvex::Framework::Managers {

// How a task is ordered and saved. Name what matters, the rest has its defaults:
//
//     database()->CreateTask({.name = "Upgrade Weapon", .itemId = upgrade->id, .interval = upgrade->duration(), ...});
struct Database::TaskData {
    std::string name = {};
    int32_t itemId = 0; // of the entity, or of the upgrade
    IO::DateTime startTime = {};
    bool autoComplete = false; // else nothing is executed until FinishNow
    float interval = 0;        // seconds that each repeat takes, at least 0.1
    int32_t repeatCount = 0;   // at least 1
    int32_t actionValue = 0;   // the count to add or set, or the level to reach: 1 means the next level
    TaskAction action = TaskAction::AddEntity;
    // At the finish of each repeat, its price times the value of the action; or all repeats at the beginning.
    TaskPriceMode priceMode = TaskPriceMode::BuyAtFinish;
    std::string tag = {}; // the kind of task, to find it by
    Price repeatPrice = {};
    bool reducible = false;
    int32_t executeCount = 0; // repeats that are done

    void Validate();

    static const IO::RecordTable& recordTable();
};

// A task runs on the server's clock, also while the game is closed. The database looks at its tasks each second and
// executes the repeats that are due; a completed one leaves the list then.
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

    // Times are in seconds. Before the first synchronisation of the clock, no time has elapsed.
    const Engine::DateTime& startTime() const { return startTime_; }
    Engine::DateTime completeTime() const { return startTime_ + Engine::TimeSpan::FromSeconds(duration()); }
    float duration() const { return data_.interval * static_cast<float>(data_.repeatCount); }
    float elapsedTime() const;
    float timeLeftToComplete() const { return duration() - elapsedTime(); } // below 0 when it is overdue
    float totalProgress() const;                                            // 0 to 1

    int counter() const; // repeats whose time is over, whether or not they are done
    Engine::DateTime nextRepeatTime() const;
    float timeLeftToNextRepeat() const;
    float currentRepeatProgress() const; // 0 to 1

    bool isCompleted() const { return data_.autoComplete && data_.executeCount >= data_.repeatCount; }
    Price totalPriceLeft() const; // what cancelling it pays back

    void FinishNow(); // executes all repeats that are left

    // Shorten each repeat. InvalidOperation unless the task is reducible.
    void ReduceRelative(float factor); // by this part of its time, 0 to 1
    void ReduceExact(float seconds);

    void AddRepeatCount(int count);
    int RemoveRepeatCount(int count); // as far as they are not due yet; how many were removed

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

    Engine::Ref<Database> database_; // none once the task has left the list: it changes nothing any more
    TaskData data_;
    Engine::DateTime startTime_;
    mutable float savedElapsedTime_ = 0; // as last told by a synchronised clock
};

} // namespace Olvex::Framework::Managers
