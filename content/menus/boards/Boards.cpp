#include "content/menus/boards/Boards.h"

namespace Olvex::Content::Menus {

void AddLeaderboards(Home&) {}

void AddSquadBests(Engine::Object&) {}

} // namespace Olvex::Content::Menus
