// Shows what is below an object only inside its rectangle.
#pragma once

#include "engine/canvas/CanvasComponent.h"

namespace Engine {

class Mask : public CanvasComponent {};

} // namespace Engine
