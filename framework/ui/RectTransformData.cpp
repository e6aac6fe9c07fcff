/*
 * Carries pivot, anchors, offsets and scale between a CanvasRect and a record that can be saved.
 * InLine computes such a record instead of reading it from an element. Validate keeps the rule for
 * a zero scale; ApplyTo runs it before writing, and the record table is given it too.
 */
#include "framework/ui/RectTransformData.h"

#include "engine/canvas/CanvasRect.h"
#include "framework/io/RecordTable.h"

namespace Olvex::Framework {

RectTransformData RectTransformData::InLine(Engine::Axis axis, float start, float length,
                                            const Engine::Padding& padding) {
    const Engine::Vector2 middle{0.5f, 0.5f};
    const Engine::Vector2 low{static_cast<float>(padding.left), static_cast<float>(padding.bottom)};
    const Engine::Vector2 high{static_cast<float>(-padding.right), static_cast<float>(-padding.top)};
    // Both anchors lie on the parent's top edge and y grows upwards, so distances down the column
    // are negative. With start 100, length 40, left 5 and right 8, the offsets are (5, -140) and
    // (-8, -100).
    if (axis == Engine::Axis::Vertical) return {middle, {0, 1}, {1, 1}, {low.x, -start - length}, {high.x, -start}};
    return {middle, {0, 0}, {0, 1}, {start, low.y}, {start + length, high.y}};
}

void RectTransformData::CopyFrom(const Engine::CanvasRect& rect) {
    pivot = rect.pivot();
    anchorMin = rect.anchorMin();
    anchorMax = rect.anchorMax();
    offsetMin = rect.offsetMin();
    offsetMax = rect.offsetMax();
    localScale = rect.place().localScale();
}

void RectTransformData::ApplyTo(Engine::CanvasRect& rect) {
    // This changes the record itself, not only what the element receives.
    Validate();
    rect.setPivot(pivot);
    rect.Set(anchorMin, anchorMax, offsetMin, offsetMax);
    rect.place().setLocalScale(localScale);
}

void RectTransformData::Validate() {
    if (localScale.x == 0 && localScale.y == 0 && localScale.z == 0) localScale = Engine::Vector3::One;
}

const IO::RecordTable& RectTransformData::recordTable() {
    static const IO::RecordTableOf<RectTransformData, IO::Framing::Plain, &RectTransformData::Validate> table({
        {"Pivot", &RectTransformData::pivot},
        {"AnchorMin", &RectTransformData::anchorMin},
        {"AnchorMax", &RectTransformData::anchorMax},
        {"OffsetMin", &RectTransformData::offsetMin},
        {"OffsetMax", &RectTransformData::offsetMax},
        {"LocalScale", &RectTransformData::localScale},
    });
    return table;
}

} // namespace Olvex::Framework
