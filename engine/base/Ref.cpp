/*
 * Hands out and takes back the slots behind Ref, preferring released slots to new ones. Release
 * raises the generation, so a Ref that holds generation 1 no longer matches once its slot has 2.
 */
#include "engine/base/Ref.h"

#include <cstdlib>
#include <new>

namespace Engine {

namespace {
uint32_t capacity = 0;
}

// Growing may move the table, so a Slot& from at() mustn't be kept across a Take.
void Slots::Grow() {
    const uint32_t larger = capacity ? capacity * 2 : 1024;
    auto* slots = static_cast<Slot*>(std::realloc(static_cast<void*>(all_), larger * sizeof(Slot)));
    if (!slots) throw std::bad_alloc();
    all_ = slots;
    // With room for every slot, Release never allocates.
    auto* free = static_cast<uint32_t*>(std::realloc(free_, larger * sizeof(uint32_t)));
    if (!free) throw std::bad_alloc();
    free_ = free;
    capacity = larger;
}

uint32_t Slots::Take(void* block) {
    if (freeCount_) {
        const uint32_t slot = free_[--freeCount_];
        all_[slot].block = static_cast<char*>(block);
        return slot;
    }
    if (size_ == capacity) Grow();
    if (size_ == 0) new (&all_[size_++]) Slot(); // slot 0 means none
    new (&all_[size_]) Slot{static_cast<char*>(block)};
    return size_++;
}

void Slots::Release(uint32_t slot) {
    Slot& released = all_[slot];
    ++released.generation;
    released.block = nullptr;
    released.twin = 0;
    free_[freeCount_++] = slot;
}

} // namespace Engine
