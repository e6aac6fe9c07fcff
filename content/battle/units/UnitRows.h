// The units' names in the catalogue, which are also those of their templates.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "game/state/UnitNames.h"

namespace Engine {
class Object;
}

namespace Olvex::Content {

const std::map<Game::UnitNames, std::string>& UnitRows();

// Registers the template with which the unit fights. Throws if no table has a row for it.
void RegisterUnit(Game::UnitNames id, std::function<void(Engine::Object&)> build);

} // namespace Olvex::Content
