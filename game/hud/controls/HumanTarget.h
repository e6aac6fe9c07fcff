// A pop-up target of the shooting range.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Framework {
class Health;
}

namespace Olvex::Game {

// Begins folded down, and folds down again when it is shot.
class HumanTarget : public Framework::DynamicBehaviour {
public:
    Engine::Ref<Engine::Object> rotator;   // turned about its z axis to fold the target
    Engine::Ref<Engine::Object> target;    // the object that the player aims at
    Engine::Ref<Framework::Health> health; // of the target's own object

    void Open(); // raises the target and restores its health
    void Close();

    void Created() override;
    void FrameStep() override;

protected:
    void GetReferences() override;
    void HookEvents() override;

private:
    void OnDie(Framework::EventManager::Sender) { Close(); }

    Framework::Lerp fold_; // the angle, in degrees
};

} // namespace Olvex::Game
