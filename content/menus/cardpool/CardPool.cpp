#include "content/menus/cardpool/CardPool.h"

namespace Olvex::Content::Menus {

void AddCardPool(Engine::Object&, Game::SquadPage&) {}

} // namespace Olvex::Content::Menus
