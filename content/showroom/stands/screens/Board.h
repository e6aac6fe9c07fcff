// A screen of cells, each of which shows some components of the canvas at work.
#pragma once

#include "content/widgets/Widgets.h"

namespace Olvex::Content {

class Board {
public:
    Board(const std::string& title, const std::string& hint, int columns, int rows);

    // Adds a cell with this name, and returns the box for its components. The box isn't mirrored for languages that are
    // written from right to left.
    Engine::Object& Next(const std::string& name);

    Engine::Object& canvas;
    Engine::Object& cells;

private:
    int columns_;
    int rows_;
    int made_ = 0;
};

} // namespace Olvex::Content
