// The animation clips of human figures: one for each motion and each way to hold a weapon.
#pragma once

#include <string_view>

#include "content/models/figures/Skeleton.h"
#include "engine/animation/Clip.h"

namespace Olvex::Content {

// What the figure holds. The weapon is always in the right hand, even a bow.
enum class Stance : uint8_t { Rifle, Pistol, Launcher, Grenade, Shield, Bow, Revolvers };
inline constexpr size_t StanceCount = static_cast<size_t>(Stance::Revolvers) + 1;

enum class Motion : uint8_t {
    Stand,
    Duck,
    Run,
    Walk, // with the weapon aimed
    Vault,
    StandReload,
    DuckReload,
    Aim, // with a grenade these four motions are the throw
    AimKneel,
    AimLeft,
    AimRight,
    Hang,  // on a rope or under a parachute
    Hover, // with jets in the air, aiming
    Dead,

    // The recoil of a shot, for a layer above the others: it only moves what a shot moves. For bows and revolvers it is
    // a loop.
    Kick,

    // For the menus: three idle actions, talking, and showing the weapon. All end in the pose of Stand.
    LookAround,
    CheckWeapon,
    WipeBrow,
    Talk,
    Show,

    // Poses without movement: for small and large portraits, and to show worn items.
    Icon,
    BigIcon,
    BindPose,
};
inline constexpr size_t MotionCount = static_cast<size_t>(Motion::BindPose) + 1;

// The moments within clips at which the game must do something, in seconds.
namespace Moments {
inline constexpr float RunSteps[] = {0.15f, 0.45f}; // left and right foot
inline constexpr float WalkSteps[] = {0.25f, 0.75f};
inline constexpr float Leap = 0.12f, Alight = 0.68f; // jump and landing at a vault
inline constexpr float Throw = 0.6f;
inline constexpr float PickArrow = 0.1f, PlaceArrow = 0.4f, LooseArrow = 0.9f;
inline constexpr float RevolverShots[] = {0.1f, 0.4f}; // right and left hand
} // namespace Moments

// Made at the first call, and then shared. It has no events: to add some, copy it first.
Engine::Ref<Engine::Clip> ClipOf(Motion motion, Stance stance);

// Moves the bones as they are at a given time of a clip, for figures without an animator.
void TakePose(const Skeleton& skeleton, Motion motion, Stance stance, float time = 0);

std::string_view NameOf(Motion motion);
std::string_view NameOf(Stance stance);

} // namespace Olvex::Content
