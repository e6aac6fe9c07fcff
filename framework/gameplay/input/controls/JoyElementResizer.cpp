/*
 * Turns gestures into changes of the elements' rectangles while the controls themselves are
 * switched off. Enabling creates the detectors once, picks an element and disables the controls;
 * disabling keeps the detectors, which go when the component is destroyed. A tap sets `selected_`,
 * on which drags and pinches then work. With a `transform`, a drag writes offsets and a pinch
 * writes anchors, and `UpdatePosition` refreshes `position`; otherwise they write `position`
 * directly.
 */
#include "framework/gameplay/input/controls/JoyElementResizer.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/developer/DeveloperControls.h"
#include "engine/picture/Display.h"
#include "framework/gameplay/input/InputManager.h"
#include "framework/gameplay/input/controls/JoyElement.h"
#include "framework/gameplay/input/gestures/DragGestureDetector.h"
#include "framework/gameplay/input/gestures/ScaleGestureDetector.h"
#include "framework/gameplay/input/gestures/TapGestureDetector.h"

namespace Olvex::Framework::IO {

using Engine::Rect;
using Engine::Ref;
using Engine::Vector2;

namespace {

// The least side applies to width and height separately, so proportions can change at the limit:
// 80 by 40 with factor 0.25 and least side 16 becomes 20 by 16, around the same centre.
Rect ScaleAboutCenter(const Rect& rect, float factor, float leastSide) {
    const Vector2 size = Vector2::Max(rect.size() * factor, {leastSide, leastSide});
    return {rect.center() - size / 2, size};
}

} // namespace

// ---- Switching ----

void JoyElementResizer::Enabled() {
    DynamicBehaviour::Enabled();
    CreateGustures();
    // Must come before `SetEditing`, which enables the drag detector according to `selected_`. An
    // element selected beforehand is kept.
    if (!selected_ && !elements.empty()) selected_ = elements.front();
    SetEditing(true);
}

void JoyElementResizer::Disabled() {
    // Cleared first, so that `SetEditing` turns the drag detector off too.
    selected_ = nullptr;
    SetEditing(false);
}

void JoyElementResizer::Destroyed() {
    const Detectors detectors = std::exchange(*detectors_, {});
    InputManager::Remove(detectors.scale);
    InputManager::Remove(detectors.drag);
    InputManager::Remove(detectors.tap);
    DynamicBehaviour::Destroyed();
}

void JoyElementResizer::CreateGustures() {
    // Runs at each `Enabled`: existing detectors are kept, and a missing InputManager is looked
    // for again.
    if (!NeedInputManager(*this, "JoyElementResizer") || detectors_->scale) return;
    auto& [scale, drag, tap] = *detectors_;

    scale = InputManager::Add<ScaleGestureDetector>();
    scale->lockTouches = true;
    // Lets the pinch have the fingers before drag and tap, which get no priority here. Three
    // elements give 4; the value doesn't follow later changes of `elements`.
    scale->priority = static_cast<uint32_t>(elements.size()) + 1;
    scale->scaleStart.Add(this, &JoyElementResizer::HandleScaleStart);
    scale->scale.Add(this, &JoyElementResizer::HandleScale);

    drag = InputManager::Add<DragGestureDetector>();
    drag->lockTouches = true;
    drag->minimumDrag = 2;
    drag->drag.Add(this, &JoyElementResizer::HandleDrag);

    tap = InputManager::Add<TapGestureDetector>();
    tap->tap.Add(this, &JoyElementResizer::HandleTap);
}

void JoyElementResizer::SetEditing(bool editing) {
    if (detectors_->scale) {
        detectors_->scale->setIsEnabled(editing);
        detectors_->tap->setIsEnabled(editing);
        detectors_->drag->setIsEnabled(static_cast<bool>(selected_));
    }
    for (const Ref<JoyElement>& element : elements) {
        if (!element) continue;
        element->UpdatePosition(); // disabled controls don't do this themselves
        element->setEnabled(!editing);
    }
}

void JoyElementResizer::setSelectedElement(JoyElement* element) {
    selected_ = element;
    if (detectors_->drag) detectors_->drag->setIsEnabled(element != nullptr);
}

// ---- Editing ----

void JoyElementResizer::HandleTap(GestureDetector&, const TapGestureEventArgs& args) {
    const Vector2 point = args.positions.front();
    // A tap that hits no element keeps the present selection.
    for (const Ref<JoyElement>& element : elements) {
        if (element && element->position.Contains(point) && !AnyContains(element->excludes, point)) {
            return setSelectedElement(element.get());
        }
    }
}

void JoyElementResizer::HandleDrag(GestureDetector&, const DragGestureEventArgs& args) {
    if (!selected_) return;
    if (Engine::CanvasRect* rect = selected_->transform.get()) {
        // Both offsets move by the same amount, so the size stays.
        rect->setOffsetMin(rect->offsetMin() + args.deltaTranslation);
        rect->setOffsetMax(rect->offsetMax() + args.deltaTranslation);
        selected_->UpdatePosition();
    } else {
        selected_->position = {selected_->position.position() + args.deltaTranslation, selected_->position.size()};
    }
}

void JoyElementResizer::HandleScaleStart(GestureDetector&, const GestureEventArgs&) {
    scaled_ = selected_;
    if (!scaled_) return;
    startPosition_ = scaled_->position;
    if (const Engine::CanvasRect* rect = scaled_->transform.get()) {
        startAnchors_ = Rect::FromCorners(rect->anchorMin(), rect->anchorMax());
    }
}

void JoyElementResizer::HandleScale(GestureDetector&, const ScaleGestureEventArgs& args) {
    // The saved start belongs to `scaled_`; applying it to an element selected during the pinch
    // would give that one a foreign rectangle.
    if (!selected_ || selected_ != scaled_) return;
    if (Engine::CanvasRect* rect = selected_->transform.get()) {
        const Rect anchors = ScaleAboutCenter(startAnchors_, args.totalScale, selected_->minRelativeSize);
        rect->setAnchorMin(anchors.min());
        rect->setAnchorMax(anchors.max());
        selected_->UpdatePosition();
    } else {
        selected_->position = ScaleAboutCenter(startPosition_, args.totalScale, selected_->minSize);
    }
}

void JoyElementResizer::DeveloperStep() {
    if (!selected_) return;
    Rect box = selected_->position;
    // `position` counts from the bottom, the box from the top: on a screen 1080 high, 400 to 440
    // gives y = 640.
    box.y = Engine::Display::area().height - box.yMax();
    Engine::DeveloperControls::Box(box, {}, &borderStyle);
}

} // namespace Olvex::Framework::IO
