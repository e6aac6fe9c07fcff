// A wall for cameras.
#pragma once

#include "engine/developer/Markers.h"
#include "engine/math/Plane.h"
#include "engine/objects/Component.h"
#include "framework/core/markers/GizmosHelper.h"

namespace Olvex::Framework {

// It has no ends, faces along its object's z axis, and stays where that was when it was created.
class LimitPlane : public Engine::Component, public Engine::IMarked {
public:
    // Of its marker.
    Engine::Color color{1, 0.2f, 0.2f, 0.5f};
    GizmosHelper::DrawColliderMode drawMode = GizmosHelper::DrawColliderMode::SolidAndWire;

    const Engine::Plane& plane() const { return plane_; }

    void Created() override;
    void DrawMarkers() override;

private:
    Engine::Plane plane_;
};

} // namespace Olvex::Framework
