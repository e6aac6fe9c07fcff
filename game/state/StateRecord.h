// Helpers for the player's records. How records are described stands in framework/io/RecordTable.h.
// Dates in records have the form of Engine::DateTime::toBinary; 0 means that the date was never set.
#pragma once

#include <algorithm>
#include <cstdint>

#include "framework/io/SavedRecord.h"

namespace Olvex::Game {

using Framework::IO::RecordTable;
using Framework::IO::Saved;
using Framework::IO::SavedRecord;

// Converts a count for a field of one byte. A larger count becomes 255; without this, 256 would be stored as 0.
constexpr uint8_t CappedByte(int64_t count) { return static_cast<uint8_t>(std::clamp<int64_t>(count, 0, UINT8_MAX)); }

} // namespace Olvex::Game
