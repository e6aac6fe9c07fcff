// Makes an object explode when it dies.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Dynamics {

// The explosions count as caused by whoever dealt the last hit. They use the ExplosionParams on the same object, if
// there are any. Enabled only between the object's death and its removal.
class Explosive : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Object> expPrefab;                 // the explosion's template
    std::vector<Engine::Ref<Engine::Object>> expPositions; // one explosion at each; if empty, one at the object itself
    bool orientToExpPosition = false;                      // false: the explosion has the rotation of its template
    float destroyDelay = 0;                                // seconds until the object is removed; negative: never
    Engine::Ref<Engine::Tracked> userData;                 // passed on to the explosions

    virtual void SpawnExplosionPrefab(const Engine::Place& position);

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    void HookEvents() override;

    virtual void HandleDie(EventManager::Sender sender);
    virtual void HandleCached(EventManager::Sender sender, const CacheEventArgs& args);

private:
    TimeWatch destroyWatch_;
};

} // namespace Olvex::Framework::Dynamics
