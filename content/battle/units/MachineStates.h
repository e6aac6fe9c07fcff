// The animator controllers of the turrets' and the robot's "Model". Each is made at the first call.
#pragma once

#include "engine/animation/AnimatorController.h"

namespace Olvex::Content {

Engine::Ref<Engine::AnimatorController> TurretStates(); // folded until the trigger "Open" is set
Engine::Ref<Engine::AnimatorController> RobotStates();  // for a ShooterRobotAnimatorManager

} // namespace Olvex::Content
