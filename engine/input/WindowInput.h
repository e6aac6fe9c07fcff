// Passes the input of the program's window on to Input.
#pragma once

union SDL_Event;

namespace Engine::WindowInput {

// To be called for each SDL event before the frame; events that aren't input are ignored. After a press of a mouse
// button the mouse seems to stand still until it is 1 % of the screen's height away, so that a click is as steady as a
// tap.
void Take(const SDL_Event& event);

} // namespace Engine::WindowInput
