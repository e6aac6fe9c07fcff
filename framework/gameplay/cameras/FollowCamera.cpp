/*
 * Eases the camera's heading and height towards its target's, each with its own damping, while the
 * horizontal distance stays fixed.
 */
#include "framework/gameplay/cameras/FollowCamera.h"

#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework {

using Engine::Vector3;

void FollowCamera::LateStep() {
    if (Global::isGamePaused || !target) return;
    const float seconds = ignoreTimeScale ? Engine::Time::realFrameTime() : Engine::Time::frameTime();
    const Engine::Place& followed = target->place();
    // Closes a part of the remaining angle each frame: a damping of 3 and a frame of 0.02 s give
    // 6%.
    const float heading =
        Engine::Math::LerpAngle(place().eulerAngles().y, followed.eulerAngles().y, rotationDamping * seconds);
    Vector3 position = followed.position() + Engine::Quaternion::Euler(0, heading, 0) * Vector3::Back * distance;
    // Replaces the height computed above, starting from the camera's present one.
    position.y = Engine::Math::Lerp(place().position().y, followed.position().y + height, heightDamping * seconds);
    place().setPosition(position);
    place().LookAt(followed.position());
}

} // namespace Olvex::Framework
