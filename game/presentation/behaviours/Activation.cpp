/*
 * Switches objects and colliders on or off when a component is enabled, with delays where needed.
 * Waiting is done either by routines, which continue after a number of seconds, or in FrameStep
 * with a watch, as SequenceActive does.
 */
#include "game/presentation/behaviours/Activation.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/physics/Collider.h"
#include "engine/time/Random.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

// With 0 seconds the target is inactive until the next frame.
Routine SwitchOffFor(Ref<Object> target, float seconds) {
    target->setActive(false);
    co_await Seconds(seconds);
    // The target may have been destroyed during the wait.
    if (target) target->setActive(true);
}

} // namespace

void ActivateColliderSequence::Enabled() {
    // Stops a run that is still going and switches all colliders off, so each sequence starts from
    // the same state.
    Disabled();
    routine_ = Start(SwitchOnInTurn());
}

void ActivateColliderSequence::Disabled() {
    Stop(routine_);
    for (Collider* collider : object().FindAll<Collider>()) collider->setEnabled(false);
}

Routine ActivateColliderSequence::SwitchOnInTurn() {
    std::vector<Ref<Collider>> colliders;
    for (Collider* collider : object().FindAll<Collider>()) colliders.push_back(collider);
    for (const Ref<Collider>& collider : colliders) {
        if (collider) collider->setEnabled(true);
        co_await Seconds(interval);
    }
}

void RandomActive::Enabled() {
    const Random::ForShow apart;
    const auto chosen = static_cast<size_t>(Random::Range(0, static_cast<int>(objects.size())));
    for (size_t i = 0; i < objects.size(); ++i) {
        if (objects[i]) objects[i]->setActive(i == chosen);
    }
}

void RandomDelayEnable::Enabled() { Start(SwitchOffFor(target, Random::Range(min, max))); }

void Reactive::Enabled() { Start(SwitchOffFor(target, 0)); }

void SequenceActive::Add(Object* item) {
    objects_.push_back(item);
    if (item) item->setActive(false);
}

// Objects that haven't had their turn stay inactive.
void SequenceActive::Clear() {
    objects_.clear();
    index_ = 0;
}

void SequenceActive::FrameStep() {
    if (!watch_.isOver()) return;
    watch_.Begin(interval);
    // The index stays at the end of the list, so an object added later still gets its turn.
    if (index_ >= objects_.size()) return;
    if (Object* item = objects_[index_++].get()) item->setActive(true);
}

void DisableIfFa::Created() { object().setActive(false); }

} // namespace Olvex::Game
