// Tells Input what happens in the program's window.
#pragma once

union SDL_Event;

namespace Engine::WindowInput {

// For each event that the window's owner polls, before the frame. Events of other kinds are left alone.
void Take(const SDL_Event& event);

} // namespace Engine::WindowInput
