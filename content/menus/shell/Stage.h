// All that lies behind the pages of the main menu.
#pragma once

namespace Olvex::Content::Menus {

// The camera, the backgrounds, among them the village with the player's soldier, and the preview of models.
void BuildStage();

} // namespace Olvex::Content::Menus
