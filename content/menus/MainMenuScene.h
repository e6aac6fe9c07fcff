// Builds the scene "MainMenu".
#pragma once

namespace Olvex::Content::Menus {

void BuildMainMenu();

} // namespace Olvex::Content::Menus
