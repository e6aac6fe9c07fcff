/*
 * Computes the polygons of plates and stars, and paints shaded metal, rays and glows. Corners stay
 * plain points, so that they can be moved and scaled before they become a path. Here y grows
 * downwards, and the clockwise order matters, because PaintGem tells from the direction of a side
 * which way its face looks.
 */
#include "content/pictures/Shapes.h"

using namespace Engine;

namespace Olvex::Content::Pictures {

namespace {

// The direction after so many turns, clockwise from the top.
Vector2 Towards(float turns) { return {std::sin(turns * 2 * Math::Pi), -std::cos(turns * 2 * Math::Pi)}; }

} // namespace

Corners Placed(Corners corners, const Vector2& middle, float scale) {
    for (Vector2& corner : corners) corner = middle + corner * scale;
    return corners;
}

// Gives two corners for each ray, beginning with a tip at the top; every second corner lies at
// `inner`.
Corners StarCorners(int rays, float inner) {
    Corners corners;
    for (int i = 0; i < 2 * rays; ++i) {
        corners.push_back(Towards(static_cast<float>(i) / static_cast<float>(2 * rays)) * (i % 2 ? inner : 1));
    }
    return corners;
}

Corners CutCorners(const Rect& rect, float cut) {
    // A cut of 14 gives 3, and a cut of 4 gives about 1.3.
    const float blunt = Math::Min(3, cut / 3); // for the other two corners
    const float left = rect.x, top = rect.y, right = rect.xMax(), bottom = rect.yMax();
    return {{left + cut, top},     {right - blunt, top},   {right, top + blunt},   {right, bottom - cut},
            {right - cut, bottom}, {left + blunt, bottom}, {left, bottom - blunt}, {left, top + cut}};
}

Path CutPlate(const Rect& rect, float cut) { return Path::Polygon(CutCorners(rect, cut)); }

Rect Inset(const Rect& rect, float by) { return {rect.x + by, rect.y + by, rect.width - 2 * by, rect.height - 2 * by}; }

void PaintGem(Painting& painting, const Corners& corners, const Color& metal, const Vector2& peak, float line) {
    const Path outline = Path::Polygon(corners);
    painting.Stroke(outline, Hue::Ink, line);
    painting.Fill(outline, metal);
    for (size_t i = 0; i < corners.size(); ++i) {
        const Vector2 from = corners[i];
        const Vector2 to = corners[(i + 1) % corners.size()];
        // In clockwise order a top side points to the right and gives 0.8, so its face is
        // lightened by 0.36. A bottom side gives -0.8 and is darkened by 0.28. The opposite order
        // would swap light and shade.
        const float light = Vector2::Dot((to - from).normalized(), {0.8f, -0.6f});
        painting.Fill(Path::Polygon(Corners{from, to, peak}),
                      light > 0 ? Hue::Lighter(metal, 0.45f * light) : Hue::Darker(metal, -0.35f * light));
    }
}

void PaintStar(Painting& painting, const Vector2& middle, float radius, const Color& metal, float line) {
    PaintGem(painting, Placed(StarCorners(5, 0.48f), middle, radius), metal, middle, line);
}

void PaintRays(Painting& painting, const Vector2& middle, float radius, const Color& color) {
    constexpr float count = 12;
    Path rays;
    for (float i = 0; i < count; ++i) {
        // Each ray is 15 degrees wide and is followed by a gap of 15 degrees.
        rays.MoveTo(middle).LineTo(middle + Towards((i - 0.25f) / count) * radius);
        rays.LineTo(middle + Towards((i + 0.25f) / count) * radius).Close();
    }
    // The straight end of a ray comes as near as 0.991 of the radius, so it cannot be seen if the
    // colour is gone at 0.98.
    painting.Fill(rays, Brush::Outwards(middle, radius, {{0, color}, {0.98f, color.withAlpha(0)}}));
}

void PaintGlow(Painting& painting, const Vector2& middle, float radius, const Color& color) {
    std::vector<Brush::Stop> stops;
    // Steps of 0.125 are exact in binary, so the loop does reach 1 and the last stop is fully
    // transparent. Halfway out, about a third of the alpha is left.
    for (float at = 0; at <= 1; at += 0.125f) stops.push_back({at, color.withAlpha(color.a * std::pow(1 - at, 1.6f))});
    painting.Fill(Path::Circle(middle, radius), Brush::Outwards(middle, radius, std::move(stops)));
}

} // namespace Olvex::Content::Pictures
