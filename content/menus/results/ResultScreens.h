// The result page after a battle, and its dialogs.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddResultScreens(Home& home); // after AddProfiles, AddDogtags and AddOpponentSearch, whose screens it opens

} // namespace Olvex::Content::Menus
