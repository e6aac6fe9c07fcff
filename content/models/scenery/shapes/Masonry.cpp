/*
 * Turns simple measurements into boxes, beams, profiles and flat panels, and combines these into
 * windows, roofs, lattices and other parts. OnWalls moves the transform to each side in turn, so
 * that a callback can draw with x along the wall, y upwards and z outwards. Flat details are
 * layered by small z offsets, and a later layer needs a larger offset than the one it covers. The
 * functions keep no state, though AddGable changes the model's shade for a moment.
 */
#include "content/models/scenery/shapes/Masonry.h"

#include "content/models/Metalwork.h"
#include "content/models/scenery/shapes/Patterns.h"

using namespace Engine;

namespace Olvex::Content {

void OnWalls(Model& m, const Vector3& size, const std::function<void(const Wall&)>& parts) {
    for (int side = 0; side < 4; ++side) {
        const Vector3 angles(0, 90.0f * side, 0);
        // Odd sides are turned by a quarter, so they swap width and depth. For a size of 2.4 by
        // 9.8, side 1 is 9.8 long and stands 1.2 from the middle.
        const auto [length, depth] = side % 2 ? std::pair(size.z, size.x) : std::pair(size.x, size.z);
        const Wall wall{length, side};
        m.At(Quaternion::Euler(angles) * Vector3(0, 0, depth / 2), angles, [&] { parts(wall); });
    }
}

void AddBox(Model& m, const Vector3& foot, const Vector3& size, Paint paint, float bevel) {
    m.Block(foot + Vector3(0, size.y / 2, 0), size, paint, bevel);
}

void AddBeam(Model& m, const Vector3& from, const Vector3& to, float width, Paint paint) {
    // Rod takes a radius measured to the corners, and half the diagonal of a square is 0.707 of
    // its side. A width of 0.1 therefore needs a radius of 0.0707.
    m.Open([&] { m.Rod(from, to, width * 0.707f, width * 0.707f, paint, 4); });
}

void AddProfile(Model& m, const std::vector<Vector2>& outline, float depth, Paint paint, float bevel) {
    // Slab reads its outline along z and extrudes along x. The quarter turn brings the outline to
    // x and the depth to z.
    m.At({}, {0, 90, 0}, [&] { m.Slab(outline, depth, paint, bevel); });
}

void AddPanel(Model& m, const Vector2& center, const Vector2& size, float z, Paint paint) {
    const Vector2 low = center - size / 2, high = center + size / 2;
    m.Decal({low, {low.x, high.y}, high, {high.x, low.y}}, z, paint);
}

void AddRibs(Model& m, const Vector2& center, const Vector2& size, int count, Paint paint) {
    for (const float x : Spread(count, size.x))
        AddPanel(m, center + Vector2(x, 0), {size.x / count * 0.36f, size.y}, 0.012f, paint);
}

void AddStripes(Model& m, const Vector2& center, const Vector2& size, float z, Paint one, Paint other) {
    const Vector2 low = center - size / 2, high = center + size / 2;
    const float width = size.y * 1.1f;
    const auto at = [&](float x, float y) { return Vector2(Math::Clamp(x, low.x, high.x), y); };
    bool first = false;
    // A stripe leans to the right by its own width. Starting one width too early fills the upper
    // left corner, and clamping x cuts the stripes at the sides. Neighbours share an edge and are
    // clamped alike, so no gap opens between them.
    for (float x = low.x - width; x < high.x; x += width) {
        first = !first;
        m.Decal({at(x, low.y), at(x + width, high.y), at(x + 2 * width, high.y), at(x + width, low.y)}, z,
                first ? one : other);
    }
}

void AddWindow(Model& m, const Vector2& center, const Vector2& size, Paint frame, Paint pane, int columns, int rows) {
    constexpr float bar = 0.08f;
    // The frame is a single panel behind the panes, and its bars are what shows through the gaps.
    // An opening of 1.1 by 2 with two columns and two rows gets panes of 0.47 by 0.92.
    AddPanel(m, center, size + Vector2(bar, bar) * 2, 0.025f, frame);
    // Taking the seed from the position repeats the same tints on every build, yet lets windows in
    // different places differ.
    int seed = static_cast<int>(center.x * 37 + center.y * 91);
    for (const float y : Spread(rows, size.y)) {
        for (const float x : Spread(columns, size.x)) {
            AddPanel(m, center + Vector2(x, y), {size.x / columns - bar, size.y / rows - bar}, 0.04f,
                     Varied(pane, ++seed, 0.14f));
        }
    }
}

void AddClock(Model& m, const Vector2& center, float radius, Paint rim) {
    AddDisc(m, {center.x, center.y, 0.04f}, radius, rim, 12);
    AddDisc(m, {center.x, center.y, 0.08f}, radius * 0.82f, 0xfaf4e4, 12);
    // Each hand is an angle in degrees and a length as a share of the radius. The panel is raised
    // by half its length, so it turns about the centre of the dial.
    for (const Vector2& hand : {Vector2(-60, 0.7f), Vector2(125, 0.48f)}) {
        m.At(Vector3(center), {0, 0, hand.x},
             [&] { AddPanel(m, {0, radius * hand.y / 2}, Vector2(0.12f, hand.y) * radius, 0.12f, Gloom); });
    }
}

void AddBareBricks(Model& m, const Vector2& center, Paint paint, int seed) {
    constexpr Vector2 bricks[] = {{-0.17f, 0}, {0.17f, 0}, {0, 0.17f}, {-0.34f, 0.17f}, {0, -0.17f}};
    for (const Vector2& brick : bricks) {
        // The seed advances for a left-out brick too, so the tints of the others don't depend on
        // it.
        if (Noise(++seed) > -0.7f) AddPanel(m, center + brick, {0.3f, 0.13f}, 0.008f, Varied(paint, seed + 9, 0.1f));
    }
}

void AddGable(Model& m, const Vector3& size, float rise, Paint wall) {
    const float shade = std::exchange(m.shade, 0.0f); // no dark foot, since it continues the wall below
    AddProfile(m, {{-size.x / 2, size.y}, {0, size.y + rise}, {size.x / 2, size.y}}, size.z, wall);
    // The old shade has to return here, or everything added to this model later would be built
    // without it.
    m.shade = shade;
}

void AddRoof(Model& m, const Vector3& size, float rise, float thickness, Paint paint) {
    constexpr float eaves = 0.45f;
    const float x = size.x / 2 + eaves;
    // The eaves continue the slope below the top of the wall, so the underside still meets the
    // wall's upper edge. With a width of 6 and a rise of 2 they end 0.3 lower.
    const float low = size.y - rise * eaves / (size.x / 2), high = size.y + rise;
    AddProfile(m, {{-x, low}, {-x, low + thickness}, {0, high + thickness}, {x, low + thickness}, {x, low}, {0, high}},
               size.z + 2 * eaves, paint, thickness / 4);
}

void AddTruss(Model& m, float footWidth, float topWidth, float height, int panels, float bar, Paint paint) {
    const auto corner = [&](int level, float side) {
        const float share = static_cast<float>(level) / panels;
        const float half = Math::Lerp(footWidth, topWidth, share) / 2;
        // Using `half` for z as well puts the face on the side of a square, so four turned copies
        // meet at the corners. Each copy brings one upright and the bracing of one face.
        return Vector3(side * half, height * share, half);
    };
    Around(m, 4, [&] {
        AddBeam(m, corner(0, 1), corner(panels, 1), bar, paint);
        for (int level = 0; level < panels; ++level) {
            // The side changes at each level, so a diagonal starts where the one below ended and
            // the bracing forms a zigzag.
            const float side = level % 2 ? 1 : -1;
            const Vector3 a = corner(level, side), b = corner(level + 1, -side), up(0, bar, 0);
            m.Sheet({a, a + up, b, b - up}, paint(0.85f));
        }
    });
}

void AddRailing(Model& m, const Vector3& from, const Vector3& to, Paint paint) {
    const Vector3 top(0, 1, 0);
    AddBeam(m, from + top, to + top, 0.07f, paint);
    AddBeam(m, from + top / 2, to + top / 2, 0.05f, paint);
    // Rounding up keeps posts at most 1.8 apart: a length of 5 gives 3 gaps and 4 posts. The two
    // ends must differ, since `gaps` is a divisor.
    const float gaps = std::ceil((to - from).length() / 1.8f);
    for (float post = 0; post <= gaps; ++post) {
        const Vector3 foot = Vector3::Lerp(from, to, post / gaps);
        AddBeam(m, foot, foot + top, 0.06f, paint);
    }
}

void AddLadder(Model& m, const Vector3& foot, float height, Paint paint) {
    m.At(foot, {}, [&] {
        m.Mirror([&] { AddBeam(m, {0.25f, 0, 0.06f}, {0.25f, height, 0.06f}, 0.06f, paint); });
        for (float y = 0.3f; y < height; y += 0.4f) AddPanel(m, {0, y}, {0.5f, 0.06f}, 0.07f, paint);
    });
}

} // namespace Olvex::Content
