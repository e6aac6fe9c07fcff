// The dialogs that open when the player enters the menu.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddStartUpDialogs(Home& home);

} // namespace Olvex::Content::Menus
