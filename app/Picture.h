// The game's picture, taken on a machine without a display.
#pragma once

#include "app/CommandLine.h"

namespace Olvex::App {

// Runs the game unseen until its picture is wanted, and writes that into a file. An error when this machine can't draw.
void TakePicture(const CommandLine& line);

} // namespace Olvex::App
