/*
 * Turns events of the game into progress of the achievements. Each one subscribes a private
 * handler, and the handler changes the count in one of three ways: Add counts what has just
 * happened, KeepBest offers a value that competes with the earlier ones, and setCount writes a
 * total that is read afresh. Handlers for the database or the player's league loader are
 * subscribed in Started, and only if that object is there. The others subscribe in Created to
 * static events.
 */
#include "game/database/goals/achievements/AchievementKinds.h"

#include "framework/managers/EntityUpgrade.h"
#include "framework/text/Localization.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/wire/LeagueId.h"

namespace Olvex::Game {

namespace {

// Accepts null, so that the result of TrainedUnit can be passed on directly. A mechanical unit
// that is not a vehicle counts neither here nor in IsVehicle.
bool IsSoldier(const UnitEntity* unit) { return unit && !unit->isVehicle && !unit->isMechanical; }
bool IsVehicle(const UnitEntity* unit) { return unit && unit->isVehicle; }

// The unit that an upgrade belongs to. None for other upgrades, and for the levels that a unit of a higher tier begins
// with, since it gets these without any training.
const UnitEntity* TrainedUnit(int upgradeId) {
    const EntityUpgrade* upgrade = GameDatabase::instance()->GetUpgradeInChildren(upgradeId);
    const UnitEntity* unit = upgrade ? upgrade->object().parent()->Find<UnitEntity>() : nullptr;
    // If the tier below the unit's base tier allows levels up to 5, for instance, an upgrade at
    // level 5 gives none and one at level 6 gives the unit.
    return unit && upgrade->currentLevel() > Units::GetUnitMaxUpgradeInTier(unit->baseTier - 1) ? unit : nullptr;
}

} // namespace

// ---- Since the last claim ----

void Ach_DeploySoldiersNumber::Created() {
    AchievementEntity::Created();
    GameEvents::unitSpawned.Add(this, &Ach_DeploySoldiersNumber::OnUnitSpawned);
}

void Ach_DeploySoldiersNumber::OnUnitSpawned(UnitActor& unit) {
    if (unit.playerSide() && IsSoldier(unit.entity())) Add(1);
}

void Ach_DeployVehiclesNumber::Created() {
    AchievementEntity::Created();
    GameEvents::unitSpawned.Add(this, &Ach_DeployVehiclesNumber::OnUnitSpawned);
}

void Ach_DeployVehiclesNumber::OnUnitSpawned(UnitActor& unit) {
    if (unit.playerSide() && IsVehicle(unit.entity())) Add(1);
}

void Ach_TrainSoldierUnits::Started() {
    if (database()) database()->entityUpgraded.Add(this, &Ach_TrainSoldierUnits::OnEntityUpgraded);
}

// Abilities, weapons and starting levels all end as a null unit here, which IsSoldier refuses.
void Ach_TrainSoldierUnits::OnEntityUpgraded(int upgradeId) {
    if (IsSoldier(TrainedUnit(upgradeId))) Add(1);
}

void Ach_UpgradeAVehicle::Started() {
    if (database()) database()->entityUpgraded.Add(this, &Ach_UpgradeAVehicle::OnEntityUpgraded);
}

void Ach_UpgradeAVehicle::OnEntityUpgraded(int upgradeId) {
    if (IsVehicle(TrainedUnit(upgradeId))) Add(1);
}

void Ach_WinRankedPvP::Created() {
    AchievementEntity::Created();
    GameEvents::battleResult.Add(this, &Ach_WinRankedPvP::OnBattleResult);
}

void Ach_WinRankedPvP::OnBattleResult() {
    const GameBoard* board = GameBoard::instance();
    const bool isRanked = BattleManager::gameMode == GameMode::RankedBattle &&
                          SaveGame::profile().bootcamp() > BootcampState::Camp3; // the boot camp has this mode too
    // Without a board there is no result to read, so nothing is counted.
    if (isRanked && board && board->results.isLocalPlayerWon) Add(1);
}

void Ach_CompleteAssignments::Created() {
    AchievementEntity::Created();
    GameEvents::mainMenuLoaded.Add(this, &Ach_CompleteAssignments::NotePoints);
    GameEvents::assignmentChanged.Add(this, &Ach_CompleteAssignments::OnAssignmentChanged);
    // Spending points lowers their number, so the baseline must follow at once. If 50 points were
    // spent and the baseline stayed at 50, the next claim of 3 points would give max(3 - 50, 0)
    // and be lost.
    Assignments::rewardTaken.Add(this, &Ach_CompleteAssignments::NotePoints);
}

void Ach_CompleteAssignments::NotePoints() { preCount_ = SaveGame::profile().assignmentPoints(); }

// Adds only the growth since the last check: from 12 to 15 points adds 3, and a skip, which pays
// no points, adds 0. NotePoints has to run before the first change, since the initial -1 is not a
// real number of points. A claim raises the points before it raises this event, so the new number
// is already visible here.
void Ach_CompleteAssignments::OnAssignmentChanged(AssignmentEntity&) {
    const int points = SaveGame::profile().assignmentPoints();
    Add(std::max(points - preCount_, 0));
    preCount_ = points;
}

// ---- Totals ----

void Ach_ClaimDailyRewards::Created() {
    AchievementEntity::Created();
    GameEvents::dailyRewardsClaimed.Add(this, &Ach_ClaimDailyRewards::OnDailyRewardsClaimed);
}

// The value drops to 0 on the last day of the cycle, which is why it is not simply written over
// the count.
void Ach_ClaimDailyRewards::OnDailyRewardsClaimed() { KeepBest(SaveGame::profile().playerInfo()->claimedDayR()); }

void Ach_CollectEquipmetPieces::Created() {
    AchievementEntity::Created();
    GameEvents::lootboxGained.Add(this, &Ach_CollectEquipmetPieces::OnLootboxGained);
}

void Ach_CollectEquipmetPieces::OnLootboxGained(MultipartEntity&) {
    // Sums all three collections again instead of adding the new part, so a missed event is made
    // up for by the next one.
    KeepBest(Helmets::instance()->numberOfGainedParts() + Accessories::instance()->numberOfGainedParts() +
             Glasses::instance()->numberOfGainedParts());
}

std::string Ach_PromotedToLeague::GetDescName(int count) const {
    using Zub::Service::LeagueIdNames;
    // The count is used as an index into the names, so a number outside the table gives an empty
    // text.
    const bool isLeague = count >= 0 && count < std::ssize(LeagueIdNames);
    return isLeague ? Framework::Localization::GetText(LeagueIdNames[count]) : "";
}

void Ach_PromotedToLeague::Started() {
    if (PlayerLeagueLoader* league = LeagueManager::player()) {
        league->leagueLoaded.Add(this, &Ach_PromotedToLeague::OnLeagueLoaded);
    }
}

// Runs only if there was a loader in Started, hence no check for null. Comparing the ids as
// numbers requires that a better league has a higher one.
void Ach_PromotedToLeague::OnLeagueLoaded() {
    KeepBest(static_cast<int>(LeagueManager::player()->leagueId()));
    KeepBest(SaveGame::profile().playerInfo()->stats.bestLeagueId()); // he may have been relegated since
}

void Ach_UnlockUnits::Created() {
    AchievementEntity::Created();
    GameEvents::mainMenuLoaded.Add(this, &Ach_UnlockUnits::OnMainMenuLoaded);
}

// Units that are unlocked in the meantime show up in the progress only when the main menu loads
// again.
void Ach_UnlockUnits::OnMainMenuLoaded() { setCount(Units::instance()->numberOfUnlockedUnits()); }

void Ach_UnlockWeapons::Created() {
    AchievementEntity::Created();
    GameEvents::mainMenuLoaded.Add(this, &Ach_UnlockWeapons::OnMainMenuLoaded);
}

void Ach_UnlockWeapons::OnMainMenuLoaded() { setCount(Weapons::instance()->numberOfUnlockedWeapons()); }

void Ach_UpgradeWeapons::Started() {
    if (database()) database()->entityUpgraded.Add(this, &Ach_UpgradeWeapons::OnEntityUpgraded);
}

// Any upgrade in the database leads here, even one of a unit. That does no harm, because the total
// is counted anew and not increased.
void Ach_UpgradeWeapons::OnEntityUpgraded(int) { setCount(Weapons::instance()->numberOfUnlockedUpgrades()); }

} // namespace Olvex::Game
