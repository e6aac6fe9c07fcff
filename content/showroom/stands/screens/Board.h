// Cells side by side, in each of which the components of a screen are at work.
#pragma once

#include "content/widgets/Widgets.h"

namespace Olvex::Content {

class Board {
public:
    Board(const std::string& title, const std::string& hint, int columns, int rows);

    // The box below the name of the next cell. Nothing in it is mirrored by the widgets themselves.
    Engine::Object& Next(const std::string& name);

    Engine::Object& canvas;
    Engine::Object& cells;

private:
    int columns_;
    int rows_;
    int made_ = 0;
};

} // namespace Olvex::Content
