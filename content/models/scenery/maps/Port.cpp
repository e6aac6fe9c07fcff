// The map Port: a quay on a clear morning, with containers, sheds, cranes and a ship, and water on three sides.
#include "content/models/Metalwork.h"
#include "content/models/Palette.h"
#include "content/models/scenery/Map.h"
#include "content/models/scenery/shapes/Hulks.h"
#include "content/models/scenery/shapes/Masonry.h"
#include "content/models/scenery/shapes/Patterns.h"
#include "content/models/scenery/shapes/Plants.h"
#include "content/models/scenery/shapes/Supplies.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using namespace Palette;

constexpr Paint Quay = 0xcfc8b8, Water = 0x2fc4bc, White = 0xf4f1e8, Sandstone = 0xe8cf9c, Slate = 0x5d7078;
constexpr Paint Green = 0x3f9c62, Orange = 0xf08c28, Mint = 0x7fc4ae, Pine = 0x27584e, Pane = 0x33565c;

// The ships, tugs, lighthouse, reflections and the plain of the horizon all use this height. The
// quay itself is at 0.
constexpr float WaterLevel = -0.8f;
// The ground and the quay's walls are both cut from these corners. The bollards in PortMap are
// placed by hand 0.8 inside the edges, at z = 39.2 and -35.2 and at x = 24.2, so they don't follow
// a change here.
constexpr Vector2 QuayMin{-70, -36}, QuayMax{25, 40};

// ---- On the quay ----

constexpr Vector3 ShedSize{9.6f, 5.4f, 13};

void AddShed(Model& m, Paint sheets, Paint doors) {
    // The ridge ends up at 5.4 + 2.2 = 7.6, the height written out below for the vents. A change
    // of the rise has to be made there too.
    constexpr float rise = 2.2f;
    AddBox(m, {}, ShedSize, sheets);
    AddBox(m, {}, {ShedSize.x + 0.12f, 1.1f, ShedSize.z + 0.12f}, Quay(0.92f));
    AddGable(m, ShedSize, rise, sheets);
    AddRoof(m, ShedSize, rise, 0.26f, Slate);
    for (const float z : Spread(3, ShedSize.z))
        m.At({0, 7.6f, z}, {}, [&] { m.Lathe({{0.3f, 0}, {0.3f, 0.7f}, {0.55f, 0.7f}, {0, 1.1f}}, Steel(1.3f), 6); });
    OnWalls(m, ShedSize, [&](const Wall& wall) {
        // The ribs are centred at 3.2 and 4.2 high, so they run from 1.1, the top of the plinth,
        // to 5.3, just under the eaves.
        AddRibs(m, {0, 3.2f}, {wall.length, 4.2f}, wall.bays(0.5f), sheets(0.8f));
        AddBox(m, {wall.length / 2, 0, 0}, {0.3f, ShedSize.y, 0.3f}, White);
        // The odd sides are the long ones. They get a row of windows and are done, and the return
        // leaves only the function for this wall. The even sides, under the gables, go on to the
        // doors.
        if (wall.side % 2) {
            for (const float x : Spread(4, wall.length)) AddWindow(m, {x, 3.9f}, {2, 1.1f}, White, Pane, 3);
            return;
        }
        AddBox(m, {-0.8f, 0, 0}, {5, 4.1f, 0.24f}, White);
        // The frame is 0.24 deep, so its face lies at 0.12. The dark opening at 0.13 and the slats
        // at 0.14 have to stay in front of it, or the frame would hide them.
        AddPanel(m, {-0.8f, 0.7f}, {4.4f, 1.4f}, 0.13f, Gloom);
        // Makes six slats, from y = 1.4 to 3.4, each 0.36 high with a gap of 0.04. Below 1.4 the
        // dark panel shows, so the door looks half raised. The limit of 3.6 lies midway between
        // the last step and the next, so rounding in the float can't change the number of slats.
        for (float y = 1.4f; y < 3.6f; y += 0.4f) AddPanel(m, {-0.8f, y + 0.2f}, {4.4f, 0.36f}, 0.14f, doors);
        AddStripes(m, {-0.8f, 3.95f}, {5, 0.26f}, 0.14f, Hazard, Gunmetal);
        AddPanel(m, {3.2f, 1.1f}, {1.05f, 2.2f}, 0.08f, doors(0.8f));
        m.Block({3.2f, 2.45f, 0.3f}, {1.5f, 0.1f, 0.6f}, Slate);
        // The round window sits at 5.9, above the wall's top of 5.4, and needs the gable behind
        // it. The larger white disc is left showing as a frame around the pane.
        AddDisc(m, {0, 5.9f, 0.04f}, 0.8f, White, 10);
        AddDisc(m, {0, 5.9f, 0.08f}, 0.62f, Pane, 10);
    });
}

constexpr Vector3 OfficeSize{10, 6.8f, 7};

// The harbour master's office, with a lookout of glass.
void AddOffice(Model& m) {
    constexpr Vector3 lookout(4.4f, 3, 4.4f);
    AddBox(m, {}, OfficeSize, Sandstone);
    for (const float y : {3.2f, OfficeSize.y})
        AddBox(m, {0, y, 0}, {OfficeSize.x + 0.4f, 0.25f, OfficeSize.z + 0.4f}, White);
    OnWalls(m, OfficeSize, [&](const Wall& wall) {
        // Setting the lowest bit makes the number of windows odd, 4 becoming 5 and 5 staying as it
        // is. That puts one of them at x = 0, where the front needs its door.
        for (const float x : Spread(wall.bays(2) | 1, wall.length)) {
            AddWindow(m, {x, 5}, {1.2f, 1.5f}, White, Pane, 2, 2);
            if (wall.isFront() && std::abs(x) < 1)
                AddWindow(m, {x, 1.25f}, {1.5f, 2.4f}, White, Green);
            else
                AddWindow(m, {x, 1.8f}, {1.2f, 1.5f}, White, Pane, 2, 2);
        }
    });
    // The lookout stands on the upper white ledge, which is 0.25 thick. All heights inside are
    // counted from there.
    m.At({2, OfficeSize.y + 0.25f, 0.6f}, {}, [&] {
        AddBox(m, {}, lookout, White);
        OnWalls(m, lookout, [&](const Wall&) { AddWindow(m, {0, 1.9f}, {3.9f, 1.3f}, Pine, Mint(0.8f), 4); });
        // The roof starts at 3, the height of the lookout, and narrows to 0.4 at 4.4, where the
        // flagpole begins. The flag hangs between 6.4 and the pole's top at 7.4.
        m.Stack({{3, 5.4f, 5.4f}, {3.2f, 5.4f, 5.4f}, {4.4f, 0.4f, 0.4f}}, Green, 0);
        m.Rod({0, 4.4f, 0}, {0, 7.4f, 0}, 0.07f, 0.04f, White, 4);
        m.Sheet({{0, 7.4f, 0}, {0, 6.4f, 0}, {1.9f, 6.8f, 0.5f}}, Orange);
    });
}

// A crane on four legs, high enough for lorries. Its jib points to the right.
void AddCrane(Model& m, Paint paint) {
    constexpr float deck = 8;
    // Describes one corner with its leg, foot and braces, and repeats it by quarter turns. A part
    // added here therefore appears four times.
    Around(m, 4, [&] {
        AddBeam(m, {2.6f, 0.5f, 2.6f}, {1.5f, deck, 1.5f}, 0.55f, paint);
        // The leg leans inwards from 2.6 at its foot to 1.5 at the deck. At a height of 4.3 it has
        // reached about 2.05, which is where this brace has to end to meet it.
        AddBeam(m, {2.05f, 4.3f, 2.05f}, {-2.05f, 4.3f, 2.05f}, 0.34f, paint(0.9f));
        m.Mirror([&] { AddBeam(m, {2, 4.4f, 2.03f}, {0, deck, 1.5f}, 0.22f, paint(0.9f)); });
        AddBox(m, {2.6f, 0, 2.6f}, {0.9f, 0.9f, 0.9f}, Gunmetal);
    });
    AddBox(m, {0, deck, 0}, {4.4f, 0.4f, 4.4f}, Gunmetal);
    m.At({-0.7f, deck + 0.4f, 0}, {}, [&] {
        constexpr Vector3 cabin(5.2f, 2.8f, 3.2f);
        AddBox(m, {}, cabin, White, 0.12f);
        AddBox(m, {-3.1f, 0.2f, 0}, {1.2f, 1.9f, 2.8f}, Slate);
        OnWalls(m, cabin, [&](const Wall& wall) {
            AddWindow(m, {0, 1.8f}, {wall.length - 1, 0.9f}, paint, Pane, 3);
            AddStripes(m, {0, 0.5f}, {wall.length - 0.3f, 0.5f}, 0.02f, paint, Gunmetal);
        });
        // The mast starts on the cabin's roof, at 8 + 0.4 + 2.8 = 11.2, and is 5 high. Its top is
        // therefore at x = -1.5 and y = 16.2, the point from which the cables below are drawn.
        m.At({-0.8f, cabin.y, 0}, {}, [&] { AddTruss(m, 2, 0.3f, 5, 3, 0.2f, paint); });
    });

    // From heel to tip the jib goes 11.3 across and 11.3 up, which is why the truss is tilted by
    // exactly 45 degrees. If either point moves off that slope, the angle must change too, or the
    // cables will miss the jib's end.
    constexpr Vector3 heel(1.7f, 9.4f, 0), tip(13, 20.7f, 0);
    m.At(heel, {0, 0, -45}, [&] { AddTruss(m, 1.5f, 0.5f, (tip - heel).length(), 10, 0.22f, paint); });
    // The short cable ends at x = -3.8 and y = 10.5, the middle of the top of the slate box behind
    // the cabin. It has to follow if the cabin or that box is moved.
    for (const Vector3& end : {tip, Vector3(-3.8f, 10.5f, 0)}) AddBeam(m, {-1.5f, 16.2f, 0}, end, 0.08f, Gunmetal);
    AddBeam(m, tip, {tip.x, 15.4f, 0}, 0.08f, Gunmetal);
    for (const float x : {-2.6f, 2.6f}) AddBeam(m, {tip.x, 15.5f, 0}, {tip.x + x, 14, 0}, 0.06f, Gunmetal);
    // The load hangs 11.4 above the ground, out at x = 13. The size of 6 by 8 by 6 given for the
    // crane in PortMap covers only the legs, not the jib or this container.
    m.At({tip.x, 11.4f, 0}, {0, 75, 0}, [&] { AddContainer(m, Green); });
}

void AddForklift(Model& m) {
    for (const float z : {0.55f, -0.7f}) AddAxle(m, {0, 0.32f, z}, 1.3f, 0.33f, Rubber);
    // The outline is seen from the side, with z to the front, and is drawn out to a width of 1.15.
    // The low step between z = -0.2 and 0.8 is the place for the driver.
    m.Slab({{-1.15f, 0.3f}, {-1.15f, 1.2f}, {-0.4f, 1.2f}, {-0.2f, 0.8f}, {0.8f, 0.9f}, {0.8f, 0.3f}}, 1.15f, Hazard,
           0.07f);
    AddBox(m, {0, 2.1f, -0.05f}, {1.15f, 0.08f, 1.4f}, Hazard);
    m.Mirror([&] {
        for (const float z : {0.55f, -0.65f}) AddBeam(m, {0.5f, 0.8f, z}, {0.5f, 2.1f, z}, 0.07f, Gunmetal);
        AddBox(m, {0.33f, 0.1f, 0.95f}, {0.12f, 2.4f, 0.14f}, Gunmetal);
    });
    // The load is held 0.3 above the ground in front of the mast. The crate stands 0.15 higher
    // than the pallet, which is the pallet's thickness.
    m.At({0, 0.3f, 1.6f}, {}, [&] {
        AddPallet(m);
        m.At({0, 0.15f, 0}, {}, [&] { AddCrate(m, Deal); });
    });
}

void AddBollard(Model& m) {
    m.Lathe({{0.3f, 0}, {0.2f, 0.15f}, {0.2f, 0.5f}}, Gunmetal, 6);
    // The cap starts at 0.5, where the post ends, and is wider than the post there, so it sticks
    // out all round.
    m.Lathe({{0.34f, 0.5f}, {0.3f, 0.7f}}, Hazard, 6);
}

void AddCableDrum(Model& m) {
    AddAxle(m, {0, 0.85f, 0}, 1, 0.6f, Pine, 10);
    m.Mirror([&] { AddAxle(m, {0.5f, 0.85f, 0}, 0.1f, 0.89f, Deal, 10); });
    // The shaft is 1.16 long and the discs end at 0.55 on each side, so it shows by 0.03 beyond
    // them.
    AddAxle(m, {0, 0.85f, 0}, 1.16f, 0.16f, Gunmetal, 6);
}

// ---- On the water ----

// The hull of a ship. It is pointed and higher at the bow.
void AddHull(Model& m, const Vector3& size, Paint paint, Paint stripe) {
    // Builds one band of the hull between two fractions of its height. The flare scales its length
    // and width, which lets neighbouring bands differ a little in size.
    const auto layer = [&](float low, float high, float flare, Paint coat) {
        const auto cut = [&](float along, float width, float sheer) {
            // Only edges above half the height are raised by the sheer, so the low edges stay
            // level while the deck climbs towards the bow. On a hull 6 high the line at 0.88 rises
            // from 5.28 to about 7.13 at the bow. Bands that share an edge get the same result for
            // it and so meet without a gap.
            const float bottom = low * size.y * (low > 0.5f ? sheer : 1),
                        top = high * size.y * (high > 0.5f ? sheer : 1);
            return Model::Cut{along * size.z * flare, width * size.x * flare, top - bottom, (top + bottom) / 2};
        };
        // The cuts run from stern to bow. The widest part lies between -0.42 and 0.26 of the
        // length, and the last cut keeps a sliver of width, 0.02, for the pointed bow.
        m.Hull({cut(-0.5f, 0.75f, 1), cut(-0.42f, 1, 1), cut(0.26f, 1, 1), cut(0.4f, 0.66f, 1.2f),
                cut(0.5f, 0.02f, 1.35f)},
               coat, 0);
    };
    // The lowest band reaches a little below zero, so the hull dips into the water when it is
    // placed at WaterLevel.
    layer(-0.05f, 0.2f, 0.985f, stripe);
    layer(0.2f, 0.88f, 1, paint);
    layer(0.88f, 1, 1.004f, White);
}

void AddDeckhouse(Model& m, const Vector3& size, int decks) {
    for (int deck = 0; deck < decks; ++deck) {
        // The decks share the height evenly, and each is shorter than the one below by 8 percent
        // of the full depth. With a depth of 10 and four decks the top one is 7.6 deep. The top
        // deck is also 15 percent wider, so it juts out on both sides.
        const Vector3 own(size.x + (deck == decks - 1 ? size.x * 0.15f : 0), size.y / decks,
                          size.z * (1 - 0.08f * deck));
        m.At({0, own.y * deck, 0}, {}, [&] {
            AddBox(m, {}, own, White);
            AddBox(m, {0, own.y, 0}, {own.x + 0.6f, 0.15f, own.z + 0.6f}, White(0.9f));
            OnWalls(m, own, [&](const Wall& wall) {
                AddWindow(m, {0, own.y * 0.6f}, {wall.length - 1, 0.8f}, White, Pane, wall.bays(1.2f));
            });
        });
    }
    m.At({0, size.y, -size.z * 0.15f}, {}, [&] {
        // The funnel and the mast are measured from the house's width. That lets the ship, 9.6
        // wide, and the tug, 3.6 wide, share this code: their funnels get radii of about 1.63 and
        // 0.61.
        const float radius = size.x * 0.17f;
        m.Lathe({{radius, 0}, {radius * 0.9f, radius * 1.7f}}, Orange);
        m.Lathe({{radius * 0.92f, radius * 1.7f}, {radius * 0.9f, radius * 2.2f}}, Gunmetal);
        AddBeam(m, {0, 0, size.z * 0.4f}, {0, radius * 3.2f, size.z * 0.4f}, 0.16f, White);
    });
}

void AddShip(Model& m) {
    constexpr Vector3 hull(12, 6, 66);
    constexpr Paint cargo[] = {Green, Orange, White(0.9f), Mint, Hazard};
    AddHull(m, hull, Pine, Rust(1.2f));
    m.At({0, hull.y, -23}, {}, [&] { AddDeckhouse(m, {9.6f, 10, 10}, 4); });
    AddBeam(m, {0, hull.y, 26}, {0, 15, 26}, 0.3f, White);
    // Makes four marks, with z running from 14 to 16.7 and each mark 1 less than that. They need
    // the part of the hull that has its full width, which ends near z = 17, because further on the
    // side curves away from them.
    for (float z = 14; z < 17.5f; z += 0.9f) AddMark(m, Patch({z - 1, 4.2f}, {0.6f, 0.8f}), hull.x + 0.04f, White);
    int seed = 0;
    for (const float z : Spread(5, 33)) {
        for (const float x : Spread(2, 10)) {
            // The fraction is cut off, so a Chance of 0.3 gives one tier, 0.5 gives two and 0.9
            // gives three. The seed has moved on by the number of containers placed so far, so
            // each stack has its own draw.
            const int tiers = 1 + static_cast<int>(Chance(seed + 3) * 2.6f);
            for (int tier = 0; tier < tiers; ++tier) {
                // The products and remainders work from left to right: seed 1 gives 7, then 2,
                // which is White, and seed 2 gives 3, which is Mint. The final 5 is the number of
                // paints in cargo and keeps the index in range, so it must change with that list.
                const Paint paint = cargo[++seed * 7 % 11 % 5];
                // The quarter turn lays the long side of the box along the ship and points its
                // ribs outwards, to the right on the right and to the left on the left. The step
                // of 2.55 leaves 0.05 between boxes that are 2.5 high.
                m.At({x, hull.y + tier * 2.55f, z + 1}, {0, x > 0 ? 90.0f : -90.0f, 0}, [&] {
                    AddBox(m, {}, {6.2f, 2.5f, 4.9f}, paint);
                    m.At({0, 0, 2.5f}, {}, [&] { AddRibs(m, {0, 1.25f}, {5.8f, 2.1f}, 8, paint(0.76f)); });
                });
            }
        }
    }
}

void AddTug(Model& m) {
    AddHull(m, {5.4f, 2.2f, 17}, Orange, Gunmetal);
    m.At({0, 2.2f, 1}, {}, [&] { AddDeckhouse(m, {3.6f, 4.2f, 5.6f}, 2); });
    // The axles are 5.8 long and the hull is 5.4 wide, so the tyres stick out by 0.2 on each side.
    // The shift of -1.5 keeps them off the narrowing bow.
    for (const float z : Spread(4, 10)) AddAxle(m, {0, 1.4f, z - 1.5f}, 5.8f, 0.5f, Rubber);
}

void AddLighthouse(Model& m) {
    constexpr float band = 3.2f;
    AddBoulders(m, 9, 0xa89c88, 3);
    // The counter is a float because it is used in the measures, and its whole numbers are exact.
    // The cast is needed for the remainder that picks the colour.
    for (float i = 0; i < 5; ++i) {
        // Each band's upper radius, 2.5 - 0.2i, equals the lower radius of the next, so the tower
        // narrows without steps. The fifth band ends at a height of 18, inside the gallery that
        // follows.
        m.Lathe({{2.7f - i * 0.2f, 2 + i * band}, {2.5f - i * 0.2f, 2 + (i + 1) * band}},
                static_cast<int>(i) % 2 ? Green : White, 10);
    }
    m.Lathe({{1.7f, 17.6f}, {2.6f, 18.3f}, {2.6f, 18.9f}}, Slate, 10);
    m.Lathe({{1.3f, 18.9f}, {1.3f, 20.9f}}, Paint(0xffe9a0).glowing());
    m.Lathe({{1.9f, 20.9f}, {0, 22.8f}}, Pine);
}

// The walls of the quay, and reflections on the water.
void AddHarbour(Model& m) {
    const Vector2 middle = (QuayMin + QuayMax) / 2, size = QuayMax - QuayMin;
    m.At({middle.x, 0, middle.y}, {}, [&] {
        // The wall blocks reach from 0.15 down to -1.05. They stand up as a low kerb and end below
        // the water at -0.8, so no gap shows under the quay. Shifting each by 0.25, half its
        // thickness, closes the corners.
        OnWalls(m, {size.x, 0, size.y},
                [&](const Wall& wall) { m.Block({0.25f, -0.45f, 0}, {wall.length, 1.2f, 0.5f}, Quay(0.9f)); });
    });
    for (int i = 0; i < 160; ++i) {
        // Multiplying two chances favours small results, so more reflections lie near the quay
        // than far out. The distance runs from 38 to at most 128.
        const float distance = 38 + 90 * Chance(i) * Chance(i + 500);
        // The size grows with the distance, so that far reflections don't shrink to specks: half
        // the length is 1.33 at 38 and 4.48 at 128.
        const float length = distance * 0.035f, width = distance * 0.009f;
        // Steps of 137.5 degrees, the golden angle, spread the patches around the map without
        // forming rows. The extra 0.04 lifts them off the water's plane.
        m.At({0, WaterLevel + 0.04f, 0}, {0, i * 137.5f, 0}, [&] {
            m.Face({{-length, 0, distance}, {0, 0, distance + width}, {length, 0, distance}, {0, 0, distance - width}},
                   i % 3 ? Paint(0x8fe6da) : Water(0.85f));
        });
    }
}

// ---- The ground ----

Paint GroundAt(float x, float z) {
    // Two waves work together here: a broad one mixes the two greys, and a second one on another
    // scale changes the brightness by small amounts. This keeps the large area from looking flat.
    return Blend(Quay, 0xb3b0a4, Swell(x * 0.4f, z * 0.3f), -0.2f, 1.1f)(1 + 0.02f * Swell(z * 1.5f, x));
}

void MarkGround(Groundwork& ground) {
    // The tinted slabs and the joints share this width. Eight slabs across have nine edges, so the
    // lines below are spread over one slab more in each direction: with 3.6 they run from -14.4 to
    // 14.4, exactly between the slabs.
    constexpr float slab = 3.6f;
    int seed = 0;
    for (const float z : Spread(18, 18 * slab)) {
        for (const float x : Spread(8, 8 * slab)) {
            // The seed moves on for each slab, tinted or not, so a slab's look depends only on its
            // place in the grid.
            if (Noise(++seed) > 0.3f) ground.Oblong({x, z}, {slab, slab}, seed % 2 ? Sandstone : Slate, 0.18f);
        }
    }
    ground.NextLayer();
    for (const float x : Spread(9, 9 * slab)) ground.Line({x, -33}, {x, 33}, 0.07f, Slate, 0.45f);
    for (const float z : Spread(19, 19 * slab)) ground.Line({-14.4f, z}, {14.4f, z}, 0.07f, Slate, 0.45f);
    for (int i = 0; i < 14; ++i) ground.Crack(Groundwork::Somewhere(i), 2.2f, Slate, i);
    ground.NextLayer();
    for (const float side : {-1.0f, 1.0f}) {
        ground.Line({side * 12.3f, -34}, {side * 12.3f, 36}, 0.22f, Hazard, 0.9f);
        ground.Line({2.2f + side * 0.72f, -35}, {2.2f + side * 0.72f, 39}, 0.2f, Slate(0.7f));
        for (const float z : Spread(14, 66)) ground.Oblong({side * 7.6f, z}, {0.2f, 2}, White, 0.8f);
        // Both the shift of 2 and the row's z change sign with the side, so the two hatched rows
        // are each other's half turn. The angle of 35 can stay the same, because a half turn
        // doesn't change a stripe's direction.
        for (const float x : Spread(6, 5))
            ground.Oblong({side * (x - 2), side * -7.2f}, {0.32f, 2.4f}, Hazard, 0.75f, 35);
    }
    ground.NextLayer();
    // The places start at 70 to differ from those of the cracks. Odd stains are Mint and stronger,
    // even ones Slate and fainter.
    for (int i = 0; i < 14; ++i)
        ground.Stain(Groundwork::Somewhere(i + 70), 0.5f + 0.5f * Chance(i), i % 2 ? Mint : Slate, i % 2 ? 0.5f : 0.2f,
                     i);
}

void AddLitter(Model& m, const Vector2& at, int seed) {
    // Beyond 10.5 to either side there are tufts of grass at each spot. Nearer the middle only
    // every fourth seed leaves a pebble.
    if (std::abs(at.x) > 10.5f) return AddTuft(m, 0x86ad50, seed);
    if (seed % 4 == 0) AddPebble(m, Quay, seed);
}

} // namespace

Map PortMap() {
    // A container on top of another is placed at this height, and one in the third row at twice
    // it. The upper ones are turned or shifted by a little, so they must be moved together with
    // the ones that carry them.
    constexpr float tier = ContainerSize.y;
    // Ship, Tug and Lighthouse have an empty size and all stand outside the quay's corners, at
    // WaterLevel instead of 0.
    return {
        .daylight = {.sunHeight = 37,
                     .sunHeading = -44,
                     .sun = 0xffe6b4,
                     .sunIntensity = 0.68f,
                     .fromAbove = 0x98aed4,
                     .fromBelow = 0x94988e,
                     .fog = 0xc4e2ea,
                     .fogEnd = 520,
                     .haze = 0xe2f3ee,
                     .lowSky = 0xb4e2f2,
                     .sky = 0x74c2f0,
                     .zenith = 0x3a9ce4},
        .ground = {GroundAt, MarkGround, AddLitter, QuayMin, QuayMax},
        .horizon = {.plain = Water,
                    .level = WaterLevel,
                    .ridges = {{190, 26, 0xc9bf8c, 0x5c9c58, -0.9f}, {258, 52, 0x6aa08c, 0x7ca2ac, -0.2f}},
                    .skyline = AddHarbour,
                    .clouds = 0xffffff,
                    .cloudShade = 0.1f},
        .props =
            {
                {Props::LowCover, Sizes::LowCover, With(AddCases, Sizes::LowCover, Deal(1.1f), Green(0.9f))},
                {Props::OtherLowCover, Sizes::LowCover, With(AddBarrier, Sizes::LowCover, White(0.92f), Orange)},
                {Props::LongCover, Sizes::LongCover, With(AddCases, Sizes::LongCover, Deal(1.1f), Sandstone(0.9f))},
                {Props::HighCover, Sizes::HighCover, With(AddPlating, Sizes::HighCover, Green, Pine)},
                {Props::Terrace, Sizes::Terrace, With(AddTerrace, Mint, Slate)},
                {Props::Ramp, Sizes::Ramp, With(AddRamp, Mint, Slate)},
                {Props::Barrel, Sizes::Barrel, With(AddBarrel, Green)},
                {Props::Crate, Sizes::Crate, With(AddCrate, Deal)},
                {"GreenContainer", ContainerSize, With(AddContainer, Green)},
                {"OrangeContainer", ContainerSize, With(AddContainer, Orange)},
                {"WhiteContainer", ContainerSize, With(AddContainer, Sandstone)},
                {"MintShed", ShedSize, With(AddShed, Mint, Orange)},
                {"SandShed", ShedSize, With(AddShed, Sandstone, Green)},
                {"Office", OfficeSize, AddOffice},
                {"YellowCrane", {6, 8, 6}, With(AddCrane, Hazard)},
                {"OrangeCrane", {6, 8, 6}, With(AddCrane, Orange)},
                {"Ship", {}, AddShip},
                {"Tug", {}, AddTug},
                {"Lighthouse", {}, AddLighthouse},
                {"Forklift", {1.3f, 2.2f, 4.2f}, AddForklift},
                {"Bollard", {0.6f, 0.7f, 0.6f}, AddBollard},
                {"CableDrum", {1.16f, 1.7f, 1.7f}, AddCableDrum},
                {"Tyres", {0.9f, 0.8f, 0.9f}, With(AddTyres, 3)},
                {"Stores", StoresSize, With(AddStores, Deal, Green)},
                {"LampPost", {0.3f, 6, 0.3f}, With(AddLampPost, Pine, White)},
            },
        .singles =
            {
                {"MintShed", {-21, 0, 5}, 90},
                {"SandShed", {-21, 0, -5}, 90},
                {"SandShed", {-21, 0, 19}, 90},
                {"MintShed", {-21, 0, -19}, 90},
                {"Office", {-18.4f, 0, -30}, 90},
                {"MintShed", {-35, 0, 12}, 90},
                {"SandShed", {-35, 0, -12}, 90},
                {"OrangeContainer", {-16, 0, 28}},
                {"GreenContainer", {-16, tier, 28.3f}, 3},
                {"WhiteContainer", {-18.7f, 0, 28}},

                {"GreenContainer", {15.8f, 0, 6.7f}},
                {"OrangeContainer", {15.8f, tier, 6.4f}, 180},
                {"WhiteContainer", {15.9f, 0, 0}},
                {"OrangeContainer", {15.8f, 0, -6.7f}, 180},
                {"GreenContainer", {18.6f, 0, 0.4f}},
                {"GreenContainer", {18.6f, tier, 0}, -2},
                {"WhiteContainer", {18.6f, 0, -6.6f}},
                {"GreenContainer", {18.4f, tier, -6.6f}, 3},
                {"OrangeContainer", {17.7f, 0, 15.5f}, -90},
                {"WhiteContainer", {17.7f, tier, 15.5f}, -87},
                {"GreenContainer", {17.7f, 0, 18.2f}, -90},
                {"GreenContainer", {17.9f, tier, 18.2f}, -90},
                {"OrangeContainer", {17.7f, tier * 2, 18}, -94},
                {"WhiteContainer", {15.9f, 0, 24}},
                {"GreenContainer", {16, tier, 24.4f}, 4},
                {"GreenContainer", {17.7f, 0, -15.5f}, -90},
                {"OrangeContainer", {17.7f, tier, -15.6f}, -93},
                {"WhiteContainer", {16, 0, -21}, 180},
                {"GreenContainer", {10.4f, 0, 29}, 70},
                {"OrangeContainer", {-10.4f, 0, -29}, 75},

                {"YellowCrane", {-14, 0, 36}, -22},
                {"OrangeCrane", {21, 0, 34}, -55},
                {"YellowCrane", {20, 0, -31}, 150},
                {"Ship", {-2, WaterLevel, 54}, 90},
                {"Ship", {52, WaterLevel, -100}, -62},
                {"Tug", {7, WaterLevel, -47}, -105},
                {"Tug", {36, WaterLevel, 14}, 10},
                {"Lighthouse", {-13, WaterLevel, -72}},
                {"Bollard", {-6, 0, -35.2f}},
                {"Bollard", {0, 0, -35.2f}},
                {"Bollard", {6, 0, -35.2f}},
                {"Bollard", {-4, 0, 39.2f}},
                {"Bollard", {4, 0, 39.2f}},
                {"Bollard", {24.2f, 0, 12}},
                {"Bollard", {24.2f, 0, -12}},
            },
        .pairs =
            {
                {"Forklift", {9.6f, 0, 22.6f}, -115},
                {"CableDrum", {13.2f, 0, 19.6f}, 60},
                {"CableDrum", {-0.6f, 0, 29}, 70},
                {"Stores", {13.8f, 0, 7.6f}, -90},
                {"Stores", {-13.7f, 0, 21.6f}, 90},
                {"Tyres", {-13.9f, 0, 16}},
                {"Tyres", {13.9f, 0, 4.9f}},
                {Props::Barrel, {6.6f, 0, 26.6f}},
                {"LampPost", {14.3f, 0, 14.6f}, -90},
                {"LampPost", {-14.3f, 0, 9.6f}, 90},
                {"LampPost", {-14.2f, 0, 24.4f}, 90},
            },
    };
}

} // namespace Olvex::Content
