// Finds the point that a camera looks at.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/LayerMask.h"

namespace Olvex::Framework {

class CameraTarget : public Engine::Component {
public:
    float maxDistance = 500;
    float minDistance = 1; // nearer objects are ignored
    Engine::LayerMask layers;

    // As of the last physics step. If nothing is in the way, the point `maxDistance` ahead.
    const Engine::Vector3& target() const { return target_; }

    void PhysicsStep() override;

private:
    Engine::Vector3 target_;
};

} // namespace Olvex::Framework
