// The base class of components that work each frame.
#pragma once

#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

// Most components of the game derive from this class. They override Started and FrameStep as they need them.
class DynamicBehaviour : public StaticBehaviour {};

} // namespace Olvex::Framework
