/*
 * Shortens the way from the camera's target to the wanted position when a wall crosses it.
 */
#include "game/battle/actors/cameras/TPSCameraLimiter.h"

#include "engine/math/Ray.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/cameras/TPSCamera.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

using namespace Engine;

void TPSCameraLimiter::ApplyLimit(Vector3& cameraPosition, const Vector3& preCameraPosition) {
    const auto& camera = object().Need<Framework::TPSCamera>();
    const auto* mode = camera.selectedMode();
    if (!mode || !mode->target || !camera.enabled() || !BattleManager::battleEnable) return;

    const Vector3 target = mode->target->place().position();
    Vector3 direction = cameraPosition - target;
    const float distance = Framework::MathHelper::NormalizeAndMagnitude(direction);
    const Ray outwards(target + direction * targetOffset, direction);
    if (const auto wall = distance > 0.05f ? Physics::CastRay(outwards, distance, Layers::Collision) : std::nullopt) {
        smoothWatch_.Begin(2);
        // With the defaults a wall at 2 metres puts the camera at 2 * 0.6 = 1.2; one at 0.5 would
        // give 0.3, which is raised to 0.4.
        cameraPosition = target + direction * std::max(minDistance, wall->distance * factor);
    }
    // Each hit restarts the watch, so the easing lasts while a wall is in the way and two seconds
    // longer. After that the wanted position passes unchanged.
    if (smoothWatch_.isOver()) return;
    cameraPosition = Vector3::Lerp(preCameraPosition, cameraPosition, Time::frameTime() * smoothing);
}

} // namespace Olvex::Game
