// The outline of a flat shape.
#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/math/Rect.h"

namespace Engine {

class Path {
public:
    enum class Step : uint8_t { Move, Line, Curve, Close }; // these take 1, 1, 3 and 0 points

    static Path Polygon(std::span<const Vector2> corners);
    static Path Rectangle(const Rect& rect);
    static Path Circle(const Vector2& middle, float radius);
    // Reads an SVG path, but knows only the absolute M, L, C and Z: "M0 0L4 0L2 3Z". Throws FormatError for all else.
    static Path Parse(std::string_view text);

    Path& MoveTo(const Vector2& point) { return Add(Step::Move, {point}); }
    Path& LineTo(const Vector2& point) { return Add(Step::Line, {point}); }
    Path& CurveTo(const Vector2& a, const Vector2& b, const Vector2& end) { return Add(Step::Curve, {a, b, end}); }
    Path& Close() { return Add(Step::Close, {}); }

    const std::vector<Step>& steps() const { return steps_; }
    const std::vector<Vector2>& points() const { return points_; }

private:
    Path& Add(Step step, std::initializer_list<Vector2> points);

    std::vector<Step> steps_;
    std::vector<Vector2> points_;
};

} // namespace Engine
