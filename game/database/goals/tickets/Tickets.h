// The base class of tickets, which let the player into a battle or a game and come back with time.
#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/Routine.h"
#include "engine/time/DateTime.h"
#include "framework/managers/Database.h"
#include "game/database/Economy.h"
#include "game/state/StateRecord.h"

namespace Olvex::Game {

// `count` is how many tickets the player has. Below the maximum, a task of the database adds the next one. The profile
// stores when that is due, so that all that came due while the phone slept or the game was closed can be added later.
class Tickets : public Entity {
public:
    using Task = Framework::Managers::Database::Task;

    virtual int maxCount() const = 0;
    bool isFull() const { return count() >= maxCount(); }

    void SetCount(int count); // at most the maximum
    void GoOn();              // with a count from another device: the next one comes when it would have come there
    void RefillAll();         // the caller has checked that it is paid for

    // ---- The refill ----

    std::shared_ptr<Task> GetTask() const; // or none
    std::shared_ptr<Task> CreateTask();    // none if one runs already or the count is full

protected:
    virtual std::string_view taskName() const = 0;
    virtual int periodMinutes() const = 0;
    virtual Saved<int64_t>& nextTime() = 0; // in the profile: when the next ticket is due
    virtual void OnRefilled(Task& task);

    // Steps for the routine that each kind runs at the start.
    static Engine::Routine WaitForTheMenu(); // also waits for the economy and the clock
    int TakePeriodsMissed();                 // whole periods since the next ticket was due; each is returned only once
    void ResumeRefill();

    void CancelTasks();

private:
    // Since the next ticket was due. A due date that a wrong clock has set too late is corrected first.
    Engine::TimeSpan CorrectTimeOverdue();
    std::shared_ptr<Task> CreateTask(const Engine::DateTime& start, int64_t seconds);
    void Follow(Task& task);
};

} // namespace Olvex::Game
