// The tutorials of the main menu.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddTutorials(Home& home); // after all screens, since the steps find their buttons by name

} // namespace Olvex::Content::Menus
