// The result page and the dialogs that belong to it.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddResultScreens(Home& home); // after the search for an opponent and the dogtags' dialog, to which it leads

} // namespace Olvex::Content::Menus
