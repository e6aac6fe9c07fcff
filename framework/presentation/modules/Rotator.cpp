/*
 * Turns the target in each frame by its angles times speed and elapsed time, about its own axes or
 * the world's.
 */
#include "framework/presentation/modules/Rotator.h"

#include "engine/objects/Object.h"
#include "engine/time/Time.h"

namespace Olvex::Framework::Modules {

using namespace Engine;

void Rotator::ValuesEdited() {
    if (!target) target = &object();
}

void Rotator::FrameStep() {
    if (!target) return;
    const Vector3 degrees = eulerAngles * (speed * (realTime ? Time::realFrameTime() : Time::frameTime()));
    Place& turned = target->place();
    if (space == Space::Self) {
        turned.Turn(degrees);
    } else {
        // Multiplying from the left applies the new turn after the present rotation, hence about
        // the world's axes.
        turned.setRotation(Quaternion::Euler(degrees) * turned.rotation());
    }
}

} // namespace Olvex::Framework::Modules
