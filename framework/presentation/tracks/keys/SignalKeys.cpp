/*
 * Fires the keys for camera shakes and log messages by passing on what they store.
 */
#include "framework/presentation/tracks/keys/SignalKeys.h"

#include "engine/base/Log.h"
#include "framework/gameplay/cameras/CameraShake.h"

namespace Olvex::Framework::Sequence {

void CameraShake::FireEvent() {
    // Framework:: is needed, since plain CameraShake means this key here.
    Framework::CameraShake::RaiseShakeAll(this, shake, source ? source->place().position() : Engine::Vector3::Zero);
}

void LogMessage::FireEvent() {
    if (!message.empty()) Engine::Log::Plain(message);
}

} // namespace Olvex::Framework::Sequence
