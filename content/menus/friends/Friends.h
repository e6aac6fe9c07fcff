// The page with friends and recent opponents, for chats and for battles with or against them.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddFriendsPage(Home& home);

} // namespace Olvex::Content::Menus
