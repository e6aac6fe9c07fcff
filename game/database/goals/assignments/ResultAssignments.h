// The assignments that look at how a battle has ended. Those that ask for a ranked battle or a mission count none that
// was given up or broken off.
#pragma once

#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/state/BattleScene.h"

namespace Olvex::Game {

// ---- When it ends ----

// Ranked battles there.
class Ass_PlayMatchOnMap : public AssignmentEntity {
public:
    BattleScene map = BattleScene::Village;

    DescParams GetDescParams() const override { return {TextOf(BattleSceneNames, map)}; }

protected:
    void Listen(bool on) override;

private:
    void OnBattleEnded();
};

// Solo missions that are won.
class ASS_CompleteDailyMission : public AssignmentEntity {
protected:
    void Listen(bool on) override;

private:
    void OnBattleEnded();
};

// ---- When its rewards have been granted ----

class ResultAssignment : public AssignmentEntity {
protected:
    void Listen(bool on) override;
    virtual void OnBattleResult() = 0;
};

// Won or lost.
class ASS_PlayRankedBattle : public ResultAssignment {
    void OnBattleResult() override;
};

// After the boot camp.
class ASS_WinRankedBattle : public ResultAssignment {
    void OnBattleResult() override;
};

// One ranked win completes it, if it took fewer seconds than the target.
class Ass_WinABattleUnderSeconds : public ResultAssignment {
    void OnBattleResult() override;
};

// One ranked win completes it.
class Ass_WinBattleDuringOvertime : public ResultAssignment {
    void OnBattleResult() override;
};

class Ass_ReachWinStreak : public ResultAssignment {
    void OnBattleResult() override;
};

// The cash that accolades and crates bring.
class Ass_ScorePoints : public ResultAssignment {
    void OnBattleResult() override;
};

// The same, of the best battle.
class Ass_ScorePointsDuringOneBattle : public ResultAssignment {
    void OnBattleResult() override;
};

// Medals that are won; a loss takes none away. It counts only as the current starter.
class ASS_GainWeeklyMedals : public ResultAssignment {
    void OnBattleResult() override;
};

// Points for the player's squad. It counts only as the current starter.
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
