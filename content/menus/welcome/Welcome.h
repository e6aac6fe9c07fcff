// The dialogs with which the menu greets the player.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddStartUpDialogs(Home& home);

} // namespace Olvex::Content::Menus
