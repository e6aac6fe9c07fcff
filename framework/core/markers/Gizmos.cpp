/*
 * Draws scene markers at the place of the component's object. The icon and the point go straight
 * to Markers, while the other shapes are left to GizmosHelper.
 */
#include "framework/core/markers/Gizmos.h"

#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"

using namespace Engine;

namespace Olvex::Framework {

void DrawGizmo::DrawMarkers() {
    // The offset turns with the object but isn't scaled with it.
    if (!filename.empty()) Markers::DrawIcon(place().position() + place().rotation() * offset, filename);
    for (const Collider* collider : object().FindAll<Collider>()) {
        if (collider->enabled()) GizmosHelper::DrawCollider(collider, color, drawMode);
    }
}

void GizmosArrow::DrawMarkers() {
    const Vector3 from = place().position();
    GizmosHelper::DrawArrow(from, from + place().forward() * length, color, capSize, resolution);
}

// Passing the object instead of its position has the cube drawn through the object's matrix, so it
// turns with the object.
void GizmosCube::DrawMarkers() { GizmosHelper::DrawBox(object(), size, Vector3::Zero, color, mode); }

void GizmosPlane::DrawMarkers() {
    GizmosHelper::DrawPlane(place().position(), place().forward(), sizeX, sizeZ, color, mode);
}

void GizmosSphere::DrawMarkers() { GizmosHelper::DrawSphere(object(), radius, Vector3::Zero, color, mode); }

Vector3 PointGizmo::position() const { return place().position(); }

void PointGizmo::DrawMarkers() {
    Markers::setColor(color);
    Markers::DrawSphere(position(), gizmoRadius);
}

} // namespace Olvex::Framework
