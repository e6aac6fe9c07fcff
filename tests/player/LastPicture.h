// Checks the pictures that a battle begins and ends with: the commanders who are introduced, and the fallen one.
#pragma once

#include <string>

namespace Engine {
class Object;
}

namespace Olvex::Testing {

// The body must be seen between the plate of the final hit below and the words of the outcome above. In parts of the
// screen's height, from its lower edge.
constexpr float PlateTop = 184.0f / 720, WordsFoot = 494.0f / 720;

// Sends rays from the camera to every joint of the body and to the top of the head. All these points must lie between
// PlateTop and WordsFoot, and nothing but soldiers may hide a whole limb. The survivor's laser must be off, and no
// marker of a rocket may be shown. Returns what is wrong; an empty text if nothing is.
std::string FaultOfLastPicture(const Engine::Object& fallen);

// The commander must look into the camera, and all of him down to the hips must be seen above his card. `cardTop` is in
// parts of the screen's height, from its lower edge.
std::string FaultOfIntroduction(const Engine::Object& commander, float cardTop);

} // namespace Olvex::Testing
