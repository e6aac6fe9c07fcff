/*
 * Builds outlines as two lists, the steps and the points that they use up in order. The shapes and
 * the parser both append to these lists, and a reader has to walk through them together. Parse
 * refuses text that it doesn't know instead of skipping it.
 */
#include "engine/picture/painting/Path.h"

#include <charconv>

#include "engine/base/Errors.h"

namespace Engine {

namespace {

[[noreturn]] void Refuse(std::string_view rest) {
    throw FormatError("a path can't go on with '" + std::string(rest.substr(0, 20)) + "'");
}

Vector2 TakePoint(std::string_view& text) {
    Vector2 point;
    for (float* number : {&point.x, &point.y}) {
        // Only one space is skipped before a number, and none is needed before a minus: "3-2" is
        // the point 3, -2. A comma is refused.
        if (text.starts_with(' ')) text.remove_prefix(1);
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), *number);
        if (error != std::errc()) Refuse(text);
        text.remove_prefix(static_cast<size_t>(end - text.data()));
    }
    return point;
}

} // namespace

Path& Path::Add(Step step, std::initializer_list<Vector2> points) {
    steps_.push_back(step);
    points_.insert(points_.end(), points);
    return *this;
}

Path Path::Polygon(std::span<const Vector2> corners) {
    Path path;
    for (const Vector2& corner : corners) path.Add(path.steps_.empty() ? Step::Move : Step::Line, {corner});
    return path.Close();
}

Path Path::Rectangle(const Rect& rect) {
    return Polygon(std::array<Vector2, 4>{rect.min(), {rect.xMax(), rect.y}, rect.max(), {rect.x, rect.yMax()}});
}

Path Path::Circle(const Vector2& middle, float radius) {
    constexpr float pull = 0.5523f; // makes a Bezier curve closest to a quarter of a circle
    Vector2 from(radius, 0);
    Path path;
    path.MoveTo(middle + from);
    for (int quarter = 0; quarter < 4; ++quarter) {
        // A quarter turn makes (x, y) into (-y, x): with radius 2, (2, 0) goes to (0, 2), (-2, 0),
        // (0, -2) and back to the start.
        const Vector2 to(-from.y, from.x);
        path.CurveTo(middle + from + to * pull, middle + to + from * pull, middle + to);
        from = to;
    }
    return path.Close();
}

Path Path::Parse(std::string_view text) {
    Path path;
    while (!text.empty()) {
        // The place of the letter is also the value of its Step and the index into pointCounts, so
        // all three must keep the same order.
        const size_t letter = std::string_view("MLCZ").find(text.front());
        if (letter == text.npos) Refuse(text);
        text.remove_prefix(1);
        constexpr int pointCounts[] = {1, 1, 3, 0};
        path.steps_.push_back(static_cast<Step>(letter));
        for (int i = 0; i < pointCounts[letter]; ++i) path.points_.push_back(TakePoint(text));
    }
    return path;
}

} // namespace Engine
