// Bare ground in the sun, for what has to be seen at its true size.
#pragma once

#include "engine/math/Box.h"

namespace Engine {
class Camera;
}

namespace Olvex::Content {

// Makes camera, light and ground. Shadows fall on some 30 by 30 m ahead of the origin, unless something else is said.
Engine::Camera& MakeOpenField(const Engine::Vector3& eye, const Engine::Vector3& target, float fieldOfView,
                              const Engine::Box& shadowArea = Engine::Box::FromCorners({-15, 0, -4}, {15, 10, 26}));

} // namespace Olvex::Content
