// From where a stream counts a new place.
#pragma once

#include <cstdint>

#include "engine/base/Errors.h"

namespace Olvex::Framework::IO {

enum class SeekOrigin : uint8_t { Begin, Current, End };

// The new place in a stream of this size that stands at this position.
inline size_t SeekTo(int64_t offset, SeekOrigin origin, size_t position, size_t size) {
    const size_t from = origin == SeekOrigin::Begin ? 0 : origin == SeekOrigin::Current ? position : size;
    if (offset < -static_cast<int64_t>(from)) throw Engine::InputOutputError("can't go before the beginning");
    return from + static_cast<size_t>(offset);
}

} // namespace Olvex::Framework::IO
