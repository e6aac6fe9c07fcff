/*
 * Shows the state of the weapon in the player's hands by polling it in each frame: the progress of
 * a reload, or a lack of ammunition. The highlights are switched on from elsewhere through static
 * functions, which reach the scene's object through instance_.
 */
#include "game/hud/weapons/WeaponSigns.h"

#include "engine/canvas/Image.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/ai/commanders/Glance.h"

namespace Olvex::Game {

void ReloadingHud::ShowHighlight() {
    if (instance_) instance_->highlight->setActive(true);
}

void ReloadingHud::Created() {
    // A later instance doesn't take over; its highlight is not reached by ShowHighlight.
    if (!instance_) instance_ = this;
}

void ReloadingHud::FrameStep() {
    const GameWeapon* weapon = Glance::WeaponOf(GameActorManager::player());
    if (!weapon) return;
    hud->setActive(weapon->isReloading());
    if (!weapon->isReloading()) return;
    fill1->setFillAmount(weapon->busyProgress());
    fill2->setFillAmount(weapon->busyProgress());
}

void NoTargetHud::ShowHighlight() {
    if (instance_) instance_->highlight->setActive(true);
}

void NoTargetHud::Created() {
    if (!instance_) instance_ = this;
}

void NoAmmoSign::FrameStep() {
    const GameWeapon* weapon = Glance::WeaponOf(GameActorManager::player());
    // Without a weapon the sign is hidden as well.
    sign->setActive(weapon && !weapon->hasAmmo());
}

} // namespace Olvex::Game
