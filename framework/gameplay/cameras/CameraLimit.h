// The base of what keeps a camera from going everywhere.
#pragma once

#include "engine/math/Vector3.h"
#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

// Stands on the camera's object. The camera asks it in each frame, once it knows where it wants to be.
class CameraLimit : public StaticBehaviour {
public:
    virtual void ApplyLimit(Engine::Vector3& cameraPosition, const Engine::Vector3& preCameraPosition) = 0;
};

} // namespace Olvex::Framework
