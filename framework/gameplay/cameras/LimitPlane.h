// A plane that cameras can't pass.
#pragma once

#include "engine/developer/Markers.h"
#include "engine/math/Plane.h"
#include "engine/objects/Component.h"
#include "framework/core/markers/GizmosHelper.h"

namespace Olvex::Framework {

// The plane is infinite, and its front is the direction of the object's z axis. It doesn't move with the object later.
class LimitPlane : public Engine::Component, public Engine::IMarked {
public:
    // How its marker looks.
    Engine::Color color{1, 0.2f, 0.2f, 0.5f};
    GizmosHelper::DrawColliderMode drawMode = GizmosHelper::DrawColliderMode::SolidAndWire;

    const Engine::Plane& plane() const { return plane_; }

    void Created() override;
    void DrawMarkers() override;

private:
    Engine::Plane plane_;
};

} // namespace Olvex::Framework
