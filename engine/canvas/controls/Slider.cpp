/*
 * Turns a pointer's place on the track into a value, and the value into anchors for the handle and
 * the fill. Dragging and code both go through setValue, which clamps, shows and reports a change.
 */
#include "engine/canvas/controls/Slider.h"

#include "engine/canvas/Canvas.h"

namespace Engine {

void Slider::setValue(float value) {
    if (!Replace(value_, Math::Clamp(value, min_, max_))) return;
    ShowValue();
    changed(value_);
}

void Slider::SetLimits(float min, float max) {
    min_ = min;
    max_ = Math::Max(min, max);
    setValue(value_);
    // Needed even if the value stays: 5 lies at half of 0 to 10, but at a quarter of 0 to 20.
    ShowValue();
}

void Slider::setDirection(Direction direction) {
    if (Replace(direction_, direction)) ShowValue();
}

void Slider::Enabled() {
    Selectable::Enabled();
    ShowValue();
}

void Slider::ShowValue() const {
    const int at = static_cast<int>(axis());
    const float part = max_ > min_ ? (value_ - min_) / (max_ - min_) : 0;
    // With direction Left, a part of 0.3 puts the handle at 0.7 and the fill from 0.7 to 1.
    const float place = growsBackwards() ? 1 - part : part;
    const auto set = [at](CanvasRect& rect, float from, float to) {
        Vector2 min = Vector2::Zero;
        Vector2 max = Vector2::One;
        min[at] = from;
        max[at] = to;
        rect.setAnchorMin(min);
        rect.setAnchorMax(max);
    };
    if (handle) set(*handle, place, place);
    if (fill) set(*fill, growsBackwards() ? place : 0, growsBackwards() ? 1 : place);
}

void Slider::Pressed(const Pointer& pointer) {
    Selectable::Pressed(pointer);
    const Canvas* canvas = Canvas::Of(*this);
    grip_ = Vector2::Zero;
    // A press on the handle keeps its distance from the middle, so the handle doesn't jump. A
    // press beside it leaves the grip at zero, and the handle's middle comes to the pointer.
    if (canvas && handle && handle->rect().Contains(canvas->FromScreen(pointer.position, *handle))) {
        const auto corners = handle->worldCorners();
        grip_ = pointer.position - canvas->ToScreen((corners[0] + corners[2]) / 2);
    }
    Dragged(pointer);
}

void Slider::Dragged(const Pointer& pointer) {
    const Canvas* canvas = Canvas::Of(*this);
    if (!canvas || !usable()) return;
    const CanvasRect* track = handle ? handle->parent() : fill ? fill->parent() : &rect();
    if (!track) return;
    const int at = static_cast<int>(axis());
    const Rect area = track->rect();
    const float length = area.size()[at];
    // A track without length would mean a division by zero below.
    if (length <= 0) return;
    const float part = (canvas->FromScreen(pointer.position - *grip_, *track)[at] - area.min()[at]) / length;
    setValue(min_ + (max_ - min_) * Math::Clamp01(growsBackwards() ? 1 - part : part));
}

} // namespace Engine
