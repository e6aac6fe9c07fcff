/*
 * Computes an element's size, position and corners from its anchors, offsets and pivot, asking the
 * rectangles above it each time. The setters for these fields end in Write, which touches the
 * place and tells the LayoutPass. The functions called on changes to the object pass the news to
 * the layout and the canvas.
 */
#include "engine/canvas/CanvasRect.h"

#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/layout/LayoutPass.h"
#include "engine/objects/Object.h"

namespace Engine {

// No other class derives from PlaceLayout.
CanvasRect* CanvasRect::Of(const Object& object) { return static_cast<CanvasRect*>(object.place().layout()); }

CanvasRect* CanvasRect::parent() const {
    const Object* above = object().parent();
    return above ? Of(*above) : nullptr;
}

void CanvasRect::Set(const Vector2& anchorMin, const Vector2& anchorMax, const Vector2& offsetMin,
                     const Vector2& offsetMax) {
    setAnchorMin(anchorMin);
    setAnchorMax(anchorMax);
    setOffsetMin(offsetMin);
    setOffsetMax(offsetMax);
}

Vector2 CanvasRect::size() const {
    const CanvasRect* above = parent();
    // In a parent 200 wide, anchors 0.25 and 0.75 with offsets 10 and -10 give 100 - 20 = 80.
    // Without a parent the anchors don't count.
    return above ? Vector2::Scale(above->size(), anchorMax_ - anchorMin_) + anchoredSize() : anchoredSize();
}

// The parent's share is the same before and after, so the difference goes wholly into the anchored
// size: from 80 to 100, -20 becomes 0.
void CanvasRect::setSize(const Vector2& size) { setAnchoredSize(anchoredSize() + size - this->size()); }

Vector2 CanvasRect::anchoredPosition() const { return offsetMin_ + Vector2::Scale(anchoredSize(), pivot_); }

void CanvasRect::setAnchoredPosition(const Vector2& position) {
    const Vector2 step = position - anchoredPosition();
    setOffsetMin(offsetMin_ + step);
    setOffsetMax(offsetMax_ + step);
}

void CanvasRect::setAnchoredSize(const Vector2& size) {
    // Read before the offsets are written, because it is computed from them. The upper offset then
    // builds on the new lower one.
    const Vector2 position = anchoredPosition();
    setOffsetMin(position - Vector2::Scale(size, pivot_));
    setOffsetMax(offsetMin_ + size);
}

void CanvasRect::PlaceFromEdge(Axis axis, float inset, float length) {
    const int at = static_cast<int>(axis);
    const auto write = [at](const Vector2& vector, float value) {
        Vector2 written = vector;
        written[at] = value;
        return written;
    };
    const bool fromTop = axis == Axis::Vertical;
    const float edge = fromTop ? 1.0f : 0.0f;
    // Y points up, so distances from the top are negative: inset 10 and length 30 give offsets -40
    // and -10 from anchor 1. From the left they are 10 and 40.
    const float start = fromTop ? -inset - length : inset;
    setAnchorMin(write(anchorMin_, edge));
    setAnchorMax(write(anchorMax_, edge));
    setOffsetMin(write(offsetMin_, start));
    setOffsetMax(write(offsetMax_, start + length));
}

Rect CanvasRect::rect() const {
    const Vector2 size = this->size();
    return {-Vector2::Scale(size, pivot_), size};
}

std::array<Vector3, 4> CanvasRect::worldCorners() const {
    const Rect rect = this->rect();
    const Matrix4& toWorld = place().toWorld();
    return {toWorld.TransformPoint({rect.x, rect.y, 0}), toWorld.TransformPoint({rect.x, rect.yMax(), 0}),
            toWorld.TransformPoint({rect.xMax(), rect.yMax(), 0}), toWorld.TransformPoint({rect.xMax(), rect.y, 0})};
}

const CanvasParts& CanvasRect::parts() const {
    if (!parts_->known) parts_->Find(object());
    return *parts_;
}

// ---- The transform follows the rectangle ----

void CanvasRect::Attached() {
    // A place has one layout, and Of could find only that one.
    if (Of(object())) throw InvalidOperation("\"" + object().name + "\" has a rectangle already");
    place().LayOut(this);
}

// The pivot's position, seen from the parent's pivot.
Vector3 CanvasRect::localPosition() const {
    Vector2 position = anchoredPosition();
    if (const CanvasRect* above = parent()) {
        // The point between the anchors at the pivot's fraction. With both anchors at 0 in a
        // parent 200 wide with pivot 0.5, it lies at -100, so an anchored position of 30 gives
        // -70.
        const Vector2 anchor = anchorMin_ + Vector2::Scale(anchorMax_ - anchorMin_, pivot_);
        position += Vector2::Scale(above->size(), anchor - above->pivot_);
    }
    return {position.x, position.y, depth_};
}

void CanvasRect::SetLocalPosition(const Vector3& position) {
    const Vector3 step = position - localPosition();
    depth_ = position.z;
    setAnchoredPosition(anchoredPosition() + Vector2(step.x, step.y));
}

// ---- Notes for the canvas and the layout ----

void CanvasRect::Write(Vector2& field, const Vector2& value) {
    // Equal values stop here, so writing the same layout again causes no further work.
    if (field.x == value.x && field.y == value.y) return;
    field = value;
    place().Touch();
    LayoutPass::NoteResized(*this);
}

void CanvasRect::Enabled() {
    const Object* above = object().parent();
    // CanvasPen passes over children without a rectangle and so never gets to those below them.
    if (above && !parent() && above->FindAbove<Canvas>()) {
        Log::Warning("\"" + object().name + "\" is not drawn: the object above it has no rectangle", this);
    }
    // Cleared before the calls below, or anything the LayoutPass notes there would be lost.
    notes_ = Notes();
    LayoutPass::NoteResized(*this);
    LayoutPass::NoteWishes(*this);
    Canvas::NoteChangeIn(*this);
}

void CanvasRect::Disabled() { Canvas::NoteChangeIn(*this); }

void CanvasRect::PlaceWritten() {
    if (running()) Canvas::NoteChangeIn(*this);
}

void CanvasRect::ComponentsChanged() {
    // Done even while disabled, when ContentChanged returns at once; otherwise parts() could later
    // hand out components that are gone.
    parts_->known = false;
    ContentChanged();
}

void CanvasRect::ContentChanged() {
    if (!running()) return;
    LayoutPass::NoteWishes(*this);
    Canvas::NoteChangeIn(*this);
}

} // namespace Engine
