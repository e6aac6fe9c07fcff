// The map Road: a highway through a canyon in the evening, with guard rails, wrecks, a fuel station and a motel.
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

constexpr Paint Dust = 0xe0ac6c, Asphalt = 0x837a7c, Tar = 0x4f484e, White = 0xf4ead4, Adobe = 0xeccb98;
constexpr Paint Turquoise = 0x3aa79a, Sage = 0x93a05a, Zinc = 0xb9bcc0, Pane = 0x3a4a52, Burlap = 0xcdb488;
// AddButte takes one entry for each band between two neighbouring points of its profile: 8 points
// give 7 bands, so levels 0 to 6 read all 7 paints. A longer profile needs more paints here, or
// the lookup runs past the end. Other models and the horizon pick entries by index, so a new order
// recolours them too.
constexpr Paint Strata[] = {0xd39a5e, 0xc98850, 0xe6b878, 0xc07c4c, 0xdca466, 0xecc690, 0xcf9058};

// ---- The canyon ----

// A flat-topped rock of sandstone layers, which stands on a slope of debris.
void AddButte(Model& m, const Vector3& size, int seed) {
    constexpr int sides = 11;
    // The radii are factors on about 0.47 of the size, and the heights are fractions of it. The
    // foot reaches 1.18 * 0.47 = 0.55 of the width from the centre, slightly beyond the nominal
    // footprint, while the top shrinks to 0.7 * 0.47 = 0.33.
    constexpr Vector2 profile[] = {{1.18f, 0},     {0.95f, 0.2f}, {0.93f, 0.38f}, {0.86f, 0.42f},
                                   {0.86f, 0.64f}, {0.78f, 0.7f}, {0.8f, 0.9f},   {0.7f, 1}}; // radius and height
    // Computes a corner from nothing but the seed, side and level, so neighbouring faces that ask
    // for the same corner get the same point and the surface has no cracks.
    const auto at = [&](int side, size_t level) {
        // The last face asks for side 11, which must become side 0 again. Without the wrap it
        // would get different noise and leave a gap in the ring.
        side %= sides;
        // side * 13 reaches at most 130, less than the step of 211 between levels, so each corner
        // of the rock has its own noise index.
        const int own = seed + side * 13 + static_cast<int>(level) * 211;
        // Noise(seed + side) is the same at all levels and makes a side bulge or recede over its
        // whole height. Noise(own) adds a smaller change for the single corner.
        const float radius = profile[level].x * (0.47f + 0.06f * Noise(seed + side) + 0.015f * Noise(own));
        // The noise multiplies the height, so the lowest ring, with height 0, stays exactly on the
        // ground.
        const float height = profile[level].y * (1 + 0.035f * Noise(own + 1));
        // The point is turned first and stretched afterwards, which makes the outline an oval
        // along the x and z axes when size.x and size.z differ.
        return Vector3::Scale(Quaternion::Euler(0, side * 360.0f / sides, 0) * Vector3(0, height, radius), size);
    };
    constexpr size_t top = std::size(profile) - 1;
    for (int side = 0; side < sides; ++side) {
        for (size_t level = 0; level < top; ++level) {
            const Paint paint = Varied(Strata[level], seed + side, 0.04f);
            // Noise moves the four corners of a patch out of one plane, so it is split into two
            // triangles along the same diagonal. Both list their corners in the same turning
            // sense, as does the cap below; swapping two corners would turn a face inside out.
            m.Face({at(side, level), at(side + 1, level), at(side + 1, level + 1)}, paint);
            m.Face({at(side, level), at(side + 1, level + 1), at(side, level + 1)}, paint);
        }
        // A fan from the centre closes the top. The centre lies at exactly size.y while the rim
        // varies around it.
        m.Face({{0, size.y, 0}, at(side, top), at(side + 1, top)}, Dust);
    }
}

// One size feeds both the entry in the prop table and the mesh, so the two cannot drift apart.
// With binds the size and seed, which leaves a builder that needs only the model.
Prop ButteProp(std::string_view name, const Vector3& size, int seed) {
    return {name, size, With(AddButte, size, seed)};
}

// A natural arch of rock above the road.
void AddRockArch(Model& m) {
    // The two buttes stand 17 from the middle and are 20 high, so the ends of the span, at x = 15
    // and -15, are buried in rock.
    m.Mirror([&] { m.At({17, 0, 0}, {}, [&] { AddButte(m, {15, 20, 13}, 8); }); });
    AddProfile(m,
               {{-15, 10}, {-15, 18}, {-4, 19.4f}, {6, 19}, {15, 17.6f}, {15, 9}, {9, 13.6f}, {2, 15.8f}, {-7, 14.6f}},
               6, Strata[4], 1);
    // The cap is 7.4 deep against 6 for the arch below it, so it juts out like a harder layer.
    AddProfile(m, {{-17, 17.6f}, {-15, 21}, {-3, 22}, {9, 21.2f}, {16, 20.4f}, {17, 17.2f}, {4, 18.4f}}, 7.4f,
               Strata[1], 0.7f);
}

// A railway bridge across the canyon, with a train on it.
void AddTrestle(Model& m) {
    constexpr float deck = 11;
    constexpr Paint wagons[] = {Turquoise(0.85f), Hazard(0.9f), White(0.85f), Sage};
    // The spacing of 11.5 is broken in the middle: no truss stands at x = 0, which leaves the road
    // free between -11.5 and 11.5.
    for (const float x : {-23.0f, -11.5f, 11.5f, 23.0f})
        m.At({x, 0, 0}, {}, [&] { AddTruss(m, 4, 2.4f, deck, 4, 0.36f, Rust(0.9f)); });
    // The struts brace the wide gap from the inner trusses up to the deck. They start at a height
    // of 6 and rise towards the middle, so the lowest point is at the side of the road.
    m.Mirror([&] { AddBeam(m, {10.2f, 6, 0}, {3, deck, 0}, 0.45f, Rust(0.9f)); });
    m.At({0, deck, 0}, {}, [&] {
        AddBox(m, {}, {64, 1.2f, 3}, Rust);
        Around(m, 2, [&] { m.At({0, 0, 1.52f}, {}, [&] { AddRibs(m, {0, 0.6f}, {64, 0.9f}, 40, Rust(0.7f)); }); });
        // Spread gives positions and no index, so this counter picks the paint. The number of
        // wagons in the loop must not exceed the length of the wagons array, and each wagon must
        // advance the counter just once.
        int kind = 0;
        for (const float x : Spread(4, 28)) {
            m.At({x - 4, 1.2f, 0}, {0, 90, 0}, [&] {
                for (const float z : {-2.2f, 2.2f}) AddAxle(m, {0, 0.4f, z}, 2, 0.42f, Gunmetal, 6);
                m.At({0, 0.7f, 0}, {}, [&] { AddContainer(m, wagons[kind++]); });
            });
        }
    });
}

// ---- By the road ----

constexpr Vector3 MotelSize{18, 3.4f, 6};

// The walls are dressed bay by bay in the coordinates of each wall, where x runs along it and z
// points outwards. The sign on the roof is added last, in a frame that starts at the top of the
// roof slab.
void AddMotel(Model& m) {
    AddBox(m, {}, MotelSize, Adobe);
    // The slab is 1.8 deeper than the house but shifted 0.7 forward, so it overhangs by 0.9 + 0.7
    // = 1.6 at the front and only 0.2 at the back.
    AddBox(m, {0, MotelSize.y, 0.7f}, {MotelSize.x + 0.6f, 0.4f, MotelSize.z + 1.8f}, Turquoise, 0.06f);
    AddBox(m, {}, {MotelSize.x + 0.08f, 0.7f, MotelSize.z + 0.08f}, Strata[1]);
    OnWalls(m, MotelSize, [&](const Wall& wall) {
        for (const float x : Spread(wall.bays(3.6f), wall.length)) {
            AddWindow(m, {x + 0.7f, 1.8f}, {1.4f, 1.1f}, White, Pane);
            // Walls other than the front get just the windows. On the front, the door covers x -
            // 1.4 to x - 0.4 and the window x to x + 1.4, so both fit into a bay of 3.6 with the
            // bracket at its edge.
            if (!wall.isFront()) continue;
            AddBox(m, {x - 0.9f, 0, 0}, {1, 2.25f, 0.14f}, Turquoise(0.85f));
            AddPanel(m, {x - 0.9f, 1.8f}, {0.2f, 0.2f}, 0.08f, White);
            m.Block({x - 0.9f, 2.6f, 0.08f}, {0.26f, 0.16f, 0.16f}, Paint(0xffdf8a).glowing());
            m.Block({x + 0.7f, 0.85f, 0.15f}, {0.8f, 0.45f, 0.3f}, Zinc);
            // The bracket leans out from the wall to z = 1.3 and meets the slab within its
            // overhang of 1.6.
            AddBeam(m, {x - 1.7f, 2.3f, 0}, {x - 1.7f, MotelSize.y, 1.3f}, 0.1f, White);
        }
    });
    m.At({0, MotelSize.y + 0.4f, 2.6f}, {}, [&] {
        AddProfile(m, {{-3.4f, 0}, {-3.4f, 1}, {-1.6f, 1}, {0, 2}, {1.6f, 1}, {3.4f, 1}, {3.4f, 0}}, 0.3f, White,
                   0.05f);
        AddDisc(m, {0, 0.95f, 0.17f}, 0.62f, Hazard, 10);
    });
}

// The logo of the fuel company.
void AddDrop(Model& m, float size, float z) {
    // The logo is drawn with a radius of 1 and scaled as a whole, so size is the radius of the
    // finished disc. The offset z belongs to the placement and must clear the surface behind it.
    m.At(
        {0, 0, z}, {},
        [&] {
            AddDisc(m, {}, 1, Hazard.glowing(), 12);
            m.Decal({{0, 0.75f}, {0.42f, -0.05f}, {0.36f, -0.42f}, {0, -0.62f}, {-0.36f, -0.42f}, {-0.42f, -0.05f}},
                    0.03f, Turquoise(0.6f));
        },
        Vector3::One * size);
}

void AddPump(Model& m) {
    AddBox(m, {}, {0.85f, 1.1f, 0.55f}, Turquoise, 0.05f);
    AddBox(m, {0, 1.1f, 0}, {0.9f, 0.75f, 0.6f}, White, 0.06f);
    // The display sits at 0.31, just in front of the upper box, whose half depth is 0.3. At 0.3 or
    // less it would coincide with the box or vanish in it.
    Around(m, 2, [&] { AddPanel(m, {0, 1.5f}, {0.55f, 0.3f}, 0.31f, Pane); });
    AddBeam(m, {0.5f, 1.5f, 0}, {0.62f, 0.4f, 0}, 0.06f, Rubber);
}

constexpr Vector3 StationSize{9, 5.4f, 6};

void AddStation(Model& m) {
    // The canopy spans heights 4.6 to 5.5 and is wider and deeper than StationSize, so the roof
    // edge extends a little beyond the size given in the prop table.
    constexpr Vector3 canopy(10, 0.9f, 7);
    m.Mirror([&] {
        // The island covers x from 1.2 to 4 and is 0.2 high, which is why the pump is raised by
        // 0.2. Together with its mirror image it leaves 2.4 free in the middle.
        AddBox(m, {2.6f, 0, 0}, {2.8f, 0.2f, 1.3f}, Concrete, 0.05f);
        AddBox(m, {3.4f, 0, 0}, {0.4f, 4.6f, 0.4f}, White);
        m.At({2.1f, 0.2f, 0}, {}, [&] { AddPump(m); });
    });
    m.At({0, 4.6f, 0}, {}, [&] {
        AddBox(m, {}, canopy, White, 0.06f);
        // The lamps are centred just below the underside, so their upper edge is sunk 0.01 into
        // the canopy and no gap shows.
        for (const float x : Spread(3, 9)) m.Block({x, -0.03f, 0}, {0.5f, 0.08f, 3}, Paint(0xffeab0).glowing());
        OnWalls(m, canopy, [&](const Wall& wall) {
            AddPanel(m, {0, 0.56f}, {wall.length - 0.14f, 0.36f}, 0.02f, Turquoise);
            AddPanel(m, {0, 0.26f}, {wall.length - 0.14f, 0.14f}, 0.02f, Hazard);
            // With a radius of 0.62 around a height of 0.5, the logo runs from -0.12 to 1.12 and
            // stands out above and below the canopy edge, which is 0.9 high.
            m.At({0, 0.5f, 0}, {}, [&] { AddDrop(m, 0.62f, 0.05f); });
        });
    });
}

constexpr Vector3 ShopSize{8, 3.8f, 6};

void AddShop(Model& m) {
    AddBox(m, {}, ShopSize, White);
    AddBox(m, {0, ShopSize.y, 0}, {ShopSize.x + 0.5f, 0.5f, ShopSize.z + 0.5f}, Turquoise, 0.06f);
    AddBox(m, {2, ShopSize.y + 0.5f, 0}, {1.6f, 0.9f, 1.3f}, Zinc, 0.06f);
    OnWalls(m, ShopSize, [&](const Wall& wall) {
        AddPanel(m, {0, 0.4f}, {wall.length, 0.8f}, 0.012f, Turquoise(0.75f));
        // The width follows the wall: on the front of length 8 the window is 5 wide and covers
        // -3.3 to 1.7, which leaves room for the door from 2.25 to 3.35.
        AddWindow(m, {-0.8f, 1.9f}, {wall.length - 3, 1.5f}, Zinc, wall.isFront() ? Paint(0xf5c56a).glowing() : Pane,
                  4);
        // This leaves only the lambda for the current wall; the other walls are still built. Door
        // and awning belong to the front alone.
        if (!wall.isFront()) return;
        AddWindow(m, {2.8f, 1.2f}, {1.1f, 2.3f}, Zinc, Pane, 1, 2);
        m.At({0, 3.1f, 0.5f}, {18, 0, 0}, [&] { m.Block({}, {wall.length - 0.3f, 0.08f, 1.1f}, Hazard); });
    });
}

void AddFuelSign(Model& m) {
    m.Mirror([&] { AddBeam(m, {0.7f, 0, 0}, {0.7f, 9, 0}, 0.22f, White); });
    // The round sign is 0.4 deep, from z = -0.2 to 0.2, so the logos at 0.24 clear both faces.
    // Their radius of 1.6 leaves a white rim of 0.3. The posts end at 9, behind its lower edge at
    // 8.3.
    AddTurned(m, {0, 10.2f, -0.2f}, {{1.9f, 0}, {1.9f, 0.4f}}, White, 12);
    m.Block({0, 6.9f, 0}, {2.6f, 1.7f, 0.3f}, Turquoise);
    Around(m, 2, [&] {
        m.At({0, 10.2f, 0}, {}, [&] { AddDrop(m, 1.6f, 0.24f); });
        AddWindow(m, {0, 6.9f}, {2, 1.2f}, Turquoise, White, 1, 2);
        for (const float y : {6.55f, 7.25f}) m.At({0, 0, 0.16f}, {}, [&] { AddRibs(m, {0, y}, {2, 0.45f}, 4, White); });
    });
}

// A billboard with a picture of a sunset above a road.
void AddBillboard(Model& m) {
    for (const float x : Spread(3, 8)) AddBeam(m, {x, 0, 0}, {x, 4.4f, 0}, 0.26f, Timber);
    m.Block({0, 6.2f, 0}, {8.4f, 4, 0.3f}, White);
    // The picture is stacked in steps of 0.03: sky at 0.17, sun at 0.2, hills at 0.23, road at
    // 0.26. The order of these depths decides what covers what. The hills dip to 5.7 between x =
    // -1.2 and 2.6, so they hide the sun, whose lower edge is at 5.1, up to that horizon.
    Around(m, 2, [&] {
        AddPanel(m, {0, 6.2f}, {8, 3.6f}, 0.17f, Turquoise(1.1f));
        AddDisc(m, {1.3f, 6.4f, 0.2f}, 1.3f, Hazard, 12);
        m.Decal({{-4, 4.4f},
                 {-4, 6},
                 {-3, 6.9f},
                 {-2, 6.9f},
                 {-1.2f, 5.7f},
                 {2.6f, 5.7f},
                 {3.2f, 6.4f},
                 {4, 6.4f},
                 {4, 4.4f}},
                0.23f, Strata[3]);
        m.Decal({{-1.2f, 4.4f}, {1.3f, 5.7f}, {2.2f, 4.4f}}, 0.26f, Tar);
    });
}

void AddWaterTower(Model& m) {
    // The truss is 8 high, the height at which the tank begins; change both together, along with
    // the band and the roof above.
    AddTruss(m, 4, 2.6f, 8, 3, 0.22f, Timber);
    m.Lathe({{2.3f, 8}, {2.3f, 11.4f}}, White, 10);
    // The painted band has a radius 0.04 larger than the tank, which keeps it from flickering
    // against the wall behind it.
    m.Open([&] { m.Lathe({{2.34f, 9.2f}, {2.34f, 10.2f}}, Turquoise, 10); });
    m.Lathe({{2.6f, 11.4f}, {0, 12.8f}}, Rust, 10);
}

// A sign gantry across the whole road.
void AddGantry(Model& m) {
    constexpr float height = 7;
    m.Mirror([&] { AddBeam(m, {13, 0, 0}, {13, height + 0.5f, 0}, 0.4f, Zinc); });
    // AddTruss builds upwards from its origin. The turn of 90 degrees about z lays it down towards
    // negative x, so a length of 26 from x = 13 ends on the other post at x = -13.
    m.At({13, height, 0}, {0, 0, 90}, [&] { AddTruss(m, 0.8f, 0.8f, 26, 18, 0.11f, Zinc); });
    for (const float x : {-5.0f, 4.6f}) {
        // Only the board at positive x is tilted, by 7 degrees, so that it seems to hang loose.
        m.At({x, height + 0.2f, 0.5f}, {0, 0, x > 0 ? -7.0f : 0}, [&] {
            m.Block({}, {4.6f, 2.2f, 0.1f}, White);
            AddPanel(m, {}, {4.4f, 2}, 0.07f, 0x2f8a62);
            m.Decal({{1.5f, 0.7f}, {2, 0.1f}, {1.66f, 0.1f}, {1.66f, -0.7f}, {1.34f, -0.7f}, {1.34f, 0.1f}, {1, 0.1f}},
                    0.1f, White);
            AddPanel(m, {-0.6f, 0.35f}, {2.4f, 0.3f}, 0.1f, White);
            AddPanel(m, {-0.2f, -0.3f}, {1.6f, 0.3f}, 0.1f, White);
        });
    }
}

// A guard rail along x.
void AddGuardRail(Model& m, float length) {
    // The outline bulges at heights 0.5 and 0.7 with a groove at 0.6 between them. The bulges
    // point to +z and the posts stand behind, so a rail must be turned with +z to the road: -90 at
    // positive x, 90 at negative x.
    m.Slab({{0, 0.42f}, {0.1f, 0.5f}, {0.03f, 0.6f}, {0.1f, 0.7f}, {0, 0.8f}}, length, Zinc(1.1f));
    // The cast rounds down to one post for each full 2 of length: 8 gives 4 posts, 7 gives 3, and
    // a length below 2 gives none.
    for (const float x : Spread(static_cast<int>(length / 2), length))
        AddBox(m, {x, 0, -0.07f}, {0.14f, 0.76f, 0.14f}, Timber);
}

// A telegraph pole with the wires to the next one, along z.
void AddTelegraphPole(Model& m) {
    // The wires end this far along +z, where the next pole must stand. RoadMap therefore sets the
    // poles 18 apart, from z = -45 to 45, and leaves them unturned. The wires of the last pole run
    // on without a pole at their end.
    constexpr float span = 18;
    m.Rod({}, {0, 7.6f, 0}, 0.16f, 0.11f, Timber, 5);
    m.Block({0, 7, 0}, {2.2f, 0.14f, 0.14f}, Timber);
    m.Mirror([&] {
        AddBox(m, {0.95f, 7.07f, 0}, {0.1f, 0.2f, 0.1f}, Turquoise);
        // A parabola for the sag: t * (t - 1) is 0 at both ends and -0.25 in the middle, so the
        // wire hangs from 7.25 down to 6.5 and returns to 7.25.
        const auto at = [](float t) { return Vector3(0.95f, 7.25f + 3 * t * (t - 1), span * t); };
        // A step of 0.25 is exact in binary, so the loop makes four pieces and the last one ends
        // exactly at t = 1.
        for (float t = 0; t < 1; t += 0.25f) m.Open([&] { m.Rod(at(t), at(t + 0.25f), 0.02f, 0.02f, Tar, 3); });
    });
}

// ---- The ground ----

Paint GroundAt(float x, float z) {
    const Paint verge = Blend(Dust, Sage, Swell(z * 0.5f, x * 0.6f), 0.4f, 1.3f);
    // The cosine depends only on x and repeats about every 2.1 units, which gives faint stripes
    // along the road, 4 percent lighter or darker.
    const Paint road = Blend(Asphalt, Dust, Swell(x * 0.5f + 1, z * 0.3f), 0.45f, 2.4f)(1 + 0.04f * std::cos(x * 3));
    // The distance from the middle decides between road and verge, and Swell shifts it so that the
    // edge wanders. Without a shift, x = 9.4 lies halfway through the transition from 8.8 to 10.
    return Blend(road, verge, std::abs(x) + Swell(x, z * 0.6f) * 0.7f, 8.8f, 10);
}

// The marks are laid in three layers: tar patches, then painted lines, then ruts and cracks, so
// wear lies over the paint and the paint over the patches.
void MarkGround(Groundwork& ground) {
    for (int i = 0; i < 9; ++i) {
        // The patches use places 30 to 38 and the cracks below use 0 to 29, so the two never ask
        // for the same one. Scaling x by 0.5 draws the patches in towards the road.
        const Vector2 at = Vector2::Scale(Groundwork::Somewhere(i + 30), {0.5f, 1});
        ground.Oblong(at, {1.2f + Chance(i), 1.6f + 2 * Chance(i + 9)}, Tar, 0.3f);
    }
    ground.NextLayer();
    // Each pass marks one half of the road. The dashes at 4.1 lie midway between the centre and
    // the edge line at 8.2, which stays inside the point where GroundAt starts to fade the asphalt
    // at 8.8.
    for (const float side : {-1.0f, 1.0f}) {
        ground.Line({side * 0.2f, -90}, {side * 0.2f, 90}, 0.16f, Hazard);
        ground.Line({side * 8.2f, -60}, {side * 8.2f, 60}, 0.18f, White, 0.9f);
        for (const float z : Spread(20, 110)) ground.Oblong({side * 4.1f, z}, {0.18f, 2.6f}, White, 0.85f);
    }
    ground.NextLayer();
    ground.Rut(-2, 3.6f, Tar, 0.3f);
    for (int i = 0; i < 30; ++i) ground.Crack(Vector2::Scale(Groundwork::Somewhere(i), {0.55f, 1}), 2.6f, Tar(0.8f), i);
}

// Beyond 9 from the middle each spot gets a tuft of grass. On the road only seeds divisible by 3
// leave a pebble, and the others add nothing.
void AddLitter(Model& m, const Vector2& at, int seed) {
    if (std::abs(at.x) > 9) return AddTuft(m, 0xc9b45c, seed);
    if (seed % 3 == 0) AddPebble(m, Dust, seed);
}

} // namespace

// Builds the complete description of the map. The props table pairs names with sizes and builder
// functions, and the placements refer to those names as text, so a renamed prop must be renamed in
// both lists as well. A placement holds a name, a position and, where needed, a heading in degrees
// and a scale.
Map RoadMap() {
    // Sizes in the props table are written separately from the meshes and need not enclose them.
    // FuelSign gives 1.6 by 9 by 0.3, which fits its two posts, although its round sign reaches
    // 10.2 + 1.9 = 12.1. RockArch, Trestle, Gantry and Bush have an empty size.
    return {
        .daylight = {.sunHeight = 26,
                     .sunHeading = 40,
                     .sun = 0xffbc5e,
                     .sunIntensity = 0.82f,
                     .fromAbove = 0xa89cbc,
                     .fromBelow = 0xa87c62,
                     .fog = 0xf2c490,
                     .fogEnd = 400,
                     .haze = 0xffd07a,
                     .lowSky = 0xfbc890,
                     .sky = 0xd4bcb4,
                     .zenith = 0x6c9cd0},
        .ground = {GroundAt, MarkGround, AddLitter},
        .horizon = {.plain = Dust,
                    .ridges = {{140, 34, Strata[0], Strata[3], -0.1f, 0.6f}, {255, 80, 0xb8806c, 0x9c7490, 0, 0.62f}},
                    .clouds = 0xffe6b8,
                    .cloudShade = 0.16f,
                    .plumes = {{{-19, 0, 44}, 17}}},
        .props =
            {
                {Props::LowCover, Sizes::LowCover, With(AddBarrier, Sizes::LowCover, White(0.92f), Hazard)},
                {Props::OtherLowCover, Sizes::LowCover, With(AddSandbags, Sizes::LowCover, Burlap)},
                {Props::LongCover, Sizes::LongCover, With(AddBarrier, Sizes::LongCover, White(0.92f), Hazard)},
                {Props::HighCover, Sizes::HighCover, With(AddBlastWall, Sizes::HighCover, White(0.88f), Hazard)},
                {Props::Terrace, Sizes::Terrace, With(AddTerrace, Turquoise(0.8f), Timber)},
                {Props::Ramp, Sizes::Ramp, With(AddRamp, Turquoise(0.8f), Timber)},
                {Props::Barrel, Sizes::Barrel, With(AddBarrel, Turquoise)},
                {Props::Crate, Sizes::Crate, With(AddCrate, Deal)},
                ButteProp("Cliff", {18, 15, 22}, 1),
                ButteProp("Mesa", {26, 22, 28}, 40),
                ButteProp("Needle", {6, 15, 6}, 77),
                {"RockArch", {}, AddRockArch},
                {"Trestle", {}, AddTrestle},
                {"Motel", MotelSize, AddMotel},
                {"Station", StationSize, AddStation},
                {"Shop", ShopSize, AddShop},
                {"FuelSign", {1.6f, 9, 0.3f}, AddFuelSign},
                {"Billboard", {5.6f, 4.4f, 0.3f}, AddBillboard},
                {"WaterTower", {4, 8, 4}, AddWaterTower},
                {"Gantry", {}, AddGantry},
                {"GuardRail", {8, 0.8f, 0.3f}, With(AddGuardRail, 8.0f)},
                {"TelegraphPole", {0.3f, 7, 0.3f}, AddTelegraphPole},
                {"GreenCar", CarSize, With(AddCar, Paint(0x7fb89c))},
                {"WhiteCar", CarSize, With(AddCar, White)},
                {"Tanker", LorrySize, With(AddTanker, Turquoise, Zinc(1.2f))},
                {"Bus", CoachSize, With(AddCoach, Hazard(0.95f), White)},
                {"Cactus", {0.5f, 3.6f, 0.5f}, With(AddCactus, 3.8f)},
                {"Bush", {}, With(AddBush, Sage, 9)},
                {"Boulders", {2, 1.4f, 2}, With(AddBoulders, 2.0f, Strata[0], 5)},
                {"Tyres", {0.9f, 1, 0.9f}, With(AddTyres, 4)},
                {"Stores", StoresSize, With(AddStores, Deal, Turquoise)},
            },
        .singles =
            {
                {"Motel", {-19, 0, 0}, 90},
                {"WaterTower", {-18, 0, 25}},
                {"Billboard", {-17.4f, 0, 17}, 145},
                {"Station", {15.4f, 0, 24.6f}, -150},
                {"Shop", {22.6f, 0, 18.4f}, -90},
                {"FuelSign", {16, 0, 8.6f}, 15},
                {"Bus", {17, 0, 1}, 5},
                {"WhiteCar", {16.4f, 0, -7}, 170},
                {"Tanker", {10.4f, 0, 30.4f}, -125},
                {"GreenCar", {-13.6f, 0, 31}, 50},
                {"WhiteCar", {-3.4f, 0, 36}, 150},
                {"Gantry", {0, 0, 34}, 180},
                {"RockArch", {1, 0, 74}, 8},

                {"Trestle", {0, 0, -50}},
                {"Shop", {-18, 0, -19}, 90},
                {"Station", {-17, 0, -29.4f}, 20},
                {"Billboard", {17.4f, 0, -18}, -35},
                {"WaterTower", {17.4f, 0, -31}},
                {"Tanker", {-9.6f, 0, -24.6f}, 35},
                {"Bus", {5, 0, -38}, 70},
                {"GreenCar", {13.8f, 0, -23}, 10},
                {"Needle", {-9, 0, -84}, 0, 1.7f},
                {"Needle", {15, 0, -100}, 90, 1.5f},

                {"TelegraphPole", {-14.8f, 0, -45}},
                {"TelegraphPole", {-14.8f, 0, -27}},
                {"TelegraphPole", {-14.8f, 0, -9}},
                {"TelegraphPole", {-14.8f, 0, 9}},
                {"TelegraphPole", {-14.8f, 0, 27}},
                {"TelegraphPole", {-14.8f, 0, 45}},
            },
        .pairs =
            {
                {"Cliff", {35, 0, 2}},
                {"Cliff", {36, 0, 22}, 170, 1.15f},
                {"Mesa", {36, 0, 48}, 20},
                {"Cliff", {-35, 0, 20}, 10, 0.95f},
                {"Mesa", {-36, 0, 46}, 200, 0.95f},
                {"Mesa", {58, 0, -8}, 90, 1.1f},
                {"Needle", {24.6f, 0, 31}},
                {"GuardRail", {14.3f, 0, -5.4f}, -90},
                {"GuardRail", {14.3f, 0, 3}, -90},
                {"GuardRail", {-12.4f, 0, 20}, 90},
                {"GuardRail", {11, 0, 40}, -90},
                {"GuardRail", {-11, 0, 40}, 90},
                {"Cactus", {-15.6f, 0, 21}, 20},
                {"Cactus", {23.4f, 0, 10.6f}, 70},
                {"Cactus", {-23, 0, 13}, 100, 1.2f},
                {"Cactus", {14, 0, 37}, 0, 1.3f},
                {"Bush", {-14, 0, 15.4f}, 30},
                {"Bush", {15.2f, 0, -9.2f}, 80, 0.8f},
                {"Bush", {21, 0, 13.4f}},
                {"Boulders", {-21.6f, 0, 11}, 40},
                {"Boulders", {-16.6f, 0, 36}, 0, 1.6f},
                {"Tyres", {13.8f, 0, 15.2f}},
                {"Stores", {-0.4f, 0, 29}, 170},
            },
    };
}

} // namespace Olvex::Content
