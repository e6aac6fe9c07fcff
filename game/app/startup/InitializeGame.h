// Leads from the program's start to the first scene in which one can play.
#pragma once

#include "ads/ShownPicture.h"
#include "engine/base/Transient.h"
#include "engine/objects/Routine.h"
#include "framework/core/TimeWatch.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/MenuManager.h"

namespace Engine {
class Image;
class SceneLoad;
} // namespace Engine
namespace Zub::Service {
struct PlayerLoadData;
}

namespace Olvex::Game {

class BanDialog;
class RestoreSaveDialog;

// Runs one step after the other. Each step sets the next one when it has succeeded. After a failure the player chooses
// between repeating the step and quitting.
class InitializeGame : public Framework::MenuManager {
public:
    enum class InitStates : int32_t {
        None, // a step is running, or a dialog is open
        ConfirmPrivacy,
        CheckVersion,
        CheckTime,
        LoadGooglePlay,
        ConnectServer,
        RestoreSaveGame,
        RequestId,
        LoadPlayerData,
        LoadPlayerLeague,
        LoadPlayerSquad,
        LoadAdditionalInfo,
        ActivateDevice,
        LoadMenu,
    };

    float minDuration = 4; // the next scene is not shown before this many seconds
    bool log = true;       // logs the name of each step as it begins
    Engine::Ref<Engine::Label> info;
    Engine::Ref<Engine::Image> background; // shows a promoted app; without one its parent is hidden
    Engine::Ref<Framework::Dialog> dialog; // asks questions with the answers Yes and No
    Engine::Ref<Framework::Dialog> privacyDialog;
    Engine::Ref<RestoreSaveDialog> restoreSave;
    Engine::Ref<BanDialog> banDialog;

    void OpenAdLink(); // opens the page of the promoted app
    void Quit();

    void Started() override;
    void FrameStep() override;
    void FocusChanged(bool) override { wasLeft_ = true; }
    void PauseChanged(bool) override { wasLeft_ = true; }

private:
    using Routine = Engine::Routine;
    using DialogResult = Framework::DialogResult;
    struct Step;
    static const Step& StepOf(InitStates state);
    Routine Run(InitStates state);
    Routine Announce(std::string text);
    void ShowPromotedApp();

    // ---- The steps, in their usual order ----
    Routine ConfirmPrivacy();
    Routine CheckVersion();
    Routine CheckTime();
    Routine LoadGooglePlay();
    Routine ConnectServer();
    Routine RestoreSaveGame();
    Routine RequestId();
    Routine ActivateDevice();
    Routine LoadPlayerData();
    Routine LoadPlayerLeague();
    Routine LoadPlayerSquad();
    Routine LoadAdditionalInfo();
    Routine LoadMenu();

    Routine SettleLeftBattle();
    void Refuse(const Zub::Service::PlayerLoadData& account);
    void LoadNextScene();

    // ---- Questions ----
    void Ask(const std::string& title, const std::string& message, const std::string& first, const std::string& second,
             Framework::Dialog::Response response);
    void AskToRepeat(const std::string& title, const std::string& message);
    bool BeginsAgain(); // repeats a failed step without a question if the player has left the game during it
    void ReportFailure();
    void ReportUpdating();
    void OfferUpgrade(bool forced);
    void AskToBeginAnew(); // shown when the service doesn't know the player
    void OnRepeatAnswered(DialogResult result);
    void OnPrivacyAnswered(DialogResult result);
    void OnUpgradeAnswered(DialogResult result);
    void OnForcedUpgradeAnswered(DialogResult result);
    void OnDamageAnswered(DialogResult result);
    void OnRestoreAnswered(DialogResult result);
    void OnNotFoundAnswered(DialogResult result);

    InitStates state_ = InitStates::None;   // the step to begin in the next frame
    InitStates current_ = InitStates::None; // the step that began last
    bool wasLeft_ = false;                  // whether the player has left the game, or returned, during that step
    bool firstLeagueLoad_ = false;          // whether this start has asked for the league
    bool firstSquadLoad_ = false;
    Engine::Transient<Advertisement::ShownPicture> picture_;
    Framework::TimeWatch delay_;
    std::shared_ptr<Engine::SceneLoad> loadScene_;
};

} // namespace Olvex::Game
