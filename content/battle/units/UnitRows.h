// The names that the catalogue gives the units, and by which it asks for their templates.
#pragma once

#include <map>
#include <string>

#include "game/state/UnitNames.h"

namespace Olvex::Content {

const std::map<Game::UnitNames, std::string>& UnitRows();

} // namespace Olvex::Content
