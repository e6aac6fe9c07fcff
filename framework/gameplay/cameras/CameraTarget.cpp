/*
 * Casts a ray along the object's forward direction in each physics step and keeps the point where
 * it ends for later queries.
 */
#include "framework/gameplay/cameras/CameraTarget.h"

#include "engine/math/Ray.h"
#include "engine/objects/Place.h"
#include "engine/physics/Physics.h"

namespace Olvex::Framework {

void CameraTarget::PhysicsStep() {
    const Engine::Ray sight(place().position(), place().forward());
    const auto hit = Engine::Physics::CastRay({sight.at(minDistance), sight.direction}, maxDistance, layers);
    target_ = hit ? hit->point : sight.at(maxDistance);
}

} // namespace Olvex::Framework
