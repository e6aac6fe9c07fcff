/*
 * Works out once a frame how strongly the body aims and the left hand holds, and writes both to
 * the body poser. FindParts must come first, because the animator manager is used without a check,
 * while poser and inventory may be missing. Begin and End switch the poser on and off around a
 * life.
 */
#include "game/battle/actors/walking/WalkerPose.h"

#include "engine/animation/BodyPoser.h"
#include "framework/gameplay/weapons/WeaponItem.h"
#include "game/battle/actors/walking/BodyState.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/MainMenu.h"

namespace Olvex::Game {

using Engine::BodyPoser;
using Framework::Weapons::WeaponItem;

void WalkerPose::FindParts(const Engine::Component& walker) {
    poser_ = walker.Find<BodyPoser>();
    animatorManager_ = walker.Find<WalkerAnimatorManager>();
    inventory_ = walker.Find<WalkerInventory>();
}

// Clears what the last life may have left: a half-finished hold, a disabled left hand and a pause
// in aiming.
void WalkerPose::Begin() {
    DropLeftHand();
    leftHandEnable_ = true;
    disableAimWatch_.End();
    if (poser_) poser_->setEnabled(true);
}

void WalkerPose::End() {
    if (poser_) poser_->setEnabled(false);
}

void WalkerPose::Update(const BodyState& body, float handSmoothing, float aimFactor) {
    const WeaponItem* item = itemInHand();
    UpdateLeftHand(item, body, handSmoothing);
    // The hand's weight is smoothed before this check, so it stays up to date even while the poser
    // is off.
    if (!poser_ || !poser_->enabled()) return;
    // Aim and look share one weight: 0.8 from the animator with a factor of 0.5 gives 0.4 for
    // both.
    poser_->aim.weight = poser_->look.weight = GetAimWeight() * aimFactor;

    const bool holds = item && leftHandEnable_;
    BodyPoser::Limb& arm = poser_->limb(Engine::LimbName::LeftHand);
    arm.target.object = holds ? item->leftHandTarget : nullptr;
    arm.positionWeight = arm.rotationWeight = holds ? leftHandWeight_.current() : 0;
}

const WeaponItem* WalkerPose::itemInHand() const {
    if (!inventory_ || inventory_->groups.empty()) return nullptr;
    // Only the first group counts, and an equipped item that isn't a WeaponItem comes out of the
    // cast as none.
    return dynamic_cast<const WeaponItem*>(inventory_->groups.front().equippedItem());
}

void WalkerPose::UpdateLeftHand(const WeaponItem* item, const BodyState& body, float smoothing) {
    const bool handIsBusy = body.isRun || body.isReloading || body.isVault;
    // A busy or empty hand lets go gradually, through the smoothing below. A weapon without a
    // place for the left hand drops the hold at once.
    if (!item || handIsBusy) {
        leftHandWeight_.target = 0;
    } else if (item->leftHandTarget) {
        leftHandWeight_.target = 1;
    } else {
        DropLeftHand();
    }
    leftHandWeight_.Update(smoothing);
}

float WalkerPose::GetAimWeight() {
    const bool mayAim = (MainMenu::current || BattleManager::battleEnable) && disableAimWatch_.isOver();
    return mayAim && animatorManager_->visible->value() ? animatorManager_->aimW->value() : 0;
}

} // namespace Olvex::Game
