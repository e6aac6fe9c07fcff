// The soldier with guided rockets.
#pragma once

#include "framework/core/values/Smoothing.h"
#include "game/battle/ai/soldiers/ExplosiveRpgSoldier.h"

namespace Olvex::Game {

class RocketDirectionalTarget;

// The soldier's rocket comes down from above, and a marker on the ground warns of it. He fires from the open. His
// ability is to take one shot from behind a wall.
class ExplosiveRocketSoldier : public ExplosiveRpgSoldier {
public:
    Engine::Ref<Engine::Object> targetPrefab; // the marker
    Framework::MinMax rocketDelay{0.5f, 1};   // seconds for which a rocket rises, from the smartest to the least smart

    UnitNames unitId() const override { return UnitNames::ExplosiveRocketSoldier; }

    // ---- For his tree ----

    Result StopLockingTarget(Framework::AI::Action& sender, bool begin) override;
    bool NoTarget() const override;
    Result LockAtTarget(Framework::AI::Action& sender, bool begin) override;
    Result Fire(bool begin) override;
    bool NeedChangeTarget() override;

    void StopBattle() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    Cover* FindCover() override;

    void Reboot() override;
    void SetUp(GameWeapon& launcher) override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    void ReleaseMarker() const;

    Engine::Ref<RocketDirectionalTarget> marker_; // one for all his lives
    Framework::LerpSmoothing aimWeight_;
    bool isBehindWall_ = false; // by his ability, for this shot
};

} // namespace Olvex::Game
