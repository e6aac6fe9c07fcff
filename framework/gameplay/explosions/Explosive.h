// Makes a bomb of anything that can die.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Dynamics {

// Its blasts are put down to whoever dealt the last hit, and have the ExplosionParams beside it, if there are any. It
// works only between its object's death and removal.
class Explosive : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Object> expPrefab;                 // a template
    std::vector<Engine::Ref<Engine::Object>> expPositions; // a blast at each; none: at its own object
    bool orientToExpPosition = false;                      // else they are turned like the template
    float destroyDelay = 0;                                // seconds until the object is removed; below 0: never
    Engine::Ref<Engine::Tracked> userData;                 // for the blasts

    virtual void SpawnExplosionPrefab(const Engine::Place& position);

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    void HookEvents() override;
    void UnhookEvents() override;

    virtual void HandleDie(EventManager::Sender sender);
    virtual void HandleCached(EventManager::Sender sender, const CacheEventArgs& args);

private:
    TimeWatch destroyWatch_;
};

} // namespace Olvex::Framework::Dynamics
