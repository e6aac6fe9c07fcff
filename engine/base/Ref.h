// References that notice when their target is gone.
#pragma once

#include <cstdint>
#include <type_traits>

#include "engine/base/Errors.h"

namespace Engine {

// The table behind all references. A slot is used again after its target is gone; its generation tells a reference
// whether its own target is still there. While a tree is copied, a slot also names the target's copy, its twin.
class Slots {
public:
    struct Slot {
        char* block = nullptr; // start of the target's memory
        uint32_t generation = 1;
        uint32_t twin = 0;
    };

    static uint32_t Take(void* block);
    static void Release(uint32_t slot);
    static Slot& at(uint32_t slot) { return all_[slot]; }

    static inline bool copying = false; // while a tree is copied, copied references change their target to the copy

private:
    static void Grow();

    // Plain memory that is never freed: static objects may still use references after main.
    static inline Slot* all_ = nullptr;
    static inline uint32_t* free_ = nullptr;
    static inline uint32_t size_ = 0;
    static inline uint32_t freeCount_ = 0;
};

// The base of everything a Ref can point to: objects, components, assets.
class Tracked {
public:
    virtual ~Tracked() = default;
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;

    int id() const { return id_; } // unique: never 0, and never used again
    uint32_t slot() const { return slot_; }

protected:
    explicit Tracked(uint32_t slot) : slot_(slot), id_(++lastId_) {}

private:
    uint32_t slot_;
    int id_;

    static inline int lastId_ = 0;
};

// The only way to keep hold of an object, component or asset. T is its class or an interface of it.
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
        requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.get())) {}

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
            return dynamic_cast<const Tracked&>(target).slot(); // T is an interface
        }
    }

    // Changes the target to its twin. Both have the same class, so T lies at the same offset in both.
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
