#include "framework/ui/RectTransformData.h"

#include "engine/canvas/CanvasRect.h"
#include "framework/io/RecordTable.h"

namespace Olvex::Framework {

void RectTransformData::CopyFrom(const Engine::CanvasRect& rect) {
    pivot = rect.pivot();
    anchorMin = rect.anchorMin();
    anchorMax = rect.anchorMax();
    offsetMin = rect.offsetMin();
    offsetMax = rect.offsetMax();
    localScale = rect.place().localScale();
}

void RectTransformData::ApplyTo(Engine::CanvasRect& rect) {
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
