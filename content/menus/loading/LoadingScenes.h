// The loading scenes before and after a battle.
#pragma once

namespace Olvex::Content::Menus {

void RegisterLoadingScenes(); // "Loading" and "BackToMainMenu"

} // namespace Olvex::Content::Menus
