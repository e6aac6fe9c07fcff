/*
 * Holds the table of how each stance carries its weapon, and the function that mirrors legs. Each
 * row has one trunk per situation (ready, aiming, ducked, running, loading), plus the arm swing
 * for running and flags for a full left hand or a leading right side. A trunk's hands are relative
 * to the hips, so it can be put on various legs. A trunk ends either with a left hand of its own
 * or with an empty one and a grip point, from which KeyPose::LetGo works out the hand.
 */
#include "content/models/figures/motion/Poses.h"

using namespace Engine;

namespace Olvex::Content::Poses {

namespace {

// The place of the left hand on a typical weapon of each kind. In the game a BodyPoser moves it to the exact place.
constexpr Vector3 HandGuard{-0.01f, 0.02f, 0.26f};
// Like the other two grips, this is in the axes of the right hand: here 5.5 cm to its left, 3.5 cm
// below and 1 cm in front. The left hand therefore stays on the weapon when a pose moves or turns
// the right one.
constexpr Vector3 UnderFist{-0.055f, -0.035f, 0.01f};
constexpr Vector3 UnderTube{-0.01f, 0.01f, 0.21f};

// Used where the left hand has nothing to hold. Its x is negative for the left side, but the
// elbow's x is positive, because Solve mirrors it outwards.
constexpr KeyPose::Hand Hanging{{-0.35f, -0.05f, 0.08f}, {66, 0, 0}, {0.4f, 0, -1}};
// The middle position of a running arm. RunStep swings the hand forwards and backwards around it
// by the row's leftSwing, so both ends of the swing must be within the arm's reach.
constexpr KeyPose::Hand Pumping{{-0.29f, 0.2f, 0.2f}, {-6, 14, 0}, {0.3f, -0.6f, -1}};
// For ducked trunks whose weapon needs just one hand. As the position is relative to the hips, it
// fits the knee only with legs like Poses::Duck, and has to be adapted if those change.
constexpr KeyPose::Hand OnKnee{{-0.25f, 0.12f, 0.5f}, {24, 20, 0}};

// clang-format off
constexpr Handling Handlings[] = {
    //          chest         head          right hand                                              left hand
    {   // Rifle
        .ready   {{-2, 10, 0},  {2, -6, 0},   {{.11f, .23f, .29f}, {22, -68, 0}},                     {}, HandGuard},
        .aiming  {{9, 44, 5},   {5, 6, -8},   {{.21f, .45f, .36f}},                                   {}, HandGuard},
        .ducked  {{58, 10, 0},  {20, -4, 0},  {{.19f, .02f, .58f}, {-8, -78, 0}},                     {}, HandGuard},
        .running {{20, 10, 0},  {4, 0, 0},    {{.16f, .2f, .38f}, {-10, -60, 0}},                     {}, HandGuard},
        .loading {{4, 14, 0},   {20, -8, 0},  {{.17f, .25f, .32f}, {-22, -48, -24}},                  {}, HandGuard},
    },
    {   // Pistol
        .ready   {{-1, 8, 0},   {2, -6, 0},   {{.07f, .14f, .33f}, {40, -16, 0}},                     {}, UnderFist},
        .aiming  {{8, 16, 0},   {4, 2, -4},   {{.13f, .51f, .5f}},                                    {}, UnderFist},
        .ducked  {{58, 10, 0},  {20, -4, 0},  {{.1f, 0, .56f}, {12, -44, 0}},                         {}, UnderFist},
        .running {{20, 0, 0},   {4, 0, 0},    {{.3f, .24f, .24f}, {-24, -8, 0}, {.3f, -.6f, -1}},     Pumping},
        .loading {{4, 10, 0},   {20, -2, 0},  {{.12f, .32f, .36f}, {-36, -24, -24}},                  {}, UnderFist},
        .leftSwing = .2f, .rightSwing = .14f,
    },
    {   // Launcher
        .ready   {{-2, 8, 3},   {2, -6, 0},   {{.29f, .54f, .25f}, {-20, 4, 0}, {.4f, -1, .2f}},      Hanging},
        .aiming  {{3, 34, 6},   {2, 4, -2},   {{.25f, .52f, .26f}, {}, {.6f, -1, .2f}},                {}, UnderTube},
        .ducked  {{58, 10, 0},  {20, -4, 0},  {{.14f, -.02f, .6f}, {-4, -84, 0}},                     {}, UnderTube},
        .running {{16, 6, 3},   {4, 0, 0},    {{.3f, .5f, .37f}, {-12, 4, 0}, {.4f, -1, .2f}},        Pumping},
        .loading {{4, 12, 0},   {18, -20, 0}, {{.16f, .14f, .32f}, {-16, -76, 0}},                    {}, UnderTube},
        .leftSwing = .2f,
    },
    {   // Grenade
        .ready   {{-1, 8, 0},   {2, -6, 0},   {{.3f, .24f, .28f}, {-10, -10, 0}},                     Hanging},
        .aiming  {{6, 30, 0},   {2, 4, 0},    {{.3f, .52f, .16f}, {-30, -10, 0}},                     {{-.1f, .34f, .42f}, {-10, 40, 0}}},
        .ducked  {{58, 10, 0},  {20, -4, 0},  {{.22f, .08f, .55f}, {0, -30, 0}},                      OnKnee},
        .running {{20, 0, 0},   {4, 0, 0},    {{.29f, .2f, .2f}, {-6, -14, 0}, {.3f, -.6f, -1}},      Pumping},
        .loading {{4, 10, 0},   {20, -2, 0},  {{.09f, .3f, .34f}, {-10, -40, 0}},                     {}, UnderFist},
        .leftSwing = .2f, .rightSwing = .2f,
    },
    {   // Shield
        .ready   {{0, 14, 0},   {2, -4, 0},   {{.35f, .06f, .2f}, {34, 0, 0}, {.4f, 0, -1}},          {{-.24f, .1f, .33f}, {0, -16, 0}}},
        .aiming  {{10, 16, 0},  {4, 2, 0},    {{.33f, .5f, .44f}},                                     {{-.1f, .22f, .46f}, {0, -6, 0}}},
        .ducked  {{58, 10, 0},  {20, -4, 0},  {{.36f, .06f, .36f}, {10, 0, 0}},                       {{-.06f, .46f, .72f}, {-8, 0, 0}}},
        .running {{18, 12, 0},  {4, 0, 0},    {{.35f, .22f, .18f}, {-16, 0, 0}, {.3f, -.6f, -1}},     {{-.16f, .26f, .56f}, {-6, -10, 0}}},
        .loading {{4, 14, 0},   {18, 20, 0},  {{.3f, .3f, .26f}, {-50, 0, -10}},                      {{-.24f, .1f, .35f}, {0, -16, 0}}},
        .rightSwing = .12f, .leftIsFull = true,
    },
    {   // Bow
        .ready   {{-1, 4, 0},   {2, -6, 0},   {{.4f, .1f, .34f}, {20, -14, -8}, {.4f, 0, -1}},          Hanging},
        .aiming  {{2, -42, 0},  {2, -8, 0},   {{0, .5f, .69f}, {0, 0, 8}},                            {{-.12f, .4f, .28f}, {0, 30, 0}, {1, -.5f, 0}}},
        .ducked  {{58, 10, 0},  {20, -4, 0},  {{.18f, .06f, .66f}, {0, 0, 92}},                       OnKnee},
        .running {{20, 0, 0},   {4, 0, 0},    {{.4f, .16f, .26f}, {40, 4, 0}, {.3f, -.6f, -1}},       Pumping},
        .loading {{4, 4, 0},    {18, 10, 0},  {{.12f, .26f, .46f}, {10, -10, 30}},                    {}, Vector3(-.02f, 0, -.16f)},
        .leftSwing = .2f, .rightSwing = .08f, .rightLeads = true,
    },
    {   // Revolvers
        .ready   {{-2, 6, 0},   {4, -6, 0},   {{.36f, .42f, .24f}, {-66, 14, 0}},                     {{-.36f, .02f, .16f}, {50, -6, 0}, {.4f, 0, -1}}},
        .aiming  {{6, 4, 0},    {4, 0, 0},    {{.23f, .5f, .52f}},                                    {{-.21f, .48f, .54f}}},
        .ducked  {{58, 10, 0},  {20, -4, 0},  {{.34f, .14f, .48f}, {-50, 10, 0}},                     {{-.28f, .14f, .52f}, {-50, -10, 0}}},
        .running {{20, 0, 0},   {4, 0, 0},    {{.31f, .24f, .22f}, {-24, 0, 0}, {.3f, -.6f, -1}},     {{-.31f, .24f, .22f}, {-24, 0, 0}, {.3f, -.6f, -1}}},
        .loading {{4, 6, 0},    {20, 0, 0},   {{.2f, .3f, .32f}, {-50, -10, -24}},                    {{-.18f, .28f, .34f}, {-50, 10, 24}}},
        .leftSwing = .15f, .rightSwing = .15f, .leftIsFull = true,
    },
};
// clang-format on
static_assert(std::size(Handlings) == StanceCount);

} // namespace

// The enumerator's value is the row number, so the rows must be in the order of Stance. The
// assertion above compares just their number, and two swapped rows would go unnoticed. The
// reference is to constant static data and stays valid.
const Handling& HandlingOf(Stance stance) { return Handlings[static_cast<size_t>(stance)]; }

// Mirrors the legs at the figure's middle plane, x = 0, and exchanges left and right. Mirroring
// twice gives the original. Gait uses this for the second step and AimingLegs for a leading right
// side. The trunk isn't touched, so the weapon stays in the same hand.
Legs Mirrored(const Legs& legs) {
    const auto place = [](const Vector3& at) { return Vector3(-at.x, at.y, at.z); };
    // A mirror image keeps its pitch, but turns and rolls the other way. A left foot at (-0.1, 0,
    // 0.3) with angles (10, -15, 0) becomes a right foot at (0.1, 0, 0.3) with angles (10, 15, 0).
    const auto turn = [](const Vector3& angles) { return Vector3(angles.x, -angles.y, -angles.z); };
    const auto foot = [&](const KeyPose::Foot& other) { return KeyPose::Foot{place(other.at), turn(other.angles)}; };
    // Legs declares its left foot before the right one, so the mirrored right foot is passed
    // first. Without the exchange the feet would be crossed.
    return {place(legs.hips), turn(legs.hipAngles), foot(legs.right), foot(legs.left)};
}

} // namespace Olvex::Content::Poses
