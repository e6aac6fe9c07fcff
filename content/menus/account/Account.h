// The player's own page, the dialogs for his account, and the settings.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddAccount(Home& home); // adds all of them

} // namespace Olvex::Content::Menus
