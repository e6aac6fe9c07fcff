/*
 * Moves a camera position that isn't in front of a plane to the nearest point on that plane. Each
 * plane checks the position as corrected by those before it; empty entries are skipped.
 */
#include "framework/gameplay/cameras/CameraLimitPlane.h"

#include "framework/core/SceneSingleton.h"
#include "framework/gameplay/cameras/LimitPlane.h"

namespace Olvex::Framework {

CameraLimitPlane* CameraLimitPlane::instance() { return SceneSingleton<CameraLimitPlane>::instance(); }

void CameraLimitPlane::Created() {
    if (SceneSingleton<CameraLimitPlane>::Claim(*this)) CameraLimit::Created();
}

void CameraLimitPlane::ApplyLimit(Engine::Vector3& cameraPosition, const Engine::Vector3&) {
    for (const Engine::Ref<LimitPlane>& limit : limits) {
        if (limit && !limit->plane().isInFront(cameraPosition)) cameraPosition = limit->plane().nearest(cameraPosition);
    }
}

} // namespace Olvex::Framework
