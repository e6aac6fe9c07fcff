// What lets the player into a battle or a game, and comes back with time.
#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/Routine.h"
#include "engine/time/DateTime.h"
#include "framework/managers/Database.h"
#include "game/database/Economy.h"
#include "game/state/StateRecord.h"

namespace Olvex::Game {

// The count is what the player holds. Below the maximum one task of the database runs, which adds the next ticket; the
// profile remembers when it is due, so that the periods after it can be made up for when the game was closed.
class Tickets : public Entity {
public:
    using Task = Framework::Managers::Database::Task;

    virtual int maxCount() const = 0;
    bool isFull() const { return count() >= maxCount(); }

    void SetCount(int count); // at most the maximum
    void RefillAll();         // the caller has been paid for it

    // ---- The refill ----

    std::shared_ptr<Task> GetTask() const; // or none
    std::shared_ptr<Task> CreateTask();    // none when one runs already, or nothing is missing

protected:
    virtual std::string_view taskName() const = 0;
    virtual int periodMinutes() const = 0;
    virtual Saved<int64_t>& nextTime() const = 0; // the profile's date of the next ticket
    virtual void OnRefilled(Task& task);

    // What a kind's opening routine is made of.
    static Engine::Routine WaitForTheMenu(); // and for the economy and the clock
    int PeriodsMissed() const;               // whole ones, since the next ticket was due
    void ResumeRefill();

    void CancelTasks();

private:
    Engine::TimeSpan TimeOverdue() const;
    void Follow(Task& task);
};

} // namespace Olvex::Game
