/*
 * Copies hits together with their physics details if the source has details of the same kind;
 * otherwise the target's old details stay as they are.
 */
#include "framework/core/battle/PhysicsHitEventArgs.h"

namespace Olvex::Framework {

void RaycastHitEventArgs::Copy(const HitEventArgs& other) {
    HitEventArgs::Copy(other);
    if (const auto* same = dynamic_cast<const RaycastHitEventArgs*>(&other)) raycastHit = same->raycastHit;
}

void CollisionHitEventArgs::Copy(const HitEventArgs& other) {
    HitEventArgs::Copy(other);
    if (const auto* same = dynamic_cast<const CollisionHitEventArgs*>(&other)) collisionInfo = same->collisionInfo;
}

} // namespace Olvex::Framework
