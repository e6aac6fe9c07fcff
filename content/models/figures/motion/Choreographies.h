// Which poses follow each other in each motion, and when.
#pragma once

#include "content/models/figures/Clips.h"
#include "content/models/figures/motion/KeyPose.h"

namespace Olvex::Content {

// Of a kick it is the archer's draw; the other kicks move no joints.
Choreography ChoreographyOf(Motion motion, Stance stance);

} // namespace Olvex::Content
