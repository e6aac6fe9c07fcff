/*
 * Keeps eased copies of the angles and the field of view, moves them towards their settings once a
 * frame, and passes them to the base class as its view.
 */
#include "framework/gameplay/cameras/IsoCamera.h"

namespace Olvex::Framework {

// Starts the copies at their settings, so that nothing glides in from zero.
float IsoCamera::BeginView() {
    around_.Reset(around);
    look_.Reset(look);
    fov_.Reset(fov);
    return zoomIn;
}

float IsoCamera::FollowSettings() {
    const auto follow = [this](auto& value, float setting) {
        value.target = setting;
        value.Update(damping, ignoreTimeScale);
    };
    follow(around_, around);
    follow(look_, look);
    follow(fov_, fov);
    return damping;
}

OverheadCamera::View IsoCamera::currentView() const {
    return {around_.current(), look_.current(), fov_.current(), preview, damping, true};
}

} // namespace Olvex::Framework
