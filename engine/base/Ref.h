// References that know when their target is gone.
#pragma once

#include <cstdint>
#include <type_traits>

#include "engine/base/Errors.h"

namespace Engine {

// The table behind all references. A slot outlives its target: its generation tells a reference whether the
// target it means is still there. While a tree is copied, a slot also names its twin in the copy.
class Slots {
public:
    struct Slot {
        char* block = nullptr; // where the whole target begins
        uint32_t generation = 1;
        uint32_t twin = 0;
    };

    static uint32_t Take(void* block);
    static void Release(uint32_t slot);
    static Slot& at(uint32_t slot) { return all_[slot]; }

    static inline bool copying = false; // a tree is being copied: references re-aim while they are copied

private:
    static void Grow();

    // Plain memory that is never given back: static objects may still ask after main has ended.
    static inline Slot* all_ = nullptr;
    static inline uint32_t* free_ = nullptr;
    static inline uint32_t size_ = 0;
    static inline uint32_t freeCount_ = 0;
};

// Whatever a Ref may point at: objects, components, assets.
class Tracked {
public:
    virtual ~Tracked() = default;
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;

    int id() const { return id_; } // a key: never 0 and never used again
    uint32_t slot() const { return slot_; }

protected:
    explicit Tracked(uint32_t slot) : slot_(slot), id_(++lastId_) {}

private:
    uint32_t slot_;
    int id_;

    static inline int lastId_ = 0;
};

// The only way to keep hold of an object, component or asset, by its class or by an interface of it.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) {
        if (!target) return;
        const uint32_t slot = SlotOf(*target);
        if (!Slots::at(slot).block) return; // the target is being destroyed
        at_ = target;
        slot_ = slot;
        generation_ = Slots::at(slot).generation;
    }
    template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>) Ref(const Ref<U>& other)
        : Ref(static_cast<T*>(other.get())) {}

    Ref(const Ref& other) : at_(other.at_), slot_(other.slot_), generation_(other.generation_) {
        if (Slots::copying) [[unlikely]]
            ReAim();
    }
    Ref(Ref&& other) noexcept : at_(other.at_), slot_(other.slot_), generation_(other.generation_) {}
    Ref& operator=(const Ref& other) {
        at_ = other.at_;
        slot_ = other.slot_;
        generation_ = other.generation_;
        if (Slots::copying) [[unlikely]]
            ReAim();
        return *this;
    }
    Ref& operator=(Ref&& other) noexcept {
        at_ = other.at_;
        slot_ = other.slot_;
        generation_ = other.generation_;
        return *this;
    }

    explicit operator bool() const { return slot_ && Slots::at(slot_).generation == generation_; }
    T* get() const { return *this ? at_ : nullptr; }
    T* operator->() const {
        if (!*this) [[unlikely]]
            throw NullReference();
        return at_;
    }
    std::add_lvalue_reference_t<T> operator*() const { return *operator->(); }

    friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

private:
    static uint32_t SlotOf(T& target) {
        if constexpr (std::is_base_of_v<Tracked, T>) {
            return target.slot();
        } else {
            return dynamic_cast<const Tracked&>(target).slot(); // an interface
        }
    }

    // The twin has the same class, so the target lies at the same distance from its beginning.
    void ReAim() {
        if (!*this) {
            at_ = nullptr;
            slot_ = 0;
            return;
        }
        const Slots::Slot& original = Slots::at(slot_);
        if (!original.twin) return;
        const Slots::Slot& twin = Slots::at(original.twin);
        at_ = reinterpret_cast<T*>(reinterpret_cast<uintptr_t>(at_) + (twin.block - original.block));
        slot_ = original.twin;
        generation_ = twin.generation;
    }

    T* at_ = nullptr;
    uint32_t slot_ = 0;
    uint32_t generation_ = 0;
};

} // namespace Engine
