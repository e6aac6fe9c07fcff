// The base class of components that limit where a camera may go.
#pragma once

#include "engine/math/Vector3.h"
#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

// Belongs on the camera's object. The camera calls it in each frame with the position to which it wants to move.
class CameraLimit : public StaticBehaviour {
public:
    virtual void ApplyLimit(Engine::Vector3& cameraPosition, const Engine::Vector3& preCameraPosition) = 0;
};

} // namespace Olvex::Framework
