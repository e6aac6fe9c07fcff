// What the camera shows of a commander who has fallen.
#pragma once

#include <string>

namespace Engine {
class Object;
}

namespace Olvex::Testing {

// Of the screen's height, from below: between them the words of the outcome and the plate of the final hit leave room.
constexpr float PlateTop = 184.0f / 720, WordsFoot = 494.0f / 720;

// Rays go from the camera to every joint of his body and to his crown, through all that is drawn but soldiers. They
// must find their way, and he must lie in that room; neither the survivor's laser nor a marker may cross the picture.
// Says what is wrong, or nothing.
std::string FaultOfLastPicture(const Engine::Object& fallen);

} // namespace Olvex::Testing
