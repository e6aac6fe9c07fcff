// The result page after a battle, and its dialogs.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddResultScreens(Home& home); // after the search for an opponent and the dialog for dogtags, which it opens

} // namespace Olvex::Content::Menus
