#include "framework/ui/gui/Frame.h"

#include "engine/developer/DeveloperControls.h"
#include "framework/ui/gui/Control.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

Frame::Frame(const std::string& name, std::shared_ptr<GridPanel> grid) : IControl({0, 0, 200, 200}), name(name) {
    if (name.empty()) throw ArgumentError("Invalid name of Frame");
    setGrid(grid ? std::move(grid) : std::make_shared<GridPanel>());
}

void Frame::setGrid(std::shared_ptr<GridPanel> grid) {
    grid_ = std::move(grid);
    grid_->setParent(this);
}

// ---- One pass ----

void Frame::OnGUI() {
    const std::shared_ptr<GridPanel> grid = grid_; // kept, since a handler may replace it
    UpdateLayout();
    DeveloperEvent* event = DeveloperScreen::event();
    if (event && event->kind != DeveloperEvent::Kind::Paint && isEnabled()) RouteEvent(*event);
    DeveloperScreen::setEnabled(isEnabled());
    DrawControls();
    DeveloperScreen::setEnabled(true);
    if (unfocusRequested_ || extendedFocusRequested_) {
        DeveloperControls::Focus("");
        if (unfocusRequested_) setFocusedControl(nullptr);
        unfocusDone_ = true;
    }
    focusedName_ = DeveloperControls::focused();
}

void Frame::UpdateLayout() {
    const Thickness& margin = grid_->margin();
    const Rect inner = Rect::FromCorners(margin.start(), position().size() - margin.end());
    grid_->setPosition(inner);
    grid_->setRenderArea({inner.min() + (localGrid() ? Vector2::Zero : position().min()), inner.size()});
    grid_->UpdateLayoutRecursive();
}

void Frame::RouteEvent(DeveloperEvent& event) {
    if (localGrid()) DeveloperScreen::BeginGroup(position());
    const Ref<BaseControl> precedence = precedenceControl_;
    const Ref<BaseControl> focused = focusedControl_ ? &focusedControl_->control() : nullptr;
    if (!event.used && precedence) Offer(*precedence, event);
    if (!event.used && focused && focused != precedence) Offer(*focused, event);
    if (!event.used) grid_->HandleEvent(event);
    if (localGrid()) DeveloperScreen::EndGroup();

    if (event.used || !event.isKey() || event.key == KeyCode::None) return;
    KeyEventArgs args = FocusableControl::KeyArgs(event);
    event.kind == DeveloperEvent::Kind::KeyDown ? OnKeyDown(args) : OnKeyUp(args);
    event.used = args.handled;
}

namespace {

// Starts the groups of all scrolled or clipped panels above the control, so that events have the right position.
// Returns their number.
int EnterPlaceOf(const BaseControl& control) {
    const auto* panel = dynamic_cast<Panel*>(control.parent());
    if (!panel) return 0;
    const int outer = EnterPlaceOf(*panel);
    const std::optional<Panel::View> view = panel->view();
    if (!view) return outer;
    DeveloperScreen::BeginGroup(view->place, view->scroll);
    return outer + 1;
}

} // namespace

void Frame::Offer(BaseControl& control, DeveloperEvent& event) {
    const auto kept = control.Keep();
    const int groups = EnterPlaceOf(control);
    control.HandleEvent(event);
    for (int i = 0; i < groups; ++i) DeveloperScreen::EndGroup();
}

// The developer screen's own controls can take its focus. The frame then follows.
void Frame::Update() {
    if (!std::exchange(unfocusDone_, false)) return;
    unfocusRequested_ = extendedFocusRequested_ = false;
    if (focusedName_.empty() || (focusedControl_ && focusedControl_->control().name == focusedName_)) return;
    FocusControl(focusedName_);
}

bool Frame::HandleCommand(const UICommand& command, bool handleTabIndex) {
    UICommand inner = command;
    if (localGrid()) inner.mousePosition -= position().min();
    if (focusedControl_) {
        const auto kept = focusedControl_->control().Keep();
        if (focusedControl_->control().HandleCommand(inner)) return true;
    }
    if (grid_->HandleCommand(inner)) return true;
    if (!handleTabIndex) return false;
    switch (command.key) {
        case KeyCommand::Right:
        case KeyCommand::Down:
        case KeyCommand::Tab:
            NextTab();
            return true;
        case KeyCommand::Left:
        case KeyCommand::Up:
            PreviousTab();
            return true;
        default:
            return false;
    }
}

// ---- Focus ----

void Frame::setFocusedControl(IFocusable* control) {
    if (focusedControl_ == control) return;
    if (focusedControl_) focusedControl_->setFocused(false);
    focusedControl_ = control;
    if (!control) return;
    control->setFocused(true);
    if (!control->isExtendedFocusable()) return;
    extendedFocusRequested_ = true;
    unfocusDone_ = false;
}

void Frame::FocusControl(IFocusable& control) {
    if (control.isFocusable()) setFocusedControl(&control);
}

void Frame::FocusControl(std::string_view name) {
    BaseControl* found = grid_->FindControlByName(name);
    setFocusedControl(found ? IFocusable::Of(*found) : nullptr);
}

void Frame::UnFocusControls() {
    setFocusedControl(nullptr);
    unfocusDone_ = false;
    unfocusRequested_ = true;
}

void Frame::NextTab() {
    IFocusable* next = focusedControl_ ? grid_->FindControlByMinTabIndexAfter(focusedControl_->tabIndex) : nullptr;
    if (!next) next = grid_->FindControlByMinTabIndex();
    if (next) FocusControl(*next);
}

void Frame::PreviousTab() {
    IFocusable* next = focusedControl_ ? grid_->FindControlByMaxTabIndexBefore(focusedControl_->tabIndex) : nullptr;
    if (!next) next = grid_->FindControlByMaxTabIndex();
    if (next) FocusControl(*next);
}

bool Frame::RegisterPrecedenceEvent(BaseControl& control) {
    const bool isTaken = precedenceControl_ && precedenceControl_->ownerFrame() == this; // unless it left this frame
    if (!isTaken) precedenceControl_ = &control;
    return IsPrecedenceEvent(control);
}

bool Frame::UnregisterPrecedenceEvent(const BaseControl& control) {
    if (!IsPrecedenceEvent(control)) return false;
    precedenceControl_ = nullptr;
    return true;
}

bool Frame::HasOffered(const BaseControl& control) const {
    return IsPrecedenceEvent(control) || (focusedControl_ && &focusedControl_->control() == &control);
}

// ---- Calls from the menu ----

bool Frame::EnterFrame() {
    UnFocusControls();
    dialogResult = DialogResult::None;
    return OnEnter();
}

bool Frame::ShowFrame() {
    UnFocusControls();
    dialogResult = DialogResult::None;
    return OnShow();
}

bool Frame::HideFrame() {
    UnFocusControls();
    dialogResult = DialogResult::None;
    return OnHide();
}

bool Frame::LeaveFrame(bool& cancel) {
    UnFocusControls();
    return OnLeave(cancel);
}

bool Frame::OnLeave(bool& /*cancel*/) {
    setFocusedControl(nullptr);
    return true;
}

} // namespace Olvex::Framework::GUI
