// The basic poses from which all clips are made: poses of the legs, and for each stance the poses of the trunk.
#pragma once

#include "content/models/figures/Clips.h"
#include "content/models/figures/motion/KeyPose.h"

namespace Olvex::Content::Poses {

using Legs = KeyPose::Legs;
using Trunk = KeyPose::Trunk;

// clang-format off
//                             hips                 their angles  left foot                                 right foot
inline constexpr Legs Stand   {{0, .9f, 0},         {0, 8, 0},    {{-.19f, 0, .07f}, {0, -14, 0}},          {{.2f, 0, -.06f}, {0, 24, 0}}};
inline constexpr Legs Upright {{0, .915f, 0},       {},           {{-.13f, 0, 0}, {0, -6, 0}},              {{.13f, 0, 0}, {0, 6, 0}}};
inline constexpr Legs Aim     {{-.05f, .84f, -.06f}, {4, 34, 0},  {{-.21f, 0, .23f}, {0, 10, 0}},           {{.18f, 0, -.29f}, {0, 58, 0}}};
inline constexpr Legs Kneel   {{-.05f, .52f, -.1f}, {4, 26, 0},   {{-.21f, 0, .29f}, {0, 6, 0}},            {{.08f, 0, -.44f}, {68, 14, 0}}};
inline constexpr Legs Duck    {{0, .34f, -.2f},     {26, 10, 0},  {{-.23f, 0, .02f}, {0, -22, 0}},          {{.21f, 0, -.2f}, {30, 32, 0}}};

// Running, the step onto the left foot: in the air, landing, above the foot, and pushing off.
inline constexpr Legs Stride  {{0, .91f, 0},        {10, 10, 0},  {{-.11f, .17f, .42f}, {-14, 0, 0}},       {{.12f, .16f, -.56f}, {80, 0, 0}}};
inline constexpr Legs Land    {{0, .86f, 0},        {11, 7, 0},   {{-.1f, 0, .28f}, {-10, 0, 0}},           {{.12f, .3f, -.44f}, {92, 0, 0}}};
inline constexpr Legs Pass    {{-.015f, .81f, 0},   {12, 0, -3},  {{-.1f, 0, -.02f}},                       {{.12f, .22f, -.1f}, {56, 0, 0}}};
inline constexpr Legs Push    {{-.01f, .86f, 0},    {11, -7, 0},  {{-.11f, 0, -.32f}, {32, 0, 0}},          {{.11f, .24f, .24f}, {14, 0, 0}}};

// The vault, with both legs to the right: jumping up, above the wall, behind it, and coming down.
inline constexpr Legs Leap    {{0, 1.2f, -.08f},    {16, 0, 14},  {{.06f, .42f, -.26f}, {50, 0, 14}},        {{.3f, .76f, -.02f}, {16, 10, 20}}};
inline constexpr Legs Tuck    {{.04f, 1.48f, 0},    {0, 0, 56},   {{.44f, 1.2f, .16f}, {14, 0, 60}},        {{.62f, 1.36f, .3f}, {0, 10, 64}}};
inline constexpr Legs Drop    {{.04f, 1.45f, .04f}, {-18, 0, 36}, {{.22f, 1.2f, .5f}, {-20, 0, 30}},        {{.44f, 1.24f, .62f}, {-36, 10, 30}}};
inline constexpr Legs Alight  {{0, 1.08f, .02f},    {4, 0, 10},   {{-.04f, .2f, .26f}, {6, 0, 6}},           {{.22f, .42f, .06f}, {34, 0, 8}}};

inline constexpr Legs Hang    {{0, .96f, 0},        {-6, 0, 0},   {{-.09f, .1f, .12f}, {30, -6, 0}},        {{.1f, .03f, -.04f}, {42, 8, 0}}};
inline constexpr Legs Hover   {{0, .92f, -.04f},    {14, 24, 0},  {{-.14f, .2f, -.1f}, {48, 6, 0}},         {{.1f, .06f, -.3f}, {62, 30, 0}}};

// Dying: hit, knees giving way, and on his back.
inline constexpr Legs Reel    {{0, .85f, -.14f},    {-10, 4, 0},  {{-.19f, 0, .07f}, {-14, -14, 0}},        {{.2f, 0, -.1f}, {0, 24, 0}}};
inline constexpr Legs Buckle  {{0, .48f, -.42f},    {-42, 0, 0},  {{-.2f, .1f, .16f}, {-40, -14, 0}},       {{.2f, 0, -.06f}, {-12, 20, 0}}};
inline constexpr Legs Lie     {{0, .15f, -.56f},    {-82, 0, 0},  {{-.25f, 0, .22f}, {-72, -20, 0}},        {{.2f, 0, .02f}, {-24, 24, 0}}};

//                             chest          head           right hand                                              left hand
inline constexpr Trunk Spread {{},            {},            {{.46f, -.04f, .05f}, {76, 60, 60}, {.3f, 0, -1}},      {{-.46f, -.04f, .05f}, {76, -60, -60}, {.3f, 0, -1}}};
inline constexpr Trunk Cling  {{-6, 0, 0},    {8, 0, 0},     {{.27f, .93f, .04f}, {-70, 0, 0}, {1, 0, .4f}},         {{-.27f, .93f, .04f}, {-70, 0, 0}, {1, 0, .4f}}};
inline constexpr Trunk Struck {{-24, -6, 4},  {-34, 10, 0},  {{.42f, .4f, .2f}, {-24, 10, 0}},                       {{-.42f, .44f, .16f}, {-30, -20, 0}}};
inline constexpr Trunk Flail  {{-50, 0, 0},   {-28, 0, 0},   {{.56f, .54f, -.1f}, {-44, 50, -20}},                   {{-.54f, .58f, -.16f}, {-50, -50, 20}}};
inline constexpr Trunk Sprawl {{-80, 0, 0},   {-92, 10, 16}, {{.7f, -.07f, -.3f}, {0, 64, -88}, {.3f, -1, .1f}},     {{-.64f, -.06f, -.74f}, {-88, -70, 50}, {.6f, -1, 0}}};

// The throw: arm back, release, and arm forward.
inline constexpr Trunk Wind   {{-10, 62, 6},  {-6, 8, 0},    {{.3f, .66f, -.5f}, {-60, 40, 0}, {1, -.5f, .2f}},      {{-.1f, .56f, .56f}, {-16, 10, 0}}};
inline constexpr Trunk Toss   {{12, -4, 8},   {-4, 0, 0},    {{.24f, .88f, .34f}, {-30, 0, 0}, {1, -.4f, 0}},        {{-.36f, .2f, .16f}, {20, 0, 0}}};
inline constexpr Trunk Follow {{26, -22, 0},  {4, 0, 0},     {{.02f, .26f, .62f}, {30, -20, 0}},                     {{-.38f, .14f, -.12f}, {50, 0, 0}}};

// The archer's hands while aiming. The bow comes near for the arrow; the left hand fetches the arrow, draws and
// releases.
inline constexpr KeyPose::Hand BowNear  {{0, .45f, .48f}, {0, 0, 16}};
inline constexpr KeyPose::Hand AtQuiver {{-.3f, .66f, -.08f}, {-50, 0, 0}, {1, 0, .6f}};
inline constexpr KeyPose::Hand Fetching {{-.24f, .6f, .22f}, {-24, 10, 0}, {1, -.2f, .2f}};
inline constexpr KeyPose::Hand AtString {{-.03f, .52f, .29f}, {0, 20, 0}, {1, -.3f, 0}};
inline constexpr KeyPose::Hand Drawn    {{-.05f, .55f, .17f}, {0, 20, 0}, {1, 0, -.2f}};
inline constexpr KeyPose::Hand Loosed   {{-.24f, .56f, .1f}, {-10, 30, 0}, {1, 0, -.2f}};
// clang-format on

// The poses of the trunk for one kind of weapon.
struct Handling {
    Trunk ready; // standing
    Trunk aiming;
    Trunk ducked;
    Trunk running;
    Trunk loading;
    float leftSwing = 0; // how far the hand swings while running, in metres
    float rightSwing = 0;
    bool leftIsFull = false; // the left hand makes no gestures, and the right one fetches the ammunition
    bool rightLeads = false; // he aims with his right shoulder in front
};
const Handling& HandlingOf(Stance stance);

Legs Mirrored(const Legs& legs);

} // namespace Olvex::Content::Poses
