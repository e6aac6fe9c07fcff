/*
 * Compares in each frame whether the item belongs on the screen with the state it last took, and
 * starts a slide only when the two differ.
 */
#include "game/hud/frame/HudInOutItem.h"

#include "engine/objects/Object.h"
#include "framework/core/app/Global.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

void HudInOutItem::Created() {
    io_ = &object().Need<Framework::InOutTransform>();
    auto& fading = object().Need<Framework::Fading>();
    fading.fadeInTime = 1;
    fading.fadeOutTime = 0.5f;
    // The item also slides out during a pause, when game time stands still.
    fading.realtime = true;
    // Matches the initial false of isIn_, so the first slide in starts from outside.
    io_->OutNow();
}

void HudInOutItem::FrameStep() {
    const bool belongsIn = BattleManager::battleEnable && !Framework::Global::isGamePaused;
    if (belongsIn == isIn_) return;
    isIn_ = belongsIn;
    if (isIn_) {
        io_->In();
    } else {
        io_->Out();
    }
}

} // namespace Olvex::Game
