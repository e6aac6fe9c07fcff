/*
 * Keeps messages from the other device until the actors they concern can be found. Inputs and
 * deaths are tried at once and stored only if that fails or older inputs are still waiting, while
 * sub-units are always stored first. The Step methods then try again, looking actors up through
 * FindSharedActor. Append limits the lists by dropping the oldest entry, and deaths and sub-units
 * also expire with time.
 */
#include "game/net/relay/EarlyMessages.h"

#include "engine/objects/Object.h"
#include "game/battle/actors/inputs/ActorInput.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/net/relay/ClientHealth.h"

namespace Olvex::Game {

using namespace Zub::MPServer;

namespace {

// This is the pause between two searches for parents, not between two units: all messages whose
// parent exists are handled in the same step.
constexpr float SubUnitInterval = 0.1f; // seconds

void Apply(const AnyInputMSG& message, const Actor& actor) {
    if (ActorInput* input = actor.Find<ActorInput>()) input->ReadFrom(message);
}

// Returns false if the actor isn't there yet.
bool Apply(const UnitKilledMSG& death) {
    const Actor* actor = FindSharedActor(death.controllerId);
    if (!actor || !actor->isStartInitialized()) return false;
    // An actor without health can't be killed, so the report counts as done instead of being tried
    // again.
    if (!actor->health()) return true;
    if (auto* shared = actor->Find<ClientHealth>()) shared->hitter = death.hitter;
    actor->health()->Kill();
    return true;
}

template <class List>
auto& Append(List& list, typename List::value_type item, size_t most) {
    if (list.size() == most) list.erase(list.begin());
    return list.emplace_back(std::move(item));
}

} // namespace

Actor* FindSharedActor(uint16_t controllerId) {
    Actor* first = controllerId ? ActorManager::GetActor(controllerId) : nullptr;
    if (!first || !first->isDead()) return first;
    // The next gunner of a helicopter has the same id as the last one, whose body may still be there.
    for (const Engine::Ref<Actor>& each : ActorManager::Alive(ActorManager::ActorsOf(first->actorType()))) {
        if (each->controllerId == controllerId) return each.get();
    }
    // With no living actor of this id, callers get the dead one.
    return first;
}

// ---- Inputs ----

void EarlyInputs::Take(const AnyInputMSG& message) {
    const uint16_t id = std::visit([](const InputMSG& kind) { return kind.controllerId; }, message);
    const auto queue = std::ranges::find(queues_, id, &InputMessageQueue::actorId);
    // While older inputs wait, a new one must queue behind them even if the actor exists by now,
    // or it would overtake them.
    if (queue != queues_.end() && !queue->isFinished()) {
        Append(queue->messages, message, MostForAnActor);
    } else if (const Actor* actor = FindSharedActor(id)) {
        Apply(message, *actor);
    } else if (queue == queues_.end()) {
        Append(queues_, {.actorId = id, .messages = {message}}, MostActors);
    }
}

void EarlyInputs::Step() {
    for (InputMessageQueue& queue : queues_) queue.Step();
    std::erase_if(queues_, [](const InputMessageQueue& queue) { return queue.isFinished(); });
}

void EarlyInputs::InputMessageQueue::Step() {
    if (!isFound) actor = FindSharedActor(actorId);
    if (!actor) return;
    // Stays true if the actor disappears later, so that isFinished ends the queue instead of a new
    // search starting for the same id.
    isFound = true;
    if (isFinished()) return;
    const AnyInputMSG oldest = messages.front();
    messages.pop_front();
    Apply(oldest, *actor);
}

bool EarlyInputs::InputMessageQueue::isFinished() const {
    // A queue whose actor was never found isn't finished, however long it waits; only Clear or the
    // limit on queues removes it.
    return isFound && (messages.empty() || !actor || actor->isDead() || !actor->object().active());
}

// ---- Deaths ----

void EarlyDeaths::Take(const UnitKilledMSG& death) {
    if (!Apply(death)) Append(waiting_, {death}, Most).patience.Begin(Patience);
}

void EarlyDeaths::Step() {
    // Apply comes first, so a report gets one last try even when its patience has just run out.
    std::erase_if(waiting_, [](const Report& each) { return Apply(each.death) || each.patience.isOver(); });
}

// ---- Sub-units ----

void EarlySubUnits::Add(const SpawnSubUnitMSG& message) {
    Append(waiting_, message, Most);
    clearWatch_.Begin(Patience);
}

void EarlySubUnits::Step() {
    if (!spawnWatch_.isOver()) return;
    spawnWatch_.Begin(SubUnitInterval);
    // The list is emptied before the loop, so messages without a parent can be put back in their
    // order while the old list is read.
    for (const SpawnSubUnitMSG& message : std::exchange(waiting_, {})) {
        Actor* parent = FindSharedActor(message.unitId);
        if (!parent) {
            waiting_.push_back(message);
            continue;
        }
        if (auto* unit = dynamic_cast<UnitActor*>(parent)) unit->SpawnSubUnit(message.subunitType, message.subunitId);
        clearWatch_.Begin(Patience);
    }
    if (clearWatch_.isOver()) waiting_.clear();
}

} // namespace Olvex::Game
