/*
 * Stores the plane once on creation, whereas the marker is drawn from the object's present pose
 * and so moves with it.
 */
#include "framework/gameplay/cameras/LimitPlane.h"

#include "engine/objects/Place.h"

namespace Olvex::Framework {

namespace {

constexpr float MarkerSize = 10;

} // namespace

void LimitPlane::Created() { plane_ = Engine::Plane(place().forward(), place().position()); }

void LimitPlane::DrawMarkers() {
    GizmosHelper::DrawPlane(place().position(), place().forward(), MarkerSize, color, drawMode);
}

} // namespace Olvex::Framework
