/*
 * Looks once a second for VIP time and power bands whose end has passed, resets them in the
 * profile and raises the VIP event for each. FrameStep() drives this through one watch, which
 * Disable() shares.
 */
#include "game/database/LogicChecker.h"

#include "engine/objects/Object.h"
#include "framework/core/UniversalTime.h"
#include "game/battle/flow/GameEvents.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Framework::UniversalTime;

namespace {

void CheckVIP(UserInfo& info) {
    if (!info.vip().enable() || UniversalTime::now() <= info.vip().endTime()) return;
    info.vip = VIPState();
    GameEvents::RaiseVIPStateChanged();
}

void CheckPowerBands(Profile& profile) {
    for (size_t i = 0; i < profile.powers().size(); ++i) {
        const PowerBand& band = profile.powers()[i];
        if (!band.enable() || UniversalTime::now() <= band.endTime().toSystem()) continue;
        profile.powers.Edit()[i].End();
        GameEvents::RaiseVIPStateChanged();
    }
}

} // namespace

void LogicChecker::Created() {
    instance_ = this;
    object().SurviveSceneChanges();
    watch_.Begin(100);
}

// Restarts the watch instead of adding to it: Disable(5) during the first 100 seconds brings the
// first check forward.
void LogicChecker::Disable(float seconds) {
    if (instance_) instance_->watch_.Begin(seconds);
}

void LogicChecker::FrameStep() {
    if (!watch_.isOver()) return;
    // Restarted before the test of the clock, so an unsynced clock is tried again a second later
    // and not in each frame.
    watch_.Begin(1);
    if (!UniversalTime::isEverSynced()) return; // the device's own clock may be ahead
    CheckVIP(*SaveGame::profile().playerInfo());
    CheckPowerBands(SaveGame::profile());
}

} // namespace Olvex::Game
