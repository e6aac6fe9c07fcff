// How the robot and the turrets move. The clips are played on the machine's "Model", and leave its guns to be aimed.
#pragma once

#include "engine/animation/Clip.h"

namespace Olvex::Content {

enum class TurretClip { Closed, Open }; // the same for all three

enum class RobotClip {
    Fall,   // folded; a loop
    Land,   // 1 s, ends folded
    Unfold, // 2 s
    Idle,
    // Loops, for 2 m/s. The trunk goes on facing ahead.
    Walk,
    WalkRight,
    WalkBack,
    WalkLeft,
    Rocket, // 2 s
    Die,
    Recoil, // a loop that shakes the gun's arm alone, for a layer of its own
};

// Seconds into their clips.
namespace RobotMoments {
constexpr float Steps[] = {0, 0.6f}; // a foot comes down
constexpr float RocketStart = 0.1f;
constexpr float FireRocket = 0.8f;
constexpr float Crash = 1.1f; // the dead robot meets the ground
} // namespace RobotMoments

// Each call makes another, to which the caller adds its calls.
Engine::Ref<Engine::Clip> MakeClip(TurretClip id);
Engine::Ref<Engine::Clip> MakeClip(RobotClip id);

} // namespace Olvex::Content
