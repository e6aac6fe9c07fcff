// Bare ground in the sun, for what has to be seen at its true size.
#pragma once

#include "engine/math/Vector3.h"

namespace Engine {
class Camera;
}

namespace Olvex::Content {

// Makes camera, light and ground. Shadows fall on some 30 by 30 m ahead of the origin.
Engine::Camera& MakeOpenField(const Engine::Vector3& eye, const Engine::Vector3& target, float fieldOfView);

} // namespace Olvex::Content
