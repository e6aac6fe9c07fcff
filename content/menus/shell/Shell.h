// Builds what all screens of the main menu need: the scene's services, the stage, the shared dialogs and the main page.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

Home MakeShell();

} // namespace Olvex::Content::Menus
