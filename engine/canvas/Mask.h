// Hides what is below an object where it lies outside the object's rectangle.
#pragma once

#include "engine/canvas/CanvasComponent.h"

namespace Engine {

class Mask : public CanvasComponent {};

} // namespace Engine
