/*
 * Writes the value of a curve to one coordinate of a canvas element, or to the same coordinate of
 * two properties. EvaluateValue splits the number of `component` into a table row and an axis. The
 * row names the properties, which are accessed through pointers to their getters and setters.
 */
#include "framework/ui/motion/RectTransformAnimation.h"

#include "engine/base/Log.h"
#include "engine/canvas/CanvasRect.h"

namespace Olvex::Framework {

namespace {

using Engine::CanvasRect;
using Engine::Vector2;

// Reads the whole vector and changes one coordinate before writing it back, so the other axis
// keeps its value.
struct Property {
    const Vector2& (CanvasRect::*read)() const;
    void (CanvasRect::*write)(const Vector2& value);

    void Set(CanvasRect& rect, bool y, float value) const {
        Vector2 next = (rect.*read)();
        (y ? next.y : next.x) = value;
        (rect.*write)(next);
    }
};

constexpr Property AnchorMin{&CanvasRect::anchorMin, &CanvasRect::setAnchorMin};
constexpr Property AnchorMax{&CanvasRect::anchorMax, &CanvasRect::setAnchorMax};
constexpr Property OffsetMin{&CanvasRect::offsetMin, &CanvasRect::setOffsetMin};
constexpr Property OffsetMax{&CanvasRect::offsetMax, &CanvasRect::setOffsetMax};
constexpr Property Pivot{&CanvasRect::pivot, &CanvasRect::setPivot};

// One row for every two components, first x, then y.
constexpr struct {
    // The order of the rows must match the enum, whose number divided by two is the index.
    const Property* first;
    const Property* second = nullptr;
    bool keepsDelta = false;
} Rows[] = {{&AnchorMin},
            {&AnchorMax},
            {&OffsetMin},
            {&OffsetMax},
            {&Pivot},
            {&AnchorMin, &AnchorMax, true},
            {&OffsetMin, &OffsetMax}};

} // namespace

void RectTransformAnimation::Created() {
    if (!target) SetTarget(object());
}

void RectTransformAnimation::SetTarget(Engine::Object& object) { target = CanvasRect::Of(object); }

bool RectTransformAnimation::CheckRectTransform() {
    if (!target) Engine::Log::Error("RectTransformAnimation needs a CanvasRect as its target", this);
    return static_cast<bool>(target);
}

void RectTransformAnimation::EvaluateValue(float value) {
    const auto number = static_cast<size_t>(component);
    // Negative numbers become huge in the cast and are rejected here too.
    if (number / 2 >= std::size(Rows) || !CheckRectTransform()) return;
    // AnchorY is number 11, so row 5 and y. With value 0.2 and delta 0.3, the lower anchor becomes
    // 0.2 and the upper one 0.5.
    const auto& [first, second, keepsDelta] = Rows[number / 2];
    const bool y = number % 2 == 1;
    first->Set(*target, y, value);
    if (second) second->Set(*target, y, keepsDelta ? value + delta : value);
}

} // namespace Olvex::Framework
