// Throws debris about when something dies.
#pragma once

#include <vector>

#include "framework/core/EventManager.h"
#include "framework/core/values/MinMax.h"

namespace Olvex::Framework::Dynamics {

class ExplosionSpread : public StaticBehaviour {
public:
    Engine::Ref<EventManager> explosive;                    // whose death
    std::vector<Engine::Ref<Engine::Object>> spreadObjects; // templates, drawn for each piece
    MinMax spreadCount{2, 6};                               // drawn anew after each piece, so many are rare
    float spreadOffset = 0.2f;                              // how far from this object they appear

    // The push on those with a body, as in Body::AddExplosionForce.
    float explosionRadius = 0.3f;
    float explosionForce = 20;
    float upwardsModifier = 3;

    virtual void SpawnSpreadObject(Engine::Object& templateObject);

protected:
    void HookEvents() override;
    void UnhookEvents() override;

private:
    void HandleDie(EventManager::Sender sender);
};

} // namespace Olvex::Framework::Dynamics
