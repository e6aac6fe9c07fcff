/*
 * Two components raise a shake for all cameras, one when it is enabled and one on the die event of
 * its object. The third listens to one CameraShake and repeats its movement on its own object.
 */
#include "framework/presentation/modules/Shakes.h"

#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/presentation/FreezeTransform.h"

namespace Olvex::Framework::Modules {

void ShakeOnEnable::Enabled() {
    StaticBehaviour::Enabled();
    CameraShake::RaiseShakeAll(this, shake, place().position());
}

void ShakeOnDie::HookEvents() {
    StaticBehaviour::HookEvents();
    // Without events there is nothing to hook, and the object raises no shake.
    if (events()) events()->die.Add(this, &ShakeOnDie::HandleDie);
}

void ShakeOnDie::HandleDie(EventManager::Sender) { CameraShake::RaiseShakeAll(this, shake, place().position()); }

void NeutralCameraShake::Started() {
    if (auto* frozen = Find<FreezeTransform>()) frozen->postRender = true;
    const Engine::Camera* camera = Engine::Camera::Main();
    // A shaker that is already set takes precedence over the main camera's.
    if (!shaker && camera) shaker = camera->Find<CameraShake>();
    if (shaker) shaker->shaked.Add(this, &NeutralCameraShake::HandleShake);
}

void NeutralCameraShake::HandleShake(const Engine::Vector3& deltaPosition, float roll) {
    const Engine::Quaternion turn = Engine::Quaternion::AngleAxis(roll, place().forward());
    // The turn is multiplied from the left, so it is applied on top of the existing rotation.
    place().Set(place().position() + deltaPosition, turn * place().rotation());
}

} // namespace Olvex::Framework::Modules
