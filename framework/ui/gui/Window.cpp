#include "framework/ui/gui/Window.h"

#include "engine/developer/DeveloperControls.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

Window::Window(const std::string& name) : Frame(name) {
    title.text = "Window " + std::to_string(id_);
    grid().setMargin({0, 20, 0, 0}); // leaves space for the title
}

void Window::DrawControls() {
    setPosition(DeveloperControls::Window(position(), title, [this] { DrawWindow(); }, style.get()));
    // Uses up the event, so that it doesn't reach what is behind the window.
    DeveloperEvent* event = DeveloperScreen::event();
    const bool isHit =
        event && (event->kind == DeveloperEvent::Kind::MouseDown || event->kind == DeveloperEvent::Kind::Wheel);
    if (isHit && isEnabled() && DeveloperScreen::IsOver(position())) event->used = true;
}

void Window::DrawWindow() {
    Frame::DrawControls();
    if (isDraggable) DeveloperControls::DragWindow(fullDraggable ? Rect({}, position().size()) : draggableArea);
}

} // namespace Olvex::Framework::GUI
