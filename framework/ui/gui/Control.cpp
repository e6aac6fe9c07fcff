#include "framework/ui/gui/Control.h"

#include "engine/base/Log.h"
#include "engine/developer/DeveloperControls.h"
#include "framework/ui/gui/Frame.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

IFocusable* IFocusable::Of(BaseControl& control) {
    auto* focusable = dynamic_cast<IFocusable*>(&control);
    return focusable && focusable->isFocusable() ? focusable : nullptr;
}

BaseControl& IFocusable::control() { return dynamic_cast<BaseControl&>(*this); }

void IFocusable::Focus() {
    if (Frame* frame = control().ownerFrame()) frame->FocusControl(*this);
}

void IFocusable::setFocused(bool focused) {
    if (focused == isFocused_) return;
    isFocused_ = focused;
    focused ? OnGotFocus() : OnLostFocus();
}

// ---- FocusableControl ----

void FocusableControl::HandleEvent(DeveloperEvent& event) {
    BaseHandleEvent(event);
    if (isInScrollView && !ignoresEvents()) return; // the second call, while drawing, is only for the mouse
    if (event.used || !isFocused() || !wantsKeyEvents || !event.isKey() || event.key == KeyCode::None) return;
    KeyEventArgs args = KeyArgs(event);
    event.kind == DeveloperEvent::Kind::KeyDown ? OnKeyDown(args) : OnKeyUp(args);
    if (args.handled) event.used = true;
}

KeyEventArgs FocusableControl::KeyArgs(const DeveloperEvent& event) { return {{}, event.key, event.character}; }

void FocusableControl::NameNext() const {
    if (!name.empty()) DeveloperControls::NameNext(name);
}

void FocusableControl::EndRender() {
    BaseControl::EndRender();
    if (!isFocused() || !std::exchange(requestsFocus_, false)) return;
    if (name.empty()) {
        Log::Warning("Invalid name for Focusable control");
    } else {
        DeveloperControls::Focus(name);
    }
}

void FocusableControl::OnGotFocus() {
    requestsFocus_ = true;
    IFocusable::OnGotFocus();
}

void FocusableControl::OnLostFocus() {
    requestsFocus_ = false;
    IFocusable::OnLostFocus();
}

} // namespace Olvex::Framework::GUI
