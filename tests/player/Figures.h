// Finds the models of soldiers, units and weapons that a scene presents, and where they stand on the screen.
#pragma once

#include <vector>

#include "engine/math/Rect.h"
#include "engine/objects/Object.h"

namespace Olvex::Testing {

struct Figure {
    const Engine::Object* object;
    std::vector<Engine::Vector2> points; // of its surface, in pixels from the lower left corner
    Engine::Rect area;                   // around them
    bool isCloseUp = false;              // its lower part is unimportant, and often below the screen
};

// Those that the main camera sees and that stand still. None in a battle, where figures run behind walls and controls.
std::vector<Figure> PresentedFigures();

} // namespace Olvex::Testing
