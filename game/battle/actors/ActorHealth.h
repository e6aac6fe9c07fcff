// The health of units, commanders and barrels, with the game's rules of damage.
#pragma once

#include "framework/core/battle/Health.h"

namespace Olvex::Game {

class UnitActor;

// The health that one side loses becomes the other side's experience points.
class FighterHealth : public Framework::Health {
public:
    void Started() override; // in a battle of two devices its health is synchronised from then on

protected:
    void HandleHit(Framework::EventManager::Sender sender, Framework::HitEventArgs& hit) override;
    void OnDie() override;

    virtual void Report(const Framework::HitEventArgs& hit) = 0; // raises the game's events for a hit
    static float WithHeadsUp(float amount, const Framework::HitEventArgs& hit);
    void TakeDamage(const Engine::Vector3& point, float amount, float limit, Framework::HitEventArgs& hit);
    int SelectBloodyParticle() const; // the first of the hit particles is the one without blood

private:
    bool isUnreported_ = false; // a hit is being handled, and hasn't been reported yet
};

class UnitHealth : public FighterHealth {
public:
    bool violenceSupport = true; // hits show blood, if the player's settings allow it

protected:
    void GetReferences() override;
    void Report(const Framework::HitEventArgs& hit) override;
    void OnDamage(const Engine::Vector3& point, float amount, Framework::HitEventArgs& hit) override;
    int SelectHitParticleToSpawn(const Framework::HitEventArgs& hit) const override;

private:
    Engine::Ref<UnitActor> unit_;
};

// A commander's health. No hit takes more than a quarter of it.
class HumanHealth : public FighterHealth {
public:
    float spongeChance = 0; // chance (0 to 1) that a hit does no damage

    // In a battle of two devices, a hit that only one of them absorbs would still count. So only the device from which
    // the shots come draws, and reports the health that is left. On the commander's own one, hits take only armour.
    bool isDecidedElsewhere() const;

protected:
    void Report(const Framework::HitEventArgs& hit) override;
    void OnDamage(const Engine::Vector3& point, float amount, Framework::HitEventArgs& hit) override;
    int SelectHitParticleToSpawn(const Framework::HitEventArgs& hit) const override;
};

// A barrel's health. At least seven hits are needed to destroy it.
class ExplosiveHealth : public Framework::Health {
protected:
    void OnDamage(const Engine::Vector3& point, float amount, Framework::HitEventArgs& hit) override;
};

} // namespace Olvex::Game
