// Takes what fingers and the mouse do to the elements of all canvases.
#pragma once

namespace Engine {

// A press selects the control that it hits, or else nothing. Each finger acts on its own.
class Pointers {
public:
    static void Run(); // in Stage::Pointers, when a canvas runs
};

} // namespace Engine
