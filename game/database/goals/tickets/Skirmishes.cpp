/*
 * Fills the slots over time with the steps of Tickets, and keeps the due date in the profile.
 */
#include "game/database/goals/tickets/Skirmishes.h"

#include "framework/managers/Task.h"
#include "game/database/goals/rewards/RewardGenerator.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

void Skirmishes::Created() {
    Claim(*this);
    generator_ = Find<RewardGenerator>();
    Tickets::Created();
}

float Skirmishes::timeLeftToNextSlot() const {
    const std::shared_ptr<Task> task = GetTask();
    return task ? task->timeLeftToComplete() : 0;
}

RewardGenerator* Skirmishes::generator() const { return generator_.get(); }

// CreateTask does nothing while the count is full or a refill exists, so both have to go first.
void Skirmishes::Clear() {
    setCount(0);
    CancelTasks();
    CreateTask();
}

Saved<int64_t>& Skirmishes::nextTime() { return SaveGame::profile().nextSkirmishTimeL; }

Engine::Routine Skirmishes::Open() {
    co_await WaitForTheMenu();
    SaveGame::profile().Validate();
    // Must precede ResumeRefill, which may start a task and so overwrite the due date that the
    // missed periods are counted from.
    SetCount(count() + TakePeriodsMissed());
    ResumeRefill();
}

} // namespace Olvex::Game
