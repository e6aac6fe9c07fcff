// Boxes that a screen slides in and out.
#pragma once

#include "engine/objects/Object.h"
#include "framework/ui/motion/InOutTransform.h"

namespace Olvex::Content::Widgets {

// Lets a box slide between where it stands and so far from there; it begins out. Its fading has the times.
Framework::InOutTransform& AddSlide(Engine::Object& box, const Engine::Vector2& wayOut);

// One of several looks of a panel, for an InOutSchedule: it fades as it sinks. It begins in, but switched off.
Engine::Object& MakeSlidingState(Engine::Object& box);

} // namespace Olvex::Content::Widgets
