/*
 * Turns a walker's aiming, firing and reloading into changes to its input's orders, its animator's
 * values and the equipped weapon. FindParts has to come first, since these operations use the
 * parts it stores. The weapon is looked up through the inventory at each call, so a swap takes
 * effect at the next one. Firing and reloading can each take two steps, so that the weapon waits
 * for the body's animation: StartFire then FireEvent, Reload then BeginReload.
 */
#include "game/battle/actors/walking/WalkerCombat.h"

#include "engine/objects/Object.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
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

    // An override of 0.05 or less counts as unset. Then a shot every 0.25 seconds gives 0.125 /
    // 0.25 = 0.5, and one every 0.1 seconds gives 1.25, which is held at 0.75. An interval of zero
    // takes the upper limit, which avoids dividing by it.
    if (weapon.overrideFireSpeed > LeastOverride) return weapon.overrideFireSpeed;
    const float interval = weapon.selectedProjectile().fireInterval;
    if (interval >= SlowInterval) return 1;
    return interval > 0 ? Speeds.Clamp(ClipInterval / interval) : Speeds.max;
}

WeaponAnimatorManager* AnimatorOf(const GameWeapon* weapon) { return weapon ? weapon->animatorManager() : nullptr; }

} // namespace

void WalkerCombat::FindParts(const Engine::Component& walker) {
    figure_ = &walker.object();
    input_ = walker.Find<WalkerInput>();
    inventory_ = walker.Find<WalkerInventory>();
    animatorManager_ = walker.Find<WalkerAnimatorManager>();
}

GameWeapon* WalkerCombat::weapon() const { return inventory_ ? inventory_->equippedWeapon() : nullptr; }

bool WalkerCombat::HasClipAmmo(int count) const {
    const GameWeapon* weapon = this->weapon();
    return !weapon || weapon->selectedProjectile().clipAmmo() >= count;
}

// The weapon is tested here too, because clipSize is read from it before HasClipAmmo makes its own
// test.
bool WalkerCombat::isClipFull() const { return !weapon() || HasClipAmmo(weapon()->selectedProjectile().clipSize); }

// ---- Aiming ----

void WalkerCombat::AimInput() {
    if (!weapon() || weapon()->state() != Framework::Weapons::WeaponState::Ready) return;
    input_->setIsAim(true);
    input_->setWeaponLaser(true);
}

void WalkerCombat::AimDown() {
    animatorManager_->isFiring->setValue(false);
    animatorManager_->aim->setValue(false);
    input_->setIsAim(false);
    input_->setWeaponLaser(false);
}

void WalkerCombat::AimUp() {
    animatorManager_->aim->setValue(true);
    animatorManager_->visible->setValue(!IsHiddenByScope());
    EnableCurve(true);
}

bool WalkerCombat::IsHiddenByScope() const {
    const WeaponEntity* entity = weapon()->entity.get();
    if (!entity || entity->type != WeaponType::SniperRifle) return false;
    const auto* actor = figure_->Find<Actor>();
    const bool isPlayer = IsTaggedPlayer(*figure_) && actor && actor->actorType() == ActorType::Player;
    return isPlayer && BattleManager::gameMode != GameMode::FriendBattle;
}

void WalkerCombat::EnableLaser(bool enable) {
    GameWeapon* weapon = this->weapon();
    if (!weapon) return;
    const PlayerController* player = GameActorManager::player();
    // The player's own figure gets no laser on a weapon with a scope, even when enable is true.
    // Switching off goes through for every weapon.
    const bool usesScope = weapon->scope && player && &player->object() == figure_.get();
    weapon->EnableLaser(enable && !usesScope);
}

void WalkerCombat::EnableCurve(bool enable) {
    const GameWeapon* weapon = this->weapon();
    if (weapon && weapon->curve && IsTaggedPlayer(*figure_)) weapon->curve->setActive(enable);
}

// ---- Firing ----

void WalkerCombat::StartFire() {
    GameWeapon* weapon = this->weapon();
    if (isFiring_ || !weapon || weapon->isFiring()) return;
    // With fireByAnimation the weapon stays idle here and starts in FireEvent, while isFiring_
    // already stops a second call from getting through.
    if (!weapon->fireByAnimation) weapon->StartFire();
    isFiring_ = true;
    SetFireSpeed();
}

void WalkerCombat::FireEvent() {
    GameWeapon* weapon = this->weapon();
    if (!weapon || weapon->isFiring()) return;
    weapon->StartFire();
    if (weapon->animationType == PlayerAnimationType::Grenade) {
        if (auto* voice = figure_->Find<HumanSoundManager>()) voice->Play(HumanSoundType::ThrowGrenade);
    }
    SetFireSpeed();
}

void WalkerCombat::SetFireSpeed() { animatorManager_->fireSpeed->setValue(weapon() ? FireSpeedOf(*weapon()) : 1); }

void WalkerCombat::StopFire() {
    if (!isFiring_ || !weapon()) return;
    weapon()->StopFire();
    isFiring_ = false;
    // With an empty clip the order to aim is withdrawn as well. The animator's aim value is left
    // for AimDown to lower.
    if (!HasClipAmmo(1)) input_->setIsAim(false);
}

// ---- Reloading ----

void WalkerCombat::Reload() {
    animatorManager_->isFiring->setValue(false);
    animatorManager_->cancelReload->setValue(false);
    // The exchange clears the flag as it reads it, so just one reload is done at once. That path
    // must withdraw the order itself, whereas the animated one leaves it standing until
    // BeginReload or CancelReload.
    if (!std::exchange(ignoreNextReload_, false)) return animatorManager_->reload->Set();
    if (weapon()) weapon()->ReloadAtOnce();
    input_->setReload(false);
}

void WalkerCombat::BeginReload() {
    if (weapon()) weapon()->RequestReload();
    input_->setReload(false);
}

void WalkerCombat::BeginWpReloadAnim() {
    if (WeaponAnimatorManager* animator = AnimatorOf(weapon())) {
        animator->reload->Set();
        animator->cancelReload->setValue(false);
    }
}

// Undoes a reload on both the body's and the weapon's animator. Each cancelReload stays true until
// the next reload lowers it: Reload for the body, BeginWpReloadAnim for the weapon.
void WalkerCombat::CancelReload() {
    animatorManager_->reload->Reset();
    animatorManager_->cancelReload->setValue(true);
    input_->setReload(false);
    if (WeaponAnimatorManager* animator = AnimatorOf(weapon())) {
        animator->reload->Reset();
        animator->cancelReload->setValue(true);
    }
}

} // namespace Olvex::Game
