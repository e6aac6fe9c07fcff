// The framework's economy, by the short names that the game's database uses all the time.
#pragma once

#include "framework/managers/Entity.h"
#include "framework/managers/Price.h"

namespace Olvex::Game {

using Framework::Managers::CurrencyType;
using Framework::Managers::Entity;
using Framework::Managers::EntityUpgrade;
using Framework::Managers::Price;

} // namespace Olvex::Game
