// The animation clips of the robot and the turrets. They are played on the machine's "Model", and don't move the guns,
// which must be free to aim.
#pragma once

#include "engine/animation/Clip.h"

namespace Olvex::Content {

enum class TurretClip { Closed, Open }; // shared by all three turrets

enum class RobotClip {
    Fall,   // in the air, folded; a loop
    Land,   // 1 s; remains folded
    Unfold, // 2 s
    Idle,
    // Loops for a speed of 2 m/s. The trunk keeps facing forwards.
    Walk,
    WalkRight,
    WalkBack,
    WalkLeft,
    Rocket, // 2 s
    Die,
    Recoil, // a loop that only shakes the gun's arm, for a separate layer
};

// Moments within the clips, in seconds.
namespace RobotMoments {
constexpr float Steps[] = {0, 0.6f}; // a foot touches the ground
constexpr float RocketStart = 0.1f;
constexpr float FireRocket = 0.8f;
constexpr float Crash = 1.1f; // the dying robot hits the ground
} // namespace RobotMoments

// Each call makes a new clip, so the caller may add events to it.
Engine::Ref<Engine::Clip> MakeClip(TurretClip id);
Engine::Ref<Engine::Clip> MakeClip(RobotClip id);

} // namespace Olvex::Content
