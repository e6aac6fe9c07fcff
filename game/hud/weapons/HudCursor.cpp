/*
 * Shows the crosshair according to what the commander can do at the moment. Each frame derives a
 * target alpha from his weapon, his movement and his aim, and the smoothing moves the group's
 * alpha towards it. The animator's zoom parameter follows the aim in the same step.
 */
#include "game/hud/weapons/HudCursor.h"

#include "engine/animation/Animator.h"
#include "engine/canvas/CanvasGroup.h"
#include "framework/ui/colors/BatchModifiers.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

namespace {

bool CouldFire(const PlayerController* commander) {
    const GameWeapon* weapon = Glance::WeaponOf(commander);
    if (!weapon || !weapon->hasAmmo()) return false;
    // Only reached with a weapon in hand, so commander is not null here.
    const BodyState& body = commander->walker().bodyState();
    return !body.isRun && !body.isVault;
}

} // namespace

Engine::Color HudCursor::color() const { return color_->color; }

void HudCursor::setColor(const Engine::Color& color) {
    color_->color = color;
    color_->Validate();
}

void HudCursor::Created() {
    animatorManager_ = object().FindBelow<HudCursorAnimatorManager>(true);
    group_ = &object().Need<Engine::CanvasGroup>();
    color_ = &object().Need<Framework::BatchColorModifier>();
    if (GlobalSettings::aiming() == 0) object().setActive(false);
}

void HudCursor::FrameStep() {
    if (!BattleManager::battleEnable) {
        // Clears the smoothed value too, so that the crosshair fades in from 0 when the next
        // battle starts.
        alpha_.Reset(0);
        return group_->setAlpha(0);
    }
    const PlayerController* commander = GameActorManager::player();
    const bool couldFire = CouldFire(commander);
    // couldFire must be tested first: commander may be null when it is false.
    if (couldFire && commander->walker().input().isAim()) {
        animatorManager_->Focus();
        alpha_.target = aimVisibility;
    } else {
        animatorManager_->Unfocus();
        // Aiming while running, vaulting or without ammunition also ends here, with the target 0.
        alpha_.target = couldFire ? visibility : 0;
    }
    animatorManager_->animator().speed = speed;
    group_->setAlpha(alpha_.Update(smoothing));
}

} // namespace Olvex::Game
