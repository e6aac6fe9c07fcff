// Assignments that count hits in a battle: on units, crates, barrels and the commander.
#pragma once

#include "game/database/army/UnitCategory.h"
#include "game/database/equipment/WeaponClass.h"
#include "game/database/goals/assignments/AssignmentEntity.h"

namespace Olvex::Game {

class Actor;
class UnitActor;
struct ScoreStreakInfo;

// ---- What the kinds have in common ----

// Counts units of the other side that die.
class KillAssignment : public AssignmentEntity {
protected:
    void Listen(bool on) override;
    virtual bool Counts(const UnitActor& enemy) const = 0;

private:
    void OnUnitKilled(UnitActor& unit);
};

// Counts crates that the player shoots down.
class CrateAssignment : public AssignmentEntity {
protected:
    void Listen(bool on) override;
    virtual bool Counts(bool isOwnCrate) const = 0;

private:
    void OnScoreStreak(const ScoreStreakInfo& crate);
};

// The progress is the highest count of a single battle.
class OneBattleAssignment : public AssignmentEntity {
protected:
    void Listen(bool on) override;
    void CountInBattle() { ++inBattle_; }

private:
    void OnBattleStarted() { inBattle_ = 0; }
    void OnBattleEnded();

    int inBattle_ = 0;
};

// ---- Units ----

// Counts the enemy's units that die, whoever has killed them.
class Ass_KillEnemyUnits : public KillAssignment {
public:
    bool headshot = false;   // only kills by a hit on the head
    bool allowSniper = true; // head shots with a sniper rifle count, too

protected:
    bool Counts(const UnitActor& enemy) const override;
};

// Counts kills by the player himself, with a weapon of this class.
class Ass_KillEnemyUnitsByWeapon : public KillAssignment {
public:
    WeaponClassType type = WeaponClassType::Primary;

    DescParams GetDescParams() const override { return {TextOf(WeaponClassTexts, type)}; }

protected:
    bool Counts(const UnitActor& enemy) const override;
};

class Ass_KillEnemyUnitsFromCategory : public KillAssignment {
public:
    UnitCategory category = UnitCategory::Explosive;

    DescParams GetDescParams() const override { return {TextOf(UnitCategoryNames, category)}; }

protected:
    bool Counts(const UnitActor& enemy) const override;
};

class Ass_KillEnemyUnitsDuringOneBattle : public OneBattleAssignment {
protected:
    void Listen(bool on) override;

private:
    void OnUnitKilled(UnitActor& unit);
};

// Never makes progress, since no event reports double kills.
class Ass_GetDoubleKills : public AssignmentEntity {};

// ---- Crates ----

class Ass_DestroyCrates : public CrateAssignment {
public:
    bool onlyPlayer = false; // only crates that were meant for his own side

protected:
    bool Counts(bool isOwnCrate) const override { return isOwnCrate || !onlyPlayer; }
};

class Ass_StealScorestreakCrates : public CrateAssignment {
protected:
    bool Counts(bool isOwnCrate) const override { return !isOwnCrate; }
};

class Ass_DestroyCratesDuringOneBattle : public OneBattleAssignment {
protected:
    void Listen(bool on) override;

private:
    void OnScoreStreak(const ScoreStreakInfo& crate);
};

// ---- Barrels and the commander ----

// Counts barrels, whoever has made them explode.
class Ass_ShootExplosiveBarrels : public AssignmentEntity {
protected:
    void Listen(bool on) override;

private:
    void OnBarrelExploded() { Add(1); }
};

// Counts battles that the player ends with his own hit.
class Ass_GetFinalHit : public AssignmentEntity {
protected:
    void Listen(bool on) override;

private:
    void OnFinalHitter(Actor* hitter);
};

} // namespace Olvex::Game
