// The voice of a soldier.
#pragma once

#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Game {

class HumanSoundManager : public Framework::DynamicBehaviour {};

} // namespace Olvex::Game
