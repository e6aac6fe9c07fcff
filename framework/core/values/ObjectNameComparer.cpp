/*
 * Orders two names by the engine's comparison for readers; equal names come before each other in
 * neither direction, as sorting requires.
 */
#include "framework/core/values/ObjectNameComparer.h"

#include "engine/text/Text.h"

namespace Olvex::Framework {

bool ObjectNameComparer::IsBefore(const std::string& a, const std::string& b) {
    return Engine::CompareForReaders(a, b) < 0;
}

} // namespace Olvex::Framework
