// The kinds of achievements. A claim sets the progress to 0. The first group then counts from 0 to the next target. The
// second group has totals, which the next event sets again.
#pragma once

#include "game/database/goals/achievements/AchievementEntity.h"

namespace Olvex::Game {

class AssignmentEntity;
class MultipartEntity;
class UnitActor;

// ---- Since the last claim ----

class Ach_DeploySoldiersNumber : public AchievementEntity {
public:
    void Created() override;

private:
    void OnUnitSpawned(UnitActor& unit);
};

class Ach_DeployVehiclesNumber : public AchievementEntity {
public:
    void Created() override;

private:
    void OnUnitSpawned(UnitActor& unit);
};

// Counts levels of units, not of their abilities.
class Ach_TrainSoldierUnits : public AchievementEntity {
public:
    void Started() override;

private:
    void OnEntityUpgraded(int upgradeId);
};

class Ach_UpgradeAVehicle : public AchievementEntity {
public:
    void Started() override;

private:
    void OnEntityUpgraded(int upgradeId);
};

class Ach_WinRankedPvP : public AchievementEntity {
public:
    void Created() override;

private:
    void OnBattleResult();
};

// Counts assignment points. The progress stays when the points are spent on the mega reward.
class Ach_CompleteAssignments : public AchievementEntity {
public:
    void Created() override;

private:
    void NotePoints();
    void OnAssignmentChanged(AssignmentEntity&);

    int preCount_ = -1; // the points at the last check
};

// ---- Totals ----

// The claimed day of the cycle. The last day reads as 0, so it can't be a target.
class Ach_ClaimDailyRewards : public AchievementEntity {
public:
    void Created() override;

private:
    void OnDailyRewardsClaimed();
};

// Counts the parts of all completed helmets, glasses and accessories.
class Ach_CollectEquipmetPieces : public AchievementEntity {
public:
    void Created() override;

private:
    void OnLootboxGained(MultipartEntity&);
};

// The number of the best league that the player has reached.
class Ach_PromotedToLeague : public AchievementEntity {
public:
    std::string GetDescName(int count) const override; // that league's name

    void Started() override;

private:
    void OnLeagueLoaded();
};

class Ach_UnlockUnits : public AchievementEntity {
public:
    void Created() override;

private:
    void OnMainMenuLoaded();
};

class Ach_UnlockWeapons : public AchievementEntity {
public:
    void Created() override;

private:
    void OnMainMenuLoaded();
};

// Counts the levels of all weapons.
class Ach_UpgradeWeapons : public AchievementEntity {
public:
    void Started() override;

private:
    void OnEntityUpgraded(int);
};

} // namespace Olvex::Game
