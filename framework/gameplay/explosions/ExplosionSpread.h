// Spawns flying debris when an object dies.
#pragma once

#include <vector>

#include "framework/core/EventManager.h"
#include "framework/core/values/MinMax.h"

namespace Olvex::Framework::Dynamics {

class ExplosionSpread : public StaticBehaviour {
public:
    Engine::Ref<EventManager> explosive;                    // the object whose death releases the debris
    std::vector<Engine::Ref<Engine::Object>> spreadObjects; // templates; each piece is one of them at random
    MinMax spreadCount{2, 6};                               // drawn again after each piece: high numbers are rare
    float spreadOffset = 0.2f;                              // distance from this object at which pieces appear

    // The push on pieces that have a body. See Body::AddExplosionForce.
    float explosionRadius = 0.3f;
    float explosionForce = 20;
    float upwardsModifier = 3;

    virtual void SpawnSpreadObject(Engine::Object& templateObject);

protected:
    void HookEvents() override;

private:
    void HandleDie(EventManager::Sender sender);
};

} // namespace Olvex::Framework::Dynamics
