/*
 * Sends the shake settings, with the object's current position, to CameraShake each time the
 * component is enabled.
 */
#include "framework/presentation/modules/ShakeOnEnable.h"

#include "engine/objects/Place.h"
#include "framework/gameplay/cameras/CameraShake.h"

namespace Olvex::Framework::Modules {

void ShakeOnEnable::Enabled() {
    StaticBehaviour::Enabled();
    CameraShake::RaiseShakeAll(this, shake, place().position());
}

} // namespace Olvex::Framework::Modules
