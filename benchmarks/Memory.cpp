// Every benchmark runs in memory that is kept as the program keeps it.
#include "engine/base/Memory.h"

namespace {

[[maybe_unused]] const bool isKept = (Engine::KeepFreedMemory(), true);

} // namespace
