#include "game/database/goals/tickets/Dogtags.h"

#include "engine/math/Round.h"
#include "framework/core/UniversalTime.h"
#include "framework/managers/Task.h"
#include "framework/presentation/audio/SoundManager.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

int DogtagCounter::duration() const {
    const int full = fullDuration();
    const SubscriptionCardEntity* card = SubscriptionCardEntity::instance();
    if (!card || !card->isWorkEnable()) return full;
    return full - Engine::Round::TowardsZero(static_cast<float>(card->dogtagSpeed) / 100 * static_cast<float>(full));
}

void DogtagCounter::Use() {
    MakeUp();
    SetCount(count()); // drops the extra tags of a VIP time that is over
    if (count() <= 0) return;
    // While the counter is full, no tag is due. That time must not shorten the wait for the next tag.
    if (isFull()) nextTime() = Framework::UniversalTime::now().toBinary();
    setCount(count() - 1);
    CreateTask();
}

void DogtagCounter::AddFree() {
    if (!isFull()) Add(1);
}

void DogtagCounter::Load(int count) { SetCount(count); }

float DogtagCounter::TimeLeftToNextTag() {
    std::shared_ptr<Task> task = GetTask();
    if (!task && initialized_) task = CreateTask();
    return task ? task->timeLeftToComplete() : 0;
}

void DogtagCounter::GoEnd() {
    constexpr float Rest = 10; // seconds
    const std::shared_ptr<Task> task = GetTask();
    if (task && task->reducible()) task->ReduceExact(task->timeLeftToComplete() - Rest);
}

void DogtagCounter::OnRefilled(Task& task) {
    Tickets::OnRefilled(task);
    Framework::SoundManager::Play("GainDogtag");
}

Engine::Routine DogtagCounter::Open() {
    co_await WaitForTheMenu();
    co_await Engine::Seconds(3);
    MakeUp();
}

void DogtagCounter::MakeUp() {
    if (std::exchange(initialized_, true)) return;
    SetCount(count() + std::max(TakePeriodsMissed() - 1, 0));
    ResumeRefill();
    // Even if the count is the same: only now is it known when the next tag comes, and the reminder needs that.
    database()->entityCountChanged(*database(), id);
}

// ---- For ranked battles ----

void Dogtags::Created() {
    Claim(*this);
    DogtagCounter::Created();
}

int Dogtags::maxCount() const { return SaveGame::profile().playerInfo()->vip().enable() ? vipCount : defaultCount; }

Saved<int64_t>& Dogtags::nextTime() { return SaveGame::profile().nextDogtagTimeL; }

// ---- For invasions ----

void InvasionDogtags::Created() {
    Claim(*this);
    DogtagCounter::Created();
}

Saved<int64_t>& InvasionDogtags::nextTime() { return SaveGame::profile().nextInvasionDogtagTimeL; }

} // namespace Olvex::Game
