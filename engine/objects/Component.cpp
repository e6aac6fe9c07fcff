/*
 * Provides a new component with memory and a Ref slot, and carries out requests to enable it, run
 * its routines or destroy it. A block offers its slot in a static variable, and the Component
 * constructor takes it with Adopt, so construction needs a standing offer. Object does the
 * enabling; the World keeps the routines and the queue of doomed components.
 */
#include "engine/objects/Component.h"

#include "engine/base/Log.h"
#include "engine/base/Readable.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"

namespace Engine {

std::string ComponentType::name() const { return Readable(info); }

ComponentBlock::ComponentBlock(const ComponentType& type) : memory(::operator new(type.size)) {
#ifndef NDEBUG
    std::memset(memory, 0, type.size); // TreeCopy searches copies for pointers into their originals
#endif
    slot = Slots::Take(memory);
    Offer(slot);
}

ComponentBlock::~ComponentBlock() {
    // Withdraws an offer that no constructor took; otherwise a later component could adopt a slot
    // that is released here.
    Offer(0);
    if (!memory) return;
    Slots::Release(slot);
    ::operator delete(memory);
}

uint32_t ComponentBlock::Adopt() {
    if (!offered_) throw InvalidOperation("a component is made on an object only (a missing '&'?)");
    // Each offer serves once: a second constructor before the next offer finds 0 and throws.
    return std::exchange(offered_, 0);
}

Place& Component::place() const { return object_->place(); }

const std::vector<Component*>& Component::siblings() const { return object_->components(); }

void Component::setEnabled(bool on) {
    if (enabled_ == on) return;
    // Must be set before Object::Enable, which checks it.
    enabled_ = on;
    if (on) {
        object_->Enable(*this);
    } else {
        Object::Disable(*this);
    }
}

RoutineId Component::Start(Routine&& routine) {
    if (doomed_ || !object_->activeInTree()) {
        Log::Error("A routine of " + type_->name() + " was not started: \"" + object_->name + "\" is not active", this);
        return {};
    }
    return World::Current().routines().Start(*this, std::move(routine));
}

void Component::Stop(RoutineId routine) { World::Current().routines().Stop(routine.number()); }

void Component::StopRoutines() {
    if (routines_) World::Current().routines().StopAll(*this);
}

void Component::Destroy() {
    if (doomed_) return;
    World& world = World::Current();
    // From here on Start, Object::Begin and Object::Enable refuse the component. `running_` stays
    // set, so that Object::Disable can still call Disabled.
    doomed_ = true;
    world.steps_.Remove(*this);
    StopRoutines();
    world.doomedComponents_.push_back(this);
}

} // namespace Engine
