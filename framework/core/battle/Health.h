// Hit points, armour and death.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Transient.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/battle/HitEventArgs.h"

namespace Olvex::Framework {

class DamageModifier;

struct HealthChangeEventArgs {
    float deltaHealth = 0; // the old value minus the new one
};

// Turns hits on its object into damage, part of which the armour absorbs. When no health is left, `die` is raised on
// the object. Returning to the pool restores the health, but not the armour.
class Health : public DynamicBehaviour {
public:
    std::vector<Engine::Ref<Engine::Object>> decals;       // templates; each hit shows one of them at random
    std::vector<Engine::Ref<Engine::Object>> hitParticles; // templates; each hit spawns one of them at random
    Engine::Ref<DamageModifier> modifier;                  // none: all hits hurt alike
    float decalOffset = 0.1f;                              // distance from the surface, in metres
    bool inverseHit = false;                               // particles fly into the surface instead of away from it
    float maxHealth = 100;
    float initialHealth = 100;
    bool invincible = false; // hits are counted, but do no damage
    float dieDelay = 0;      // seconds between losing all health and dying
    // Hits of these types reach an object through several colliders at once. So only the strongest hit in a frame does
    // damage, at the end of the frame.
    HitType perFrameDamage = HitType::Explosion | HitType::Flame;

    Engine::Event<Health&, const HealthChangeEventArgs&> healthChange;
    Engine::Event<Health&, const HealthChangeEventArgs&> kevlarChange;
    Engine::Event<const Engine::Vector3&, float, HitEventArgs&> damage; // point, damage after armour, and the hit

    float currentHealth() const { return currentHealth_; }
    void setCurrentHealth(float health); // limited to minHealth and maxHealth
    float minHealth() const { return minHealth_; }
    void setMinHealth(float health) { minHealth_ = std::max(health, 0.0f); } // above 0, hits can't kill
    float kevlar() const { return kevlar_; }
    void setKevlar(float kevlar);

    bool isDead() const { return isDead_; }
    float deadTime() const { return deadTime_; } // game time of death
    int hitCount() const { return hitCount_; }   // hits taken while alive
    const HitEventArgs* lastHit() const { return lastHit_ ? &*lastHit_ : nullptr; }
    bool singleDamageTag() const { return singleDamageTag_; } // whether all hits had the same tag

    void Refill(float percent); // adds a share of the initial health
    void Reset(float percent);  // alive again, with a share of the initial health
    void Reset(float initialHealth, float maxHealth);
    void ResetParams(); // forgets hits and death, but keeps the health
    void Kill();        // also if minHealth is above 0

    void Created() override;
    void FrameStep() override;
    void LateStep() override;

protected:
    void HookEvents() override;

    virtual void OnHealthChange(float delta);
    virtual void OnKevlarChange(float delta);
    virtual void HandleDie(EventManager::Sender sender);
    virtual void HandleCached(EventManager::Sender sender, const CacheEventArgs& args);
    virtual void HandleHit(EventManager::Sender sender, HitEventArgs& hit);
    virtual void OnDamage(const Engine::Vector3& point, float amount, HitEventArgs& hit);
    virtual void OnDie();
    virtual float GetKevlarPercent(HitBone bone) const; // the share of the damage that the armour takes, 0 to 1
    virtual int SelectHitParticleToSpawn(const HitEventArgs& hit) const; // an index, or -1 for none
    virtual int SelectDecalToSpawn(const HitEventArgs& hit) const;

private:
    void TakeHit(HitEventArgs& hit);
    void ShowHit(const HitEventArgs& hit);

    float currentHealth_ = 0;
    float minHealth_ = 0;
    float kevlar_ = 0;
    bool isDead_ = false;
    float deadTime_ = 0;
    TimeWatch dieDelayWatch_;

    int hitCount_ = 0;
    std::optional<HitEventArgs> lastHit_;
    bool singleDamageTag_ = true;

    // The strongest hit that waits for the end of the frame. A copy, since its sender may reuse the original by then.
    Engine::Transient<std::unique_ptr<HitEventArgs>> pendingHit_;
    float pendingDamage_ = 0;
};

} // namespace Olvex::Framework
