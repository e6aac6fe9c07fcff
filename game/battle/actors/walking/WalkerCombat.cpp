// What a walker does with its weapon.
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/walking/WeaponAnimatorManager.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/flow/BattleManager.h"
#include "game/presentation/sounds/HumanSoundManager.h"

namespace Olvex::Game {

namespace {

// The speed of the body's firing clip.
float FireSpeedOf(const GameWeapon& weapon) {
    constexpr float LeastOverride = 0.05f;
    constexpr float SlowInterval = 0.3f;
    constexpr float ClipInterval = 0.125f; // seconds between the shots in the clip
    constexpr Framework::MinMax Speeds{0.3f, 0.75f};

    if (weapon.overrideFireSpeed > LeastOverride) return weapon.overrideFireSpeed;
    const float interval = weapon.selectedProjectile().fireInterval;
    if (interval >= SlowInterval) return 1;
    return interval > 0 ? Speeds.Clamp(ClipInterval / interval) : Speeds.max;
}

WeaponAnimatorManager* AnimatorOf(const GameWeapon* weapon) { return weapon ? weapon->animatorManager() : nullptr; }

} // namespace

GameWeapon* WalkerLocomotion::weapon() const { return inventory_ ? inventory_->equippedWeapon() : nullptr; }

bool WalkerLocomotion::HasClipAmmo(int count) const {
    const GameWeapon* weapon = this->weapon();
    return !weapon || weapon->selectedProjectile().clipAmmo() >= count;
}

bool WalkerLocomotion::isClipFull() const { return !weapon() || HasClipAmmo(weapon()->selectedProjectile().clipSize); }

// ---- Aiming ----

void WalkerLocomotion::AimInput() {
    if (!weapon() || weapon()->state() != Framework::Weapons::WeaponState::Ready) return;
    input_->setIsAim(true);
    input_->setWeaponLaser(true);
}

void WalkerLocomotion::AimDown() {
    animatorManager_->isFiring->setValue(false);
    animatorManager_->aim->setValue(false);
    input_->setIsAim(false);
    input_->setWeaponLaser(false);
}

bool WalkerLocomotion::IsHiddenByScope() {
    const WeaponEntity* entity = weapon()->entity.get();
    if (!entity || entity->type != WeaponType::SniperRifle) return false;
    if (!actor_) actor_ = Find<Actor>(); // a commander gets his controller later
    const bool isPlayer = IsTaggedPlayer(object()) && actor_ && actor_->actorType() == ActorType::Player;
    return isPlayer && BattleManager::gameMode != GameMode::FriendBattle;
}

void WalkerLocomotion::EnableLaser(bool enable) {
    GameWeapon* weapon = this->weapon();
    if (!weapon) return;
    const PlayerController* player = GameActorManager::player();
    const bool usesScope = weapon->scope && player && &player->object() == &object();
    weapon->EnableLaser(enable && !usesScope);
}

void WalkerLocomotion::EnableCurve(bool enable) {
    const GameWeapon* weapon = this->weapon();
    if (weapon && weapon->curve && IsTaggedPlayer(object())) weapon->curve->setActive(enable);
}

// ---- Firing ----

bool WalkerLocomotion::FireInMove() const { return input_->isFiring(); }

GameWeapon* WalkerLocomotion::weaponToFire() const {
    const bool isInTheOpen = currentCover() && currentCover()->isVisible();
    if (!bodyState_.isAim && !isInTheOpen) return nullptr;
    GameWeapon* weapon = this->weapon();
    return weapon && !weapon->isFiring() ? weapon : nullptr;
}

void WalkerLocomotion::StartFire() {
    GameWeapon* weapon = isFiring_ ? nullptr : weaponToFire();
    if (!weapon) return;
    if (!weapon->fireByAnimation) weapon->StartFire();
    isFiring_ = true;
    SetFireSpeed();
}

void WalkerLocomotion::FireEvent() {
    GameWeapon* weapon = weaponToFire();
    if (!weapon) return;
    weapon->StartFire();
    if (weapon->animationType == PlayerAnimationType::Grenade) {
        if (auto* voice = Find<HumanSoundManager>()) voice->Play(HumanSoundType::ThrowGrenade);
    }
    SetFireSpeed();
}

void WalkerLocomotion::SetFireSpeed() { animatorManager_->fireSpeed->setValue(weapon() ? FireSpeedOf(*weapon()) : 1); }

void WalkerLocomotion::StopFire() {
    if (!isFiring_ || !weapon()) return;
    weapon()->StopFire();
    isFiring_ = false;
    if (!HasClipAmmo(1)) input_->setIsAim(false);
}

// ---- Reloading ----

void WalkerLocomotion::Reload() {
    animatorManager_->isFiring->setValue(false);
    animatorManager_->cancelReload->setValue(false);
    if (!std::exchange(ignoreNextReload_, false)) animatorManager_->reload->Set();
}

void WalkerLocomotion::BeginReload() {
    if (weapon()) weapon()->RequestReload();
    input_->setReload(false);
}

void WalkerLocomotion::BeginWpReloadAnim() {
    if (WeaponAnimatorManager* animator = AnimatorOf(weapon())) {
        animator->reload->Set();
        animator->cancelReload->setValue(false);
    }
}

void WalkerLocomotion::CancelReload() {
    animatorManager_->reload->Reset();
    animatorManager_->cancelReload->setValue(true);
    input_->setReload(false);
    if (WeaponAnimatorManager* animator = AnimatorOf(weapon())) {
        animator->reload->Reset();
        animator->cancelReload->setValue(true);
    }
}

} // namespace Olvex::Game
