// The reference point for a new position in a stream.
#pragma once

#include <cstdint>

#include "engine/base/Errors.h"

namespace Olvex::Framework::IO {

enum class SeekOrigin : uint8_t { Begin, Current, End };

// Returns the new position in a stream with the given present position and size.
inline size_t SeekTo(int64_t offset, SeekOrigin origin, size_t position, size_t size) {
    const size_t from = origin == SeekOrigin::Begin ? 0 : origin == SeekOrigin::Current ? position : size;
    if (offset < -static_cast<int64_t>(from)) throw Engine::InputOutputError("can't go before the beginning");
    return from + static_cast<size_t>(offset);
}

} // namespace Olvex::Framework::IO
