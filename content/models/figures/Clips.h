// How figures move: a clip for each motion and each way of holding a weapon.
#pragma once

#include <string_view>

#include "content/models/figures/Skeleton.h"
#include "engine/animation/Clip.h"

namespace Olvex::Content {

// What is in the hands. The weapon is always in the right one, also the bow.
enum class Stance : uint8_t { Rifle, Pistol, Launcher, Grenade, Shield, Bow, Revolvers };
inline constexpr size_t StanceCount = static_cast<size_t>(Stance::Revolvers) + 1;

enum class Motion : uint8_t {
    Stand,
    Duck,
    Run,
    Walk, // aiming
    Vault,
    StandReload,
    DuckReload,
    Aim, // with a grenade, these four are the throw
    AimKneel,
    AimLeft,
    AimRight,
    Hang,  // on a rope or under a parachute
    Hover, // aiming, on jets
    Dead,

    // For a layer above the others: it moves only what a shot moves. Of the bow and the revolvers it is a loop.
    Kick,

    // In the menus: three things to do while waiting, a few words, and a show of arms. All return to Stand.
    LookAround,
    CheckWeapon,
    WipeBrow,
    Talk,
    Show,

    // Still: for the small portrait and the big one, and for showing what is worn.
    Icon,
    BigIcon,
    BindPose,
};
inline constexpr size_t MotionCount = static_cast<size_t>(Motion::BindPose) + 1;

// Seconds into a clip at which something happens that the game wants to know.
namespace Moments {
inline constexpr float RunSteps[] = {0.15f, 0.45f}; // left and right
inline constexpr float WalkSteps[] = {0.25f, 0.75f};
inline constexpr float Leap = 0.12f, Alight = 0.68f; // over a wall
inline constexpr float Throw = 0.6f;
inline constexpr float PickArrow = 0.1f, PlaceArrow = 0.4f, LooseArrow = 0.9f;
inline constexpr float RevolverShots[] = {0.1f, 0.4f}; // right and left
} // namespace Moments

// Made when it is first asked for, and then shared. It has no events: add them to a copy.
Engine::Ref<Engine::Clip> ClipOf(Motion motion, Stance stance);

// Puts the bones where a clip has them at a time, for a figure that nothing animates.
void TakePose(const Skeleton& skeleton, Motion motion, Stance stance, float time = 0);

std::string_view NameOf(Motion motion);
std::string_view NameOf(Stance stance);

} // namespace Olvex::Content
