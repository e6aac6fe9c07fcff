// The screen after a battle.
#pragma once

#include "engine/objects/Routine.h"
#include "framework/core/scenes/Loading.h"
#include "framework/ui/pages/DialogResult.h"

namespace Olvex::Framework {
class Dialog;
}

namespace Olvex::Game {

// Holds the menu back until the battle is settled with the web service. That is a chain of steps, one at a time: the
// upload of the player's record, the result of a ranked battle, the damage of an invasion, the league's table, the
// player's standing. A step that fails is tried again; after three failures, or one that took long, the player is
// asked. Behind a battle that was forfeited because the service didn't answer, he is asked before the first step.
class BackToMenuLoadingScreen : public Framework::Loading {
public:
    Engine::Ref<Framework::Dialog> dialog;  // Yes tries again, all else quits
    Engine::Ref<Engine::Object> serverBusy; // a sign, while the upload waits for the end of a season

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    Framework::LoadSceneData scenesToLoad() const override { return Framework::LoadSceneData({"MainMenu"}); }

private:
    static void ClearUpBattle();

    // ---- The chain ----
    static bool isServerBusy();
    bool mayGoOn() const;
    void RunNextStep();
    void Succeed(bool& step);
    void Fail();
    void AskToRetry();
    void OnRetryAnswered(Framework::DialogResult answer);

    // ---- Its steps ----
    Engine::Routine SaveWhenServerIsFree();
    void Save();
    void OnPlayerDataSaved() { Succeed(saveSuccess_); }
    Engine::Routine ReportResult();
    Engine::Routine SubmitInvasion();
    static void ReloadLeagues();
    void OnLeagueLoaded();
    void OnLeagueLoadFailed();
    Engine::Routine ReadStanding();

    bool isLineLost_ = false; // as the battle ended
    bool saveSuccess_ = false;
    bool isBattleFinished_ = false;
    bool invasionSubmitted_ = false;
    bool isBlowUnheard_ = false; // the service may have counted that damage: the squad's table shows it
    std::string invasionId_;     // also when the invader has been beaten meanwhile
    bool leagueLoaded_ = false;

    Engine::RoutineId step_;      // the last one that is a routine of this screen
    int failedCount_ = 0;         // of all steps together
    bool reloadNextTime_ = false; // the next step is due
    Framework::TimeWatch retryTW_;
    Framework::TimeWatch stepWatch_; // over when the step takes long
};

} // namespace Olvex::Game
