// A member that a copied component does not inherit.
#pragma once

#include <utility>

namespace Engine {

// Holds what cannot or must not be copied: every copy starts afresh, with `start` where one is named.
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
