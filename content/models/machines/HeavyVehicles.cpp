// The tank and the two rocket trucks.
#include "content/models/machines/Fittings.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Palette;

namespace {

// ---- The tank ----

constexpr Paint Armour = 0x78845a;

void AddTankHull(Model& m) {
    m.Slab({{-2.5f, .6f}, {-2.55f, 1.3f}, {-2.2f, 1.48f}, {1.3f, 1.48f}, {2.7f, .98f}, {2.2f, .42f}, {-2.1f, .42f}},
           2.1f, Armour, .08f);
    // Lies on the sloping front plate, so that its parts can be placed as if on a flat one. The
    // plate falls from y 1.48 to .98 between z 1.3 and 2.7: atan(.5 / 1.4) is 19.6 degrees, and
    // its middle is at z 2, y 1.23. If the hull's outline changes, this must too.
    m.At({0, 1.24f, 2}, {19.6f, 0, 0}, [&] {
        m.Block({0, 0, .05f}, {.5f, .03f, 1.3f}, Side);
        m.Mirror([&] {
            for (const float z : {.05f, .42f}) m.Block({.6f, .03f, z}, {.56f, .09f, .32f}, Armour(.86f));
        });
    });
    m.Block({0, 1.5f, 1.15f}, {.6f, .14f, .3f}, Armour(.8f), .03f);
    // A grille faces along z, so -90 degrees about x turns it upwards. It lies at 1.49, just above
    // the deck at 1.48.
    m.At({0, 1.49f, -1.85f}, {-90, 0, 0}, [&] { AddGrille(m, {}, {1.4f, .55f}, 6, Armour(.8f)); });
    m.Mirror([&] {
        m.Slab({{-2.65f, .95f}, {-2.5f, 1.28f}, {2.1f, 1.28f}, {2.78f, .92f}, {2.72f, .84f}, {2.2f, 1.06f}}, .74f,
               Armour, .03f, 1.3f);
        // Four skirt plates with their middles at z -1.7, -.6, .5 and 1.6. They are 1.04 long at a
        // spacing of 1.1, which leaves gaps of .06. The foremost, i == 3, has the accent colour.
        for (int i = 0; i < 4; ++i)
            m.Block({1.68f, 1.01f, i * 1.1f - 1.7f}, {.08f, .48f, 1.04f}, i == 3 ? Side : Armour(.92f));
        m.Block({1.3f, 1.42f, -1.6f}, {.5f, .3f, 1}, Armour(.8f), .04f);
        AddLamp(m, {1.3f, 1.4f, 2.08f}, .11f);
        AddAxle(m, {.52f, 1.3f, -2.76f}, .85f, .28f, Canvas(.8f));
    });
}

// Must be called within the "Turret" part: heights count from the turret's foot, and the gun made
// here becomes a part inside it, so it turns along.
void AddTankTurret(Rig& rig) {
    Model& m = rig.model;
    // Stack rows read as y, width, depth and the z of the middle. Each of the three layers starts
    // with the last row of the one below, so the coloured band lies flush; edit such rows in
    // pairs.
    m.Stack({{0, 1.7f, 1.9f}, {.22f, 2.3f, 2.7f, -.1f}, {.46f, 2.17f, 2.53f, -.145f}}, Armour, .26f);
    m.Stack({{.46f, 2.17f, 2.53f, -.145f}, {.67f, 1.99f, 2.28f, -.2f}}, Side, .26f);
    m.Stack({{.67f, 1.99f, 2.28f, -.2f}, {.86f, 1.7f, 1.95f, -.27f}}, Armour, .26f);
    m.At({.42f, .85f, -.4f}, {}, [&] { m.Lathe({{.38f, 0}, {.36f, .16f}, {.2f, .24f}}, Armour(.85f)); });
    m.Block({.42f, 1.2f, -.1f}, {.12f, .15f, .5f}, Gunmetal);
    AddTube(m, {.42f, 1.21f, .15f}, .6f, .035f, Gunmetal, 4);
    m.Block({-.45f, .97f, .2f}, {.36f, .24f, .3f}, Gunmetal, .04f);
    m.Block({-.45f, .98f, .35f}, {.24f, .11f, .02f}, Sensor);
    m.Block({0, .45f, -1.55f}, {1.3f, .42f, .45f}, Canvas, .09f);
    AddAerial(m, {-.6f, .8f, -1}, 1.6f);
    m.Mirror([&] {
        for (const float z : {.5f, .33f, .16f}) m.Rod({1.02f, .4f, z}, {1.25f, .68f, z + .2f}, .06f, .06f, Gunmetal, 5);
    });
    rig.Part(Role::Gun, "Gun", {0, .46f, 1.05f}, {-4, 0, 0}, [&] {
        m.Block({0, 0, .15f}, {.7f, .54f, .6f}, Armour(.8f), .1f);
        AddTurned(m, {0, 0, .35f}, {{.17f, 0}, {.14f, .9f}, {.18f, .95f}, {.18f, 1.4f}, {.12f, 1.46f}, {.11f, 2.3f}},
                  Armour(.9f), 8);
        m.Block({0, 0, 2.82f}, {.42f, .32f, .42f}, Gunmetal, .06f);
        AddMark(m, Patch({2.82f, 0}, {.2f, .14f}), .42f, Hollow);
        AddDisc(m, {0, 0, 3.03f}, .1f, Hollow, 8);
        // The front face of the muzzle brake, 2.82 + .42 / 2 = 3.03.
        rig.Muzzle({0, 0, 3.03f});
    });
}

// ---- The rocket truck ----

constexpr Paint Drab = 0x5f7a4e;

void AddTruckCab(Model& m) {
    m.Block({0, 1.3f, .75f}, {1.9f, .85f, 1.3f}, Drab, .07f);
    m.Stack({{1.7f, 1.8f, 1.2f, .75f}, {2.2f, 1.64f, .98f, .68f}}, Glass, .05f);
    m.Stack({{2.18f, 1.8f, 1.22f, .72f}, {2.32f, 1.56f, .94f, .66f}}, Side, .12f);
    // Runs along the front of the glass, which is at z .75 + 1.2 / 2 = 1.35 below and at .68 + .98
    // / 2 = 1.17 above.
    m.Rod({0, 1.7f, 1.35f}, {0, 2.2f, 1.17f}, .04f, .04f, Drab, 4);
    m.Hull({{1.4f, 1.3f, .85f, 1.27f}, {2.6f, 1.1f, .74f, 1.2f}}, Drab, .2f);
    // The bonnet's top falls from 1.695 to 1.57 over a length of 1.2, which is 6 degrees. The
    // stripe takes that slope and lies on its middle.
    m.At({0, 1.635f, 2}, {6, 0, 0}, [&] { m.Block({}, {.44f, .03f, 1.2f}, Side); });
    AddGrille(m, {0, 1.18f, 2.6f}, {.8f, .52f}, 6, Drab(1.15f));
    m.Block({0, .7f, 2.72f}, {2, .2f, .16f}, Gunmetal, .03f);
    m.Mirror([&] {
        m.Rod({.87f, 1.7f, 1.32f}, {.79f, 2.2f, 1.15f}, .06f, .06f, Drab, 4);
        m.Slab({{.12f, 1.7f}, {.16f, 2.2f}, {.45f, 2.2f}, {.48f, 1.7f}}, .14f, Drab, 0, .83f);
        m.Block({.95f, 1.36f, .8f}, {.02f, .36f, .8f}, Side);
        m.Block({.92f, .68f, .75f}, {.3f, .06f, 1.1f}, Gunmetal);
        // Shares its centre with the front wheel in RigRocketTruck, at z 1.98 and height .52. The
        // tyre's radius is .52, so .58 leaves .06 around it.
        AddFender(m, {.82f, .52f, 1.98f}, .58f, .5f, Drab(.85f));
        AddLamp(m, {.78f, 1.33f, 2.42f}, .13f);
    });
}

void AddRocketRack(Rig& rig) {
    Model& m = rig.model;
    for (const float z : {.1f, 1.0f, 1.9f}) m.Block({0, 0, z}, {1.9f, .14f, .16f}, z > 1 ? Side : Drab(.8f));
    for (const float x : {-.72f, -.24f, .24f, .72f}) {
        m.Block({x, .1f, .9f}, {.07f, .12f, 2.6f}, Steel(.75f));
        AddTube(m, {x, .29f, -.2f}, 2.3f, .13f, Enamel);
        AddTurned(m, {x, .29f, 2.1f}, {{.17f, 0}, {.17f, .3f}, {0, .8f}}, Hazard);
        m.Sheet({{x, .35f, .2f}, {x, .56f, -.1f}, {x, .56f, -.28f}, {x, .35f, -.2f}}, Gunmetal);
        // The level fins reach .22 to each side. With rockets .48 apart, neighbours stay .04 clear
        // of each other.
        m.Sheet({{x, .27f, .2f}, {x + .22f, .27f, -.24f}, {x - .22f, .27f, -.24f}}, Gunmetal);
        // The tip of this rocket: the nose starts at 2.1 and is .8 long. The loop adds one muzzle
        // per rocket, from x -.72 to .72.
        rig.Muzzle({x, .27f, 2.9f});
    }
}

// ---- The missile carrier ----

constexpr Paint Basalt = 0x565c60;

void AddCarrierCab(Model& m) {
    m.Slab({{1.5f, .9f}, {1.5f, 2.1f}, {2.7f, 2.1f}, {3.15f, 1.5f}, {3.1f, .75f}, {2.75f, .75f}, {2.6f, 1.15f}}, 2.3f,
           Basalt, .08f);
    AddMark(m, {{2.05f, 1.62f}, {2.05f, 1.96f}, {2.62f, 1.96f}, {2.86f, 1.62f}}, 2.3f, Glass);
    AddMark(m, Patch({2.25f, 1.4f}, {1.3f, .24f}), 2.3f, Side);
    // The windscreen's edge runs from z 2.7, y 2.1 to z 3.15, y 1.5, so it leans back by atan(.45
    // / .6), about 37 degrees. The panes begin at x .52 - .44 = .08, which leaves a post of .16
    // between them.
    m.At({0, 1.8f, 2.93f}, {-37, 0, 0}, [&] { m.Mirror([&] { m.Block({.52f, 0, 0}, {.88f, .46f, .03f}, Glass); }); });
    m.Block({0, 1.33f, 3.14f}, {2.1f, .24f, .04f}, Side);
    AddGrille(m, {0, 1.05f, 3.12f}, {1.1f, .22f}, 5, Brass);
    m.Block({0, .72f, 3.14f}, {2.36f, .26f, .2f}, Gunmetal);
    AddWarningStripes(m, {0, .72f, 3.24f}, {2.2f, .2f});
    m.Mirror([&] {
        m.Block({.85f, 1.05f, 3.12f}, {.34f, .16f, .05f}, Headlight);
        m.Rod({.92f, 2.1f, 2.4f}, {.92f, 2.24f, 2.4f}, .09f, .07f, Blinker);
    });
}

// Built in a model of its own, because the rig takes the rocket as a separate mesh. Each section
// starts with the radius and z at which the previous one ended.
Ref<Mesh> MakeBigRocket() {
    Model m;
    AddTurned(m, {}, {{.42f, -.75f}, {.28f, -.5f}}, Gunmetal, 10);
    AddTurned(m, {}, {{.38f, -.5f}, {.5f, -.1f}, {.5f, 2.7f}}, Enamel, 10);
    AddTurned(m, {}, {{.5f, 2.7f}, {.6f, 2.95f}, {.6f, 3.5f}, {.42f, 4.15f}, {.08f, 4.7f}}, Side, 10);
    AddTurned(m, {}, {{.08f, 4.7f}, {0, 5}}, Brass, 10);
    for (const float z : {.9f, 2.35f}) AddTube(m, {0, 0, z}, .2f, .512f, z < 1 ? Rubber : Hazard, 10);
    AddMark(m, {{3.08f, .17f}, {3.48f, .08f}, {3.3f, -.04f}, {3.12f, 0}}, 1.19f, Enamel);
    // The roll sets the four fins diagonally. On the carrier the rocket's axis is at y .72, and a
    // fin pointing straight down would reach .72 - 1.05 = -.33, through the beam whose top is at
    // .16.
    m.At({}, {0, 0, 45}, [&] {
        AroundBarrel(m, 4, [&] { m.Slab({{-.4f, .35f}, {-.65f, 1.05f}, {-.15f, 1.05f}, {.7f, .45f}}, .07f, Side); });
    });
    return m.Build();
}

} // namespace

void RigTank(Rig& rig) {
    AddTankHull(rig.model);
    AddTracks(rig, {{-2.6f, .7f}, {-2.35f, 1.02f}, {2.3f, 1.02f}, {2.65f, .66f}, {1.95f, .015f}, {-1.95f, .015f}},
              1.28f, .62f);
    // The wheels' lowest point is .43 - .37 = .06, just above the lower run of the track at .015.
    // Their spacing of .8 leaves .06 between them.
    for (const float z : {1.6f, .8f, 0.0f, -.8f, -1.6f}) AddRoadWheels(rig, {1.6f, .43f, z}, .37f, Armour);
    rig.Part(Role::Turret, "Turret", {0, 1.46f, -.15f}, [&] { AddTankTurret(rig); });
}

void RigRocketTruck(Rig& rig) {
    Model& m = rig.model;
    AddTruckCab(m);
    m.Block({0, .75f, -.05f}, {1.1f, .3f, 5.3f}, Rubber);
    m.Block({0, 1.2f, -1.35f}, {2.05f, .16f, 2.75f}, Drab, .03f);
    // Stripes face along z, so half a turn shows them to the rear, just behind the bed's end at
    // -2.725.
    m.At({0, 1.05f, -2.73f}, {0, 180, 0}, [&] { AddWarningStripes(m, {}, {1.9f, .2f}); });
    m.Mirror([&] {
        m.Block({.85f, 1.46f, -.45f}, {.34f, .38f, .8f}, Canvas, .04f);
        m.Block({1.03f, 1.2f, -1.6f}, {.02f, .13f, 2}, Side);
    });
    for (const float z : {1.98f, -.85f, -1.98f}) AddWheels(rig, z, .84f, .52f, .38f, Drab);
    rig.Part(Role::Turret, "Turret", {0, 1.28f, -1.75f}, [&] {
        m.Lathe({{.62f, 0}, {.55f, .16f}}, Gunmetal);
        m.Mirror([&] { m.Slab({{-.5f, .1f}, {-.48f, .72f}, {-.25f, .72f}, {.4f, .1f}}, .12f, Drab, 0, .42f); });
        // The pivot is at the top of the two brackets. The tilt of -22 degrees raises the rack
        // over the cab: a level one would reach z -1.75 - .38 + 2.9 = .77 at the height of the
        // roof and stick into it.
        rig.Part(Role::Gun, "Gun", {0, .72f, -.38f}, {-22, 0, 0}, [&] { AddRocketRack(rig); });
    });
}

void RigMissileCarrier(Rig& rig) {
    Model& m = rig.model;
    AddCarrierCab(m);
    m.Block({0, .8f, 0}, {1.3f, .4f, 5.8f}, Rubber);
    m.Block({0, 1.3f, -.75f}, {2.3f, .3f, 4.5f}, Basalt, .05f);
    m.Mirror([&] {
        m.Block({1.15f, 1.3f, -.75f}, {.02f, .1f, 4.2f}, Brass);
        m.Block({.9f, 1.66f, .8f}, {.46f, .44f, 1.1f}, Basalt(1.2f), .04f);
        m.Rod({1.05f, 1.3f, -2.9f}, {1.2f, .4f, -3.05f}, .1f, .07f, Hazard, 4);
    });
    for (const float z : {2.05f, .85f, -1.0f, -2.2f}) AddWheels(rig, z, .95f, .55f, .42f, Brass(.9f));
    rig.Part(Role::Turret, "Turret", {0, 1.45f, -1.8f}, [&] {
        m.Lathe({{.85f, 0}, {.75f, .18f}}, Gunmetal);
        m.Slab({{-.6f, .1f}, {-.5f, .5f}, {-.1f, .5f}, {.7f, .1f}}, .8f, Basalt(1.2f));
        rig.Part(Role::Gun, "Gun", {0, .45f, -.3f}, {-17, 0, 0}, [&] {
            m.Block({0, .05f, 1.4f}, {.5f, .22f, 3.7f}, Basalt);
            // Cradles for the rocket. Its underside is at .72 - .5 = .22 and they reach up to .37,
            // so it sits in them.
            for (const float z : {1.0f, 2.4f}) m.Block({0, .24f, z}, {.9f, .26f, .2f}, Hazard);
            rig.Loose("Rocket", {0, .72f, 0}, MakeBigRocket());
            rig.Muzzle({0, .72f, 3.2f});
        });
    });
}

} // namespace Olvex::Content
