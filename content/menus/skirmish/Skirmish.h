// The shooting range, its page, and the button that leads there.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddSkirmish(Home& home);

} // namespace Olvex::Content::Menus
