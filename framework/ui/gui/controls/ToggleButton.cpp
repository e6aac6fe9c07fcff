/*
 * Switches buttons by click, Enter key or code, and ties them into groups in which checking one
 * unchecks the others. All ways of switching end in setChecked, which raises the events; a group
 * listens to these and answers by calling setChecked on its members. A flag shared by the group's
 * two handlers keeps those calls from being answered in turn.
 */
#include "framework/ui/gui/controls/ToggleButton.h"

#include <algorithm>

#include "engine/developer/DeveloperControls.h"

using Engine::DeveloperControls;

namespace Olvex::Framework::GUI {

void ToggleButton::Render() {
    NameNext();
    setChecked(DeveloperControls::Toggle(renderArea(), isChecked_, content, style().get()));
}

void ToggleButton::setChecked(bool checked) {
    if (checked == isChecked_) return;
    // Set before the events, so handlers see the new state and a nested call with the same value
    // ends at the check above.
    isChecked_ = checked;
    const auto kept = Keep();
    checked ? OnChecked() : OnUnchecked();
    OnChanged();
}

void ToggleButton::setGroup(std::shared_ptr<ToggleButtonGroup> group) {
    if (group_) group_->Remove(*this);
    group_ = std::move(group);
    if (group_) group_->Add(*this);
}

bool ToggleButton::HandleCommand(const UICommand& command) {
    if (command.key != KeyCommand::Enter) return FocusableControl::HandleCommand(command);
    setChecked(!isChecked_);
    return true;
}

// ---- ToggleButtonGroup ----

void ToggleButtonGroup::Add(IToggleButton& button) {
    if (std::ranges::find(buttons_, &button) != buttons_.end()) return;
    buttons_.emplace_back(&button);
    button.checked.Add(this, &ToggleButtonGroup::HandleChecked);
    button.unchecked.Add(this, &ToggleButtonGroup::HandleUnchecked);
}

bool ToggleButtonGroup::Remove(IToggleButton& button) {
    if (std::erase(buttons_, &button) == 0) return false;
    button.checked.Remove(this, &ToggleButtonGroup::HandleChecked);
    button.unchecked.Remove(this, &ToggleButtonGroup::HandleUnchecked);
    return true;
}

void ToggleButtonGroup::HandleChecked(IToggleButton& button) {
    // Sets the flag and tests its old value in one step. Without it, unchecking the others below
    // would reach HandleUnchecked, which would check them again.
    if (std::exchange(isInChange_, true)) return;
    for (const auto buttons = buttons_; const auto& each : buttons) { // a copy, since handlers may change the group
        if (each && each != &button) each->setChecked(false);
    }
    isInChange_ = false;
}

void ToggleButtonGroup::HandleUnchecked(IToggleButton& button) {
    if (std::exchange(isInChange_, true)) return;
    // Undoes the switch from within the button's `unchecked` event. A ToggleButton therefore
    // raises `checked` inside it, and `changed` twice.
    button.setChecked(true);
    isInChange_ = false;
}

} // namespace Olvex::Framework::GUI
