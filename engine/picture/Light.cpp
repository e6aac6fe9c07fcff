#include "engine/picture/Light.h"

namespace Engine {

void Light::Enabled() { all_.push_back(this); }
void Light::Disabled() { std::erase(all_, this); }

} // namespace Engine
