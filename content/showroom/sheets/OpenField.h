// Bare ground in the sun, for models that have to be seen at their true size.
#pragma once

#include "engine/math/Box.h"

namespace Engine {
class Camera;
}

namespace Olvex::Content {

// Makes the camera, the light and the ground. Shadows fall only inside `shadowArea`.
Engine::Camera& MakeOpenField(const Engine::Vector3& eye, const Engine::Vector3& target, float fieldOfView,
                              const Engine::Box& shadowArea = Engine::Box::FromCorners({-15, 0, -4}, {15, 10, 26}));

} // namespace Olvex::Content
