// Boxes that slide in and out of a screen.
#pragma once

#include "engine/objects/Object.h"
#include "framework/ui/motion/InOutTransform.h"

namespace Olvex::Content::Widgets {

// Lets a box slide between its place and a point that is `wayOut` away. At first it is out. The times are set in its
// Fading.
Framework::InOutTransform& AddSlide(Engine::Object& box, const Engine::Vector2& wayOut);

// For one of several states of a panel that an InOutSchedule switches. It fades out while it moves down. At first it is
// in its place, but inactive.
Engine::Object& MakeSlidingState(Engine::Object& box);

} // namespace Olvex::Content::Widgets
