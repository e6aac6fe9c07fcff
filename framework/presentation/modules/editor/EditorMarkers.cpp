/*
 * Draws wire shapes and lines that show where these components are and what they refer to. Pivot
 * draws between world positions, whereas Edge and AsBox first set the matrix of an object and then
 * draw in its local space.
 */
#include "framework/presentation/modules/editor/EditorMarkers.h"

#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "framework/core/markers/GizmosHelper.h"

namespace Olvex::Framework::Modules {

using Engine::Markers;
using Engine::Vector3;

void Pivot::DrawMarkers() {
    const Vector3 middle = (root ? root->place() : place()).position();
    Markers::DrawWireSphere(middle, 0.1f);
    for (const auto& end : {rotation1, rotation2}) {
        if (end) Markers::DrawLine(middle, end->place().position());
    }
}

void Edge::DrawMarkers() {
    Markers::setMatrix((root ? root->place() : place()).toWorld());
    Markers::DrawLine(p1, p2);
}

void AsBox::DrawMarkers() {
    Markers::setColor(color);
    Markers::setMatrix(place().toWorld());
    // The unit cube goes through the matrix, so the object's transform shapes the box.
    Markers::DrawWireCube(Vector3::Zero, Vector3::One);
}

void SingleColliderEditor::DrawMarkers() {
    const auto colliders = object().FindAll<Engine::Collider>();
    // The index may be out of range, for example after a collider was removed; then nothing is
    // drawn.
    if (selectedColliderIndex < 0 || selectedColliderIndex >= std::ssize(colliders)) return;
    GizmosHelper::DrawCollider(colliders[static_cast<size_t>(selectedColliderIndex)], color,
                               GizmosHelper::DrawColliderMode::Wire);
}

} // namespace Olvex::Framework::Modules
