// A member that isn't copied with its component.
#pragma once

#include <utility>

namespace Engine {

// For what can't or mustn't be copied: in every copy it begins with `start`, or with T's default value.
template <class T, auto... start>
class Transient {
public:
    Transient() = default;
    Transient(T value) : value_(std::move(value)) {}
    Transient(const Transient&) {}
    Transient& operator=(const Transient&) { return *this = T(start...); }
    Transient& operator=(T value) {
        value_ = std::move(value);
        return *this;
    }

    T& operator*() { return value_; }
    const T& operator*() const { return value_; }
    T* operator->() { return &value_; }
    const T* operator->() const { return &value_; }

private:
    T value_ = T(start...);
};

} // namespace Engine
