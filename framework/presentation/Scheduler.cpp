/*
 * Starts a coroutine on one shared Scheduler for each delayed call. The coroutine waits for
 * seconds or frames and then runs the action. Nothing here cancels a call once it waits, so an
 * Enable and a later Disable both take effect.
 */
#include "framework/presentation/Scheduler.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"

namespace Olvex::Framework::Modules {

using Engine::Ref;
using Engine::Routine;

namespace {

// The action is taken by value because the coroutine outlives the call that started it.
Routine RunLater(float delay, std::function<void()> action) {
    co_await Engine::Seconds(delay);
    // Calling an empty std::function would throw.
    if (action) action();
}

Routine RunAfterFrames(int count, std::function<void()> action) {
    for (int i = 0; i < count; ++i) co_await Engine::EndOfFrame();
    if (action) action();
}

} // namespace

void Scheduler::Created() {
    // Only creation fills this, and only while it is empty.
    if (!instance_) instance_ = this;
}

void Scheduler::Action(float delay, std::function<void()> action) {
    if (instance_) instance_->Start(RunLater(delay, std::move(action)));
}

void Scheduler::ActionAfter(int skipFrames, std::function<void()> action) {
    if (instance_) instance_->Start(RunAfterFrames(skipFrames, std::move(action)));
}

void Scheduler::Enable(Engine::Component& behaviour, float delay, bool enable) {
    // Holds a Ref and tests it when the delay is over, since the component may be gone by then.
    Action(delay, [target = Ref(&behaviour), enable] {
        if (target) target->setEnabled(enable);
    });
}

void Scheduler::Activate(Engine::Object& object, float delay, bool active) {
    Action(delay, [target = Ref(&object), active] {
        if (target) target->setActive(active);
    });
}

} // namespace Olvex::Framework::Modules
