/*
 * Builds cover, a terrace with its ramp, and loose goods such as crates and barrels. The covers
 * fill a given size: they derive a number of rows or pieces from it, then stretch the pieces to
 * fit. Sandbags and bricks share LayCourse for their staggered rows and have a plain core behind
 * them that closes the gaps. Variation comes from Noise, fed by a running seed or by a position,
 * so a build can be repeated exactly. Small goods have fixed sizes and are scaled by whoever
 * places them.
 */
#include "content/models/scenery/shapes/Supplies.h"

#include "content/models/Palette.h"
#include "content/models/scenery/Map.h"
#include "content/models/scenery/shapes/Masonry.h"
#include "content/models/scenery/shapes/Patterns.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Palette;

namespace {

// Calls `lay` with the middle and the length of each piece in a row of bags or bricks. Every second row begins with
// half a piece.
void LayCourse(float width, int count, int row, const std::function<void(float, float)>& lay) {
    // `count` must be at least 1. For a width of 3 and a count of 4 a piece is 0.75 long.
    const float whole = width / count;
    // The tolerance of 0.01 stops rounding errors from adding a sliver at the far end.
    for (float x = -width / 2 - (row % 2) * whole / 2; x < width / 2 - 0.01f; x += whole) {
        // Pieces are cut at both ends of the row. In the example above an odd row starts at
        // -1.875, so it gets a half of 0.375, three whole pieces and another half.
        const float from = std::max(x, -width / 2), to = std::min(x + whole, width / 2);
        lay((from + to) / 2, to - from);
    }
}

// A sandbag along z. Only bags on top get a rounded middle, since the others are hardly visible.
void AddBag(Model& m, const Vector3& size, Paint paint, bool onTop) {
    const float end = size.z / 2;
    std::vector<Model::Cut> cuts = {{-end, size.x * 0.72f, size.y * 0.35f},
                                    {0.1f - end, size.x * 0.95f, size.y * 0.94f},
                                    {end - 0.1f, size.x * 0.95f, size.y * 0.94f},
                                    {end, size.x * 0.72f, size.y * 0.35f}};
    // The cuts run along z in rising order, so the middle one has to go between the second and the
    // third. A bag must be longer than 0.2 for this order to hold.
    if (onTop) cuts.insert(cuts.begin() + 2, {0, size.x, size.y * 1.1f});
    m.Hull(cuts, paint, 0.36f);
}

} // namespace

// ---- Covers ----

void AddSandbags(Model& m, const Vector3& size, Paint paint) {
    constexpr int rows = 5;
    // Bags are 1.2 times as tall as a row, so rows press into each other. Dividing by 5.2 leaves
    // space for what the top row sticks out.
    const float rise = size.y / (rows + 0.2f);
    // The width must be at least 0.68, or the count would be 0 and LayCourse would divide by it.
    const int count = static_cast<int>(size.x / 0.68f);
    // A dark core stops light from showing between the bags. It is half as deep and one row lower,
    // which keeps it behind them.
    AddBox(m, {}, {size.x - 0.2f, size.y - rise, size.z * 0.5f}, paint(0.5f));
    int seed = 0;
    for (int row = 0; row < rows; ++row) {
        LayCourse(size.x - 0.04f, count, row, [&](float x, float length) {
            // Each bag uses the values from `seed` to `seed + 4`, so steps of 5 keep bags
            // independent of each other.
            seed += 5;
            // Every row is 4.5% of the depth thinner than the one below, so the wall narrows to
            // 82% at the top. The extra length closes the joints between neighbours.
            const Vector3 bag(size.z * (1 - row * 0.045f), rise * 1.2f, length + 0.04f);
            const auto fill = [&] { AddBag(m, bag, Varied(paint, seed + 4), row == rows - 1); };
            const bool isLast = std::abs(x) + length / 2 > size.x / 2 - 0.1f; // the ends of all others are hidden
            // AddBag works along z, so the bag is turned by 90 degrees to lie along the wall. The
            // noise adds a few degrees about each axis.
            m.At({x, rise * (row + 0.55f), Noise(seed) * 0.02f},
                 {Noise(seed + 1) * 2, 90 + Noise(seed + 2) * 5, Noise(seed + 3) * 4},
                 [&] { isLast ? fill() : m.Open(fill); });
        });
    }
}

void AddBarrier(Model& m, const Vector3& size, Paint paint, Paint stripes) {
    constexpr float top = 0.15f;
    const float foot = size.z / 2;
    // Above 3 m the barrier is split into two pieces with a narrow gap between them.
    const int pieces = size.x > 3 ? 2 : 1;
    const float length = size.x / pieces - 0.02f;
    for (const float x : Spread(pieces, size.x)) {
        m.At({x, 0, 0}, {}, [&] {
            m.Slab({{-foot, 0},
                    {-foot, 0.2f},
                    {-top, 0.46f},
                    {-top, size.y},
                    {top, size.y},
                    {top, 0.46f},
                    {foot, 0.2f},
                    {foot, 0}},
                   length, Varied(paint, x * 9, 0.04f), 0.04f);
            // The origin is already in the middle of this piece, so half a turn puts the same
            // details on its other face.
            Around(m, 2, [&] {
                // Above 0.46 the face is upright at `top`, and the stripes reach from 0.72 to
                // 0.94. The barrier has to be taller than that. The 0.006 keeps them in front of
                // the concrete.
                AddStripes(m, {0, 0.83f}, {length - 0.24f, 0.22f}, top + 0.006f, stripes, Gunmetal);
                for (const float slot : Spread(2, length))
                    AddPanel(m, {slot, 0.05f}, {0.3f, 0.1f}, foot + 0.006f, paint(0.35f));
                m.Decal({{0.3f, 0.47f}, {0.42f, 0.6f}, {0.5f, 0.56f}, {0.62f, 0.63f}, {0.7f, 0.47f}}, top + 0.006f,
                        paint(0.8f));
            });
        });
    }
}

void AddBlastWall(Model& m, const Vector3& size, Paint paint, Paint stripes) {
    constexpr float top = 0.17f;
    const float foot = size.z / 2;
    for (const float x : Spread(2, size.x)) {
        m.Slab({{-foot, 0},
                {-foot, 0.3f},
                {-top, 0.5f},
                {-top, size.y},
                {top, size.y},
                {top, 0.5f},
                {foot, 0.3f},
                {foot, 0}},
               size.x / 2 - 0.01f, Varied(paint, x * 9, 0.05f), 0.04f, x);
        // Here the origin stays in the middle of the whole wall, so the turned copy lands on the
        // other slab. The slabs are at x and -x, and after both passes each has marks on both
        // faces.
        Around(m, 2, [&] {
            AddStripes(m, {x, 1.3f}, {size.x / 2 - 0.12f, 0.24f}, top + 0.006f, stripes, Gunmetal);
            AddPanel(m, {x, size.y - 0.25f}, {0.12f, 0.12f}, top + 0.006f, paint(0.4f));
        });
    }
}

void AddBrickwork(Model& m, const Vector3& size, Paint bricks, Paint mortar) {
    constexpr float rise = 0.22f, joint = 0.03f;
    // The walls show all rows but the last as flat panels. The last row is made of real bricks on
    // top of the core, which is one row lower than the full size.
    const int rows = static_cast<int>(std::round(size.y / rise));
    const int count = static_cast<int>(size.x / 0.5f);
    const Vector3 core(size.x - 0.04f, size.y - rise, size.z - 0.1f);
    AddBox(m, {}, core, mortar);
    int seed = 0;
    OnWalls(m, core, [&](const Wall& wall) {
        for (int row = 0; row < rows - 1; ++row) {
            // The narrow ends take one brick in even rows. In odd rows LayCourse cuts this into
            // two halves, so the bond continues around the corner.
            LayCourse(wall.length, wall.side % 2 ? 1 : count, row, [&](float x, float length) {
                // Panels are 0.03 smaller than their places, and the mortar of the core shows as
                // joints. Lower rows are darker: with 5 rows the factor goes from 0.8 to 0.92.
                AddPanel(m, {x, rise * (row + 0.5f)}, {length - joint, rise - joint}, 0.008f,
                         Varied(bricks, ++seed, 0.13f)(0.8f + 0.2f * row / rows));
            });
        }
    });
    LayCourse(size.x, count, rows - 1, [&](float x, float length) {
        // Some bricks of the top row are broken off at 55% of their height, which gives the wall
        // an uneven edge.
        const float height = Noise(++seed) < -0.4f ? rise * 0.55f : rise;
        m.At({x, core.y, 0}, {0, Noise(seed + 1) * 3, 0},
             [&] { AddBox(m, {}, {length - joint, height, size.z - 0.04f}, Varied(bricks, seed + 2, 0.12f), 0.025f); });
    });
}

void AddCases(Model& m, const Vector3& size, Paint one, Paint other) {
    // Rounding to whole rows and dividing again makes the cases fill the height exactly: 1.2 gives
    // 2 rows of 0.6.
    const int rows = static_cast<int>(std::round(size.y / 0.55f));
    const float rise = size.y / rows;
    int seed = 0;
    for (int row = 0; row < rows; ++row) {
        // Rows alternate between narrow and wide cases, so that most joints don't stand above each
        // other. A width of 3 gives 4 cases, then 3. It must be at least 1 if there is a second
        // row.
        const int count = static_cast<int>(size.x / (row % 2 ? 1.0f : 0.7f));
        for (const float x : Spread(count, size.x)) {
            ++seed;
            const Paint paint = Varied(seed % 3 ? one : other, seed);
            const Vector3 box(size.x / count - 0.06f, rise, size.z - 0.08f);
            m.At({x, row * rise, 0}, {0, Noise(seed) * 3, 0}, [&] {
                AddBox(m, {}, box - Vector3(0, 0.02f, 0), paint(0.88f));
                // The lid is wider than the box and its top is 0.005 higher, so the two surfaces
                // don't coincide.
                AddBox(m, {0, rise - 0.13f, 0}, {box.x + 0.03f, 0.115f, box.z + 0.03f}, paint);
                m.Mirror([&] { AddBox(m, {box.x * 0.33f, 0, 0}, {0.07f, rise, box.z + 0.06f}, paint(0.62f)); });
                Around(m, 2,
                       [&] { AddPanel(m, {0, rise * 0.42f}, {box.x * 0.3f, 0.1f}, box.z / 2 + 0.006f, 0xe8dcb4); });
            });
        }
    }
}

void AddPlating(Model& m, const Vector3& size, Paint plates, Paint frame) {
    const int count = static_cast<int>(size.x / 1.0f);
    const float width = (size.x - 0.12f) / count;
    // The plates stay 0.12 behind the full depth on both sides, and the sloping frames use this
    // space at their feet.
    const float face = size.z / 2 - 0.12f;
    for (const float x : Spread(count, size.x - 0.12f)) {
        const Paint paint = Varied(plates, x * 7, 0.1f);
        AddBox(m, {x, 0, 0}, {width, size.y - 0.08f, face * 2}, paint);
        for (const float heading : {0.0f, 180.0f}) {
            m.At(Vector3(x, 0, heading == 0 ? face : -face), {0, heading, 0}, [&] {
                // The ribs end 0.42 below the top and the stripes begin 0.33 below it, so they
                // don't overlap.
                AddRibs(m, {0, size.y / 2 - 0.14f}, {width - 0.16f, size.y - 0.56f}, 4, paint(0.7f));
                AddStripes(m, {0, size.y - 0.25f}, {width - 0.12f, 0.16f}, 0.008f, Hazard, Gunmetal);
            });
        }
    }
    // Spread returns middles, so one more part over one more width puts the frames on the joints
    // and both ends. With 3 plates of width 1 they stand at -1.5, -0.5, 0.5 and 1.5.
    for (const float x : Spread(count + 1, width * (count + 1))) {
        m.Slab({{-size.z / 2, 0}, {-face - 0.03f, size.y - 0.04f}, {face + 0.03f, size.y - 0.04f}, {size.z / 2, 0}},
               0.11f, frame, 0, x);
    }
    AddBox(m, {0, size.y - 0.1f, 0}, {size.x, 0.1f, face * 2 + 0.1f}, frame(1.15f), 0.025f);
}

// ---- The terrace ----

void AddTerrace(Model& m, Paint walls, Paint frame) {
    constexpr Vector3 size = Sizes::Terrace;
    // The core is smaller than the terrace to leave space for the posts around it and the planks
    // on top.
    constexpr Vector3 core = size - Vector3(0.16f, 0.14f, 0.16f);
    AddBox(m, {}, core, walls);
    for (const float x : Spread(6, size.x))
        AddBox(m, {x, core.y, 0}, {0.48f, size.y - core.y, size.z}, Varied(frame(1.15f), x * 9));
    OnWalls(m, core, [&](const Wall& wall) {
        const float x = wall.length / 2;
        AddBox(m, {x - 0.04f, 0, -0.04f}, {0.22f, core.y, 0.22f}, frame);
        // Each brace goes from a lower corner to the middle of the upper edge, and its mirror
        // image completes an upturned V.
        m.Mirror([&] { AddBeam(m, {x - 0.1f, 0.1f, 0}, {0, core.y, 0}, 0.12f, frame); });
    });
}

void AddRamp(Model& m, Paint walls, Paint planks) {
    constexpr Vector3 size = Sizes::Ramp;
    constexpr float end = size.z / 2, thickness = 0.05f;
    // The wedge starts 0.15 late and ends one plank lower, so that it stays under the planks laid
    // along the full slope.
    m.Slab({{0.15f - end, 0}, {end, size.y - thickness}, {end, 0}}, size.x - 0.16f, walls);
    const float slope = std::hypot(size.y, size.z);
    // The planks are laid flat and then tilted about the middle of the slope, with their upper
    // faces on the line from the foot to the top edge. A ramp 3 high and 4 long would need a slope
    // of 5 and a tilt of about 37 degrees.
    m.At({0, size.y / 2, 0}, {-std::atan2(size.y, size.z) * Math::DegreesPerRadian, 0, 0}, [&] {
        for (const float z : Spread(9, slope))
            m.Block({0, -thickness / 2, z}, {size.x, thickness, slope / 9 - 0.03f}, Varied(planks(1.15f), z * 9));
    });
}

// ---- Small things ----

void AddCrate(Model& m, Paint paint) {
    AddBox(m, {0, 0.02f, 0}, {0.92f, 0.92f, 0.92f}, paint(0.82f));
    // The upper frame ends at exactly 1, so another crate can stand at y = 1, as in AddStores.
    for (const float y : {0.0f, 0.88f}) AddBox(m, {0, y, 0}, {1, 0.12f, 1}, paint);
    Around(m, 4, [&] {
        AddBeam(m, {0.435f, 0.12f, 0.435f}, {0.435f, 0.88f, 0.435f}, 0.12f, paint);
        // The brace is 0.015 in front of the inner box, whose face is at 0.46, and stays behind
        // the outer edge of the frames.
        m.Decal({{-0.38f, 0.12f}, {-0.38f, 0.24f}, {0.28f, 0.88f}, {0.38f, 0.88f}, {0.38f, 0.76f}, {-0.28f, 0.12f}},
                0.475f, paint);
    });
}

void AddBarrel(Model& m, Paint paint) {
    // The outline turns inwards at the top and goes down by 0.03, which leaves a rim around a
    // sunken lid.
    m.Lathe({{0.3f, 0}, {0.3f, 0.92f}, {0.27f, 0.92f}, {0.27f, 0.89f}}, paint, 10);
    m.Open([&] {
        for (const float y : {0.28f, 0.62f})
            m.Lathe({{0.3f, y}, {0.325f, y + 0.025f}, {0.3f, y + 0.05f}}, paint(0.72f), 10);
    });
}

void AddTyres(Model& m, int count) {
    for (int i = 0; i < count; ++i) {
        // Each tyre is 0.26 high, the same as the step between them. Turning by 20 degrees keeps
        // the corners of the eight-sided rings from lining up.
        m.At({Noise(i) * 0.06f, i * 0.26f, Noise(i + 9) * 0.06f}, {0, i * 20.0f, 0}, [&] {
            m.Lathe({{0.38f, 0}, {0.47f, 0.13f}, {0.38f, 0.26f}, {0.22f, 0.26f}, {0.2f, 0.08f}},
                    Varied(Rubber(1.4f), i, 0.15f), 8);
        });
    }
}

void AddPallet(Model& m) {
    for (const float x : Spread(3, 1.6f)) AddBox(m, {x, 0, 0}, {0.12f, 0.11f, 1.16f}, Deal(0.75f));
    // Four boards of 0.24 share 1.26, so gaps of 0.075 remain between them. They lie directly on
    // the bearers, which are 0.11 high.
    for (const float z : Spread(4, 1.26f)) AddBox(m, {0, 0.11f, z}, {1.2f, 0.04f, 0.24f}, Varied(Deal, z * 9));
}

void AddStores(Model& m, Paint crates, Paint barrels) {
    m.At({-0.95f, 0, 0}, {0, 8, 0}, [&] { AddCrate(m, crates); });
    // Scaling works from the foot of the crate, so the smaller one still rests on the lower one.
    m.At({-0.9f, 1, 0}, {0, 32, 0}, [&] { AddCrate(m, crates(1.1f)); }, Vector3::One * 0.6f);
    m.At({0.05f, 0, 0.15f}, {0, -14, 0}, [&] { AddCrate(m, Olive); }, Vector3::One * 0.7f);
    m.At({0.82f, 0, -0.28f}, {}, [&] { AddBarrel(m, barrels); });
    m.At({1.27f, 0, 0.26f}, {}, [&] { AddBarrel(m, Hazard(0.95f)); });
}

void AddLampPost(Model& m, Paint post, Paint lamp) {
    m.Lathe({{0.17f, 0}, {0.15f, 0.9f}, {0.09f, 1}, {0.06f, 6}}, post, 6);
    AddBeam(m, {0, 5.9f, 0}, {0, 6.5f, 0.9f}, 0.08f, post);
    m.Block({0, 6.52f, 1.25f}, {0.38f, 0.16f, 0.9f}, post);
    // The lamp reaches 0.1 below its housing, whose underside is at 6.44, and so can be seen from
    // the ground.
    m.Block({0, 6.4f, 1.3f}, {0.28f, 0.12f, 0.6f}, lamp);
}

} // namespace Olvex::Content
