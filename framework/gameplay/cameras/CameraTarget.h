// Finds the point of the world that its object looks at.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/LayerMask.h"

namespace Olvex::Framework {

class CameraTarget : public Engine::Component {
public:
    float maxDistance = 500;
    float minDistance = 1; // what is nearer is looked past
    Engine::LayerMask layers;

    // As of the last physics step; with nothing in the way, `maxDistance` ahead.
    const Engine::Vector3& target() const { return target_; }

    void PhysicsStep() override;

private:
    Engine::Vector3 target_;
};

} // namespace Olvex::Framework
