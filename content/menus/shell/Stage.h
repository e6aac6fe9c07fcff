// The scenery and the models behind the pages of the main menu.
#pragma once

#include "content/widgets/Spot.h"

namespace Engine {
class Object;
}

namespace Olvex::Content::Menus {

// Makes the camera, the backgrounds (among them the village with the player's soldier), and the preview for models.
void BuildStage();

// Adds the room between the panels of a page, into which the preview's model is fitted.
Engine::Object& AddStage(Engine::Object& body, const Widgets::Span& across);

void HasOwnLight(Engine::Object& scenery); // while `scenery` is active, the stage's light is off

} // namespace Olvex::Content::Menus
