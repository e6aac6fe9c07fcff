// The machines on few wheels: the pickup, the armoured car, the gun car and the wheely.
#include "content/models/machines/Fittings.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Palette;

namespace {

// ---- The pickup ----

void AddPickupCab(Model& m) {
    // clang-format off
    m.Slab({{-.55f, .48f}, {-.55f, 1.25f}, {1.05f, 1.25f}, {2.15f, 1.16f}, {2.28f, 1}, {2.28f, .55f}, {1.98f, .5f},
            {1.78f, .95f}, {1.1f, .95f}, {.88f, .48f}}, 1.86f, Enamel, .06f);
    // clang-format on
    m.Stack({{1.24f, 1.72f, 1.62f, .27f}, {1.8f, 1.46f, 1.14f, .08f}}, Glass, .04f);
    m.Stack({{1.78f, 1.54f, 1.24f, .08f}, {1.88f, 1.42f, 1.08f, .06f}}, Enamel, .06f);
    // The tilt follows the bonnet in the slab above, which falls by .09 over a length of 1.1, or
    // 4.7 degrees. If just one of them changes, the panel sinks in or floats.
    m.At({0, 1.215f, 1.6f}, {4.7f, 0, 0}, [&] { m.Block({}, {.72f, .04f, 1.08f}, Side); });
    m.Block({0, 1.88f, .06f}, {.72f, .02f, 1}, Side);
    AddGrille(m, {0, .88f, 2.28f}, {.92f, .26f}, 5, Steel);
    m.Block({0, .58f, 2.34f}, {1.92f, .2f, .22f}, Steel(.8f), .05f);
    m.Rod({-.52f, 1.12f, 2.47f}, {.52f, 1.12f, 2.47f}, .04f, .04f, Gunmetal);
    m.Rod({.97f, 1, 1}, {.8f, 1.92f, .68f}, .05f, .05f, Rubber);
    m.Mirror([&] {
        m.Rod({.83f, 1.24f, 1.05f}, {.71f, 1.82f, .63f}, .055f, .055f, Enamel, 4);
        m.Slab({{-.56f, 1.24f}, {-.51f, 1.8f}, {-.26f, 1.8f}, {-.2f, 1.24f}}, .16f, Enamel, 0, .77f);
        m.Block({.93f, .98f, .18f}, {.02f, .26f, 1.3f}, Side);
        m.Block({.96f, .46f, .16f}, {.16f, .06f, 1.3f}, Gunmetal);
        m.Block({.68f, .9f, 2.28f}, {.3f, .18f, .05f}, Headlight);
        m.Block({.68f, .76f, 2.28f}, {.3f, .06f, .05f}, Blinker);
        m.Block({1.04f, 1.38f, .85f}, {.18f, .16f, .06f}, Rubber);
        m.Rod({.5f, .6f, 2.44f}, {.5f, 1.14f, 2.47f}, .04f, .04f, Gunmetal);
        AddLamp(m, {.5f, 1.97f, .55f}, .09f);
    });
}

void AddPickupBed(Model& m) {
    m.Block({0, .55f, 0}, {1.4f, .36f, 4.3f}, Rubber);
    m.Block({0, .93f, -1.4f}, {1.7f, .1f, 1.75f}, Enamel(.5f));
    m.Block({0, .98f, -2.26f}, {1.8f, .6f, .1f}, Enamel, .03f);
    m.Block({0, 1.04f, -2.31f}, {1.1f, .24f, .02f}, Side);
    m.Block({0, .58f, -2.34f}, {1.8f, .14f, .16f}, Steel(.7f));
    m.Mirror([&] {
        // clang-format off
        m.Slab({{-2.3f, .6f}, {-2.3f, 1.28f}, {-.6f, 1.28f}, {-.6f, .48f}, {-.85f, .48f}, {-1.06f, .95f},
                {-1.74f, .95f}, {-1.94f, .55f}}, .14f, Enamel, .03f, .86f);
        // clang-format on
        m.Block({.78f, 1.04f, -2.31f}, {.14f, .24f, .03f}, Blinker);
        // These places, and the cut-out in the side wall, belong to the wheels that RigPickup adds
        // at z = 1.44 and -1.4 with a radius of .46. Move them together.
        for (const float z : {-1.4f, 1.44f}) AddFender(m, {.95f, .46f, z}, .52f, .18f, Gunmetal);
    });
    AddCan(m, {.66f, .98f, -1.98f}, Hazard);
    m.Block({-.55f, 1.17f, -1.95f}, {.4f, .4f, .45f}, Olive, .03f);
    AddAerial(m, {-.86f, 1.28f, -2.15f}, 1.5f);
}

// ---- The armoured car ----

constexpr Paint Sandy = 0xc4a66e, Blotch = 0x8c7248;

// Rows of Hull are z, width, height and the height of the centre; rows of Stack are height, width,
// depth and a shift along z. The panels on the slopes take their angles from the rows of the
// Stack.
void AddArmouredHull(Model& m) {
    m.Hull({{-2.2f, 1.3f, .6f, .85f}, {1.5f, 1.3f, .7f, .8f}, {2.35f, 1.1f, .16f, 1.1f}}, Sandy(.7f), .2f);
    m.Stack({{1.1f, 2, 4.5f, .05f}, {1.24f, 2.3f, 4.85f, .1f}, {1.85f, 1.76f, 3.2f, -.55f}}, Sandy, .12f);
    // The front slope goes from z = 2.525 at height 1.24 to z = 1.05 at height 1.85. That is .61
    // over 1.475, or 22.5 degrees. Inside this call y is the distance from the slope.
    m.At({0, 1.56f, 1.76f}, {22.5f, 0, 0}, [&] {
        m.Block({0, 0, .2f}, {.6f, .04f, 1.1f}, Side);
        m.Block({0, .06f, -.56f}, {1.4f, .22f, .36f}, Sandy(.9f), .05f);
        m.Mirror([&] { m.Block({.33f, .09f, -.39f}, {.5f, .1f, .05f}, Glass); });
    });
    m.Block({0, 1.4f, -2.28f}, {1, .7f, .12f}, Side, .04f);
    m.Mirror([&] {
        // The side wall leans in from x = 1.15 to .88 over the same height, which gives 24
        // degrees. The origin is the middle of that wall.
        m.At({1.02f, 1.545f, 0}, {0, 0, 24}, [&] {
            m.Slab(Patch({.35f, 0}, {1, .44f}, -.4f), .03f, Side);
            m.Block({.04f, 0, -1.35f}, {.16f, .36f, 1}, Blotch, .03f);
        });
        m.Block({.78f, 1.3f, -2.29f}, {.2f, .1f, .08f}, Blinker);
        m.Block({.8f, 1.32f, 2.3f}, {.36f, .2f, .26f}, Gunmetal);
        m.Block({.8f, 1.33f, 2.43f}, {.28f, .11f, .02f}, Headlight);
        for (const float x : {.16f, .48f}) m.Rod({x, 1.16f, 2.44f}, {x, .86f, 2.56f}, .13f, 0, Enamel, 4);
    });
    m.Rod({-.6f, 1.97f, -1.85f}, {.6f, 1.97f, -1.85f}, .16f, .16f, Olive, 8);
}

// Heights count from the turret's pivot, which RigArmouredCar puts on the roof at 1.85. The gun is
// a part within it with a pivot of its own, so it can be tilted apart from the turret.
void AddArmouredTurret(Rig& rig) {
    Model& m = rig.model;
    m.Stack({{0, 1.1f, 1.2f}, {.14f, 1.46f, 1.7f, -.05f}, {.56f, 1.05f, 1.15f, -.16f}}, Sandy, .24f);
    m.Block({-.2f, .6f, -.25f}, {.5f, .1f, .5f}, Side, .03f);
    m.Block({.3f, .68f, .1f}, {.26f, .26f, .26f}, Gunmetal, .03f);
    AddDisc(m, {.3f, .7f, .23f}, .08f, Sensor);
    AddAerial(m, {.42f, .5f, -.6f}, 1.3f);
    rig.Part(Role::Gun, "Gun", {0, .32f, .5f}, [&] {
        m.Hull({{-.1f, .5f, .4f}, {.35f, .42f, .34f}, {.6f, .22f, .22f}}, Blotch, .2f);
        AddTurned(m, {}, {{.09f, .55f}, {.09f, 1.15f}, {.055f, 1.2f}, {.05f, 1.9f}}, Gunmetal);
        AddTube(m, {0, 0, 1.85f}, .26f, .09f, Rubber);
        AddDisc(m, {0, 0, 2.11f}, .055f, Hollow);
        // The tube around the barrel's end starts at 1.85 and is .26 long, which puts the muzzle
        // at 2.11. The dark disc and this point have to move with it.
        rig.Muzzle({0, 0, 2.11f});
    });
}

// ---- The wheely's loads ----

void AddFuelLoad(Model& m) {
    // The drum's radius is also the height of its axis, so it rests on y = 0.
    AddTurned(m, {0, .27f, 0}, {{.22f, -.4f}, {.27f, -.36f}, {.27f, .36f}, {.22f, .4f}}, Hazard, 10);
    for (const float z : {-.26f, .18f}) AddTube(m, {0, .27f, z}, .08f, .282f, Rubber, 10);
    m.Block({0, .57f, 0}, {.2f, .1f, .22f}, Gunmetal);
    m.Block({0, .64f, 0}, {.08f, .06f, .08f}, Blinker);
}

void AddDynamiteLoad(Model& m) {
    // Six sticks in rows of three, two and one. They are .2 thick, so a row lies .17 above the
    // last and half a stick aside. The first entry has to name Vector2, because the type of the
    // list is deduced from it.
    for (const Vector2& at : {Vector2(-.2f, .1f), {0, .1f}, {.2f, .1f}, {-.1f, .27f}, {.1f, .27f}, {0, .44f}}) {
        AddTube(m, Vector3(at, -.38f), .76f, .1f, 0xd9622b);
    }
    for (const float z : {-.22f, .22f})
        m.At({0, 0, z}, {}, [&] { m.Stack({{0, .64f, .08f}, {.16f, .64f, .08f}, {.55f, .16f, .08f}}, Rubber, 0); });
    m.Block({0, .58f, 0}, {.22f, .14f, .3f}, Gunmetal);
    AddMark(m, Patch({0, .58f}, {.22f, .08f}), .22f, Sensor);
}

void AddBombLoad(Model& m) {
    m.At({0, .28f, 0}, {-6, 0, 0}, [&] {
        AddTurned(m, {}, {{.08f, -.6f}, {.26f, -.15f}, {.26f, .25f}, {.16f, .47f}, {.04f, .56f}}, Olive, 8);
        AddTube(m, {0, 0, .1f}, .1f, .268f, Hazard, 8);
        // At 45 degrees the fins, which reach .32 from the axis, go only .23 down from it. An
        // upright one would reach below the load's floor, as the axis is just .28 above it.
        m.At({}, {0, 0, 45}, [&] {
            AroundBarrel(
                m, 4, [&] { m.Slab({{-.62f, .05f}, {-.66f, .32f}, {-.48f, .32f}, {-.25f, .15f}}, .025f, Gunmetal); });
        });
    });
}

} // namespace

void RigPickup(Rig& rig) {
    Model& m = rig.model;
    AddPickupCab(m);
    AddPickupBed(m);
    for (const float z : {1.44f, -1.4f}) AddWheels(rig, z, .85f, .46f, .36f, Steel);
    // Stands on the bed, whose floor ends at .98. The seat is a point within the turret, so it
    // goes round with it.
    rig.Part(Role::Turret, "Turret", {0, .98f, -1}, [&] {
        m.Lathe({{.24f, 0}, {.09f, .16f}, {.06f, 1.2f}}, Gunmetal, 6);
        m.Mirror([&] {
            m.At({.32f, 1.26f, .3f}, {-10, 20, 0}, [&] { m.Block({}, {.44f, .56f, .05f}, Gunmetal(1.5f), .02f); });
        });
        rig.Point("Seat", {0, 0, -.68f});
        rig.Part(Role::Gun, "Gun", {0, 1.28f, 0}, [&] {
            AddMachineGun(rig, {}, 1.7f);
            m.Block({-.22f, -.06f, .05f}, {.26f, .24f, .2f}, Olive, .02f);
            m.Mirror([&] { m.Rod({.1f, -.08f, -.36f}, {.1f, .08f, -.36f}, .025f, .025f, Wood, 4); });
        });
    });
}

void RigArmouredCar(Rig& rig) {
    AddArmouredHull(rig.model);
    // The two rear axles are 1.25 apart and the wheels 1.08 across, which leaves .17 between them.
    for (const float z : {1.45f, -.2f, -1.45f}) AddWheels(rig, z, .96f, .54f, .42f, Sandy(.85f));
    rig.Part(Role::Turret, "Turret", {0, 1.85f, -.3f}, [&] { AddArmouredTurret(rig); });
}

void RigGunCar(Rig& rig) {
    constexpr Paint Hull = 0x7d8a5a;
    Model& m = rig.model;
    m.Slab({{-.7f, .25f}, {-.76f, .66f}, {-.5f, .78f}, {.3f, .78f}, {.76f, .54f}, {.66f, .25f}}, .68f, Hull, .04f);
    m.At({0, .665f, .53f}, {27.5f, 0, 0}, [&] { m.Block({}, {.34f, .025f, .5f}, Side); });
    AddWarningStripes(m, {0, .38f, .75f}, {.62f, .14f});
    m.Mirror([&] {
        m.Slab({{-.78f, .46f}, {-.66f, .62f}, {.62f, .62f}, {.78f, .46f}, {.6f, .55f}, {-.64f, .55f}}, .27f, Hull(.9f),
               0, .46f);
        m.Block({.47f, .69f, -.1f}, {.2f, .14f, .7f}, Side, .03f);
        AddLamp(m, {.46f, .69f, .54f}, .065f);
    });
    // The axles are .52 apart and the wheels .5 across, so a slightly larger radius would make
    // them overlap.
    for (const float z : {.52f, 0.0f, -.52f}) AddWheels(rig, z, .46f, .25f, .22f, Hazard);
    // AddGrille faces along z, so it is turned round to the back. The 8 degrees follow the rear
    // wall, which leans out by .06 over .41.
    m.At({0, .48f, -.74f}, {8, 180, 0}, [&] { AddGrille(m, {}, {.48f, .24f}, 4, Side); });
    AddAerial(m, {-.24f, .76f, -.56f}, .95f);
    rig.Part(Role::Turret, "Turret", {0, .78f, -.1f}, [&] {
        m.Lathe({{.28f, 0}, {.25f, .1f}, {.11f, .16f}, {.1f, .4f}}, Gunmetal);
        m.Mirror([&] { m.Slab({{-.14f, .32f}, {-.1f, .64f}, {.1f, .64f}, {.14f, .32f}}, .06f, Hull, 0, .11f); });
        rig.Part(Role::Gun, "Gun", {0, .57f, 0}, [&] {
            AddMachineGun(rig, {0, 0, -.1f}, 1.18f);
            m.Block({-.27f, -.03f, -.03f}, {.24f, .28f, .36f}, Side, .03f);
            m.Block({.25f, .04f, .03f}, {.22f, .22f, .3f}, Hull, .03f);
            AddDisc(m, {.25f, .04f, .18f}, .07f, Sensor);
        });
    });
}

void RigWheely(Rig& rig) {
    Model& m = rig.model;
    m.Block({0, .26f, 0}, {.5f, .14f, 1.2f}, Gunmetal);
    m.Slab({{-.62f, .3f}, {-.62f, .48f}, {.35f, .48f}, {.72f, .3f}, {.72f, .24f}}, .56f, Side, .03f);
    AddWarningStripes(m, {0, .23f, .74f}, {.76f, .13f});
    m.Mirror([&] {
        m.Rod({.26f, .23f, .73f}, {.26f, .23f, .8f}, .05f, 0, Steel, 4);
        AddLamp(m, {.16f, .46f, .56f}, .06f);
        m.Rod({.18f, .42f, -.6f}, {.22f, .6f, -.76f}, .04f, .05f, Steel);
    });
    for (const float z : {.44f, -.44f}) AddWheels(rig, z, .43f, .29f, .26f, Enamel);
    AddAerial(m, {.3f, .45f, -.55f}, 1.1f);
    // Two corners lie on the aerial, which leans back by .12 of its height: its tip is at height
    // 1.55 and z = -.68.
    m.Sheet({{.3f, 1.55f, -.68f}, {-.1f, 1.42f, -.72f}, {.3f, 1.3f, -.65f}}, Side);
    bool first = true;
    // Each load is a model of its own, standing on y = 0, and is put on the deck at .48.
    // std::exchange returns the old value and stores false, so the first load starts active and
    // the other two don't. The order of this list also decides which load gets which number in its
    // name.
    for (const auto add : {AddFuelLoad, AddDynamiteLoad, AddBombLoad}) {
        Model load;
        add(load);
        rig.Loose(rig.Numbered("Load"), {0, .48f, -.06f}, load.Build()).active = std::exchange(first, false);
    }
}

} // namespace Olvex::Content
