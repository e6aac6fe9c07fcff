// Components that shake the cameras, or move along with them.
#pragma once

#include "framework/core/EventManager.h"
#include "framework/gameplay/cameras/CameraShakeParams.h"

namespace Olvex::Framework {
class CameraShake;
}

namespace Olvex::Framework::Modules {

// Shakes all cameras whenever its object is activated.
class ShakeOnEnable : public StaticBehaviour {
public:
    CameraShakeParams shake;

    void Enabled() override;
    void ValuesEdited() override { shake.Validate(); }
};

// Shakes all cameras when its object dies.
class ShakeOnDie : public StaticBehaviour {
public:
    CameraShakeParams shake;

    void ValuesEdited() override { shake.Validate(); }

protected:
    void HookEvents() override;

    virtual void HandleDie(EventManager::Sender sender);
};

// Moves its object exactly like a shaken camera, so that it doesn't seem to move in the picture. Needs a
// FreezeTransform on the same object, which moves it back after each picture.
class NeutralCameraShake : public Engine::Component {
public:
    Engine::Ref<CameraShake> shaker; // none: the one on the main camera

    void Started() override;

private:
    void HandleShake(const Engine::Vector3& deltaPosition, float roll);
};

} // namespace Olvex::Framework::Modules
