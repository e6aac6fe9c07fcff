#include "game/state/saving/GameSaver.h"

#include "framework/core/UniversalTime.h"
#include "game/battle/flow/BattleManager.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/LiveState.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/state/saving/ServiceState.h"

namespace Olvex::Game {

namespace {

constexpr float FirstPause = 1.5f, LongestPause = 15; // seconds between two tries of an upload

bool CanUpload() {
    const SaveGame* game = SaveGame::myInstance();
    return game && !game->savingBusy() && SaveGame::profile().bootcamp() >= BootcampState::Completed;
}

} // namespace

bool GameSaver::isDirty() {
    const SaveGame* game = SaveGame::myInstance();
    return isAskedFor_ || (game && game->isChanged());
}

void GameSaver::Created() {
    instance_ = this;
    saveWatch_.Begin(interval);
}

void GameSaver::FrameStep() {
    const bool uploads = retryWatch_.isEnabledAndOver() && !ServiceState::isServerBusy && CanUpload();
    if (!uploads && !saveWatch_.isEnabledAndOver()) return;
    if (!Framework::UniversalTime::isCurrentlySynced() || !ServiceState::isConnectionFine) return;
    saveWatch_.Begin(interval);
    if (uploads) return SaveGame::myInstance()->SaveToServer();

    // A save takes as long as a frame. So during a battle nothing is saved only because a hit or a kill was counted:
    // that waits for the next change of the player's goods, at the latest for the battle's result.
    const bool isUrgent = isAskedFor_ || (LiveState::current && LiveState::current->areGoodsChanged());
    if (isUrgent || !BattleManager::battleEnable) SaveChanges();
}

// A phone may end the game while it is hidden. The clock has just been interrupted, but that must cost nothing.
void GameSaver::PauseChanged(bool paused) {
    if (paused && Framework::UniversalTime::isEverSynced() && ServiceState::isConnectionFine) SaveChanges();
}

void GameSaver::SaveChanges() {
    SaveGame* game = SaveGame::myInstance();
    if (!game || !isDirty()) return PrefsData::Save();

    constexpr float CloudInterval = 30; // seconds
    if (!cloudWatch_.isEnabled()) cloudWatch_.Begin(CloudInterval);
    const bool toCloud = cloudWatch_.isOver() && !ServiceState::isServerBusy;
    if (toCloud) cloudWatch_.End();
    isAskedFor_ = !game->Save(toCloud);
    PrefsData::Save();
}

void GameSaver::SaveNow(bool saveToServer) {
    SetDirty(); // stays set until it is saved
    const bool uploads = saveToServer && CanUpload();
    if (saveToServer) {
        ++uploadsAsked_;
        PrefsData::isUploadOwed = true;
        retryWatch_.Begin(FirstPause); // a running upload may lack what has just changed
    }
    if (uploads) SaveGame::myInstance()->SaveToServer();
    if (!instance_) return;
    if (uploads) instance_->cloudWatch_.Begin(0);
    instance_->saveWatch_.Begin(uploads ? instance_->interval : 0);
}

void GameSaver::SavePurchase() {
    SaveNow(true);
    purchase_ = uploadsAsked_;
}

void GameSaver::SaveAtLast() {
    SaveGame* game = SaveGame::myInstance();
    if (game->savingBusy() && uploading_ >= purchase_) {
        retryWatch_.Begin(LongestPause); // no other one follows it
        return SaveNow(false);
    }
    game->StopUpload();
    SaveNow(true);
}

void GameSaver::EndUpload(bool isSaved) {
    if (isSaved && uploading_ >= purchase_) purchase_ = 0;
    if (!retryWatch_.isEnabled()) return; // nothing had to be uploaded
    if (!isSaved) {
        retryWatch_.Begin(std::clamp(2 * retryWatch_.length(), FirstPause, LongestPause));
    } else if (uploading_ == uploadsAsked_) {
        retryWatch_.End();
        PrefsData::isUploadOwed = false;
    }
}

} // namespace Olvex::Game
