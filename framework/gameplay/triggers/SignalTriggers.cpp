/*
 * Passes an entry straight on, as a signal for camera shakes or slow motion or as a message.
 */
#include "framework/gameplay/triggers/SignalTriggers.h"

#include "engine/objects/Place.h"
#include "framework/gameplay/cameras/CameraShake.h"

namespace Olvex::Framework {

bool CameraShakeTrigger::OnEnter(Engine::Collider&) {
    CameraShake::RaiseShakeAll(this, shake, place().position());
    return true;
}

bool SlowMotionTrigger::OnEnter(Engine::Collider&) {
    // A duration of 0 or less raises nothing, yet the entry still returns true.
    if (motion.duration > 0) SlowMotionController::RaiseSlowAll(this, motion);
    return true;
}

bool SendMessageTrigger::OnEnter(Engine::Collider&) {
    message.Send();
    return true;
}

} // namespace Olvex::Framework
