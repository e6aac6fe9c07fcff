/*
 * Shows a marker above the aimed point: Activate places it there at once, each later setTarget
 * draws it closer, and Deactivate lets it blink before it vanishes.
 */
#include "game/battle/actors/looks/RocketDirectionalTarget.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/time/Time.h"

namespace Olvex::Game {

using namespace Engine;

void RocketDirectionalTarget::Created() { indicator->setActive(false); }

void RocketDirectionalTarget::setTarget(const Vector3& point) {
    target_ = point;
    // Covers a share of the remaining way: a tenth of it in a frame of 0.02 s.
    if (isActive_) place().setPosition(Vector3::Lerp(place().position(), overTarget(), Time::frameTime() * 5));
}

void RocketDirectionalTarget::Activate() {
    if (std::exchange(isActive_, true)) return;
    StopRoutines(); // a routine that still blinks would hide the marker at its end
    indicator->setActive(true);
    place().setPosition(overTarget());
}

void RocketDirectionalTarget::Deactivate() {
    if (!std::exchange(isActive_, false)) return;
    if (!object().activeInTree()) return indicator->setActive(false);
    Start(Blink());
}

Routine RocketDirectionalTarget::Blink() {
    // Ten steps of 0.12 s; the last, i = 9, is odd and so leaves the marker hidden.
    for (int i = 0; i < 10; ++i) {
        indicator->setActive(i % 2 == 0);
        co_await Seconds(0.12);
    }
}

} // namespace Olvex::Game
