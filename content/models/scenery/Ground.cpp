/*
 * Builds the ground as coloured faces: a grid first, then flat marks in thin layers above it, and
 * litter last. `Lay` sets this order, and raises the height before the first marks so that they
 * don't coincide with the grid. The various marks are all split into outlines for `Mark`, which
 * blends their paint with the ground below. Grid and marks are both darkened near the feet of the
 * scenery, through `Shaded`.
 */
#include "content/models/scenery/Ground.h"

#include "content/models/scenery/shapes/Patterns.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr float Cell = 1.2f;
constexpr float LayerHeight = 0.003f; // so thin that all layers are below the figures' spots and the markers
constexpr float ShadeReach = 1.3f;
constexpr float ShadeDepth = 0.22f;
constexpr int LitterCount = 240;

// The positions of the grid's lines: equally spaced within the field, and further and further apart outside.
std::vector<float> GridLines(float field, float end) {
    std::vector<float> lines = {0};
    // For a field of 15 the lines are 1.2 apart up to 15.6, and the next ones are at 17.76 and
    // 21.65. Each is also added at the front with the opposite sign, so the list stays sorted. The
    // last line is at or beyond `end`.
    for (float step = Cell; lines.back() < end; step *= lines.back() > field ? 1.8f : 1) {
        lines.push_back(lines.back() + step);
        lines.insert(lines.begin(), -lines.back());
    }
    return lines;
}

Vector2 Way(float heading) {
    // A heading of 0 is along z, and 90 along x.
    return {std::sin(heading * Math::RadiansPerDegree), std::cos(heading * Math::RadiansPerDegree)};
}

Vector2 RightOf(const Vector2& way) { return {way.y, -way.x}; }

} // namespace

Groundwork::Groundwork(Model& model, const Ground& ground, std::vector<Box> feet)
    : model_(model), ground_(ground), feet_(std::move(feet)) {}

void Groundwork::Lay() {
    LayGrid();
    NextLayer();
    ground_.marks(*this);
    Strew();
}

void Groundwork::LayGrid() {
    const std::vector<float> columns = GridLines(15, 100);
    const std::vector<float> rows = GridLines(24, 100);
    Model::Ring points;
    std::vector<Paint> paints;
    for (const float z : rows) {
        for (const float x : columns) {
            const int seed = static_cast<int>(points.size()) * 2;
            // The shift hides the regular pattern of the grid.
            const Vector2 shifted = Vector2(x, z) + Vector2(Noise(seed), Noise(seed + 1)) * (Cell / 4);
            // Lines outside of the ground are pushed onto its border, which keeps the edge
            // straight in spite of the shift.
            const Vector2 point = Vector2::Min(Vector2::Max(shifted, ground_.min), ground_.max);
            points.push_back({point.x, 0, point.y});
            paints.push_back(Shaded(ground_.paint(point.x, point.y), point));
        }
    }

    for (size_t a = 0; a + columns.size() < points.size(); ++a) {
        // The last point of a row has no neighbour on its right; a face from there would stretch
        // back across the whole ground.
        if ((a + 1) % columns.size() == 0) continue;
        const size_t b = a + columns.size(), c = b + 1, d = a + 1;
        // One factor for all four corners, so that each face differs slightly from the next.
        const float own = 1 + 0.012f * Noise(static_cast<int>(a));
        model_.Face({points[a], points[b], points[c], points[d]},
                    {paints[a](own), paints[b](own), paints[c](own), paints[d](own)});
    }
}

void Groundwork::Strew() {
    for (int seed = 0; seed < LitterCount; ++seed) {
        const Vector2 at = Somewhere(seed + 5000);
        model_.At({at.x, 0, at.y}, {0, Noise(seed) * 180, 0}, [&] { ground_.litter(model_, at, seed * 17); });
    }
}

Paint Groundwork::Shaded(Paint paint, const Vector2& point) const {
    // Starting with the full reach leaves points further away unchanged. At a distance of .65 the
    // paint is multiplied by .89, and right at a foot by .78.
    float nearest = ShadeReach * ShadeReach;
    for (const Box& foot : feet_) nearest = std::min(nearest, foot.SquaredDistance({point.x, 0, point.y}));
    return paint(1 - ShadeDepth * (1 - std::sqrt(nearest) / ShadeReach));
}

Vector2 Groundwork::Somewhere(int seed) {
    const float along = Noise(seed * 2 + 1);
    // The even power keeps the sign of `along`. A value of .5 gives 7.6 and 1 gives 28, so the few
    // furthest pieces are spread thinly.
    return {Noise(seed * 2) * 14.2f, along * (15 + 13 * std::pow(along, 6.0f))};
}

// ---- Marks ----

void Groundwork::NextLayer() { height_ += LayerHeight; }

void Groundwork::Mark(const std::vector<Vector2>& outline, Paint paint, float opacity) {
    Model::Ring corners;
    std::vector<Color> colors;
    for (const Vector2& point : outline) {
        corners.push_back({point.x, height_, point.y});
        // The opacity is mixed into the colour of each corner, so no transparent material is
        // needed. It is mixed with the bare ground, not with marks in lower layers.
        colors.push_back(Shaded(Color::Lerp(ground_.paint(point.x, point.y), paint, opacity), point));
    }
    model_.Face(corners, colors);
}

void Groundwork::Oblong(const Vector2& center, const Vector2& size, Paint paint, float opacity, float heading) {
    const Vector2 ahead = Way(heading) * (size.y / 2);
    const Vector2 right = RightOf(Way(heading)) * (size.x / 2);
    // The corners run in the same direction as those of the grid's faces, as they do for all the
    // marks here.
    Mark({center - right - ahead, center - right + ahead, center + right + ahead, center + right - ahead}, paint,
         opacity);
}

void Groundwork::Line(const Vector2& from, const Vector2& to, float width, Paint paint, float opacity) {
    // Short pieces let the line follow the colours of the ground, which are only read at corners.
    // A length of 10 gives 3 pieces; if both ends are the same, nothing is drawn.
    const float pieces = std::ceil((to - from).length() / 4);
    const Vector2 step = (to - from) / pieces;
    const Vector2 right = RightOf(step.normalized()) * (width / 2);
    for (float piece = 0; piece < pieces; ++piece) {
        const Vector2 a = from + step * piece, b = a + step;
        Mark({a - right, b - right, b + right, a + right}, paint, opacity * (0.88f + 0.12f * Swell(a.x, a.y)));
    }
}

void Groundwork::Stain(const Vector2& center, float radius, Paint paint, float opacity, int seed) {
    std::vector<Vector2> outline;
    for (float heading = 0; heading < 360; heading += 36) {
        outline.push_back(center + Way(heading) * (radius * (0.8f + 0.25f * Noise(seed * 11 + heading))));
    }
    Mark(outline, paint, opacity);
}

void Groundwork::Crack(Vector2 from, float length, Paint paint, int seed) {
    constexpr int pieces = 5;
    const Vector2 right = RightOf(Way(Noise(seed) * 180));
    const auto half = [&](int joint) {
        // Widest in the middle. The added .2 and .4 leave a little width at both tips, about .004
        // to each side.
        return right * (0.035f * std::sin(Math::Pi * (joint + 0.2f) / (pieces + 0.4f)));
    };
    for (int i = 0; i < pieces; ++i) {
        const Vector2 to = from + Way(Noise(seed) * 180 + Noise(seed * 7 + i) * 50) * (length / pieces);
        // Both pieces at a joint use the same width and the same `right`, so they meet without a
        // gap although the crack changes direction.
        Mark({from - half(i), to - half(i + 1), to + half(i + 1), from + half(i)}, paint, 0.7f);
        from = to;
    }
}

void Groundwork::Rut(float x, float sway, Paint paint, float opacity) {
    constexpr float step = 2;
    const Vector2 half(0.17f, 0);
    for (const float wheel : {-0.8f, 0.8f}) {
        // Depends on z alone, so that the end of each strip is exactly the start of the next.
        const auto at = [&](float z) { return Vector2(x + wheel + sway * std::sin(z * 0.11f), z); };
        for (float z = -36; z < 36; z += step) {
            Mark({at(z) - half, at(z + step) - half, at(z + step) + half, at(z) + half}, paint, opacity);
        }
    }
}

} // namespace Olvex::Content
