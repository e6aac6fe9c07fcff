// All that lies behind the pages of the main menu.
#pragma once

namespace Engine {
class Object;
}

namespace Olvex::Content::Menus {

// The camera, the backgrounds, among them the village with the player's soldier, and the preview of models.
void BuildStage();

void HasOwnLight(Engine::Object& scenery); // the stage's is off while that is switched on

} // namespace Olvex::Content::Menus
