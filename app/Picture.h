// Saves a picture of the game, also on a machine without a display.
#pragma once

#include "app/CommandLine.h"

namespace Olvex::App {

// Runs the game without a window until the given time, and writes its picture into a file. Throws if this machine can't
// draw.
void TakePicture(const CommandLine& line);

} // namespace Olvex::App
