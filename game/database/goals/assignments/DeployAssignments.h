// The assignments that count the units which the player sends into battle.
#pragma once

#include "game/database/army/UnitCategory.h"
#include "game/database/goals/assignments/AssignmentEntity.h"

namespace Olvex::Game {

class UnitActor;
class UnitEntity;

// Counts all kinds of units.
class Ass_DeployUnits : public AssignmentEntity {
protected:
    void Listen(bool on) override;
    virtual bool Counts(const UnitActor&) const { return true; }

private:
    void OnUnitSpawned(UnitActor& unit);
};

class Ass_DeployUnitsFromCategory : public Ass_DeployUnits {
public:
    UnitCategory category = UnitCategory::Explosive;

    DescParams GetDescParams() const override { return {TextOf(UnitCategoryNames, category)}; }

protected:
    bool Counts(const UnitActor& unit) const override;
};

// Counts units of one kind.
class ASS_BuyAndDeployUnit : public Ass_DeployUnits {
public:
    Engine::Ref<UnitEntity> unit;

protected:
    bool Counts(const UnitActor& deployed) const override;
};

// Completed when units of three categories are alive at once. It counts only once for each activation, so its targets
// are all 1.
class Ass_DeployAtLeastOneUnitOnBattle : public AssignmentEntity {
public:
    UnitCategory type1 = UnitCategory::Defender;
    UnitCategory type2 = UnitCategory::Explosive;
    UnitCategory type3 = UnitCategory::Rusher;

    DescParams GetDescParams() const override;

protected:
    void Listen(bool on) override;

private:
    void OnUnitSpawned(UnitActor& unit);

    bool enable_ = false; // true until it has counted
};

// Counts battles in which each unit of the player's army has been deployed.
class Ass_DeployEveryUnitOnSingleBattle : public AssignmentEntity {
protected:
    void Listen(bool on) override;

private:
    void OnBattleStarted();
    void OnUnitSpawned(UnitActor& unit);
    void OnBattleEnded();

    std::vector<Engine::Ref<UnitEntity>> units_; // units that are still missing
};

} // namespace Olvex::Game
