/*
 * Passes the hits on the player's commander from the game's events on to DamageHud, which draws
 * them. A hit that leaves him with little health also brings up the blood. When the battle ends,
 * all effects are cleared.
 */
#include "game/hud/health/DamageDirectionHUD.h"

#include "engine/objects/Object.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/flow/GameEvents.h"
#include "game/hud/health/HealthBars.h"

namespace Olvex::Game {

namespace {

constexpr float BadlyWounded = 0.3f; // as a share of the full health

} // namespace

void DamageDirectionHUD::HookEvents() {
    GameEvents::playerHit.Add(this, &DamageDirectionHUD::OnPlayerHit);
    GameEvents::battleEnded.Add(this, &DamageDirectionHUD::OnBattleEnded);
}

// A hit without a type has no direction either: overtime drains health in this way.
void DamageDirectionHUD::OnPlayerHit(PlayerController& commander) {
    const Framework::HitEventArgs* hit = commander.health()->lastHit();
    // The check of battleEnable keeps a late hit from bringing back effects after the end of the
    // battle.
    if (!hit || hit->hitType() == Framework::HitType::None || !BattleManager::battleEnable) return;
    // The arrow points to where the hitter stands now. Only a hit without a hitter falls back on
    // its own point.
    OnDamage(commander.place().position(), hit->hitter ? hit->hitter->place().position() : hit->point, hit->hitType());
    // With a maximum of 200, a health of 59 brings up the blood and 61 doesn't.
    if (HealthShare(*commander.health()) < BadlyWounded) ShowBlood();
}

void DamageDirectionHUD::OnBattleEnded() { Clear(); }

float DamageDirectionHUD::shakeIntensity() const {
    constexpr float WhileAiming = 0.2f;
    const PlayerController* commander = GameActorManager::player();
    // Without a commander the base value of 0.5 applies.
    return commander && commander->walker().input().isAim() ? WhileAiming : DamageHud::shakeIntensity();
}

} // namespace Olvex::Game
