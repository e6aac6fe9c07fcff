/*
 * Turns the buttons and the picked target into orders for the commander's input. Each frame
 * FrameStep first finds the living player, then rests the weapon, fires by button or fires at the
 * target. Some weapons lock on first: LockOn starts a delay, StartShot holds fire until it is
 * over, and a tap cuts it short. A choice of weapon comes back through the input's weaponChanged
 * event, and SwitchWhenCovered repeats the attempt until the commander is able to change.
 */
#include "game/hud/controls/MainPlayerInput.h"

#include "engine/objects/Object.h"
#include "framework/core/app/Global.h"
#include "framework/gameplay/input/controls/JoyButton.h"
#include "framework/ui/pages/PauseMenu.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/hud/controls/TargetPicker.h"

namespace Olvex::Game {

namespace {

// Seconds.
constexpr float LockTime = 1;
constexpr float SniperPatience = 20; // in effect a sniper rifle fires only when the player taps
constexpr float TappedShotTime = 0.5f;
constexpr float ReloadBlock = 0.6f;

bool IsAimingByHand() { return GlobalSettings::aiming() == 1; }

// In cover he needn't aim yet, because StartShot raises the aim itself; outside cover he has to be
// aiming already.
bool CanFireFrom(const BodyState& body) {
    return !(body.isRun || body.isReloading || body.isVault || body.isTruning) && (body.isAim || body.isInCover);
}

} // namespace

// Needs player_ to be set, as does weapon(); callers check it first.
WalkerInput& MainPlayerInput::input() const { return player_->walker().input(); }

GameWeapon* MainPlayerInput::weapon() const {
    return player_->inventory() ? player_->inventory()->equippedWeapon() : nullptr;
}

bool MainPlayerInput::holds(WeaponType type) const {
    const GameWeapon* held = weapon();
    return held && held->entity && held->entity->type == type;
}

void MainPlayerInput::PauseGame() {
    if (auto* menu = Framework::PauseMenu::instance()) menu->PauseGame();
}

void MainPlayerInput::Created() {
    instance_ = this;
    // The picker and the fire button exclude each other: only the one for the chosen way of aiming
    // is active.
    picker->object().setActive(!IsAimingByHand());
    if (shoot) shoot->object().setActive(IsAimingByHand());
}

void MainPlayerInput::Started() {
    using enum WeaponClassType;
    if (shoot) shoot->pressed.Add(this, &MainPlayerInput::OnShootPressed);
    if (shoot) shoot->released.Add(this, &MainPlayerInput::OnShootReleased);
    if (primaryWeapon) primaryWeapon->pressed.Add(this, &MainPlayerInput::OnWeaponPressed<Primary>);
    if (specialWeapon) specialWeapon->pressed.Add(this, &MainPlayerInput::OnWeaponPressed<Special>);
    if (explosiveWeapon) explosiveWeapon->pressed.Add(this, &MainPlayerInput::OnWeaponPressed<Explosive>);
    if (handgunWeapon) handgunWeapon->pressed.Add(this, &MainPlayerInput::OnWeaponPressed<Handgun>);
    GameEvents::disarm.Add(this, &MainPlayerInput::OnDisarm);
    GameEvents::rearm.Add(this, &MainPlayerInput::OnRearm);
    TargetPicker::pick.Add(this, &MainPlayerInput::OnPick);
}

void MainPlayerInput::FindPlayer() {
    // The assignment is part of the condition, so the handler is added once for each player found,
    // and input() can already use him.
    if (!player_ && (player_ = GameActorManager::player())) {
        input().weaponChanged.Add(this, &MainPlayerInput::OnWeaponChanged);
    }
    // A dead player is let go at once, so the rest of the frame sees either a living one or none.
    // A later frame can then take up his successor.
    if (player_ && player_->isDead()) {
        input().weaponChanged.Remove(this, &MainPlayerInput::OnWeaponChanged);
        player_ = nullptr;
    }
}

void MainPlayerInput::FrameStep() {
    FindPlayer();
    // Between friends a pause doesn't stop the time. Who has just fired through his scope still ducks.
    const bool pausesAlone = Framework::Global::isGamePaused && !Framework::PauseMenu::holdsTime();
    if (player_ && pausesAlone && !aimDown_.isEnabled()) {
        RestWeapon();
    } else if (player_ && IsAimingByHand()) {
        FireByButton();
    } else if (player_ && TargetPicker::instance() && weapon()) {
        FireAtTarget();
    }
    if (switchingWeapon_) SwitchWhenCovered();
}

// ---- The trigger ----

void MainPlayerInput::StartShot() {
    if (!player_ || player_->isDead() || !CanFireFrom(player_->walker().bodyState())) return;
    const GameWeapon* held = weapon();
    if (!held || held->selectedProjectile().clipAmmo() < 1 || held->state() != Framework::Weapons::WeaponState::Ready)
        return;
    // The aim comes before the check of the delay: the commander already aims while the weapon
    // locks on, and only the shot waits.
    input().setIsAim(true);
    // Weapons that don't lock on never begin this delay and pass straight through.
    if (!shootDelay_.isOver()) return;
    input().setIsFiring(true);
    // Ending the delay lets FireAtTarget begin a fresh lock for the next shot.
    shootDelay_.End();
    lockDelay_.End();
}

void MainPlayerInput::EndShot() {
    if (!player_) return;
    input().setIsFiring(false);
    shootDelay_.End();
    lockDelay_.End();
}

// While he pauses, his own weapon doesn't fire. But on the other device an automatic one would fire on, and one grenade
// after the other would fly.
void MainPlayerInput::RestWeapon() {
    if (weapon() && weapon()->selectedProjectile().automatic == 0) EndShot();
    if (holds(WeaponType::Grenade)) input().setIsAim(false);
}

void MainPlayerInput::FireByButton() {
    // With a grenade, aiming is enough to start the throw; the button needn't be down.
    if ((shoot && shoot->isDown()) || (input().isAim() && holds(WeaponType::Grenade))) StartShot();
}

void MainPlayerInput::FireAtTarget() {
    const bool hasTarget = TargetPicker::hasTarget() || holds(WeaponType::Grenade);
    // The body has to have reached the aim and the input has to want it still, so nothing is fired
    // while he is raising or lowering the weapon. A grenade needs no picked target.
    if (hasTarget && player_->walker().bodyState().isAim && input().isAim()) {
        // While a tapped shot is running out, no new lock may begin, or the delay that the tap has
        // just cut short would start again.
        if (!shootDelay_.isEnabled() && !aimDown_.isEnabled()) LockOn();
        StartShot();
    } else {
        // Losing the target or the aim also cancels the lock, which then starts again from its
        // full length.
        EndShot();
    }

    if (!aimDown_.isEnabledAndOver()) return;
    // The trigger is released before he ducks, and the watch is ended so that this happens once
    // for each tap.
    EndShot();
    aimDown_.End();
    player_->walker().AimDown();
}

void MainPlayerInput::LockOn() {
    const bool isSniper = holds(WeaponType::SniperRifle);
    if (!isSniper && !holds(WeaponType::RocketLauncher) && !holds(WeaponType::GrenadeLauncher)) return;
    // A launcher fires by itself after 1 second. A sniper rifle would wait 20, although its
    // lockDelay_ also takes 1.
    shootDelay_.Begin(isSniper ? SniperPatience : LockTime);
    lockDelay_.Begin(LockTime);
}

void MainPlayerInput::OnPick() {
    // A tap counts only while a lock is running, so other weapons ignore it.
    if (!shootDelay_.isEnabled()) return;
    // A delay of zero is over at once, so the next pass through StartShot can fire; half a second
    // later FireAtTarget makes him duck.
    shootDelay_.Begin(0);
    aimDown_.Begin(TappedShotTime);
}

// ---- The choice of weapon ----

void MainPlayerInput::OnDisarm(bool player) {
    // Reloading is ruled out, since a disarmed player who already holds the handgun would
    // otherwise start to reload it.
    if (player) ChangeWeapon(WeaponClassType::Handgun, false);
}

// What he has chosen while only his handgun was allowed counts from now on.
void MainPlayerInput::OnRearm(bool player) {
    // Called directly, because the selection in the input doesn't change here and only its meaning
    // does.
    if (player && player_) OnWeaponChanged(input().selectedWeapon());
}

void MainPlayerInput::ChangeWeapon(WeaponClassType type, bool mayReload) {
    if (!player_) return;
    if (type != input().selectedWeapon()) {
        input().setSelectedWeapon(type);
        reloadDelay_.Begin(ReloadBlock);
    } else if (mayReload && reloadDelay_.isOver() && !player_->walker().isClipFull()) {
        input().setIsAim(false);
        input().setReload(true);
    }
}

void MainPlayerInput::OnWeaponChanged(WeaponClassType type) {
    // The input keeps the player's real choice while the handgun stands in for it, which is what
    // OnRearm relies on.
    selectedWeapon_ = Disarmed::isPlayerDisarmed() ? WeaponClassType::Handgun : type;
    SwitchWhenCovered();
    weaponChanged(selectedWeapon_);
}

// If the player chooses several weapons while the commander can't change yet, the last choice counts.
void MainPlayerInput::SwitchWhenCovered() {
    // Cleared first, so that a missing or dead player also ends the repeated attempts from
    // FrameStep.
    switchingWeapon_ = false;
    if (!player_ || player_->isDead() || !player_->inventory()) return;
    const BodyState& body = player_->walker().bodyState();
    switchingWeapon_ = !body.isStable() || body.isAim;
    if (switchingWeapon_) return;

    PlayerInventory& inventory = *player_->inventory();
    auto* item = inventory.GetWeaponItem(selectedWeapon_);
    // Nothing to do if there is no such weapon or it is already equipped.
    if (!item || item == inventory.groups.front().equippedItem()) return;
    // Comes before Equip, while weapon() still gives the one that is being put away.
    if (GameWeapon* held = weapon(); held && !held->isReloading() && held->selectedProjectile().clipAmmo() == 0) {
        held->RequestReload(); // the empty weapon will be loaded when it is taken up again
    }
    inventory.Equip(item);
}

} // namespace Olvex::Game
