// Shows what is below an object only inside its rectangle.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {

class Mask : public Component {};

} // namespace Engine
