/*
 * Copies a tree in two passes. MakeObjects creates the objects and takes memory and a slot for
 * each component, and notes the copy's slot as the twin in the original's slot. CopyComponents
 * then constructs the components, when all twins are known, even those further down the tree. The
 * copying flag and the twins are shared state, which the destructor resets.
 */
#include "engine/objects/TreeCopy.h"

#include "engine/base/Log.h"
#include "engine/objects/Scene.h"

namespace Engine {

Object& TreeCopy::Make(const Object& original, Object* parent) {
    // Thrown before `copy` exists, as its destructor would clear the flag of the copy that is
    // under way.
    if (Slots::copying) throw InvalidOperation("a copy constructor can't copy objects");
    TreeCopy copy;
    Object* made = copy.MakeObjects(original, nullptr);
    try {
        copy.CopyComponents();
    } catch (...) {
        copy.Discard(*made);
        throw;
    }
#ifndef NDEBUG
    copy.CheckPointers();
#endif
    // Linked only now, so that a copy that fails never shows up in a scene or under the parent.
    made->Link(parent, parent ? nullptr : &Scenes::target());
    made->ForEachBelow([](Object& object) {
        const size_t copied = object.components_.size(); // Attached may add more
        for (size_t i = 0; i < copied; ++i) object.components_[i]->Attached();
    });
    return *made;
}

TreeCopy::~TreeCopy() {
    Slots::copying = false;
    for (const uint32_t slot : marked_) Slots::at(slot).twin = 0;
}

Object* TreeCopy::MakeObjects(const Object& original, Object* parent) {
    auto* copy = new Object(original.name, parent);
    copy->tag_ = original.tag_;
    copy->layer_ = original.layer_;
    copy->active_ = original.active_;
    copy->place_.CopyFrom(original.place_);
    Slots::at(original.slot()).twin = copy->slot();
    marked_.push_back(original.slot());

    copy->components_.reserve(original.components_.size());
    for (const Component* component : original.components_) {
        void* memory = ::operator new(component->type_->size);
#ifndef NDEBUG
        // Otherwise padding could hold old bytes that CheckPointers takes for pointers.
        std::memset(memory, 0, component->type_->size);
#endif
        const uint32_t slot = Slots::Take(memory);
        pairs_.push_back({component, copy, memory, slot});
        Slots::at(component->slot()).twin = slot;
        marked_.push_back(component->slot());
    }
    copy->children_.reserve(original.children_.size());
    for (const Object* child : original.children_) copy->children_.push_back(MakeObjects(*child, copy));
    return copy;
}

void TreeCopy::CopyComponents() {
    Slots::copying = true;
    for (; copied_ < pairs_.size(); ++copied_) {
        const Pair& pair = pairs_[copied_];
        const ComponentType& type = *pair.original->type_;
        ComponentBlock::Offer(pair.slot);
        pair.owner->Attach(*type.copy(pair.memory, *pair.original), type);
    }
    Slots::copying = false;
}

void TreeCopy::Discard(Object& copy) {
    Slots::copying = false;
    ComponentBlock::Offer(0);
    // From copied_ on, no component was finished, so only raw memory is freed: if the third of
    // five throws, copied_ is 2 and the blocks at 2, 3 and 4 go.
    for (size_t i = copied_; i < pairs_.size(); ++i) ::operator delete(pairs_[i].memory);
    for (const Pair& pair : pairs_) Slots::Release(pair.slot);
    copy.ForEachBelow([](Object& object) { Slots::Release(object.slot()); });
    delete &copy;
}

// Finds members that should be Refs: raw pointers, and stored lambdas that capture `this`.
void TreeCopy::CheckPointers() const {
    // Reads each copied component word by word and reports values that lie within the block of an
    // original one. With a block of 64 bytes at 1000, the value 1040 is reported and 1064 is not.
    // It only logs; the copy is kept.
    for (const Pair& copy : pairs_) {
        const ComponentType& type = *copy.original->type_;
        for (size_t at = 0; at + sizeof(uintptr_t) <= type.size; at += sizeof(uintptr_t)) {
            uintptr_t word;
            std::memcpy(&word, static_cast<const char*>(copy.memory) + at, sizeof word);
            for (const Pair& other : pairs_) {
                const auto begin = reinterpret_cast<uintptr_t>(Slots::at(other.original->slot()).block);
                if (word < begin || word >= begin + other.original->type_->size) continue;
                Log::Error("A copied " + type.name() + " still points into the original's " +
                           other.original->type_->name() + ", at byte " + std::to_string(at));
            }
        }
    }
}

} // namespace Engine
