#include "framework/ui/gui/controls/Button.h"

#include "engine/developer/DeveloperControls.h"

using Engine::DeveloperControls;

namespace Olvex::Framework::GUI {

void Button::Render() {
    NameNext();
    if (DeveloperControls::Button(renderArea(), content, style().get())) OnClick();
}

bool Button::HandleCommand(const UICommand& command) {
    if (command.key != KeyCommand::Enter) return FocusableControl::HandleCommand(command);
    OnClick();
    return true;
}

// ---- RepeatButton ----

void RepeatButton::Render() {
    NameNext();
    SetHeld(DeveloperControls::RepeatButton(renderArea(), content, style().get()));
}

void RepeatButton::SetHeld(bool held) {
    const bool wasDown = std::exchange(isDown_, held);
    if (held && !wasDown) OnDown();
    if (held) OnRepeat();
    if (!held && wasDown) OnUp();
}

bool RepeatButton::HandleCommand(const UICommand& command) {
    const bool held = command.key == KeyCommand::Enter;
    if (!held && !isDown_) return FocusableControl::HandleCommand(command);
    SetHeld(held);
    return true;
}

} // namespace Olvex::Framework::GUI
