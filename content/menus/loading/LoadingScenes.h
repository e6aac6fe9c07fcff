// The way into a battle and the way out of it.
#pragma once

namespace Olvex::Content::Menus {

void RegisterLoadingScenes(); // "Loading" and "BackToMainMenu"

} // namespace Olvex::Content::Menus
