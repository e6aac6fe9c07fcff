// The base class of components that work each frame.
#pragma once

#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

// Adds nothing to StaticBehaviour: only the name shows that a derived class has steps such as FrameStep.
class DynamicBehaviour : public StaticBehaviour {};

} // namespace Olvex::Framework
