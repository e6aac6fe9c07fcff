// What shakes the cameras, and what shakes along.
#pragma once

#include "framework/core/EventManager.h"
#include "framework/gameplay/cameras/CameraShakeParams.h"

namespace Olvex::Framework {
class CameraShake;
}

namespace Olvex::Framework::Modules {

// All cameras, whenever its object appears.
class ShakeOnEnable : public StaticBehaviour {
public:
    CameraShakeParams shake;

    void Enabled() override;
    void ValuesEdited() override { shake.Validate(); }
};

// All cameras, when its object dies.
class ShakeOnDie : public StaticBehaviour {
public:
    CameraShakeParams shake;

    void ValuesEdited() override { shake.Validate(); }

protected:
    void HookEvents() override;

    virtual void HandleDie(EventManager::Sender sender);
};

// Moves its object as a shaken camera moves, so that it seems to hold still. A FreezeTransform on the same object puts
// it back after each picture.
class NeutralCameraShake : public Engine::Component {
public:
    Engine::Ref<CameraShake> shaker; // none: that of the main camera

    void Started() override;

private:
    void HandleShake(const Engine::Vector3& deltaPosition, float roll);
};

} // namespace Olvex::Framework::Modules
