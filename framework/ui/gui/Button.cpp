#include "framework/ui/gui/Button.h"

#include "engine/developer/DeveloperControls.h"

namespace Olvex::Framework::GUI {

void Button::Render() {
    NameNext();
    if (Engine::DeveloperControls::Button(renderArea(), content, style().get())) OnClick();
}

bool Button::HandleCommand(const UICommand& command) {
    if (command.key != KeyCommand::Enter) return FocusableControl::HandleCommand(command);
    OnClick();
    return true;
}

} // namespace Olvex::Framework::GUI
