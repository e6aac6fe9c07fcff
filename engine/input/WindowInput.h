// Tells Input what happens in the program's window.
#pragma once

union SDL_Event;

namespace Engine::WindowInput {

// For each event that the window's owner polls, before the frame. Events of other kinds are left alone. A pressed
// mouse stands still until it has moved 1 % of the screen's height, so that a click is as steady as a tap.
void Take(const SDL_Event& event);

} // namespace Engine::WindowInput
