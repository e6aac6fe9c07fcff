/*
 * Restarts its watch whether or not a battle runs, so a shot is taken only if battleEnable is set
 * when an interval ends.
 */
#include "game/presentation/behaviours/Shotter.h"

#include "engine/objects/Object.h"
#include "framework/presentation/modules/ScreenShot.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

void Shotter::FrameStep() {
    if (!watch_.isOver()) return;
    watch_.Begin(interval);
    if (BattleManager::battleEnable) object().Need<Framework::Modules::ScreenShot>().TakeShot();
}

} // namespace Olvex::Game
