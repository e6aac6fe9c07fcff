/*
 * Polls once a second until the battle is enabled, then gives the object's Health the modifier of
 * its side; any layer but Player counts as the opponent's.
 */
#include "game/battle/actors/DamageModifierLoader.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

void DamageModifierLoader::Started() { Start(Load()); }

Engine::Routine DamageModifierLoader::Load() {
    for (bool hasBegun = false; !hasBegun;) {
        // Read before the wait, so the pass that sees the flag still waits a second before the
        // layer is read.
        hasBegun = BattleManager::battleEnable;
        co_await Engine::Seconds(1);
    }
    if (auto* health = Find<Framework::Health>()) {
        health->modifier = object().layer() == Layer::Player ? player : opponent;
    }
}

} // namespace Olvex::Game
