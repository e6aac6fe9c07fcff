// The map Factory: the yard of a steelworks in the evening, with brick halls, pipes, tanks, chimneys and a glowing
// furnace.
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

constexpr Paint Yard = 0x9c96a0, Oil = 0x453e52, Brick = 0xb87a56, Mortar = 0xd0bca4, Roofing = 0x5a5668;
constexpr Paint Verdigris = 0x4f9c88, Zinc = 0xc2c4cc, Iron = 0x5e5c6c, Ember = 0xff9a38;
// Melt is built from Ember, so a change of Ember shows in the furnace's mouth, windows and flame,
// and in the lit windows of the skyline.
constexpr Paint Lamplight = Paint(0xffc45a).glowing(), Melt = Ember.glowing(), WhiteHeat = Paint(0xffeb9a).glowing();

// The lamps of one half of the map. The other half has the same ones, turned by 180 degrees.
constexpr Vector2 Lamps[] = {{14.3f, -7.6f}, {14.3f, 9.4f}, {-14.3f, 15}};

// ---- Halls ----

struct Hall {
    // The height y is that of the walls alone. AddHall sets the roof's teeth on top, so the
    // finished hall is taller than this.
    Vector3 size;
    Paint wall;
    // It must not be zero, as AddHall divides the width by it. It also shifts the noise that picks
    // the lit windows.
    int teeth; // the number of ridges of its roof
};

void AddGate(Model& m) {
    AddBox(m, {}, {3.4f, 3.7f, 0.2f}, Iron);
    // The frame is 0.2 deep, so a step of 0.1 reaches its front face. From there the door, its
    // ribs and the strip of light each lie a little further out, which keeps them from sharing one
    // plane and flickering.
    m.At({0, 0, 0.1f}, {}, [&] {
        AddPanel(m, {0, 1.65f}, {3, 3.3f}, 0.006f, Verdigris);
        m.At({0, 0, 0.01f}, {}, [&] { AddRibs(m, {0, 1.65f}, {2.9f, 3.1f}, 8, Verdigris(0.72f)); });
        AddPanel(m, {0, 1.65f}, {0.2f, 3.3f}, 0.04f, Lamplight);
        AddStripes(m, {0, 3.5f}, {3.4f, 0.3f}, 0.012f, Hazard, Gunmetal);
    });
    m.Block({0, 4.1f, 0.25f}, {0.7f, 0.12f, 0.5f}, Iron);
    m.Block({0, 3.98f, 0.28f}, {0.45f, 0.14f, 0.3f}, WhiteHeat);
}

// Fills one wall bay by bay: a pier, then windows, with the gate taking the place of the lower
// window in one bay of the front. AddMill uses it too, with a Hall made up on the spot, so it may
// rely only on the size, paint and teeth.
void AddHallWall(Model& m, const Hall& hall, const Wall& wall) {
    const int bays = wall.bays(3.9f);
    const float bay = wall.length / bays, top = hall.size.y;
    // Each side starts its own run of noise. With 4 teeth, side 1 starts from 14 and its first bay
    // uses 15, while side 2 starts from 24. The result is the same on each build of the model.
    int seed = wall.side * 10 + hall.teeth;
    for (const float x : Spread(bays, wall.length)) {
        ++seed;
        AddBox(m, {x + bay / 2 - 0.1f, 0, 0}, {0.55f, top - 0.1f, 0.36f}, hall.wall(0.85f));
        // One draw per bay, so the upper and lower windows of a bay are lit or dark together.
        // Raising the limit of -0.5 darkens more of them.
        const Paint pane = Noise(seed) > -0.5f ? Lamplight : Oil;
        // This side gets its piers and one high window per bay, and nothing below. The pier has to
        // be added before this branch, or the side would lose it.
        if (wall.side == 2) {
            AddWindow(m, {x, top - 2}, {2.1f, 1.9f}, Iron, pane, 2);
            continue;
        }
        AddWindow(m, {x, top - 1.8f}, {2.1f, 1.7f}, Iron, pane, 3, 2);
        // Picks the one bay for the gate. The shift of 0.5 settles an even number of bays: with
        // four bays of 4, centred at -6, -2, 2 and 6, only 2 passes, since 1.5 is less than 2 but
        // 2.5 is not. With an odd number the middle bay at 0 passes.
        if (wall.isFront() && std::abs(x - 0.5f) < bay / 2) {
            m.At({x, 0, 0}, {}, [&] { AddGate(m); });
            continue;
        }
        AddWindow(m, {x, 2.5f}, {2.1f, 2}, Iron, pane(0.9f), 3, 2);
        m.Block({x, 1.36f, 0.06f}, {2.5f, 0.14f, 0.22f}, Mortar);
        // The height goes into the noise as well, so the two patches of bare brick in a bay are
        // shifted sideways by different amounts instead of standing in a column.
        for (const float y : {4.0f, top - 0.6f}) AddBareBricks(m, {x + Noise(seed + y), y}, hall.wall(0.72f), seed);
    }
    if (wall.isFront()) m.Open([&] { AddAxle(m, {0, 4.5f, 0.36f}, wall.length, 0.16f, Hazard(0.85f), 6); });
}

// The hall has a sawtooth roof with windows on its steep sides.
void AddHall(Model& m, const Hall& hall) {
    constexpr float rise = 2.2f;
    const Vector3 size = hall.size;
    AddBox(m, {}, size, hall.wall);
    AddBox(m, {}, {size.x + 0.12f, 0.9f, size.z + 0.12f}, Yard(0.9f));
    AddBox(m, {0, size.y - 0.2f, 0}, {size.x + 0.5f, 0.3f, size.z + 0.5f}, Mortar);
    OnWalls(m, size, [&](const Wall& wall) { AddHallWall(m, hall, wall); });
    // Half the width of one tooth. A hall 19.6 wide with 4 teeth gets 2.45, so the teeth together
    // cover the width exactly.
    const float half = size.x / hall.teeth / 2;
    for (const float x : Spread(hall.teeth, size.x)) {
        // A slab's outline lies in the z-y plane and its thickness runs along x. The turn by -90
        // lays the outline along the hall's width and lets the thickness, size.z, run through its
        // depth.
        m.At({x, size.y + 0.1f, 0}, {0, -90, 0}, [&] {
            m.Slab({{-half, 0}, {half, rise}, {half, 0}}, size.z, hall.wall);
            // The roofing follows the slope of the tooth. It reaches 0.2 past the steep side and
            // 0.2 past each end of the hall, so the wall below stays under an edge.
            m.Slab({{-half, 0}, {-half, 0.2f}, {half + 0.2f, rise + 0.3f}, {half + 0.2f, rise + 0.1f}}, size.z + 0.4f,
                   Roofing);
            m.At({0, 0, half}, {}, [&] { AddWindow(m, {0, 1.15f}, {size.z - 1, 1.3f}, Iron, Lamplight(0.9f), 6); });
        });
    }
}

// The size handed on is that of the walls. The roof reaches 2.6 above it, so a hall with walls of
// 7.4 ends at 10.
Prop HallProp(std::string_view name, const Hall& hall) { return {name, hall.size, With(AddHall, hall)}; }

// ---- Pipes and machines ----

// A pipe along these points, with a joint at each bend.
void AddPipe(Model& m, const std::vector<Vector3>& way, float radius, Paint paint) {
    // Each rod joins a point to the one before it, so a way with fewer than two points draws
    // nothing.
    for (size_t i = 1; i < way.size(); ++i) m.Open([&] { m.Rod(way[i - 1], way[i], radius, radius, paint); });
    // The first and last points get no joint, since pipes end in the ground or inside another
    // part. Writing i + 1 < size() instead of i < size() - 1 matters for an empty way, where the
    // unsigned subtraction would wrap to a huge number.
    for (size_t i = 1; i + 1 < way.size(); ++i) m.Lump(way[i], Vector3::One * (radius * 2.7f), paint(0.85f), 1);
}

// The hoop is a plain upright band without thickness. It has 12 sides like the round bodies that
// wear it, so their corners line up and a radius only a few hundredths larger is enough to stay
// outside them.
void AddHoop(Model& m, float radius, float y, float height, Paint paint) {
    m.Open([&] { m.Lathe({{radius, y}, {radius, y + height}}, paint, 12); });
}

void AddTank(Model& m, Paint paint, Paint band) {
    m.Lathe({{3.3f, 0}, {3.3f, 0.5f}}, Yard, 12);
    m.Lathe({{3, 0.5f}, {3, 7}, {2, 7.9f}, {0.4f, 8.3f}}, paint, 12);
    AddHoop(m, 3.04f, 4.8f, 1.1f, band);
    for (const float y : {2.4f, 6.9f}) AddHoop(m, 3.05f, y, 0.14f, Iron);
    AddLadder(m, {0, 0.5f, 2.95f}, 7, Hazard);
    m.Decal({{0.9f, 3.5f}, {1.3f, 4.2f}, {1.7f, 3.5f}}, 2.85f, Hazard);
    // The pipe starts just under the tank's top at 8.3, so its open end is hidden. It comes down
    // about 3.58 from the axis, which leaves room for its own radius of 0.2 beside the foot of
    // radius 3.3.
    AddPipe(m, {{0, 8.2f, 0}, {0, 9, 0}, {-3.2f, 9, 1.6f}, {-3.2f, 0, 1.6f}}, 0.2f, band);
}

// The plumes of smoke in FactoryMap start at this height too. Their x and z repeat the places of
// the three chimneys in the list of singles, so a chimney that is moved needs its plume moved with
// it.
constexpr float ChimneyHeight = 24;

void AddChimney(Model& m) {
    AddBox(m, {}, {3.8f, 4, 3.8f}, Brick(0.85f), 0.15f);
    m.Lathe({{1.6f, 4}, {1.05f, ChimneyHeight - 1}, {1.3f, ChimneyHeight - 0.8f}, {1.3f, ChimneyHeight}}, Brick, 12);
    // The shaft narrows from 1.6 to 1.05 over 19 units, about 0.029 per unit, and the hoops shrink
    // at the same rate from 1.65. At 17.4 the hoop has 1.26 and the shaft 1.21. The lowest hoop is
    // 0.4 high and the other two 1.3.
    for (const float y : {10.0f, 17.4f, 20.2f}) AddHoop(m, 1.65f - (y - 4) * 0.029f, y, y > 10 ? 1.3f : 0.4f, Mortar);
}

void AddFurnace(Model& m) {
    // This is the brick base only. The prop's width of 23 in FactoryMap also takes in the two
    // round towers: 9.2 to their axis plus a radius of 2.3 makes 11.5 on each side.
    constexpr Vector3 hearth(13, 6, 8);
    AddBox(m, {}, hearth, Brick(0.9f));
    AddBox(m, {0, hearth.y, 0}, {hearth.x + 0.8f, 0.35f, hearth.z + 0.8f}, Iron);
    OnWalls(m, hearth, [&](const Wall& wall) {
        // 6.35 is the top of the iron slab, 6 for the hearth plus 0.35. The slab sticks out by
        // 0.4, so a railing 0.2 in front of the wall still stands on it.
        AddRailing(m, {-wall.length / 2, 6.35f, 0.2f}, {wall.length / 2, 6.35f, 0.2f}, Hazard);
        m.Mirror([&] { AddWindow(m, {wall.length / 2 - 1.7f, 3.6f}, {1.7f, 2.4f}, Iron, Melt, 2, 3); });
        // This leaves only the function for the current wall. All four walls have a railing and
        // windows by now, and the front alone goes on to get the mouth.
        if (!wall.isFront()) return;
        // Draws an arch with a flat top, scaled by half its width: a size of 3.1 gives an opening
        // 6.2 wide and about 5.1 high. The four calls below go from large to small and each lies
        // 0.03 further out, so every layer leaves a rim of the one behind it.
        const auto mouth = [&](float size, float z, Paint paint) {
            m.Decal({{-size, 0},
                     {-size, size * 1.2f},
                     {-size / 2, size * 1.65f},
                     {size / 2, size * 1.65f},
                     {size, size * 1.2f},
                     {size, 0}},
                    z, paint);
        };
        mouth(3.1f, 0.03f, Iron);
        mouth(2.6f, 0.06f, Paint(0xe8741c).glowing());
        mouth(2.1f, 0.09f, Melt(1.1f));
        mouth(1.4f, 0.12f, WhiteHeat);
    });

    m.Lathe({{3, 6.3f}, {3.9f, 9}, {3.9f, 10.4f}, {2.4f, 16}, {2.4f, 17.4f}, {1.2f, 18.4f}}, Iron(1.25f), 12);
    AddHoop(m, 3.95f, 9.4f, 0.5f, Melt);
    for (const float y : {12.4f, 16.0f})
        m.Lathe({{7.7f - y * 0.27f, y}, {7.7f - y * 0.27f, y + 0.3f}}, Hazard(0.85f), 12);
    m.Lathe({{0.9f, 18.4f}, {1.2f, 19.4f}, {0.5f, 20.8f}, {0, 22}}, Melt, 6);
    m.Mirror([&] {
        // Both ends are buried: the pipe starts inside the shaft, which has a radius of 2.4 at
        // this height, and ends inside the domed top of the side tower. Moving either body can
        // bring an open end into view.
        AddPipe(m, {{1.6f, 17, 0}, {3.6f, 19, 0}, {9.2f, 15.6f, 0}, {9.2f, 13, 0}}, 0.55f, Rust(1.15f));
        m.At({9.2f, 0, 0}, {}, [&] {
            m.Lathe({{2.3f, 0}, {2.3f, 11.4f}, {1.7f, 12.8f}, {0.5f, 13.5f}}, Zinc, 12);
            for (const float y : {3.0f, 7.0f, 10.6f}) AddHoop(m, 2.35f, y, 0.5f, Verdigris);
        });
    });
}

void AddCoolingTower(Model& m) {
    // The outline goes up the outside to 29, steps inwards at the rim and comes back down to 26.
    // That gives the mouth an inner side that can be seen from above.
    m.Lathe({{11, 0}, {8.2f, 10}, {6.8f, 19}, {6.7f, 24}, {7.4f, 29}, {6.8f, 29}, {6.4f, 26}}, Zinc(0.95f), 12);
    AddHoop(m, 6.95f, 20.6f, 2, Verdigris);
}

constexpr Vector3 MillSize{16, 9.4f, 9};

// A tall hall with a clock, and a conveyor belt up to its side.
void AddMill(Model& m) {
    AddBox(m, {}, MillSize, Brick);
    AddGable(m, MillSize, 4, Brick);
    AddRoof(m, MillSize, 4, 0.4f, Roofing);
    OnWalls(m, MillSize, [&](const Wall& wall) {
        // The single tooth means nothing for the mill's roof. It only serves as the start of the
        // noise for the windows.
        AddHallWall(m, {MillSize, Brick, 1}, wall);
        // The even sides are those under the gables. The clock's centre at 10.9 lies above the
        // wall's top at 9.4, so on the other two sides it would have no wall behind it.
        if (wall.side % 2 == 0) AddClock(m, {0, 10.9f}, 1.3f, Iron);
    });
    // The belt starts inside the mill, whose wall is at x = 8, and slopes down by 20 degrees. Its
    // far end, 18.5 along the slope, comes out near x = 24.4 and y = 2.3, inside the iron box at x
    // = 24. The box and the truss at x = 15 have to move with the angle.
    m.At({7, 8.6f, 0}, {0, 0, -20}, [&] {
        m.Block({9, 0, 0}, {19, 2, 2.4f}, Verdigris);
        m.At({9.5f, 0, 1.2f}, {}, [&] { AddRibs(m, {0, 0.2f}, {16, 0.7f}, 9, Lamplight); });
    });
    m.At({15, 0, 0}, {}, [&] { AddTruss(m, 2.4f, 1.8f, 5, 2, 0.2f, Iron); });
    AddBox(m, {24, 0, 0}, {4, 4.6f, 4}, Iron(1.2f));
}

// A bridge of pipes across the whole yard, along x.
void AddPipeBridge(Model& m) {
    constexpr float height = 6;
    m.Mirror([&] { m.At({13.4f, 0, 0}, {}, [&] { AddTruss(m, 1.4f, 1.4f, height, 4, 0.16f, Hazard(0.9f)); }); });
    // The truss is built upwards and then turned by 90 degrees, so its height of 28.4 runs from x
    // = 14.2 to x = -14.2.
    m.At({14.2f, height + 0.4f, 0}, {0, 0, 90}, [&] { AddTruss(m, 0.9f, 0.9f, 28.4f, 18, 0.12f, Iron); });
    // The two pipes differ in z, height and where they come down, so they run side by side without
    // cutting through each other. Both come down outside the truss.
    AddPipe(m, {{-16, 0, 0.4f}, {-16, 7.3f, 0.4f}, {16, 7.3f, 0.4f}, {16, 0, 0.4f}}, 0.42f, Verdigris);
    AddPipe(m, {{-15, 0, -0.4f}, {-15, 7.1f, -0.4f}, {15, 7.1f, -0.4f}, {15, 0, -0.4f}}, 0.26f, Zinc);
    for (const float x : Spread(5, 26)) {
        AddAxle(m, {x, 7.3f, 0.4f}, 0.2f, 0.54f, Iron, 6);
        m.Block({x, height - 0.15f, 0}, {0.6f, 0.2f, 0.4f}, WhiteHeat);
    }
}

// A boiler on two supports, along z.
void AddBoiler(Model& m) {
    // The outline gives radius and distance along the boiler, starting at z = -2.5. With the axis
    // at 1.5 and a radius of 1.1 the top is at 2.6, the height given for the prop.
    AddTurned(m, {0, 1.5f, -2.5f}, {{0.5f, 0}, {1.1f, 0.45f}, {1.1f, 4.55f}, {0.5f, 5}}, Hazard(0.9f), 10);
    for (const float z : {-1.4f, 1.4f}) {
        AddBox(m, {0, 0, z}, {1.9f, 0.9f, 0.4f}, Yard);
        m.Open([&] { AddTube(m, {0, 1.5f, z - 0.1f}, 0.2f, 1.14f, Iron, 10); });
    }
    AddPipe(m, {{0, 2.4f, 0}, {0, 3.1f, 0}, {0, 3.1f, 2.6f}, {0, 0, 2.6f}}, 0.13f, Zinc);
}

// Three pipes, one above the other, in a frame.
void AddPipeStack(Model& m, const Vector3& size) {
    constexpr Paint paints[] = {Rust(1.2f), Zinc, Verdigris};
    // Three diameters fill the height less 0.05. A height of 1.25 gives a radius of 0.2 and
    // centres at 0.2, 0.6 and 1. The pipes are drawn 1.08 times as thick, which closes the gaps
    // between them.
    const float radius = (size.y - 0.05f) / 6;
    int row = 0;
    for (const Paint paint : paints) {
        const float y = radius * (1 + 2 * row++);
        AddAxle(m, {0, y, 0}, size.x, radius * 1.08f, paint);
        m.Mirror([&] { AddAxle(m, {size.x / 2 - 0.1f, y, 0}, 0.08f, radius * 1.3f, paint(0.8f)); });
    }
    // Long stacks get a third frame. The added 0.3 moves the outer frames a little towards the
    // ends.
    for (const float x : Spread(size.x > 3 ? 3 : 2, size.x + 0.3f)) {
        m.Slab({{-size.z / 2, 0}, {-radius - 0.04f, size.y}, {radius + 0.04f, size.y}, {size.z / 2, 0}}, 0.14f,
               Hazard(0.9f), 0.025f, x);
    }
}

void AddSkyline(Model& m) {
    constexpr int count = 30;
    for (int i = 0; i < count; ++i) {
        const Vector3 size(20, 13 + 5 * Noise(i), 12);
        m.At({}, {0, (i + 0.5f) * 360 / count, 0}, [&] {
            // The outer turn picks a direction, 12 degrees apart and starting at 6, and this step
            // moves the building out. The half turn brings its lit front back towards the yard.
            // The offsets 70 and 9 keep distance and angle from following the height's noise.
            m.At({0, 0, 105 + 14 * Noise(i + 70)}, {0, 180 + 15 * Noise(i + 9), 0}, [&] {
                AddBox(m, {}, size, Iron);
                AddGable(m, size, 3.0f * (i % 2) + 0.5f, Iron);
                m.At({0, 0, size.z / 2 + 0.1f}, {}, [&] { AddRibs(m, {0, size.y - 3}, {17, 2}, 6, Melt(0.9f)); });
                // Two of every three buildings get a chimney. Its height grows with the building:
                // 13 gives 30.2.
                if (i % 3) m.Rod({6, 0, 0}, {6, size.y * 1.4f + 12, 0}, 1.6f, 1, Iron);
            });
        });
    }
}

// ---- The ground ----

// The light of the lamps and the furnace is a part of the ground's colour.
Paint GroundAt(float x, float z) {
    // The furnace's light is centred just in front of its mouth. It starts at 1.1 and has faded to
    // nothing 22 units away.
    float glow = 1.1f - (Vector2(x, z) - Vector2(0, 34)).length() / 20;
    for (const Vector2& lamp : Lamps) {
        // The light falls nearer the middle of the yard than the post stands: a post at 14.3
        // lights the ground around 12.6.
        const Vector2 below(lamp.x * 0.88f, lamp.y);
        for (const float half : {1.0f, -1.0f})
            glow = std::max(glow, 0.9f - (Vector2(x, z) - below * half).length() / 5);
    }
    const Paint yard = Blend(Yard, 0x7f7888, Swell(x * 0.5f, z * 0.4f), -0.2f, 1)(1 + 0.025f * Swell(z * 1.5f, x));
    return Color::Lerp(yard, Paint(0xffd27a), glow);
}

void MarkGround(Groundwork& ground) {
    for (const float z : Spread(70, 66)) ground.Oblong({-1.9f, z}, {2.2f, 0.3f}, Timber, 0.55f);
    for (const float z : Spread(13, 62)) ground.Line({-14.4f, z}, {14.4f, z}, 0.07f, Oil, 0.4f);
    for (const float x : {-7.2f, 2.4f, 7.2f}) ground.Line({x, -32}, {x, 32}, 0.07f, Oil, 0.4f);
    // The sleepers and joints have to be down first, because the rails drawn next lie over them.
    ground.NextLayer();
    for (const float side : {-1.0f, 1.0f}) {
        ground.Line({side * 0.72f - 1.9f, -34}, {side * 0.72f - 1.9f, 34}, 0.13f, Zinc(1.2f));
        ground.Line({side * 12, -31}, {side * 12, 31}, 0.2f, Hazard, 0.8f);
        for (const float x : Spread(7, 5)) ground.Oblong({x + 5, side * 7.3f}, {0.3f, 2}, Hazard, 0.7f, 35);
        for (const float x : Spread(6, 1.5f)) ground.Oblong({x + 2.6f, side * 1.4f}, {0.15f, 1}, Oil); // drains
    }
    for (int i = 0; i < 18; ++i) ground.Crack(Groundwork::Somewhere(i), 2.4f, Oil, i);
    ground.NextLayer();
    // Starting at 90 gives the stains other places than the cracks, which use 0 to 17.
    for (int i = 0; i < 16; ++i)
        ground.Stain(Groundwork::Somewhere(i + 90), 0.5f + 0.6f * Chance(i), i % 2 ? Oil : 0xe0b0e0, 0.4f, i);
}

void AddLitter(Model& m, const Vector2& at, int seed) {
    if (std::abs(at.x) > 11) return AddTuft(m, 0x8a9a58, seed);
    // One seed in three leaves a pebble. Seed 3 makes it Oil and seed 6 makes it Brick.
    if (seed % 3 == 0) AddPebble(m, seed % 2 ? Oil : Brick, seed);
}

} // namespace

Map FactoryMap() {
    // Turns each post by the sign of its x so that it faces the middle. The places come from
    // Lamps, which GroundAt reads as well, so posts and painted light stay together.
    const auto lampPost = [](const Vector2& at) {
        return PlacedProp{"LampPost", {at.x, 0, at.y}, at.x > 0 ? -90.0f : 90.0f};
    };
    return {
        .daylight = {.sunHeight = 27,
                     .sunHeading = -28,
                     .sun = 0xffb484,
                     .sunIntensity = 0.66f,
                     .fromAbove = 0x9890cc,
                     .fromBelow = 0x9c7478,
                     .fog = 0xa67cb0,
                     .fogEnd = 260,
                     .haze = 0xfab088,
                     .lowSky = 0xdc8ca4,
                     .sky = 0x9468b4,
                     .zenith = 0x4c4494},
        .ground = {GroundAt, MarkGround, AddLitter},
        .horizon = {.plain = Yard,
                    .ridges = {{200, 36, Oil, Iron}},
                    .skyline = AddSkyline,
                    .clouds = 0xe0a0b8,
                    .cloudShade = -0.12f,
                    .plumes = {{{-19, ChimneyHeight, 56}, 16},
                               {{25, ChimneyHeight, 60}, 18},
                               {{-15, ChimneyHeight, -58}, 16}},
                    .smokeFoot = 0x5a4c64,
                    .smokeTop = 0xc4b0cc},
        .props =
            {
                {Props::LowCover, Sizes::LowCover, With(AddPlating, Sizes::LowCover, Verdigris, Iron)},
                {Props::OtherLowCover, Sizes::LowCover, With(AddBarrier, Sizes::LowCover, Concrete, Hazard)},
                {Props::LongCover, Sizes::LongCover, With(AddPipeStack, Sizes::LongCover)},
                {Props::HighCover, Sizes::HighCover, With(AddBrickwork, Sizes::HighCover, Brick, Mortar)},
                {Props::Terrace, Sizes::Terrace, With(AddTerrace, Verdigris, Iron)},
                {Props::Ramp, Sizes::Ramp, With(AddRamp, Verdigris, Iron)},
                {Props::Barrel, Sizes::Barrel, With(AddBarrel, Verdigris)},
                {Props::Crate, Sizes::Crate, With(AddCrate, Deal)},
                HallProp("LongHall", {{19.6f, 7.4f, 9}, Brick, 4}),
                HallProp("PaleHall", {{12, 7.8f, 9}, 0xcfae84, 3}),
                {"Mill", MillSize, AddMill},
                {"Furnace", {23, 6, 8}, AddFurnace},
                {"Chimney", {3.8f, ChimneyHeight, 3.8f}, AddChimney},
                {"CoolingTower", {}, AddCoolingTower},
                {"PaleTank", {6.4f, 8, 6.4f}, With(AddTank, Zinc, Verdigris)},
                {"GreenTank", {6.4f, 8, 6.4f}, With(AddTank, Verdigris, Hazard)},
                {"PipeBridge", {}, AddPipeBridge},
                {"Boiler", {2.2f, 2.6f, 5.4f}, AddBoiler},
                {"Container", ContainerSize, With(AddContainer, Verdigris)},
                {"Tanker", LorrySize, With(AddTanker, Hazard(0.9f), Zinc)},
                {"Coal", {3, 1.6f, 3}, With(AddBoulders, 3.0f, Oil, 3)},
                {"LampPost", {0.3f, 6, 0.3f}, With(AddLampPost, Iron, WhiteHeat)},
                {"Stores", StoresSize, With(AddStores, Deal, Verdigris)},
                {"Pallet", {1.2f, 0.15f, 1.2f}, AddPallet},
            },
        .singles =
            {
                {"Furnace", {0, 0, 42}, 180},
                {"Chimney", {-19, 0, 56}},
                {"Chimney", {25, 0, 60}},
                {"PaleHall", {-20, 0, 42}, 180},
                {"PaleHall", {20, 0, 42}, 180},
                {"Tanker", {9.8f, 0, 25}, -145},
                {"Mill", {-2, 0, -41}},
                {"Chimney", {-15, 0, -58}},
                {"CoolingTower", {19, 0, -84}},
                {"CoolingTower", {42, 0, -76}, 0, 0.85f},
                {"GreenTank", {-15.6f, 0, -39}},
                {"Container", {-9.8f, 0, -25}, 50},
            },
        .pairs =
            {
                {"LongHall", {19.2f, 0, 0}, -90},
                {"PaleHall", {-19.2f, 0, 20.2f}, 90},
                {"PaleTank", {18, 0, 18.4f}, -120},
                {"GreenTank", {18.6f, 0, 25.6f}, -130, 1.15f},
                {"PaleTank", {-19, 0, 30}, 120},
                {"PaleHall", {29, 0, 12}, -90},
                {"GreenTank", {-25, 0, 10.6f}, 90},
                {"PipeBridge", {0, 0, 33.6f}},
                {"Boiler", {-13.4f, 0, 22}},
                {"Coal", {12.6f, 0, 30}},
                {"Stores", {13.8f, 0, 6.6f}, -90},
                {"Stores", {-0.4f, 0, 28}, 170},
                {"Pallet", {13.6f, 0, 15.6f}, 20},
                {Props::Barrel, {13.6f, 0.15f, 15.6f}},
                {Props::Barrel, {21, 0, 11}},
                lampPost(Lamps[0]),
                lampPost(Lamps[1]),
                lampPost(Lamps[2]),
            },
    };
}

} // namespace Olvex::Content
