// What the achievements count. A claim sets the progress back to 0, so the targets of the first group say how many more
// it takes, and those of the second are totals, which the next event writes down again.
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

// Levels of units, not those of their abilities.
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

// Assignment points. It loses none when the mega reward takes them.
class Ach_CompleteAssignments : public AchievementEntity {
public:
    void Created() override;

private:
    void NotePoints();
    void OnAssignmentChanged(AssignmentEntity&);

    int preCount_ = -1; // the points that were last seen
};

// ---- Totals ----

// The day of the cycle. Its last day reads as 0, and can't be a target.
class Ach_ClaimDailyRewards : public AchievementEntity {
public:
    void Created() override;

private:
    void OnDailyRewardsClaimed();
};

// Parts of the helmets, glasses and accessories that are complete.
class Ach_CollectEquipmetPieces : public AchievementEntity {
public:
    void Created() override;

private:
    void OnLootboxGained(MultipartEntity&);
};

// The number of the best league so far.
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

// The levels of all weapons.
class Ach_UpgradeWeapons : public AchievementEntity {
public:
    void Started() override;

private:
    void OnEntityUpgraded(int);
};

} // namespace Olvex::Game
