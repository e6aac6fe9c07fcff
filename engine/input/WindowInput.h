// Passes the input of the program's window on to Input.
#pragma once

union SDL_Event;

namespace Engine::WindowInput {

// To be called for each SDL event before the frame; events of other kinds are ignored. While a mouse button is pressed,
// movements of less than 1 % of the screen's height are ignored, so that a click is as steady as a tap.
void Take(const SDL_Event& event);

} // namespace Engine::WindowInput
