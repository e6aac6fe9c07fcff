/*
 * Eases the object from wherever it stands towards a stored pose, a step in each late update.
 */
#include "game/battle/actors/cameras/ChangeSideCamera.h"

#include "engine/objects/Object.h"
#include "engine/time/Time.h"

namespace Olvex::Game {

using namespace Engine;

void ChangeSideCamera::SavePosition() { saved_ = {place().position(), place().rotation()}; }

void ChangeSideCamera::GoTo(const Vector3& position, const Quaternion& rotation) {
    setEnabled(true);
    destination_ = {position, rotation};
    startWatch_.Begin(1, true);
}

void ChangeSideCamera::LateStep() {
    if (!startWatch_.isEnabled()) return;
    const float time = startWatch_.percent() * Time::realFrameTime();
    // Lerping from the current position slows the arrival: at full speed a frame of 0.02 s covers
    // 2 * 0.02 = 4% of the rest and turns up to 2 degrees.
    place().Set(Vector3::Lerp(place().position(), destination_.position, positionDamping * time),
                Quaternion::RotateTowards(place().rotation(), destination_.rotation, rotationSpeed * time));
}

} // namespace Olvex::Game
