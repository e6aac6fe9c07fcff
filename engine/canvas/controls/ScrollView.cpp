/*
 * Moves the content under its parent's rectangle: by finger, by wheel, by code and by gliding on
 * after a drag. Each way works out where the content's lower left corner should be and hands that
 * to MoveTo, which keeps it within the limits. Dragged moves the content at once, while LateStep
 * measures the speed from the way that the corner has come since the frame before, and glides with
 * it when the finger has gone. The helpers use content and its parent unchecked, so their callers
 * check both first.
 */
#include "engine/canvas/controls/ScrollView.h"

#include "engine/canvas/Canvas.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

constexpr float KeptSpeed = 0.135f; // of the speed, after a second of gliding
constexpr float LeastSpeed = 1;     // units a second
constexpr float SpeedTime = 0.1f;   // seconds of dragging that determine the speed
constexpr float WheelStep = 0.1f;   // of the view's size, for one turn

} // namespace

Vector2 ScrollView::hidden() const { return content->size() - content->parent()->size(); }

Vector2 ScrollView::corner() const {
    const Vector3 position = content->place().localPosition();
    return Vector2(position.x, position.y) + content->rect().min();
}

// Keeps the content over the whole view, or within the view if it is smaller.
Vector2 ScrollView::Limit(const Vector2& corner) const {
    // With a view of 100 units from 0 and a content of 300, hidden is 200 and the corner may lie
    // from -200 to 0. With a content of 60, hidden is -40 and the corner may lie from 0 to 40. The
    // inner Min and Max put the two ends in order for both cases.
    const Vector2 begin = content->parent()->rect().min();
    const Vector2 end = begin - hidden();
    return Vector2::Max(Vector2::Min(begin, end), Vector2::Min(Vector2::Max(begin, end), corner));
}

void ScrollView::MoveTo(const Vector2& corner) {
    const Vector2 step = Limit(corner) - this->corner();
    if (step != Vector2::Zero) content->setAnchoredPosition(content->anchoredPosition() + step);
}

Vector2 ScrollView::scrollPosition() const {
    if (!content || !content->parent()) return {0, 1};
    const Vector2 hidden = this->hidden();
    // How much of the content lies before the view's lower left. If the view begins at 0, the
    // corner is at -50 and 200 are hidden, the position is 0.25.
    const Vector2 before = content->parent()->rect().min() - corner();
    return {hidden.x > 0 ? before.x / hidden.x : 0, hidden.y > 0 ? before.y / hidden.y : 1};
}

void ScrollView::setScrollPosition(const Vector2& position) {
    SetScrollPosition(Axis::Horizontal, position.x);
    SetScrollPosition(Axis::Vertical, position.y);
}

void ScrollView::SetScrollPosition(Axis axis, float position) {
    if (!content || !content->parent()) return;
    const int at = static_cast<int>(axis);
    // Ends a glide along this axis, which would otherwise carry the content away from the position
    // set here.
    movement_->speed[at] = 0;
    const float hidden = this->hidden()[at];
    if (hidden <= 0) return;
    Vector2 corner = this->corner();
    corner[at] = content->parent()->rect().min()[at] - hidden * position;
    MoveTo(corner);
}

// ---- Movement ----

void ScrollView::LateStep() {
    if (!content || !content->parent()) return;
    Movement& movement = *movement_;
    const float time = Time::realFrameTime();
    const Vector2 now = corner();
    Vector2 aim = now;
    // The flag still counts the last movement of a finger that was lifted before this step, when
    // the hold is already gone.
    if (movement.hold || movement.dragged) {
        const Vector2 speed = time > 0 ? (now - movement.corner) / time : Vector2::Zero;
        // Smooths the measured speed: a frame of 0.02 seconds counts for a fifth. If the finger
        // rests before it lifts, the speed sinks and the content hardly glides.
        movement.speed = Vector2::Lerp(movement.speed, speed, time / SpeedTime);
        movement.dragged = false;
    } else if (movement.speed.length() > LeastSpeed) {
        aim += movement.speed * time;
        // The power makes the slowing independent of the frame rate: two frames of half a second
        // each multiply by about 0.367, together 0.135.
        movement.speed *= std::pow(KeptSpeed, time);
    } else {
        movement.speed = Vector2::Zero;
    }
    for (const int axis : {0, 1}) {
        if (Limit(aim)[axis] != aim[axis]) movement.speed[axis] = 0; // the end of the content
    }
    MoveTo(aim); // needed even at rest: the content may have become smaller
    movement.corner = corner();
}

// Forgets the hold too, so a finger that is still dragging is ignored until a new drag begins, and
// dragEnded isn't called for it.
void ScrollView::Disabled() { movement_ = Movement(); }

Vector2 ScrollView::PointOf(const Pointer& pointer) const {
    const Canvas* canvas = Canvas::Of(*this);
    return canvas ? canvas->FromScreen(pointer.position, *content->parent()) : Vector2::Zero;
}

void ScrollView::Caught(const Pointer&) {
    // Stops a glide, but not while a finger holds the content, since its speed is being measured
    // then.
    if (!movement_->hold) movement_->speed = Vector2::Zero;
}

void ScrollView::DragBegan(const Pointer& pointer) {
    if (movement_->hold || !content || !content->parent()) return;
    // Measured from where the pointer started, not from where it is now, so the first Dragged
    // catches up on the way it went before the drag began.
    movement_->hold = Hold{pointer.number, PointOf({pointer.number, pointer.start, pointer.start}) - corner()};
}

void ScrollView::Dragged(const Pointer& pointer) {
    const std::optional<Hold>& hold = movement_->hold;
    if (!hold || hold->pointer != pointer.number || !content || !content->parent()) return;
    const Vector2 hidden = this->hidden();
    const Vector2 aim = PointOf(pointer) - hold->grip;
    if (!std::isfinite(aim.x + aim.y)) return; // the view has no area at present
    const Vector2 now = corner();
    // An axis in which the content fits keeps its present place.
    MoveTo({hidden.x > 0 ? aim.x : now.x, hidden.y > 0 ? aim.y : now.y});
    movement_->dragged = true;
}

void ScrollView::DragEnded(const Pointer& pointer) {
    if (!movement_->hold || movement_->hold->pointer != pointer.number) return;
    // Reset before the event, so that its listeners find the drag finished. The speed stays, and
    // LateStep glides on with it.
    movement_->hold.reset();
    dragEnded();
}

void ScrollView::WheelTurned(const Vector2& turns) {
    if (!content || !content->parent()) return;
    const Vector2 hidden = this->hidden();
    // One turn over a view 500 units high moves the content by 50.
    const Vector2 step = Vector2::Scale(content->parent()->size(), turns) * WheelStep;
    MoveTo(corner() - Vector2(hidden.x > 0 ? step.x : 0, hidden.y > 0 ? step.y : 0));
}

} // namespace Engine
