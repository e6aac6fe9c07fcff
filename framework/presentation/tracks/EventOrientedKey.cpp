/*
 * Passes the condition through, so that a key can test and warn in one expression.
 */
#include "framework/presentation/tracks/EventOrientedKey.h"

#include "engine/base/Log.h"

namespace Olvex::Framework::Sequence {

bool EventKey::Require(bool isThere, const char* warning) {
    if (!isThere) Engine::Log::Warning(warning);
    return isThere;
}

} // namespace Olvex::Framework::Sequence
