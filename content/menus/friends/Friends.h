// The page of friends and last opponents, with battles against or beside them.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddFriendsPage(Home& home);

} // namespace Olvex::Content::Menus
