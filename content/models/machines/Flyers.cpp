// The helicopters and drones. Their origin is in the middle of the body.
#include "content/models/machines/Fittings.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Palette;

namespace {

// ---- The attack helicopter ----

constexpr Paint Gunship = 0x5e6864;

// Each hull row reads as z, width, height and the y of its middle, which is 0 if left out. The
// pieces meet only because their edges agree: at z .7 the cabin's belly is at -1.65 / 2 = -.825,
// and the nose begins there at -.4 - .85 / 2 = -.825. Change one and the other must follow.
void AddGunshipCabin(Model& m) {
    m.Hull({{-2, .6f, .7f, .3f}, {-1, 1.5f, 1.55f}, {.7f, 1.6f, 1.65f}}, Gunship, .3f);
    m.Hull({{.7f, 1.6f, .85f, -.4f}, {1.9f, 1.35f, .7f, -.42f}, {2.45f, .82f, .46f, -.42f}}, Gunship, .36f);
    m.Hull({{2.45f, .82f, .46f, -.42f}, {2.85f, .36f, .22f, -.44f}}, Side, .36f);
    m.Hull({{.7f, 1.5f, 1.25f, .15f}, {1.55f, 1.32f, 1.08f, .08f}, {2.42f, .64f, .3f, -.26f}}, Canopy, .3f);
    // A hoop around the canopy. The glass is about 1.33 wide at z 1.5, so a width of 1.38 leaves
    // the frame some .025 proud on each side instead of in the same surface.
    m.Hull({{1.5f, 1.38f, 1.14f, .085f}, {1.59f, 1.35f, 1.1f, .07f}}, Gunship, .3f);
    m.Hull({{-1.6f, .5f, .3f, .8f}, {-1, .95f, .55f, .92f}, {.2f, .9f, .55f, .92f}, {.7f, .5f, .2f, .82f}},
           Gunship(.9f));
    m.Mirror([&] {
        AddTurned(m, {.62f, .78f, 0}, {{.17f, -1.5f}, {.27f, -1.05f}, {.29f, 0}, {.24f, .12f}}, Gunmetal(1.2f), 8);
        // The engine's profile ends with an open rim of radius .24. This dark disc of .19 fills
        // it, so it looks hollow.
        AddDisc(m, {.62f, .78f, .12f}, .19f, Hollow, 8);
        m.Block({.795f, .08f, .15f}, {.04f, .55f, .9f}, Side);
        m.Rod({.85f, -1.28f, -1.1f}, {.85f, -1.28f, 1.4f}, .055f, .055f, Gunmetal);
        m.Rod({.85f, -1.28f, 1.4f}, {.85f, -1.1f, 1.75f}, .055f, .04f, Gunmetal);
        for (const float z : {-.6f, .9f}) m.Rod({.5f, -.7f, z}, {.85f, -1.28f, z}, .05f, .05f, Gunmetal, 4);
    });
}

// The boom's last row repeats the first row of the cabin's hull, {-2, .6, .7, .3}, so the two join
// without a step. Move both together.
void AddGunshipTail(Rig& rig) {
    Model& m = rig.model;
    m.Hull({{-5, .22f, .28f, .55f}, {-2, .6f, .7f, .3f}}, Gunship);
    m.Hull({{-3.7f, .42f, .5f, .44f}, {-2.9f, .52f, .61f, .375f}}, Side);
    m.Slab({{-4.4f, .55f}, {-5.1f, 1.75f}, {-5.5f, 1.75f}, {-5.15f, .5f}, {-5.3f, -.1f}, {-5, -.1f}}, .12f, Side, .03f);
    m.Block({0, .55f, -4.2f}, {1.6f, .06f, .42f}, Gunship);
    m.Mirror([&] { m.Slab(Patch({-4.24f, .58f}, {.4f, .44f}, -.16f), .05f, Gunship(.85f), 0, .8f); });
    // Positions within the callback count from the rotor's centre. The fin's side is at x .06 and
    // the blades begin at .14 - .015 = .125, so they pass it freely. The spin is about x, and two
    // crossed bars make four blades.
    rig.Rotor("TailRotor", {.14f, 1.25f, -5.1f}, {1250, 0, 0}, [&] {
        AddAxle(m, {}, .16f, .1f, Steel, 6);
        m.Block({}, {.03f, 1.4f, .14f}, Rubber);
        m.Block({}, {.03f, .14f, 1.4f}, Rubber);
    });
}

// ---- The transport helicopter ----

constexpr Paint Lifter = 0x8a8f5e;

void AddLifterCabin(Model& m) {
    m.Hull({{-3.2f, 1.4f, .7f, .6f}, {-2, 2, 2}, {2, 2, 2}}, Lifter, .22f);
    m.Hull({{2, 2, 1.05f, -.475f}, {2.9f, 1.7f, .9f, -.46f}, {3.4f, 1, .5f, -.45f}}, Lifter, .36f);
    m.Hull({{2, 1.9f, 1.5f, .15f}, {2.6f, 1.7f, 1.3f, .1f}, {3.15f, 1.1f, .4f, -.15f}}, Canopy, .26f);
    m.Hull({{2.52f, 1.78f, 1.38f, .105f}, {2.62f, 1.74f, 1.33f, .095f}}, Lifter, .26f);
    // The bar down the middle of the windscreen. Its ends follow the canopy's rows: at z 2.6 the
    // glass has its top at .1 + 1.3 / 2 = .75, at z 3.15 at .05.
    m.Rod({0, .76f, 2.6f}, {0, .06f, 3.16f}, .05f, .05f, Lifter, 4);
    m.Hull({{3.4f, 1, .5f, -.45f}, {3.58f, .55f, .28f, -.45f}}, Gunmetal, .36f);
    m.Hull({{-1.95f, 2.04f, 2.04f}, {-1.35f, 2.04f, 2.04f}}, Side, .22f);
    m.Slab({{.7f, .95f}, {1.2f, 1.45f}, {2.2f, 1.45f}, {2.55f, .75f}}, .9f, Side, .12f);
    m.Slab({{-1.2f, .95f}, {-1.9f, 2.05f}, {-3.2f, 2.05f}, {-3.25f, .8f}}, .62f, Side, .1f);
    m.Block({0, 1.03f, -.2f}, {.4f, .2f, 2.4f}, Lifter(.85f));
    AddMark(m, {{.45f, -.55f}, {.45f, .55f}, {1.7f, .55f}, {1.7f, -.55f}}, 2, Hollow);
    for (const float z : {-.85f, -.2f}) AddMark(m, Patch({z, .25f}, {.38f, .38f}), 2, Glass);
    m.Mirror([&] {
        AddTurned(m, {.72f, 1.15f, -1.9f}, {{.2f, -1.1f}, {.33f, -.6f}, {.33f, .3f}, {.26f, .45f}}, Gunmetal(1.3f), 8);
        AddDisc(m, {.72f, 1.15f, -1.45f}, .2f, Hollow, 8);
        m.At({1.02f, -.65f, 0}, {}, [&] {
            m.Hull({{-2.1f, .2f, .3f}, {-1.6f, .6f, .62f}, {-.1f, .6f, .62f}, {.35f, .2f, .3f}}, Lifter(.88f));
        });
        // The rear wheels sit at x 1.05, under the side pods, which end at z .35. The front ones
        // have no pod above them and move in to .6, beneath the cabin.
        for (const float z : {-1.5f, 2.2f}) AddAxle(m, {z < 0 ? 1.05f : .6f, -1.13f, z}, .24f, .26f, Rubber);
        AddLamp(m, {.52f, -.55f, 3.42f}, .09f);
    });
}

// The gunner stands outside the right door, so that he is also visible from the front.
void AddLifterDoor(Rig& rig) {
    Model& m = rig.model;
    m.Block({1.4f, -.84f, 1.08f}, {1.1f, .1f, 1.35f}, Gunmetal);
    AddWarningStripes(m, {1.45f, -.84f, 1.76f}, {1, .14f});
    for (const float z : {.45f, 1.7f}) m.Rod({1.9f, -.8f, z}, {1, .5f, z}, .025f, .025f, Steel, 4);
    m.Rod({.6f, .85f, .3f}, {2.1f, 1.05f, .3f}, .07f, .06f, Hazard, 4);
    AddTube(m, {2.1f, .98f, .2f}, .2f, .13f, Gunmetal);
    // The height is the top of the platform, -.84 + .1 / 2 = -.79, so whoever is placed here
    // stands on it.
    rig.Point("Seat", {1.48f, -.79f, 1.08f});
    rig.Point("Winch", {2.1f, .9f, .3f});
}

} // namespace

void RigAttackHelicopter(Rig& rig) {
    Model& m = rig.model;
    AddGunshipCabin(m);
    AddGunshipTail(rig);
    // The blades reach back to z -.2 - 4 = -4.2. The fin is taller than the hub and begins at
    // -4.4, so a longer blade or a hub further back would cut into it.
    AddRotor(rig, {0, 1.6f, -.2f}, 4, 4);
    m.Mirror([&] {
        // The wing droops by 8 degrees towards its tip. At x 1.95 its underside is therefore at
        // about -.34, and the pod, whose top is at -.58 + .27 = -.31, hangs from it without a gap.
        m.At({1.4f, -.2f, -.2f}, {0, 0, -8}, [&] { m.Block({}, {1.5f, .12f, .75f}, Gunship, .04f); });
        AddPod(m, {1.95f, -.58f, -.1f}, .27f, 1.15f, Gunmetal(1.3f));
    });
    rig.Point("LauncherMuzzle", {1.95f, -.58f, .6f});
    rig.Part(Role::Gun, "Gun", {0, -.98f, 1.75f}, {8, 0, 0}, [&] {
        m.Block({0, .1f, 0}, {.62f, .24f, .34f}, Gunmetal, .05f);
        for (const float x : {-.2f, .2f}) AddRotaryGun(rig, {x, 0, 0}, 1.25f, Gunmetal(1.3f));
    });
}

void RigTransportHelicopter(Rig& rig) {
    AddLifterCabin(rig.model);
    AddLifterDoor(rig);
    AddRotor(rig, {0, 1.75f, 1.75f}, 3.2f, 3);
    // The hubs are 4.3 apart but the blades are 3.2 long, so the two circles overlap. They pass
    // because this rotor is .6 higher; it also turns the other way.
    AddRotor(rig, {0, 2.35f, -2.55f}, 3.2f, 3, -1);
}

void RigDrone(Rig& rig) {
    constexpr Paint Shell = 0xdde2e6;
    Model& m = rig.model;
    m.Hull({{-.5f, .2f, .12f, .03f}, {-.24f, .48f, .3f}, {.22f, .5f, .32f}, {.48f, .3f, .2f, -.03f}}, Shell);
    m.Block({0, .15f, 0}, {.26f, .06f, .48f}, Side, .02f);
    AddTube(m, {0, -.03f, .46f}, .06f, .09f, Gunmetal, 8);
    AddDisc(m, {0, -.03f, .52f}, .065f, Sensor, 8);
    m.Slab({{-.25f, .1f}, {-.5f, .36f}, {-.58f, .36f}, {-.5f, .05f}}, .03f, Side);
    for (const float x : {-.62f, .62f}) {
        for (const float z : {-.48f, .48f}) {
            m.Rod({x * .3f, -.02f, z * .35f}, {x, -.03f, z}, .05f, .035f, Gunmetal, 4);
            // The sign of x * z gives fans on the same diagonal one direction and neighbours
            // opposite ones: (-.62, -.48) turns by 1, (.62, -.48) by -1.
            AddFan(rig, {x, .05f, z}, .28f, Side, Math::Sign(x * z));
        }
    }
    rig.Part(Role::Gun, "Gun", {0, -.27f, .05f}, {8, 0, 0}, [&] {
        m.Block({0, .04f, 0}, {.2f, .2f, .22f}, Gunmetal(1.3f), .03f);
        for (const float x : {-.13f, .13f}) AddMachineGun(rig, {x, 0, 0}, .72f);
    });
}

void RigHeavyDrone(Rig& rig) {
    constexpr Paint Plate = 0x5a6068;
    Model& m = rig.model;
    m.Hull({{-.8f, .3f, .24f, .08f}, {-.35f, .8f, .6f}, {.35f, .84f, .62f}, {.85f, .5f, .3f, -.1f}}, Plate);
    m.Hull({{-.4f, .5f, .16f, .28f}, {.35f, .56f, .18f, .28f}, {.78f, .3f, .08f, .08f}}, Side, .2f);
    m.Block({0, -.1f, .85f}, {.36f, .09f, .04f}, Blinker);
    m.Hull({{-1.45f, .1f, .1f, .2f}, {-.75f, .24f, .2f, .1f}}, Plate);
    m.Mirror([&] {
        // Leans the fin outwards by 40 degrees, and the mirror completes a V. The tip, .55 along
        // the fin, ends up at about x .38 and y .62.
        m.At({.03f, .2f, -1.3f}, {0, 0, -40},
             [&] { m.Slab({{.2f, 0}, {-.15f, .55f}, {-.32f, .55f}, {-.15f, 0}}, .04f, Side); });
        m.Block({.72f, -.06f, 0}, {.8f, .12f, .3f}, Gunmetal);
        m.Slab({{-.3f, -.2f}, {-.38f, .14f}, {.4f, .14f}, {.55f, -.08f}, {.35f, -.2f}}, .06f, Brass, 0, .43f);
    });
    for (const float side : {-1.0f, 1.0f}) AddFan(rig, {side * 1.1f, .12f, 0}, .54f, Side, side);
    rig.Part(Role::Gun, "Gun", {0, -.45f, .1f}, {8, 0, 0}, [&] {
        AddAxle(m, {0, 0, -.05f}, .4f, .2f, Olive);
        for (const float x : {-.3f, .3f}) AddRotaryGun(rig, {x, 0, 0}, 1.05f, Gunmetal(1.3f));
    });
}

} // namespace Olvex::Content
