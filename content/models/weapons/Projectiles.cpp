/*
 * Shapes the meshes of things that fly out of weapons or drop from them. One small function per
 * projectile fills a Model with turned bodies, tubes, slabs and fins along z. A table ties the
 * enum value to a name and to that function. MeshOf finds the row and passes both name and
 * function on to Model::Shared, so nothing is modelled until a mesh is asked for.
 */
#include "content/models/weapons/Projectiles.h"

#include "content/models/weapons/Gunsmith.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Liveries;

namespace {

constexpr Paint Ember = Paint(0xffd35a).glowing();

// Each fin is a flat sheet whose root lies on the axis, so span counts from the axis and not from
// the skin of the body. The outer edge starts .02 behind the root and ends at 40% of its length,
// which sweeps the front edge back. For the rocket, with from -.38 and to -.2, the outer edge runs
// from -.4 to -.308.
void AddFins(Model& m, int count, float from, float to, float span, Paint paint) {
    AroundBarrel(m, count, [&] {
        m.Sheet({{0, 0, from}, {0, span, from - .02f}, {0, span, Math::Lerp(from, to, .4f)}, {0, 0, to}}, paint);
    });
}

// Profile points are {radius, z}, from the rear to the nose. The band runs from z .155 to .185,
// inside the widest section (.14 to .2), and its radius of .089 just clears the body's .086; at
// the same radius or less it would not show.
void AddRocket(Model& m) {
    AddTurned(m, {}, {{.024f, -.4f}, {.03f, .02f}, {.086f, .14f}, {.086f, .2f}, {.014f, .4f}}, Olive, 8);
    AddTube(m, {0, 0, .155f}, .03f, .089f, Hazard, 8);
    AddFins(m, 4, -.38f, -.2f, .11f, Gunmetal);
}

void AddMissile(Model& m) {
    AddTurned(m, {}, {{.05f, -.48f}, {.07f, -.42f}, {.07f, .32f}}, Ivory, 8);
    AddTurned(m, {}, {{.07f, .32f}, {.055f, .43f}, {.015f, .5f}}, Gunmetal, 8);
    AddTube(m, {0, 0, .22f}, .05f, .073f, Hazard, 8);
    AddFins(m, 4, -.44f, -.2f, .19f, Slate);
    AddFins(m, 4, .04f, .18f, .13f, Slate);
}

void AddSmallRocket(Model& m) {
    AddTube(m, {0, 0, -.26f}, .4f, .045f, Steel);
    AddTurned(m, {}, {{.05f, .12f}, {.045f, .2f}, {0, .32f}}, Hazard);
    AddFins(m, 3, -.26f, -.1f, .12f, Gunmetal);
}

// The head starts at .33, a little before the body ends at .35, so that no gap opens between the
// two colours.
void AddArtilleryRocket(Model& m) {
    AddTurned(m, {}, {{.06f, -.7f}, {.085f, -.62f}, {.085f, .35f}}, Olive, 8);
    AddTurned(m, {}, {{.1f, .33f}, {.1f, .48f}, {0, .75f}}, Ivory, 8);
    AddFins(m, 4, -.68f, -.36f, .22f, Hazard);
}

void AddTankShell(Model& m) {
    AddTurned(m, {}, {{.075f, -.16f}, {.08f, .06f}, {0, .28f}}, Gunmetal, 8);
    AddTube(m, {0, 0, -.12f}, .05f, .085f, Brass, 8);
    // A glowing trail that widens from a point at z -.7 to the rear of the shell. Its end radius
    // of .07 stays within the shell's .075, so no rim sticks out.
    AddTurned(m, {}, {{0, -.7f}, {.07f, -.16f}}, Ember);
}

void AddLauncherGrenade(Model& m) {
    AddTube(m, {0, 0, -.08f}, .08f, .055f, Olive, 8);
    AddTurned(m, {}, {{.058f, 0}, {.05f, .05f}, {.02f, .085f}}, Brass, 8);
}

void AddMortarShell(Model& m) {
    AddTurned(m, {}, {{.03f, -.42f}, {.04f, -.2f}, {.13f, .04f}, {.13f, .18f}, {.04f, .38f}}, Olive(.85f), 8);
    AddTube(m, {0, 0, .08f}, .06f, .134f, Hazard, 8);
    AddTurned(m, {}, {{.04f, .38f}, {.015f, .46f}}, Steel);
    AddFins(m, 6, -.42f, -.22f, .13f, Gunmetal);
}

void AddClusterGrenade(Model& m) {
    AddTurned(m, {}, {{.04f, -.15f}, {.08f, -.11f}, {.08f, .11f}, {.04f, .15f}}, Gunmetal);
    // The five bomblets sit .095 from the axis with a radius of .04, so they reach in to .055 and
    // are partly sunk into the body of radius .08.
    AroundBarrel(m, 5, [&] { AddTurned(m, {0, .095f, 0}, {{.04f, -.08f}, {.04f, .06f}, {0, .11f}}, Hazard, 5); });
}

void AddBomblet(Model& m) {
    AddTurned(m, {}, {{.02f, -.08f}, {.055f, -.03f}, {.055f, .04f}, {0, .1f}}, Hazard);
    AddFins(m, 3, -.12f, -.04f, .06f, Gunmetal);
}

void AddExplosiveRound(Model& m) {
    AddTurned(m, {}, {{.035f, -.06f}, {.035f, .04f}, {0, .12f}}, Amber.glowing());
    AddTurned(m, {}, {{0, -.55f}, {.03f, -.06f}}, Ember, 4);
}

void AddArrow(Model& m) {
    AddTube(m, {}, .76f, .011f, Birch.furniture, 4);
    AddTurned(m, {}, {{.01f, .74f}, {.036f, .76f}, {0, .88f}}, Chrome, 4);
    // The rear corner of the fins is at z .02, so they stay in front of the arrow's origin at its
    // rear end.
    AddFins(m, 3, .04f, .2f, .05f, Lime);
}

void AddCasing(Model& m) { AddTurned(m, {}, {{.014f, -.035f}, {.014f, .015f}, {.008f, .035f}}, Brass, 5); }

void AddShotgunCasing(Model& m) {
    AddTube(m, {0, 0, -.02f}, .06f, .018f, 0xd9622b, 5);
    AddTube(m, {0, 0, -.04f}, .02f, .02f, Brass, 5);
}

void AddScrap(Model& m) {
    m.Slab({{-.2f, -.12f}, {-.08f, .16f}, {0, .06f}, {.22f, .12f}, {.12f, -.14f}}, .05f, Gunmetal(1.2f));
}

void AddMagazine(Model& m) { m.Slab(Patch({}, {.075f, .17f}, -.02f), .038f, Slate); }

// A new Projectile needs a row here, or MeshOf throws. Names must stay distinct, since they are
// what tells the shared meshes apart: "Rocket" becomes "Projectiles/Rocket".
constexpr struct {
    Projectile id;
    const char* name;
    void (*add)(Model&);
} Projectiles[] = {
    {Projectile::Rocket, "Rocket", AddRocket},
    {Projectile::Missile, "Missile", AddMissile},
    {Projectile::SmallRocket, "SmallRocket", AddSmallRocket},
    {Projectile::ArtilleryRocket, "ArtilleryRocket", AddArtilleryRocket},
    {Projectile::TankShell, "TankShell", AddTankShell},
    {Projectile::LauncherGrenade, "LauncherGrenade", AddLauncherGrenade},
    {Projectile::MortarShell, "MortarShell", AddMortarShell},
    {Projectile::ClusterGrenade, "ClusterGrenade", AddClusterGrenade},
    {Projectile::Bomblet, "Bomblet", AddBomblet},
    {Projectile::ExplosiveRound, "ExplosiveRound", AddExplosiveRound},
    {Projectile::Arrow, "Arrow", AddArrow},
    {Projectile::Casing, "Casing", AddCasing},
    {Projectile::ShotgunCasing, "ShotgunCasing", AddShotgunCasing},
    {Projectile::Scrap, "Scrap", AddScrap},
    {Projectile::Magazine, "Magazine", AddMagazine},
};

} // namespace

Ref<Mesh> MeshOf(Projectile id) {
    const auto& row = NeedRow(Projectiles, id, "projectile");
    return Model::Shared(std::string("Projectiles/") + row.name, row.add);
}

} // namespace Olvex::Content
