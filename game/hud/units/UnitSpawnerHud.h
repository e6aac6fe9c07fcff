// The bar from which the player deploys his units.
#pragma once

#include "game/battle/flow/spawning/AutoUnitSpawner.h"

namespace Olvex::Framework {
class ImageFillLinearValue;
class ImageFillTimer;
class LinearText;
} // namespace Olvex::Framework

namespace Olvex::Game {

class UnitHud;

// Shows each offer of units as cards, and the energy of both sides. In missions and invasions the object is
// deactivated.
class UnitSpawnerHud : public AutoUnitSpawner {
public:
    std::vector<Engine::Ref<UnitHud>> units; // as many as there can be candidates
    Engine::Ref<Framework::ImageFillLinearValue> playerBar;
    Engine::Ref<Framework::ImageFillLinearValue> opponentBar;
    Engine::Ref<Framework::LinearText> playerEnergyCount;
    Engine::Ref<Framework::LinearText> opponentEnergyCount;
    Engine::Ref<Engine::Object> autoDeploy; // shown while a unit is about to be chosen automatically
    Engine::Ref<Framework::ImageFillTimer> autoDeployTimer;

    bool selectEnable() const override { return selectEnable_; } // false until all cards have been dealt
    void UpdateBars();

    void Started() override;

protected:
    bool fightForPlayer() const override { return true; }
    float GetAutoSelectDelay() override { return 10; }
    void CheckCandidateSelectibility() override;

    void OnCandidated(const Candidates&) override;
    void OnAutoSelectUnit(int index, float delay) override;
    void OnCandidateSelected(int index) override;
    void OnUnitSpawn(UnitEntity&, ActorType, int) override { UpdateBars(); }
    void OnUnitKilled(UnitActor& unit) override;

private:
    Engine::Routine Deal();
    size_t offered() const { return std::min(candidates().size(), units.size()); }

    bool selectEnable_ = false;
};

} // namespace Olvex::Game
