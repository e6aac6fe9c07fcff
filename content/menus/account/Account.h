// The player's own page, the dialogs about his account, and the settings.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddAccount(Home& home); // all of them

Engine::Object& AchievementsBoxOf(Home& home); // the second tab of that page: about 890 by 530, and empty

} // namespace Olvex::Content::Menus
