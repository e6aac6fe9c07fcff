// The game's splash screen: the framework's, unchanged.
#pragma once

#include "framework/core/scenes/SplashScreen.h"

namespace Olvex::Game {

class MySplashScreen : public Framework::SplashScreen {};

} // namespace Olvex::Game
