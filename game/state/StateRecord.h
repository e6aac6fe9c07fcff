// What the player's records are made of; framework/io/RecordTable.h tells how they are described.
//
// Dates in them are in the form of Engine::DateTime::toBinary; 0 is a date never set.
#pragma once

#include <algorithm>
#include <cstdint>

#include "framework/io/SavedRecord.h"

namespace Olvex::Game {

using Framework::IO::RecordTable;
using Framework::IO::Saved;
using Framework::IO::SavedRecord;

// For a field of one byte: more than it holds is stored as its most, never as the little that wrapping would leave.
constexpr uint8_t CappedByte(int64_t count) { return static_cast<uint8_t>(std::clamp<int64_t>(count, 0, UINT8_MAX)); }

} // namespace Olvex::Game
