/*
 * Grows plants and stones from a few rods, lumps, turned shapes and sheets, varied by Noise.
 * Functions with a seed derive their irregularities from it, so the same arguments build the same
 * plant again. Full palms repeat one frond around a crown, and dead trees come from a branch that
 * calls itself. The flat versions use a few triangles in their place. Plants stand on y = 0, and
 * most measures of the trees are shares of the height.
 */
#include "content/models/scenery/shapes/Plants.h"

#include "content/models/scenery/shapes/Patterns.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr Paint Bark = 0x7d5334;
constexpr Paint PalmBark = 0x96704a;
constexpr Paint PalmLeaf = 0x5f9a3c;
// In degrees. Turning each leaf or branch by this much from the one before spreads them around the
// stem without stacking them in a few directions.
constexpr float GoldenAngle = 137.5f;

// A leaf of a palm, bent along z.
void AddFrond(Model& m, Paint paint) {
    constexpr float step = 0.25f;
    // The drop grows with the square of t, so the leaf leaves the crown straight and bends towards
    // its tip, which is 2.9 out and 1.35 down.
    const auto rib = [](float t) { return Vector3(0, -1.35f * t * t, 2.9f * t); };
    const auto edge = [&](float t, float x) {
        // The sine makes the leaf narrow at both ends and widest near t = 0.45. The edges hang
        // below the rib and point forwards, which gives a folded leaf.
        return rib(t) + Vector3(x, -0.45f, 0.3f) * (0.52f * std::sin(0.35f + t * 2.7f));
    };
    for (float t = 0; t < 1; t += step) {
        m.Sheet({rib(t), edge(t + 0.02f, -0.8f), edge(t + 0.22f, -1), rib(t + step)}, paint(1 + t * 0.15f));
        m.Sheet({rib(t), edge(t + 0.02f, 0.8f), edge(t + 0.22f, 1), rib(t + step)}, paint(1 + t * 0.15f));
    }
}

// A branch that splits `forks` more times.
void AddBranch(Model& m, float length, int forks, Paint bark, int seed) {
    m.Open([&] {
        // The extra 4% of length reaches into the next branches and hides the joint. The last
        // branches end in a point, and thin ones make do with three sides.
        m.Rod({}, {0, length * 1.04f, 0}, length * 0.075f, length * (forks ? 0.055f : 0), bark, forks > 1 ? 5 : 3);
    });
    // Three forks give 3 branches, then 2, then 3 on each, so a whole tree has 1 + 3 + 6 + 18 = 28
    // rods. The recursion ends when `forks` is 0.
    for (int i = 0; forks > 0 && i < 2 + forks % 2; ++i) {
        const Vector3 angles(32 + 14 * Noise(seed + i), i * GoldenAngle + 90 * Noise(seed), 0);
        // The seed is tripled before `i` is added, so that up to three branches from one fork get
        // seeds of their own.
        m.At({0, length * (1 - 0.15f * i), 0}, angles,
             [&] { AddBranch(m, length * 0.68f, forks - 1, bark, seed * 3 + i); });
    }
}

} // namespace

void AddPalm(Model& m, float height, int seed) {
    constexpr float joints = 7;
    const Vector3 lean(Noise(seed) * 0.9f, 0, Noise(seed + 1) * 0.9f);
    // The sideways part grows with t squared: the trunk rises upright from the ground and leans
    // more towards the crown.
    const auto at = [&](float t) { return lean * t * t + Vector3(0, height * t, 0); };
    m.Open([&] {
        // Each joint is wider at its top than at its foot, and the next one starts narrow again.
        // The first goes from 0.2 to 0.27 and the second starts at 0.191, which leaves a ring at
        // every joint.
        for (float i = 0; i < joints; ++i)
            m.Rod(at(i / joints), at((i + 1) / joints), 0.2f - i * 0.009f, 0.27f - i * 0.011f, PalmBark, 5);
    });
    m.Lump(at(1), Vector3::One * 0.7f, 0x9a6a24, seed);
    for (int i = 0; i < 13; ++i) {
        // Three tiers share the fronds. They are tilted by about -48, -21 and 6 degrees, from
        // steep to slightly drooping, and the lower ones are darker.
        const int tier = i % 3;
        m.At(at(1), {-48 + tier * 27 + Noise(seed + i) * 8, i * GoldenAngle, 0},
             [&] { AddFrond(m, PalmLeaf(1.12f - tier * 0.12f)); });
    }
}

void AddTree(Model& m, float height, Paint leaves, int seed) {
    m.Rod({}, {0, height * 0.6f, 0}, height * 0.05f, height * 0.03f, Bark);
    for (int i = 0; i < 5; ++i) {
        // Steps of 3 match the three Noise values used for a position, so no two lumps share one.
        const int own = seed + i * 3;
        const Vector3 at(Noise(own) * 0.25f, 0.68f + Noise(own + 1) * 0.14f, Noise(own + 2) * 0.25f);
        m.Lump(at * height, Vector3(0.52f, 0.42f, 0.52f) * height, Varied(leaves, own, 0.15f), own, i < 2);
    }
}

void AddDeadTree(Model& m, float height, Paint bark, int seed) { AddBranch(m, height * 0.42f, 3, bark, seed); }

void AddFir(Model& m, float height, Paint needles, Paint snow) {
    m.Open([&] { m.Rod({}, {0, height * 0.2f, 0}, height * 0.035f, height * 0.03f, Bark, 5); });
    for (float tier = 0; tier < 4; ++tier) {
        const float radius = 0.27f - tier * 0.052f;
        const auto boughs = [&] {
            m.Lathe({{radius, 0}, {radius * 0.7f, 0.1f}}, needles(1 + tier * 0.06f), 7);
            // The snow starts at 0.74 of the radius, just outside the skirt of needles at that
            // height, so it covers the skirt's upper edge.
            m.Open([&] { m.Lathe({{radius * 0.74f, 0.09f}, {0, 0.32f}}, snow, 7); });
        };
        // The boughs are modelled for a height of 1 and scaled here. The last tier starts at 0.68
        // and its snow is 0.32 tall, which ends exactly at the full height.
        m.At({0, height * (0.14f + tier * 0.18f), 0}, {0, tier * 25, 0}, boughs, Vector3::One * height);
    }
}

void AddFlatPalm(Model& m, float height, int seed) {
    constexpr int Fronds = 9;
    const float lean = Noise(seed) * 0.12f * height;
    const Vector2 crown(lean, height);
    m.Decal({{-0.3f, 0}, {lean - 0.16f, height}, {lean + 0.16f, height}, {0.3f, 0}}, 0, PalmBark);
    for (int i = 0; i < Fronds; ++i) {
        const float angle =
            (static_cast<float>(i) / (Fronds - 1) * 230 - 25 + 8 * Noise(seed + i)) * Math::RadiansPerDegree;
        const Vector2 way(std::cos(angle), std::sin(angle));
        // Only the tip is lowered, so the frond bends: a level one ends 3.2 out and 1.3 below the
        // crown.
        const Vector2 middle = crown + way * 1.9f, tip = crown + way * 3.2f - Vector2(0, 1.3f);
        const Vector2 across(-way.y * 0.45f, way.x * 0.45f);
        const Paint leaf = PalmLeaf(0.85f + 0.3f * std::max(way.y, 0.0f));
        m.Decal({crown, middle + across, tip}, 0, leaf);
        // Both halves share the line from crown to tip, and the darker one suggests a fold.
        m.Decal({crown, middle - across, tip}, 0, leaf(0.82f));
    }
}

void AddFlatFir(Model& m, float height, Paint needles, Paint snow) {
    // The middle of each tier is nearer to the viewer, so that one side is in the shade.
    const auto tier = [&](float foot, float top, float radius, Paint paint) {
        const Vector3 ridge(0, (foot - 0.03f) * height, radius * 0.6f * height), tip(0, top * height, 0);
        const Vector3 left(-radius * height, foot * height, 0), right(radius * height, foot * height, 0);
        m.Sheet({left, tip, ridge}, paint);
        m.Sheet({ridge, tip, right}, paint);
    };
    tier(0, 0.62f, 0.28f, needles);
    // Each tier begins below the tip of the last, at 0.36 under 0.62. Its middle also comes
    // further forward than the narrowed tier behind it, so it covers that one.
    tier(0.36f, 0.82f, 0.2f, needles(1.15f));
    tier(0.64f, 1, 0.125f, snow);
}

void AddCactus(Model& m, float height) {
    constexpr Paint green = 0x6f9448;
    const auto column = [&](const Vector3& foot, float length, float radius) {
        m.At(foot, {},
             [&] { m.Lathe({{radius, 0}, {radius * 1.1f, length - radius}, {radius * 0.5f, length}}, green, 6); });
    };
    column({}, height, 0.26f);
    for (const Vector3& elbow : {Vector3(0.75f, height * 0.4f, 0), Vector3(-0.7f, height * 0.55f, 0.1f)}) {
        // The arm starts inside the trunk and ends 0.1 above the foot of its column. It is
        // slightly thinner than the column, so its end stays hidden.
        m.Rod({0, elbow.y - 0.2f, 0}, elbow + Vector3(0, 0.1f, 0), 0.16f, 0.17f, green(0.92f));
        column(elbow, height * 0.33f, 0.18f);
    }
}

void AddBush(Model& m, Paint leaves, int seed) {
    for (const float x : Spread(3, 1.5f)) {
        const float size = 0.95f + 0.25f * Noise(++seed);
        // The lumps are 0.5 apart and at least 0.7 wide, so they merge into one bush. Their
        // middles are low enough for the undersides to go into the ground.
        m.Lump({x, size * 0.3f, Noise(seed + 5) * 0.25f}, {size, size * 0.85f, size}, Varied(leaves, seed, 0.14f),
               seed);
    }
}

void AddTuft(Model& m, Paint grass, int seed) {
    for (int i = 0; i < 5; ++i) {
        const Vector3 out(Noise(seed + i * 2), 0, Noise(seed + i * 2 + 1));
        // Tips spread further than feet, 0.2 against 0.06 of the same direction, so the blades
        // lean outwards.
        const Vector3 tip = out * 0.2f + Vector3(0, 0.28f + Noise(seed - i) * 0.1f, 0);
        m.Open([&] { m.Rod(out * 0.06f, tip, 0.036f, 0, Varied(grass, i, 0.15f), 3); });
    }
}

void AddPebble(Model& m, Paint paint, int seed) {
    const float size = 0.07f + 0.035f * Noise(seed);
    const auto stone = [&] {
        // The foot is 0.02 below the ground, which helps to hide the gap that the tilt would open
        // under one edge.
        m.Lathe({{size, -0.02f}, {size * 0.6f, size * 0.55f}}, Varied(paint, seed + 1, 0.12f), 4);
    };
    m.At({}, {Noise(seed + 2) * 12, 0, 0}, stone, {1.4f, 1, 1});
}

void AddBoulders(Model& m, float size, Paint paint, int seed) {
    m.Lump({0, size * 0.25f, 0}, Vector3(1.15f, 0.95f, 1) * size, paint, seed);
    // Positions and sizes are both multiples of `size`, so the group keeps its shape at any scale.
    // The two smaller stones lie on the side of positive z.
    m.Lump(Vector3(0.42f, 0.1f, 0.25f) * size, Vector3::One * (size * 0.55f), paint(1.08f), seed + 1);
    m.Lump(Vector3(-0.4f, 0.06f, 0.35f) * size, Vector3::One * (size * 0.36f), paint(0.92f), seed + 2);
}

} // namespace Olvex::Content
