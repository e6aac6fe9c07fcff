// Assignments that depend on a battle's result. Those for ranked battles or missions don't count battles that were
// given up or broken off.
#pragma once

#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/state/BattleScene.h"

namespace Olvex::Game {

// ---- Counted when the battle ends ----

// Counts ranked battles on one map.
class Ass_PlayMatchOnMap : public AssignmentEntity {
public:
    BattleScene map = BattleScene::Village;

    DescParams GetDescParams() const override { return {TextOf(BattleSceneNames, map)}; }

protected:
    void Listen(bool on) override;

private:
    void OnBattleEnded();
};

// Counts solo missions that the player has won.
class ASS_CompleteDailyMission : public AssignmentEntity {
protected:
    void Listen(bool on) override;

private:
    void OnBattleEnded();
};

// ---- Counted when the battle's rewards have been granted ----

class ResultAssignment : public AssignmentEntity {
protected:
    void Listen(bool on) override;
    virtual void OnBattleResult() = 0;
};

// Counts ranked battles, won or lost.
class ASS_PlayRankedBattle : public ResultAssignment {
    void OnBattleResult() override;
};

// Counts ranked wins after the boot camp.
class ASS_WinRankedBattle : public ResultAssignment {
    void OnBattleResult() override;
};

// Completed by a ranked win that took fewer seconds than the target.
class Ass_WinABattleUnderSeconds : public ResultAssignment {
    void OnBattleResult() override;
};

// Completed by a ranked win in overtime.
class Ass_WinBattleDuringOvertime : public ResultAssignment {
    void OnBattleResult() override;
};

class Ass_ReachWinStreak : public ResultAssignment {
    void OnBattleResult() override;
};

// Counts the cash from accolades and crates.
class Ass_ScorePoints : public ResultAssignment {
    void OnBattleResult() override;
};

// The highest cash from accolades and crates in a single battle.
class Ass_ScorePointsDuringOneBattle : public ResultAssignment {
    void OnBattleResult() override;
};

// Counts medals that are won; a loss takes none away. Works only as the current starter.
class ASS_GainWeeklyMedals : public ResultAssignment {
    void OnBattleResult() override;
};

// Counts points for the player's squad. Works only as the current starter.
class ASS_JoinOrCrearteSquad : public ResultAssignment {
    void OnBattleResult() override;
};

class ASS_ReachPlayerRankLevel : public ResultAssignment {
public:
    void Recheck() override;

private:
    void OnBattleResult() override { Recheck(); }
};

} // namespace Olvex::Game
