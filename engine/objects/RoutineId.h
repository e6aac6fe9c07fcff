// Identifies a started routine.
#pragma once

#include <cstdint>

#include "engine/base/Ref.h"

namespace Engine {

// A copied component doesn't inherit its routines, so the copy's ids are empty.
class RoutineId {
public:
    RoutineId() = default;
    explicit RoutineId(uint32_t number) : number_(number) {}
    RoutineId(const RoutineId& other) : number_(Slots::copying ? 0 : other.number_) {}
    RoutineId& operator=(const RoutineId&) = default;

    explicit operator bool() const { return number_ != 0; } // a routine was started; it may have ended since
    uint32_t number() const { return number_; }

private:
    uint32_t number_ = 0;
};

} // namespace Engine
