// The player's own page, the dialogs about his account, and the settings.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddAccount(Home& home); // all of them

} // namespace Olvex::Content::Menus
