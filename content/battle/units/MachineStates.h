// The animator graphs of turrets and robot, for their "Model". Each is made when it is first asked for.
#pragma once

#include "engine/animation/AnimatorController.h"

namespace Olvex::Content {

Engine::Ref<Engine::AnimatorController> TurretStates(); // closed until its trigger "Open"
Engine::Ref<Engine::AnimatorController> RobotStates();  // for a ShooterRobotAnimatorManager

} // namespace Olvex::Content
