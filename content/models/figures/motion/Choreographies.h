// The sequence of poses for each motion, with their times.
#pragma once

#include "content/models/figures/Clips.h"
#include "content/models/figures/motion/KeyPose.h"

namespace Olvex::Content {

// For Motion::Kick only the archer's draw is made here: the other kicks move no joints.
Choreography ChoreographyOf(Motion motion, Stance stance);

} // namespace Olvex::Content
