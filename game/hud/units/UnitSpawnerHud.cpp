/*
 * Gives the spawner of the base class a face: its overrides turn an offer, a countdown, a choice
 * and a change in unit numbers into calls to the cards and bars. A new offer is dealt card by card
 * in a routine, and choosing is locked meanwhile. Cards and candidates share their index, which a
 * clicked card hands back to SelectUnit.
 */
#include "game/hud/units/UnitSpawnerHud.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/ui/values/Fills.h"
#include "framework/ui/values/NumberTexts.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/spawning/SceneUnitState.h"
#include "game/database/army/UnitEntity.h"
#include "game/hud/units/UnitHud.h"

namespace Olvex::Game {

namespace {

void ShowEnergy(int energy, Framework::ImageFillLinearValue& bar, Framework::LinearText& count) {
    // The cast avoids an integer division, which would leave the bar empty below the maximum.
    bar.setValue(static_cast<float>(energy) / SceneUnitState::MaxUnitInScene);
    count.setValue(energy);
}

} // namespace

void UnitSpawnerHud::Started() {
    AutoUnitSpawner::Started();
    for (size_t i = 0; i < units.size(); ++i) units[i]->Join(*this, static_cast<int>(i));
    UpdateBars();
    autoDeploy->setActive(false);
    if (BattleManager::isDailyMissionOrInvasion()) object().setActive(false);
}

void UnitSpawnerHud::UpdateBars() {
    ShowEnergy(SceneUnitState::instnace()->playerUnits(), *playerBar, *playerEnergyCount);
    ShowEnergy(SceneUnitState::instnace()->opponentUnits(), *opponentBar, *opponentEnergyCount);
}

void UnitSpawnerHud::OnUnitKilled(UnitActor& unit) {
    AutoUnitSpawner::OnUnitKilled(unit);
    UpdateBars();
}

// ---- The offer ----

// A new offer may replace an unfinished one that had more cards, so unused cards are cleared.
void UnitSpawnerHud::OnCandidated(const Candidates&) {
    autoDeploy->setActive(false);
    // With two candidates and four cards, the cards 2 and 3 are cleared.
    for (size_t i = offered(); i < units.size(); ++i) units[i]->ResetAll();
    Start(Deal());
}

// Runs in real time, so slow motion doesn't delay the deal: three cards take 3 × 0.2 + 0.4 = 1
// second until they can be chosen. The bound is read again after each wait, as the candidates may
// have changed.
Engine::Routine UnitSpawnerHud::Deal() {
    selectEnable_ = false;
    for (size_t i = 0; i < offered(); ++i) {
        units[i]->SetData(candidates()[i]);
        // Has to follow SetData, which leaves the card with neither button nor refusal.
        units[i]->UpdateSelectibility(candidates()[i].isSelectable);
        co_await Engine::RealSeconds(0.2);
    }
    co_await Engine::RealSeconds(0.4);
    selectEnable_ = true;
}

void UnitSpawnerHud::CheckCandidateSelectibility() {
    AutoUnitSpawner::CheckCandidateSelectibility();
    for (size_t i = 0; i < offered(); ++i) units[i]->UpdateSelectibility(candidates()[i].isSelectable);
}

// ---- The choice ----

void UnitSpawnerHud::OnAutoSelectUnit(int index, float delay) {
    autoDeploy->setActive(index >= 0);
    // A negative index means that no automatic choice is pending, so only the sign is hidden.
    if (index < 0) return;
    autoDeployTimer->Fill(delay);
    units.at(static_cast<size_t>(index))->SetBlink(true);
}

void UnitSpawnerHud::OnCandidateSelected(int index) {
    UnitEntity* unit = GetUnitCandidate(index);
    if (unit && BattleManager::gameMode == GameMode::RankedBattle) unit->setUseCount(unit->useCount() + 1);
    // Every offered card is told: the one with this index deploys, the others leave.
    for (size_t i = 0; i < offered(); ++i) units[i]->Select(static_cast<int>(i) == index);
}

} // namespace Olvex::Game
