// The scenery and the models behind the pages of the main menu.
#pragma once

namespace Engine {
class Object;
}

namespace Olvex::Content::Menus {

// Makes the camera, the backgrounds (among them the village with the player's soldier), and the preview for models.
void BuildStage();

void HasOwnLight(Engine::Object& scenery); // while `scenery` is active, the stage's light is off

} // namespace Olvex::Content::Menus
