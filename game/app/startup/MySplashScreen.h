// The game's own splash screen.
#pragma once

#include "framework/core/scenes/SplashScreen.h"

namespace Olvex::Game {

class MySplashScreen : public Framework::SplashScreen {};

} // namespace Olvex::Game
