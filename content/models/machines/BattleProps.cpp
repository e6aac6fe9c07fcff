/*
 * Models the props of battles out of blocks, lathed shapes, plates and rods. A function for each
 * prop fills a Rig: fixed shapes go into rig.model, while a piece that has to move, such as a lid
 * or a falling plate, becomes a named part with its own pivot. The table Rows ties an id to its
 * name and to that function. Add and BoundsOf find the row and hand its function to Rig::Shared,
 * the first to make an object under the parent, the second to read the bounds.
 */
#include "content/models/machines/BattleProps.h"

#include "content/models/Rows.h"
#include "content/models/machines/Fittings.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Palette;

namespace {

constexpr float CrateSize = .9f;
constexpr Paint Mending = 0x35b86a, Pine = 0xd9a766, Signal = 0xf07a22;

// Repeats the parts in quarter turns about the y axis, so they are modelled just once, for the
// wall along z. Something placed at one corner thereby reaches the other three as well.
void OnEachWall(Model& m, const Model::Parts& parts) {
    for (const float heading : {0.0f, 90.0f, 180.0f, 270.0f}) m.At({}, {0, heading, 0}, parts);
}

// A plate that faces along z. The points of its outline are x and y.
void AddPlate(Model& m, const Vector3& center, const std::vector<Vector2>& outline, float thickness, Paint paint) {
    // Slab takes its outline in z and y and its thickness along x. The quarter turn brings the
    // outline's first coordinate onto x and the thickness onto z.
    m.At(center, {0, 90, 0}, [&] { m.Slab(outline, thickness, paint); });
}

// Goes round ten points in steps of 36 degrees, starting at the top because the sine goes to x.
// Even points lie at the full radius, odd ones at .45 of it: a radius of .26 gives inner corners
// at .117.
void AddStar(Model& m, const Vector3& center, float radius, Paint paint) {
    std::vector<Vector2> outline;
    for (int i = 0; i < 10; ++i) {
        const float angle = i * Math::Pi / 5;
        outline.push_back(Vector2(std::sin(angle), std::cos(angle)) * (i % 2 ? radius * .45f : radius));
    }
    AddPlate(m, center, outline, .03f, paint);
}

// Lays ever smaller discs on each other, each .002 further forward so that they don't flicker in
// one plane. A radius of .5 with 5 rings gives discs of .5, .4, .3, .2 and .1, the last one in
// Hazard. Without the cast to float the division would give 0 and the discs would be equally
// large.
void AddRings(Model& m, const Vector3& center, float radius, int count) {
    for (int i = 0; i < count; ++i) {
        const Paint paint = i == count - 1 ? Hazard : i % 2 ? Signal : Enamel;
        AddDisc(m, center + Vector3(0, 0, i * .002f), radius * (1 - static_cast<float>(i) / count), paint, 14);
    }
}

void RigCrate(Rig& rig) {
    constexpr float Half = CrateSize / 2;
    Model& m = rig.model;
    m.Block({0, Half, 0}, Vector3::One * (CrateSize - .08f), Side);
    for (const float y : {.07f, CrateSize - .07f}) m.Block({0, y, 0}, {CrateSize, .14f, CrateSize}, Pine, .025f);
    OnEachWall(m, [&] {
        m.Block({Half - .07f, Half, Half - .07f}, {.13f, CrateSize - .2f, .13f}, Pine(.88f));
        for (const float y : {.08f, CrateSize - .08f})
            m.Block({Half - .07f, y, Half - .07f}, {.18f, .18f, .18f}, Steel, .02f);
        // The core's face is at .41 and the boards end at .45. The star reaches from .4 to .43, so
        // it shows but doesn't stick out of the crate.
        AddStar(m, {0, Half - .02f, Half - .035f}, .26f, Paint(0xffe680).glowing());
    });
}

void AddCrateDrone(Rig& rig, Paint shell, std::initializer_list<float> arms, float fanRadius) {
    Model& m = rig.model;
    m.Lathe({{.16f, -.24f}, {.36f, -.1f}, {.38f, .06f}}, shell);
    m.Lathe({{.38f, .06f}, {.28f, .2f}, {.1f, .25f}}, Side);
    m.Lathe({{.06f, .24f}, {.045f, .34f}}, Blinker, 6);
    AddTube(m, {0, -.03f, .3f}, .1f, .09f, Gunmetal, 8);
    AddDisc(m, {0, -.03f, .4f}, .065f, Sensor, 8);
    // Flipped before it is used in the loop, so the first fan gets -1 and the next one turns
    // against it. With three arms the first and the last turn the same way.
    float way = 1;
    for (const float heading : arms) {
        const Vector3 out = Quaternion::Euler(0, heading, 0) * Vector3::Forward;
        m.Rod(out * .25f, out * .85f + Vector3(0, .02f, 0), .06f, .04f, shell(.8f), 4);
        AddFan(rig, out * .85f + Vector3(0, .12f, 0), fanRadius, Side, way = -way);
    }
    OnEachWall(m, [&] { m.Rod({0, -.2f, 0}, {.38f, -.72f, .38f}, .016f, .016f, Rubber, 3); });
    // The crate stands on its origin, so the slot lies a whole crate below the ropes: at -1.6,
    // which puts the crate's top at -.7, just above the rope ends.
    rig.Point("Slot", {0, -.7f - CrateSize, 0});
}

void RigOwnCrateDrone(Rig& rig) { AddCrateDrone(rig, Enamel, {45, 135, 225, 315}, .33f); }
void RigFoeCrateDrone(Rig& rig) { AddCrateDrone(rig, Gunmetal(1.4f), {60, 180, 300}, .42f); }

// The canopy is a ring of twelve gores of 30 degrees. Profile holds the radius and height of its
// rings from the hem up; the last one leaves a hole of radius .15. Each gore is split into two
// halves, from a seam to the middle line.
void RigParachute(Rig& rig) {
    constexpr int Gores = 12;
    constexpr Vector2 Profile[] = {{1.7f, 2.6f}, {1.75f, 3}, {1.4f, 3.55f}, {.8f, 3.9f}, {.15f, 4.02f}};
    Model& m = rig.model;
    // Each panel of the parachute bulges between its two seams.
    const auto at = [&](size_t ring, float gore, bool seam) {
        // Points on the middle line lie 5% further out and a little higher than those on the
        // seams. At the hem they rise by .16 instead of .05, so the edge arches: from radius 1.7
        // at height 2.6 to 1.785 at 2.76.
        const Vector3 point(0,
                            Profile[ring].y + (seam        ? 0
                                               : ring == 0 ? .16f
                                                           : .05f),
                            Profile[ring].x * (seam ? 1 : 1.05f));
        return Quaternion::Euler(0, 360 * gore / Gores, 0) * point;
    };
    for (int gore = 0; gore < Gores; ++gore) {
        for (size_t ring = 1; ring < std::size(Profile); ++ring) {
            for (const int seam : {gore, gore + 1}) {
                m.Sheet({at(ring - 1, seam, true), at(ring, seam, true), at(ring, gore + .5f, false),
                         at(ring - 1, gore + .5f, false)},
                        gore % 2 ? Side : Enamel);
            }
        }
        const Vector3 hem = at(0, gore, true);
        // One line per seam, led to the left or right strap by the sign of x. For the first gore x
        // is 0, so what Math::Sign gives for 0 decides where its line ends.
        m.Rod({Math::Sign(hem.x) * .2f, .45f, 0}, hem, .009f, .009f, Enamel(.8f), 3);
    }
    m.Mirror([&] { m.Rod({.12f, 0, 0}, {.2f, .47f, 0}, .025f, .02f, Leather, 4); });
}

// A case with a lid and a handle.
void AddCase(Model& m, const Vector3& size, Paint paint) {
    m.Block({0, size.y / 2, 0}, size, paint, .05f);
    m.Mirror([&] {
        m.Block({size.x * .39f, size.y / 2, 0}, {.1f, size.y + .03f, size.z + .03f}, Side, .03f);
        m.Block({.14f, size.y + .05f, 0}, {.05f, .1f, .06f}, Gunmetal);
    });
    m.Block({0, size.y + .11f, 0}, {.36f, .05f, .08f}, Rubber);
}

void RigMedicalKit(Rig& rig) {
    Model& m = rig.model;
    AddCase(m, {.8f, .58f, .4f}, Enamel);
    // Both bars go through the case and show at the front and back. Their depths differ, .42 and
    // .424, so that their faces don't flicker where they cross.
    m.Block({0, .29f, 0}, {.38f, .13f, .42f}, Mending.glowing());
    m.Block({0, .29f, 0}, {.13f, .38f, .424f}, Mending.glowing());
}

void RigAmmoBox(Rig& rig) {
    Model& m = rig.model;
    AddCase(m, {.86f, .5f, .46f}, Olive);
    for (const float x : {-.14f, 0.0f, .14f}) {
        AddPlate(m, {x, .1f, 0}, {{-.045f, 0}, {-.045f, .2f}, {0, .31f}, {.045f, .2f}, {.045f, 0}}, .48f,
                 Hazard.glowing());
    }
}

// A scarecrow in uniform.
void RigDecoy(Rig& rig) {
    constexpr Paint Sack = 0xd8bd88, Straw = 0xecc85a;
    Model& m = rig.model;
    for (const float heading : {45.0f, 135.0f})
        m.At({0, .05f, 0}, {0, heading, 0}, [&] { m.Block({}, {.14f, .1f, .9f}, Wood); });
    m.Block({0, .5f, 0}, {.1f, .9f, .1f}, Pine);
    m.Stack({{.72f, .34f, .24f}, {.85f, .46f, .32f}, {1.28f, .52f, .34f}, {1.42f, .3f, .22f}}, Olive);
    m.Stack({{.86f, .48f, .34f}, {.93f, .49f, .345f}}, Leather);
    AddRings(m, {0, 1.13f, .175f}, .15f, 3);
    m.Block({0, 1.56f, 0}, {.27f, .3f, .27f}, Sack, .06f);
    m.At({0, 1.64f, 0}, {-8, 0, 9},
         [&] { m.Lathe({{.2f, 0}, {.185f, .03f}, {.18f, .1f}, {.13f, .18f}, {.05f, .21f}}, Side, 10); });
    m.Block({0, 1.49f, .136f}, {.12f, .018f, .01f}, Leather);
    m.Mirror([&] {
        m.Block({.06f, 1.58f, .136f}, {.04f, .04f, .01f}, Hollow);
        m.Block({.3f, 1.32f, 0}, {.2f, .18f, .22f}, Side, .05f);
        m.Rod({.3f, 1.28f, 0}, {.34f, 1.08f, .26f}, .08f, .07f, Olive);
        // The straw starts where the sleeve ends and widens towards the hand, which reaches the
        // wooden plate at z = .36.
        m.Rod({.34f, 1.08f, .26f}, {.36f, 1, .38f}, .04f, .09f, Straw, 5);
        m.Rod({.09f, .76f, 0}, {.15f, .55f, 0}, .1f, .03f, Straw, 5);
    });
    // clang-format off
    AddPlate(m, {0, 1, .36f}, {{-.55f, -.1f}, {-.55f, .05f}, {.6f, .05f}, {.6f, .01f}, {.16f, -.01f}, {.14f, -.15f},
                {.05f, -.15f}, {.02f, -.02f}, {-.3f, -.03f}}, .04f, Pine);
    // clang-format on
}

void RigLootBox(Rig& rig) {
    constexpr Paint Chest = 0x2f7f78, Gleam = Paint(0xffe680).glowing();
    Model& m = rig.model;
    m.Block({0, .3f, 0}, {1.1f, .56f, .76f}, Chest, .04f);
    m.Block({0, .58f, 0}, {1.16f, .07f, .82f}, Gunmetal, .02f);
    m.Block({0, .62f, 0}, {1.08f, .03f, .74f}, Gleam);
    // Two rows of four heaps: i % 4 is the column and i / 4, a whole division, the row. For i = 5
    // this gives x = -.12 and z = .14.
    for (int i = 0; i < 8; ++i) {
        m.Lump({(i % 4 - 1.5f) * .24f, .66f, (i / 4 - .5f) * .28f}, {.3f, .24f, .3f},
               Hazard(1 - i % 3 * .09f).glowing(), i);
    }
    m.Block({0, .06f, 0}, {1.16f, .12f, .82f}, Gunmetal, .03f);
    m.Mirror([&] {
        m.Block({.38f, .3f, 0}, {.13f, .6f, .84f}, Brass, .02f);
        m.Block({.58f, .38f, 0}, {.07f, .06f, .34f}, Steel, .015f);
    });
    AddTube(m, {0, .34f, .37f}, .04f, .21f, Gunmetal, 8);
    AddStar(m, {0, .33f, .42f}, .18f, Gleam);
    // The part's origin is the hinge at the back, and its outlines run forwards from there.
    // Turning it about x therefore opens the lid; shut, it reaches from z = -.4 to .4.
    rig.Part(Role::Plain, "Lid", {0, .63f, -.4f}, [&] {
        m.Slab({{0, 0}, {0, .12f}, {.16f, .27f}, {.64f, .27f}, {.8f, .12f}, {.8f, 0}}, 1.14f, Chest(1.15f), .03f);
        m.Mirror([&] {
            m.Slab({{-.02f, .01f}, {-.02f, .135f}, {.15f, .295f}, {.65f, .295f}, {.825f, .135f}, {.825f, .01f}}, .13f,
                   Brass, .015f, .38f);
        });
        m.Block({0, 0, .82f}, {.16f, .16f, .05f}, Brass, .015f);
    });
}

// The plate's shapes are called within the part, so they count from its pivot on top of the foot,
// at .2, and fall together with the post. They get no model as an argument and must draw into
// rig.model themselves.
void AddTargetStand(Rig& rig, const Model::Parts& plate) {
    Model& m = rig.model;
    m.Block({0, .1f, 0}, {.7f, .2f, .3f}, Gunmetal, .03f);
    AddWarningStripes(m, {0, .1f, .15f}, {.6f, .11f});
    m.Mirror([&] { m.Block({.3f, .03f, 0}, {.1f, .06f, .8f}, Steel(.7f)); });
    rig.Part(Role::Plain, "Plate", {0, .2f, 0}, [&] {
        m.Block({0, .45f, -.05f}, {.1f, .9f, .06f}, Wood);
        plate();
    });
}

void RigRoundTarget(Rig& rig) {
    AddTargetStand(rig, [&] {
        AddTube(rig.model, {0, 1.1f, -.03f}, .08f, .54f, Gunmetal, 14);
        AddRings(rig.model, {0, 1.1f, .05f}, .5f, 5);
    });
}

void RigFigureTarget(Rig& rig) {
    AddTargetStand(rig, [&] {
        // clang-format off
        AddPlate(rig.model, {0, .45f, 0}, {{-.26f, 0}, {-.36f, .68f}, {-.28f, .8f}, {-.1f, .85f}, {-.16f, .98f},
                    {-.16f, 1.12f}, {-.08f, 1.2f}, {.08f, 1.2f}, {.16f, 1.12f}, {.16f, .98f}, {.1f, .85f}, {.28f, .8f},
                    {.36f, .68f}, {.26f, 0}}, .05f, Olive);
        // clang-format on
        AddRings(rig.model, {0, .92f, .025f}, .24f, 4);
        AddRings(rig.model, {0, 1.5f, .025f}, .09f, 2);
    });
}

void RigFuelBarrel(Rig& rig) {
    Model& m = rig.model;
    m.Lathe({{.33f, 0}, {.33f, .98f}, {.3f, .98f}, {.3f, .95f}}, Signal, 12);
    for (const float y : {0.0f, .24f, .72f}) m.Lathe({{.345f, y}, {.345f, y + .05f}}, Gunmetal, 12);
    m.Rod({.15f, .94f, 0}, {.15f, 1, 0}, .05f, .05f, Steel);
    OnEachWall(m, [&] {
        AddPlate(m, {0, .5f, .32f}, {{0, -.18f}, {-.16f, 0}, {0, .18f}, {.16f, 0}}, .02f, Hazard);
        // Lies .005 before the diamond, which would otherwise hide it.
        AddPlate(m, {0, .5f, .325f},
                 {{0, -.09f}, {-.06f, -.04f}, {-.045f, .04f}, {-.02f, .01f}, {.01f, .11f}, {.06f, -.03f}}, .02f,
                 Hollow);
    });
}

// Add, BoundsOf, NameOf and Ids know a prop through its row here, so a new value of BattleProp
// needs one.
constexpr struct Row {
    BattleProp id;
    const char* name;
    void (*rig)(Rig&);
} Rows[] = {
    {BattleProp::Crate, "Crate", RigCrate},
    {BattleProp::OwnCrateDrone, "OwnCrateDrone", RigOwnCrateDrone},
    {BattleProp::FoeCrateDrone, "FoeCrateDrone", RigFoeCrateDrone},
    {BattleProp::Parachute, "Parachute", RigParachute},
    {BattleProp::MedicalKit, "MedicalKit", RigMedicalKit},
    {BattleProp::AmmoBox, "AmmoBox", RigAmmoBox},
    {BattleProp::Decoy, "Decoy", RigDecoy},
    {BattleProp::LootBox, "LootBox", RigLootBox},
    {BattleProp::RoundTarget, "RoundTarget", RigRoundTarget},
    {BattleProp::FigureTarget, "FigureTarget", RigFigureTarget},
    {BattleProp::FuelBarrel, "FuelBarrel", RigFuelBarrel},
};

const Row& RowOf(BattleProp id) { return NeedRow(Rows, id, "battle prop"); }

} // namespace

Object& BattleProps::Add(Object& parent, BattleProp id) { return Rig::Shared(RowOf(id).rig).Make(parent); }
Box BattleProps::BoundsOf(BattleProp id) { return Rig::Shared(RowOf(id).rig).bounds; }
std::vector<BattleProp> BattleProps::Ids() { return IdsOf(Rows); }
std::string_view BattleProps::NameOf(BattleProp id) { return RowOf(id).name; }

} // namespace Olvex::Content
