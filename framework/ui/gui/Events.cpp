#include "framework/ui/gui/Events.h"

#include "engine/input/Input.h"
#include "engine/picture/Display.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

bool UICommand::GetDefaultInput() {
    static constexpr std::pair<KeyCode, KeyCommand> keys[] = {
        {KeyCode::Up, KeyCommand::Up},        {KeyCode::Down, KeyCommand::Down},
        {KeyCode::Left, KeyCommand::Left},    {KeyCode::Right, KeyCommand::Right},
        {KeyCode::Tab, KeyCommand::Tab},      {KeyCode::Home, KeyCommand::Home},
        {KeyCode::End, KeyCommand::End},      {KeyCode::KeypadEnter, KeyCommand::Enter},
        {KeyCode::Return, KeyCommand::Enter}, {KeyCode::Escape, KeyCommand::Cancel},
    };
    Reset();
    const Vector2 mouse = Input::mousePosition();
    mousePosition = {mouse.x, static_cast<float>(Display::height()) - mouse.y};
    shift = Input::IsHeld(KeyCode::LeftShift) || Input::IsHeld(KeyCode::RightShift);
    control = Input::IsHeld(KeyCode::LeftControl) || Input::IsHeld(KeyCode::RightControl);
    alt = Input::IsHeld(KeyCode::LeftAlt) || Input::IsHeld(KeyCode::RightAlt);
    for (const auto& [code, command] : keys) {
        if (!Input::WentDown(code)) continue;
        key = command;
        return true;
    }
    return shift || control;
}

} // namespace Olvex::Framework::GUI
