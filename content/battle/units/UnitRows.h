// The units' names in the catalogue, which are also those of their templates.
#pragma once

#include <map>
#include <string>

#include "game/state/UnitNames.h"

namespace Olvex::Content {

const std::map<Game::UnitNames, std::string>& UnitRows();

} // namespace Olvex::Content
