/*
 * Counts the player's units as they enter battle. The simple kinds share one spawn handler, which
 * checks the side and leaves the choice of unit to Counts. The other two keep state between
 * events: one is armed by Listen and disarms itself after counting, the other fills a list of the
 * army at the start, strikes off what spawns and looks at the rest at the end.
 */
#include "game/database/goals/assignments/DeployAssignments.h"

#include "framework/core/values/ArrayUtil.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/army/Units.h"

namespace Olvex::Game {

namespace {

bool HasAlive(UnitCategory category) {
    return std::ranges::any_of(ActorManager::PlayerFriendsAlive(), [category](const Engine::Ref<Actor>& actor) {
        // The list holds actors of any kind; those that aren't units give null here and are passed
        // over.
        const auto* unit = dynamic_cast<const UnitActor*>(actor.get());
        return unit && unit->IsOf(category);
    });
}

} // namespace

void Ass_DeployUnits::Listen(bool on) { Hook(on, GameEvents::unitSpawned, &Ass_DeployUnits::OnUnitSpawned); }

void Ass_DeployUnits::OnUnitSpawned(UnitActor& unit) {
    if (unit.playerSide() && Counts(unit)) Add(1);
}

bool Ass_DeployUnitsFromCategory::Counts(const UnitActor& unit) const { return unit.IsOf(category); }

// With no unit set, nothing counts.
bool ASS_BuyAndDeployUnit::Counts(const UnitActor& deployed) const { return unit && deployed.entity() == unit.get(); }

// ---- Three categories at once ----

AssignmentEntity::DescParams Ass_DeployAtLeastOneUnitOnBattle::GetDescParams() const {
    return {TextOf(UnitCategoryNames, type1), TextOf(UnitCategoryNames, type2), TextOf(UnitCategoryNames, type3)};
}

void Ass_DeployAtLeastOneUnitOnBattle::Listen(bool on) {
    enable_ = on;
    Hook(on, GameEvents::unitSpawned, &Ass_DeployAtLeastOneUnitOnBattle::OnUnitSpawned);
}

void Ass_DeployAtLeastOneUnitOnBattle::OnUnitSpawned(UnitActor& unit) {
    // The spawn is only the trigger. What decides is who is alive now, so units that were deployed
    // earlier help as long as they survive.
    if (!enable_ || !unit.playerSide() || !std::ranges::all_of(std::array{type1, type2, type3}, HasAlive)) return;
    Add(1);
    enable_ = false;
}

// ---- The whole army ----

void Ass_DeployEveryUnitOnSingleBattle::Listen(bool on) {
    Hook(on, GameEvents::battleStarted, &Ass_DeployEveryUnitOnSingleBattle::OnBattleStarted);
    Hook(on, GameEvents::unitSpawned, &Ass_DeployEveryUnitOnSingleBattle::OnUnitSpawned);
    Hook(on, GameEvents::battleEnded, &Ass_DeployEveryUnitOnSingleBattle::OnBattleEnded);
}

void Ass_DeployEveryUnitOnSingleBattle::OnBattleStarted() {
    const std::vector<UnitEntity*> army = Units::instance()->GetActiveUnits();
    units_.assign(army.begin(), army.end());
}

void Ass_DeployEveryUnitOnSingleBattle::OnUnitSpawned(UnitActor& unit) {
    // Further spawns of a unit that is already struck off change nothing.
    if (unit.playerSide()) Framework::ArrayUtil::Remove(units_, unit.entity());
}

void Ass_DeployEveryUnitOnSingleBattle::OnBattleEnded() {
    if (units_.empty()) Add(1);
}

} // namespace Olvex::Game
