// A target of the shooting range that pops up.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Framework {
class Health;
}

namespace Olvex::Game {

// It lies folded at first, and folds when it dies.
class HumanTarget : public Framework::DynamicBehaviour {
public:
    Engine::Ref<Engine::Object> rotator;   // turns about its own z axis
    Engine::Ref<Engine::Object> target;    // to aim at
    Engine::Ref<Framework::Health> health; // of the same object

    void Open(); // with full health
    void Close();

    void Created() override;
    void FrameStep() override;

protected:
    void GetReferences() override;
    void HookEvents() override;

private:
    void OnDie(Framework::EventManager::Sender) { Close(); }

    Framework::Lerp fold_; // degrees
};

} // namespace Olvex::Game
