/*
 * Carries layout changes up to the panel and input events down to the handlers of a control. A
 * setter that changes something raises its event and, if the layout depends on it, asks the parent
 * panel to arrange its children again. OnGUI runs BeginRender, Render and EndRender in this order,
 * and the first and last must stay paired because they set and restore the screen's enabled flag.
 * Mouse input goes through BaseHandleEvent to HandleMouse, which marks the event as used if a
 * handler has handled it.
 */
#include "framework/ui/gui/BaseControl.h"

#include "engine/developer/DeveloperScreen.h"
#include "framework/ui/gui/Frame.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

void IControl::setPosition(const Rect& position) {
    if (position == position_) return;
    position_ = position;
    OnPositionChanged();
}

// ---- Changes ----

void BaseControl::OnPositionChanged() {
    positionChanged(*this);
    OnLayoutChanged();
}

void BaseControl::OnLayoutChanged() {
    layoutChanged(*this);
    if (auto* panel = dynamic_cast<Panel*>(parent())) panel->controls().layoutChange();
}

void BaseControl::setVisibility(Visibility visibility) {
    if (visibility == visibility_) return;
    visibility_ = visibility;
    OnVisibilityChanged();
}

void BaseControl::OnVisibilityChanged() {
    visibilityChanged(*this);
    OnLayoutChanged();
}

// Values below `least` are raised to it: row -2 becomes 0, and a span of 0 becomes 1.
void BaseControl::ChangeCell(int& value, int newValue, int least) {
    if (newValue == value) return;
    value = std::max(newValue, least);
    OnLayoutChanged();
}

// Each value that differs raises its own layout change, so one call can cause four.
void BaseControl::SetCell(int row, int column, int rowSpan, int columnSpan) {
    setRow(row);
    setColumn(column);
    setRowSpan(rowSpan);
    setColumnSpan(columnSpan);
}

void BaseControl::setRenderArea(const Rect& area) {
    if (area == renderArea_) return;
    renderArea_ = area;
    OnRenderAreaChanged();
}

// ---- The tree ----

Frame* BaseControl::ownerFrame() const { return FindInParents<Frame>(); }

bool BaseControl::isEnabled() const { return IControl::isEnabled() && (!parent_ || parent_->isEnabled()); }

// Null if the parent isn't a Panel or its list doesn't contain this control, so callers must not
// rely on getting a pointer.
std::shared_ptr<BaseControl> BaseControl::Keep() const {
    const auto* panel = dynamic_cast<const Panel*>(parent());
    const int index = panel ? panel->controls().IndexOf(*this) : -1;
    return index < 0 ? nullptr : panel->controls().Share(static_cast<size_t>(index));
}

void BaseControl::BringToFront() {
    if (auto* panel = dynamic_cast<Panel*>(parent())) panel->controls().BringToFront(*this);
}

void BaseControl::BringToBack() {
    if (auto* panel = dynamic_cast<Panel*>(parent())) panel->controls().BringToBack(*this);
}

// ---- Drawing ----

void BaseControl::OnGUI() {
    // A control that isn't Visible doesn't draw and, in a scroll view, gets no events either.
    if (visibility_ != Visibility::Visible) return;
    if (DeveloperEvent* event = DeveloperScreen::event(); event && isInScrollView) {
        // Without this flag ignoresEvents would reject the call below, as it does for calls from
        // outside OnGUI.
        isHandlingEventInternal_ = true;
        HandleEvent(*event); // before BeginRender, since a panel's HandleEvent enters its visible part itself
        isHandlingEventInternal_ = false;
    }
    BeginRender();
    Render();
    EndRender();
}

void BaseControl::BeginRender() {
    if (!std::exchange(stylesLoaded_, true)) LoadStyles();
    const bool isOn = IControl::isEnabled();
    // Only a control without a parent, or one that is off below an enabled parent, sets the flag.
    // One that is on below a disabled parent must leave it, or it would look enabled.
    if (parent_ && (isOn || !parent_->isEnabled())) return; // a parent has already set the flag
    ApplyGUIEnable(isOn);
    enableApplied_ = true;
}

void BaseControl::EndRender() {
    // Goes by what BeginRender did, since Render may change whether the control is enabled.
    if (std::exchange(enableApplied_, false)) RestoreGUIEnable();
}

void BaseControl::ApplyGUIEnable(bool enable) { DeveloperScreen::setEnabled(enable); }

// ---- Events ----

void BaseControl::BaseHandleEvent(DeveloperEvent& event) {
    if (ignoresEvents() || event.used || !isEnabled()) return;
    using Kind = DeveloperEvent::Kind;
    // Relies on the order of Kind: the mouse events must lie between MouseDown and Wheel.
    if (wantsMouseEvents && event.kind >= Kind::MouseDown && event.kind <= Kind::Wheel) HandleMouse(event);
    // The menu doesn't need wantsMouseEvents, and it stays closed if a mouse handler has used the
    // event.
    if (!contextMenu || event.used || event.kind != Kind::ContextClick || !IsUnder(event)) return;
    contextMenu->Show(*this, event.position);
    event.used = true;
}

bool BaseControl::IsUnder(const DeveloperEvent& event) const {
    return Contains(event.position) && DeveloperScreen::IsOver({event.position, Vector2::One}); // and not clipped there
}

void BaseControl::HandleMouse(DeveloperEvent& event) {
    using Kind = DeveloperEvent::Kind;
    const bool isOver = IsUnder(event);
    // Stored before the handlers run, so isMouseOver already gives them the new state. This comes
    // before the return below, since leaving is noticed only when the mouse is outside.
    if (std::exchange(isMouseOver_, isOver) != isOver) {
        MouseEventArgs args = MouseArgs(event);
        isOver ? MouseEnterEvent(args) : MouseLeaveEvent(args);
    }
    if (!isOver) return;
    if (event.kind == Kind::MouseDown || event.kind == Kind::MouseUp) {
        MouseClickEventArgs args = ClickArgs(event);
        event.kind == Kind::MouseDown ? MouseDownEvent(args) : MouseUpEvent(args);
        event.used = args.handled;
    } else {
        MouseMoveEventArgs args = MoveArgs(event);
        if (event.kind == Kind::MouseMove) MouseMoveEvent(args);
        if (event.kind == Kind::MouseDrag) MouseDragEvent(args);
        if (event.kind == Kind::Wheel) OnScrollWheel(args);
        event.used = args.handled;
    }
}

MouseButton BaseControl::ConvertButton(int index) const {
    // Shifts the index by one and limits it: 0 gives the value 1, -1 gives 0, and large indices
    // give Other.
    return static_cast<MouseButton>(Math::Clamp(index + 1, 0, static_cast<int>(MouseButton::Other)));
}

MouseEventArgs BaseControl::MouseArgs(const DeveloperEvent& event) {
    MouseEventArgs args;
    args.mousePosition = event.position;
    args.shift = event.shift;
    args.ctrl = event.control;
    args.alt = event.alt;
    return args;
}

MouseClickEventArgs BaseControl::ClickArgs(const DeveloperEvent& event) const {
    return {MouseArgs(event), ConvertButton(event.button), event.clicks};
}

MouseMoveEventArgs BaseControl::MoveArgs(const DeveloperEvent& event) const {
    return {MouseArgs(event), ConvertButton(event.button), event.delta};
}

} // namespace Olvex::Framework::GUI
