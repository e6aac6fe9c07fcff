// Short names for the framework's economy, which the game's database uses everywhere.
#pragma once

#include "framework/managers/Entity.h"
#include "framework/managers/Price.h"

namespace Olvex::Game {

using Framework::Managers::CurrencyType;
using Framework::Managers::Entity;
using Framework::Managers::EntityUpgrade;
using Framework::Managers::Price;

} // namespace Olvex::Game
