/*
 * Passes a wanted camera position through the limits collected from the camera's object, each
 * working on the result of the one before.
 */
#include "framework/gameplay/cameras/CameraLimits.h"

#include "engine/objects/Object.h"

namespace Olvex::Framework {

void CameraLimits::Collect(const Engine::Object& camera) {
    const std::vector<CameraLimit*> found = camera.FindAll<CameraLimit>();
    limits_.assign(found.begin(), found.end());
}

Engine::Vector3 CameraLimits::Apply(Engine::Vector3 position) const {
    // Without a previous position, no limit is applied.
    if (!previousPosition) return position;
    for (const Engine::Ref<CameraLimit>& limit : limits_) {
        if (limit) limit->ApplyLimit(position, *previousPosition);
    }
    return position;
}

} // namespace Olvex::Framework
