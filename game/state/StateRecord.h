// What the player's records are made of; framework/io/RecordTable.h tells how they are described.
//
// Dates in them are in the form of Engine::DateTime::toBinary; 0 is a date never set.
#pragma once

#include <cstdint>

#include "framework/io/SavedRecord.h"

namespace Olvex::Game {

using Framework::IO::RecordTable;
using Framework::IO::Saved;
using Framework::IO::SavedRecord;

} // namespace Olvex::Game
