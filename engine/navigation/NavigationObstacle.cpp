/*
 * Has the obstacle entered in the current Ground while it runs, and notes each movement and each
 * setting of `carving` there.
 */
#include "engine/navigation/NavigationObstacle.h"

#include "engine/navigation/Ground.h"

namespace Engine {

void NavigationObstacle::setCarving(bool on) {
    carving_ = on;
    // Handled like a movement, even if the value is the same.
    PlaceMoved();
}

void NavigationObstacle::Enabled() {
    place().Watch(*this);
    Ground::Current().Enter(*this);
}

void NavigationObstacle::Disabled() {
    place().Unwatch(*this);
    Ground::Current().Leave(*this);
}

void NavigationObstacle::PlaceMoved() { Ground::Current().NoteObstacles(); }

} // namespace Engine
