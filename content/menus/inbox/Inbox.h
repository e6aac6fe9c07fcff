// The inbox, and what fetches its messages.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddInbox(Home& home);

} // namespace Olvex::Content::Menus
