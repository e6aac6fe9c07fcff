// Passes touches and mouse events on to the elements of all canvases.
#pragma once

namespace Engine {

// A press selects the control that it hits, or clears the selection. Fingers act independently of each other.
class Pointers {
public:
    static void Run(); // in Stage::Pointers, when a canvas runs
};

} // namespace Engine
