// The loading screen between a battle and the main menu.
#pragma once

#include "engine/objects/Routine.h"
#include "framework/core/scenes/Loading.h"
#include "framework/ui/pages/DialogResult.h"

namespace Olvex::Framework {
class Dialog;
}

namespace Olvex::Game {

// Holds the menu back until the web service knows the result. The steps run one at a time: upload of the player's
// record, result of a ranked battle, damage of an invasion, league table, the player's standing. A failed step is
// repeated. After three failures, or a single slow one, the player is asked whether to try again. If the battle was
// forfeited because the service didn't answer, he is asked before the first step.
class BackToMenuLoadingScreen : public Framework::Loading {
public:
    Engine::Ref<Framework::Dialog> dialog; // Yes tries again, any other answer quits the game
    // Shown while the upload waits because the service is busy with the end of a season.
    Engine::Ref<Engine::Object> serverBusy;

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    Framework::LoadSceneData scenesToLoad() const override { return Framework::LoadSceneData({"MainMenu"}); }

private:
    static void ClearUpBattle();

    // ---- The order of the steps ----
    static bool isServerBusy();
    bool mayGoOn() const;
    void RunNextStep();
    void Succeed(bool& step);
    void Fail();
    void AskToRetry();
    void OnRetryAnswered(Framework::DialogResult answer);

    // ---- The steps ----
    Engine::Routine SaveWhenServerIsFree();
    void Save();
    void OnPlayerDataSaved() { Succeed(saveSuccess_); }
    Engine::Routine ReportResult();
    Engine::Routine SubmitInvasion();
    static void ReloadLeagues();
    void OnLeagueLoaded();
    void OnLeagueLoadFailed();
    Engine::Routine ReadStanding();

    bool isLineLost_ = false; // whether the service was out of reach when the battle ended
    bool saveSuccess_ = false;
    bool isBattleFinished_ = false;
    bool invasionSubmitted_ = false;
    bool leagueLoaded_ = false;

    Engine::RoutineId step_;      // the last step that runs as a routine
    int failedCount_ = 0;         // failures since the last success
    bool reloadNextTime_ = false; // run the next step in the next frame
    Framework::TimeWatch retryTW_;
    Framework::TimeWatch stepWatch_; // over once the current step has become slow
};

} // namespace Olvex::Game
