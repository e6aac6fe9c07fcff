/*
 * Lists the enabled environments, so that disabling the newest brings back the one before.
 */
#include "engine/picture/Environment.h"

namespace Engine {

void Environment::Enabled() { all_.push_back(this); }
void Environment::Disabled() { std::erase(all_, this); }

} // namespace Engine
