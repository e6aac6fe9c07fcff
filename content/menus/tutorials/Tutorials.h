// The tutorials of the main menu and their steps.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddTutorials(Home& home); // they find their buttons by name

} // namespace Olvex::Content::Menus
