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
    if (!saveWatch_.isEnabledAndOver()) return;
    if (!Framework::UniversalTime::isCurrentlySynced() || !ServiceState::isConnectionFine) return;
    saveWatch_.Begin(interval);
    if (mustUpload_ && retryWatch_.isOver() && CanUpload() && !ServiceState::isServerBusy) {
        constexpr float LongestPause = 15; // seconds
        retryWatch_.Begin(std::clamp(2 * retryWatch_.length(), interval, LongestPause));
        return SaveNow(true);
    }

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
    const bool uploads = saveToServer && CanUpload();
    SetDirty(); // stays set until the upload has saved
    if (uploads) SaveGame::myInstance()->SaveToServer();
    if (!instance_) return;
    if (uploads) instance_->cloudWatch_.Begin(0);
    instance_->saveWatch_.Begin(uploads ? instance_->interval : 0);
}

void GameSaver::UploadSoon() {
    mustUpload_ = true;
    retryWatch_.Begin(0);
    if (instance_) instance_->saveWatch_.Begin(0);
}

} // namespace Olvex::Game
