// Events: lists of handlers, added and removed by owner and member function.
#pragma once

#include <array>
#include <cstring>
#include <memory>
#include <vector>

#include "engine/base/Ref.h"

namespace Engine {

// Handlers run in the order in which they were added. Handlers that are added or removed while the event is raised
// don't affect that raise; owners that are gone are skipped.
template <class... Args>
class Event {
public:
    Event() = default;
    Event(Event&&) noexcept = default;
    Event& operator=(Event&&) noexcept = default;
    Event(const Event& other) { CopyWired(other); }
    Event& operator=(const Event& other) {
        if (this == &other) return *this;
        handlers_ = nullptr;
        CopyWired(other);
        return *this;
    }

    // Adds a handler at run time. Copies of the event's owner don't inherit it.
    template <class Owner, class Class>
    void Add(Owner* owner, void (Class::*operation)(Args...)) {
        Append(owner, operation, false);
    }
    // Adds a handler while an object is built. If the object is copied, the copied event calls the copied component.
    template <class Owner, class Class>
    void Wire(Owner* owner, void (Class::*operation)(Args...)) {
        Append(owner, operation, true);
    }
    // Removes the handler; if it was added several times, the last one.
    template <class Owner, class Class>
    void Remove(Owner* owner, void (Class::*operation)(Args...)) {
        if (!handlers_) return;
        const void* self = static_cast<Class*>(owner);
        const Operation key = KeyOf(operation);
        for (size_t i = handlers_->size(); i-- > 0;) {
            const Handler& handler = (*handlers_)[i];
            if (handler.self != self || handler.operation != key) continue;
            List& own = Own();
            own.erase(own.begin() + static_cast<std::ptrdiff_t>(i));
            return;
        }
    }
    void Clear() { handlers_ = nullptr; }

    void operator()(Args... args) const {
        const std::shared_ptr<List> list = handlers_;
        if (!list) return;
        for (const Handler& handler : *list) {
            if (handler.owner) handler.call(handler.self, handler.operation, args...);
        }
    }

    size_t count() const {
        size_t live = 0;
        if (handlers_) {
            for (const Handler& handler : *handlers_) live += handler.owner ? 1 : 0;
        }
        return live;
    }

private:
    using Operation = std::array<char, 16>; // the bytes of a pointer to a member function
    struct Handler {
        Ref<Tracked> owner;
        void* self = nullptr; // the owner, as a pointer to the class that has the operation
        Operation operation{};
        void (*call)(void*, const Operation&, Args...) = nullptr;
        bool wired = false;
    };
    using List = std::vector<Handler>;

    template <class Member>
    static Operation KeyOf(Member member) {
        static_assert(sizeof member == sizeof(Operation));
        Operation key;
        std::memcpy(key.data(), &member, sizeof member);
        return key;
    }

    template <class Owner, class Class>
    void Append(Owner* owner, void (Class::*operation)(Args...), bool wired) {
        Handler handler;
        handler.owner = Ref<Tracked>(owner);
        handler.self = static_cast<Class*>(owner);
        handler.operation = KeyOf(operation);
        handler.wired = wired;
        handler.call = [](void* self, const Operation& key, Args... args) {
            void (Class::*member)(Args...);
            std::memcpy(&member, key.data(), sizeof member);
            (static_cast<Class*>(self)->*member)(static_cast<Args>(args)...);
        };
        List& list = Own();
        if (list.size() == list.capacity()) std::erase_if(list, [](const Handler& each) { return !each.owner; });
        list.push_back(handler);
    }

    void CopyWired(const Event& other) {
        if (!other.handlers_) return;
        for (const Handler& from : *other.handlers_) {
            if (!from.wired || !from.owner) continue;
            Handler to = from; // while a tree is copied, copying the Ref aims it at the owner's copy
            to.self = static_cast<char*>(from.self) +
                      (reinterpret_cast<char*>(to.owner.get()) - reinterpret_cast<char*>(from.owner.get()));
            Own().push_back(to);
        }
    }

    // A raise in progress keeps the old list: changes go into a copy.
    List& Own() {
        if (!handlers_) {
            handlers_ = std::make_shared<List>();
        } else if (handlers_.use_count() > 1) {
            handlers_ = std::make_shared<List>(*handlers_);
        }
        return *handlers_;
    }

    std::shared_ptr<List> handlers_;
};

} // namespace Engine
