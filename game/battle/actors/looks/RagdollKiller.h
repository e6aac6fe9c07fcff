// Lets a soldier go limp when he dies.
#pragma once

#include "framework/core/EventManager.h"
#include "framework/core/StaticBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {
class AnimatorRagdoller;
}

namespace Olvex::Game {

// A body that hangs over a wall is pushed off it, and after a while every body is frozen. When the soldier returns to
// his pool, all components that move him are enabled again. Needs an AnimatorRagdoller on the same object.
class RagdollKiller : public Framework::StaticBehaviour {
public:
    float delay = 0; // seconds after his death, but at least 0.05

    void Enabled() override;
    void FrameStep() override;

protected:
    void GetReferences() override;
    void HookEvents() override;

private:
    void HandleDie(Framework::EventManager::Sender sender);
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args);
    void SwitchMovers(bool on);
    Engine::Routine GoLimp();
    void PushIfHanging();

    Engine::Ref<Framework::AnimatorRagdoller> ragdoller_;
    Framework::TimeWatch disableWatch_; // until the body is frozen
    Framework::TimeWatch checkFallWatch_;
};

} // namespace Olvex::Game
