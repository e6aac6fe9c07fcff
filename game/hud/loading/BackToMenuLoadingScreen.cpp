/*
 * Clears away the battle, then works through a chain of steps and lets the menu open once the last
 * one has succeeded. RunNextStep picks the first step whose flag isn't set, so a retry repeats
 * just the step that failed. A step that succeeds asks FrameStep for the next one through
 * reloadNextTime_ or the retry timer, and a failure starts that timer. FrameStep acts on them only
 * while no routine, upload or league load is under way. The upload and the league step report
 * through events, which must be connected before these steps start.
 */
#include "game/hud/loading/BackToMenuLoadingScreen.h"

#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "framework/ui/pages/Dialog.h"
#include "game/app/GlobalSettings.h"
#include "game/app/watches/ServerState.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/modes/InvasionReport.h"
#include "game/database/MainMenu.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/net/LeagueCalls.h"
#include "game/net/relay/ClientManager.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/state/saving/ServiceState.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Engine::Routine;
using Framework::DialogResult;
using Zub::Service::PlayerState;

namespace {

// Seconds.
constexpr float RetryPause = 0.2f;
constexpr float LongStep = 10;
constexpr float BusyPollInterval = 0.5f;

constexpr int FailuresUntilQuestion = 3;
constexpr int ReportTries = 3; // tries that together count as one failure

} // namespace

void BackToMenuLoadingScreen::Created() {
    isLineLost_ = !ServiceState::isConnectionFine; // this scene's ConnectionCheck will reset it
    Engine::Time::setScale(1);
    serverBusy->setActive(false);
    Loading::Created();
}

void BackToMenuLoadingScreen::Started() {
    Loading::Started();
    dialog->object().setActive(false);
    // Holds the menu back. Once the flag is true again, mayGoOn takes the chain as ended.
    autoActiveScene = false;
    LeagueManager::player()->leagueLoaded.Add(this, &BackToMenuLoadingScreen::OnLeagueLoaded);
    LeagueManager::player()->leagueLoadFailed.Add(this, &BackToMenuLoadingScreen::OnLeagueLoadFailed);

    ClearUpBattle();
    step_ = Start(SaveWhenServerIsFree());
}

void BackToMenuLoadingScreen::ClearUpBattle() {
    ActorManager::setMainPlayerId(0);
    ActorManager::setMainEnemyId(0);
    ActorManager::Clear();
    GameEvents::RaiseBackToMainMenu();
    // A saved volume of 0 leaves the settings as they are. Effects and voices both get the one
    // saved value.
    if (BattleManager::savedFxVolume > 0) {
        Framework::Settings& settings = GlobalSettings::instance()->settings();
        settings.fxVolume = BattleManager::savedFxVolume;
        settings.voiceVolume = BattleManager::savedFxVolume;
    }
    Engine::Time::setScale(1);
    if (BattleManager::isMultiplayer() && ClientManager::instance()) ClientManager::instance()->EndBattle();
}

// ---- The chain ----

void BackToMenuLoadingScreen::FrameStep() {
    Loading::FrameStep();
    // mayGoOn must be asked first: the exchange clears the request, which would be lost if a step
    // were still under way.
    if (mayGoOn() && std::exchange(reloadNextTime_, false)) RunNextStep();
    // Asked again, because the step started just above may be running now.
    if (!mayGoOn() || !retryTW_.isEnabledAndOver()) return;
    retryTW_.End();
    // Quick failures raise the count to 1, 2 and 3: the first two lead to another try, the third
    // to the question. A slow failure adds 3 at once, so the count can also jump from 2 to 5.
    if (failedCount_ < FailuresUntilQuestion) {
        RunNextStep();
    } else {
        AskToRetry();
    }
}

// An old "busy" doesn't count if the service has stopped answering.
bool BackToMenuLoadingScreen::isServerBusy() { return ServerState::isServerBusy() && !ServerState::isSilent(); }

// A slow step must not be started a second time: the service would count an invasion's damage twice.
bool BackToMenuLoadingScreen::mayGoOn() const {
    // step_ covers only the steps that are routines. The upload and the league load run outside of
    // it and have to be asked separately.
    const bool isUnderWay = !Engine::RoutineEnd{step_.number()}.done() || SaveGame::myInstance()->savingBusy() ||
                            LeagueManager::player()->isBusy();
    return !isUnderWay && !autoActiveScene && !isServerBusy();
}

void BackToMenuLoadingScreen::RunNextStep() {
    // Restarted for each try, since Fail judges by this watch whether the try was slow.
    stepWatch_.Begin(LongStep);
    if (!saveSuccess_) {
        Save();
    } else if (BattleManager::gameMode == GameMode::RankedBattle && !isBattleFinished_) {
        step_ = Start(ReportResult());
    } else if (BattleManager::isInvasion() && !invasionSubmitted_) {
        step_ = Start(SubmitInvasion());
    } else if (!leagueLoaded_) {
        ReloadLeagues();
    } else {
        // Needs no flag of its own: its success ends the chain.
        step_ = Start(ReadStanding());
    }
}

// Only requests the next step. The caller may be a routine that hasn't ended yet, and the next
// step has to wait for its end.
void BackToMenuLoadingScreen::Succeed(bool& step) {
    step = true;
    failedCount_ = 0;
    reloadNextTime_ = true;
}

// After a slow failure the player is asked at once, since three slow tries would take too long.
void BackToMenuLoadingScreen::Fail() {
    if (MainMenu::playerAlreadyConnected) { // the menu will tell him, and then end the game
        autoActiveScene = true;
        return;
    }
    if (dialog->isBusy()) return; // GameSaver has tried again while the player is being asked
    // If the device is full, the player has already been told so. Such a failure isn't counted, and the steps go on
    // once there is space.
    if (!Engine::Preferences::refused()) failedCount_ += stepWatch_.isOver() ? FailuresUntilQuestion : 1;
    // Also started for a failure that wasn't counted, so the step is repeated after the pause
    // without bringing the question nearer.
    retryTW_.Begin(RetryPause);
}

void BackToMenuLoadingScreen::AskToRetry() {
    dialog->ShowDialog(Texts::FailedCServerShort(), Texts::FailedCServer(),
                       {this, &BackToMenuLoadingScreen::OnRetryAnswered},
                       {{Texts::Retry(), DialogResult::Yes}, {Texts::Quit(), DialogResult::No}});
}

void BackToMenuLoadingScreen::OnRetryAnswered(DialogResult answer) {
    if (answer != DialogResult::Yes) return Engine::World::Current().Quit();
    // Without this the count would still be at the limit, and the next quick failure would bring
    // the question back at once.
    failedCount_ = 0;
    reloadNextTime_ = true;
}

// ---- The steps ----

Routine BackToMenuLoadingScreen::SaveWhenServerIsFree() {
    // An upload that is already running lacks the battle's result.
    while (SaveGame::myInstance()->savingBusy()) co_await Engine::NextFrame();
    // Connected only after the old upload has ended. Its success would otherwise set saveSuccess_,
    // and the battle's result would never be sent by this step.
    SaveGame::myInstance()->playerDataSaved.Add(this, &BackToMenuLoadingScreen::OnPlayerDataSaved);
    SaveGame::myInstance()->playerDataSaveFailed.Add(this, &BackToMenuLoadingScreen::Fail);
    // Also ends when the service falls silent, because isServerBusy is false then. The upload is
    // tried all the same, and its failure leads to the usual retries.
    while (isServerBusy()) {
        serverBusy->setActive(true);
        co_await Engine::Seconds(BusyPollInterval);
    }
    serverBusy->setActive(false);
    // No step has run yet, so a Yes makes FrameStep begin with the upload.
    if (isLineLost_) co_return AskToRetry();
    RunNextStep();
}

void BackToMenuLoadingScreen::Save() {
    GameSaver::SaveNow(true);
    // Up to Camp3 the step counts as done without a report from the upload. Later,
    // OnPlayerDataSaved or Fail decides. In both cases mayGoOn still waits until saving is no
    // longer busy.
    if (SaveGame::profile().bootcamp() <= BootcampState::Camp3) Succeed(saveSuccess_);
}

Routine BackToMenuLoadingScreen::ReportResult() {
    // The watch limits the tries as well: if the first call fails after 11 s, there is no second
    // one, and Fail brings up the question. With quick failures the player is asked after 3 × 3 =
    // 9 calls.
    for (int tried = 0; tried < ReportTries && !stepWatch_.isOver(); ++tried) {
        ZubClient::BattleFinished call(GameBoard::instance()->results.isLocalPlayerWon ? 1 : -1);
        co_await Answered(call);
        if (!call.success()) continue;
        // Cleared only once the service has taken the result; a failed report leaves it untouched.
        PrefsData::looseReward = 0;
        PrefsData::Save();
        co_return Succeed(isBattleFinished_);
    }
    Fail();
}

Routine BackToMenuLoadingScreen::SubmitInvasion() {
    co_await InvasionReport::Send();
    if (!InvasionReport::isDone()) co_return Fail();
    invasionSubmitted_ = reloadNextTime_ = true;
}

void BackToMenuLoadingScreen::ReloadLeagues() {
    // The answer comes through OnLeagueLoaded or OnLeagueLoadFailed.
    LeagueManager::player()->Reload();
    // The squad's league is only refreshed; no step waits for it.
    if (!SaveGame::profile().player()->squadId().empty()) LeagueManager::squad()->Reload();
}

void BackToMenuLoadingScreen::OnLeagueLoaded() {
    leagueLoaded_ = true;
    failedCount_ = 0;
    // With the count at 0, the end of this timer runs the next step instead of asking the player.
    retryTW_.Begin(RetryPause);
}

void BackToMenuLoadingScreen::OnLeagueLoadFailed() {
    leagueLoaded_ = false;
    Fail();
}

Routine BackToMenuLoadingScreen::ReadStanding() {
    ZubClient::GetPlayerLeagueData call;
    co_await Answered(call);
    if (!call.success()) co_return Fail();

    const Zub::Service::PlayerLeagueData& standing = call.result();
    if (standing.state == PlayerState::Normal) {
        UserData& player = *SaveGame::profile().player();
        player.medals = standing.medals;
        player.allTimeMedals = standing.totalMedals;
        // Only a Normal answer changes the record. NotFound is accepted while the server is
        // updating, and the record then stays as it is; any other answer is a failure.
        player.currentLeague = standing.leagueId;
    } else if (standing.state != PlayerState::NotFound || !GlobalSettings::isServerUpdating()) {
        co_return Fail();
    }
    autoActiveScene = true;
}

} // namespace Olvex::Game
