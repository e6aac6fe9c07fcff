/*
 * Runs a weapon as a small state machine that advances in physics steps. Calls from the holder
 * mostly leave requests or flags, and InternalUpdate acts on at most one of them, only in the
 * Ready state. Each action that takes time goes through BeginBusy, and EndBusy applies its result
 * when the watch is over. Shots take ammunition from the selected slot's clip, and reloads refill
 * the clip from the spare. Flames follow isFiring_ and the selected slot, so a change to either
 * must be followed by UpdateFlame.
 */
#include "framework/gameplay/weapons/Weapon.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "framework/core/app/Global.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/gameplay/weapons/WeaponDamageTrigger.h"
#include "framework/gameplay/weapons/WeaponFlame.h"
#include "framework/gameplay/weapons/sounds/WeaponSoundBase.h"

namespace Olvex::Framework::Weapons {

namespace {

// Splits defaultAmmo between spare and clip: 30 rounds with a clipSize of 10 give 20 spare and 10
// in the clip. The clip's share is worked out from the spare as read back, not as requested. A
// slot that already has spare ammunition keeps its amounts.
void FillAtFirst(WeaponProjectile& slot) {
    slot.maxAmmo = std::max(slot.maxAmmo, 0);
    slot.defaultAmmo = std::min(slot.defaultAmmo, slot.maxAmmo);
    if (slot.ammo() > 0) return;
    slot.setAmmo(slot.defaultAmmo - slot.clipSize);
    slot.setClipAmmo(slot.defaultAmmo - slot.ammo());
}

void PutOut(const WeaponProjectile& slot) {
    if (slot.flameParticle) slot.flameParticle->StopFire();
    if (slot.flameTrigger) slot.flameTrigger->setEnabled(false);
}

} // namespace

void Weapon::Created() {
    DynamicBehaviour::Created();
    if (projectiles.empty()) Engine::Log::Error("A weapon must have at least one projectile.", this);
    for (WeaponProjectile& slot : projectiles) {
        FillAtFirst(slot);
        if (!slot.explosionParams) slot.explosionParams = Find<Dynamics::ExplosionParams>();
    }
}

void Weapon::GetReferences() {
    DynamicBehaviour::GetReferences();
    collider_ = Find<Engine::Collider>();
    sound_ = Find<WeaponSoundBase>();
}

void Weapon::Enabled() {
    DynamicBehaviour::Enabled();
    for (const WeaponProjectile& slot : projectiles) PutOut(slot);
    // isFiring_ isn't reset here, so UpdateFlame lights the flame again if the weapon was firing
    // when it was disabled.
    burningSlot_.reset();
    UpdateFlame();
}

// ---- One physics step ----

void Weapon::PhysicsStep() {
    // Without a slot, selectedProjectile() would throw.
    if (!Global::isGamePaused && !projectiles.empty()) InternalUpdate();
}

void Weapon::InternalUpdate() {
    // Comes before the check of the state, so that a request can start in the same step in which
    // the last action ends.
    if (busyWatch_.isEnabledAndOver()) EndBusy();
    if (state_ != WeaponState::Ready) return;

    // A reload request without spare ammunition stays pending, but doesn't hold up the branches
    // below.
    if (requestReload_ && hasSpare()) {
        BeginReload();
    } else if (requestBusy_ > 0) {
        BeginBusy(WeaponState::Busy, std::exchange(requestBusy_, 0.0f));
    } else if (requestedIndex_ != selectedIndex_) {
        BeginBusy(WeaponState::ChangeProjectile, selectedProjectile().equipTime);
    } else if (isFiring_) {
        FireStep();
    } else if (selectedProjectile().clipAmmo() == 0 && !requestReload_) {
        ReloadEmptyClip();
    }
}

void Weapon::SetBusy(float seconds) { requestBusy_ = std::max(seconds, 0.0f); }

void Weapon::BeginBusy(WeaponState state, float seconds) {
    state_ = state;
    busyWatch_.Begin(seconds, ignoreTimeScale);
}

void Weapon::EndBusy() {
    busyWatch_.End();
    if (state_ == WeaponState::ChangeProjectile) {
        // Handlers still see the old selection. UpdateFlame has to come after the assignment,
        // because it compares the burning slot with the selected one.
        OnProjectileChanged(selectedIndex_, requestedIndex_);
        selectedIndex_ = requestedIndex_;
        UpdateFlame();
    } else if (state_ == WeaponState::Reloading) {
        OnReloadCompleted();
    }
    // Set last, so a StartFire called by a handler of the events above has no effect.
    state_ = WeaponState::Ready;
}

void Weapon::FireStep() {
    if (selectedProjectile().clipAmmo() == 0) {
        // If a reload is requested, firing stops without OnEmpty. If autoReload finds no spare,
        // firing goes on and OnEmpty is called in each step. Without autoReload, firing stops and
        // OnEmpty is called once.
        const bool reloads = autoReload && RequestReload();
        if (reloads || !autoReload) StopFire();
        if (!reloads) OnEmpty();
        return;
    }
    // The state stays Ready, so the shot is tried again in the next step.
    if (isShootDelayed()) return;

    OnShoot();
    const WeaponProjectile& slot = selectedProjectile(); // only here: handlers of `shoot` may have added slots
    if (slot.clipAmmo() > 0) {
        BeginBusy(WeaponState::Refill, slot.fireInterval);
    } else {
        ReloadEmptyClip();
    }
    ++shootCount_;
    // Below 1, automatic sets no limit. With 3, the third shot ends the burst: StopFire then finds
    // no shots left and raises fireStoped, whereas SetFiring alone ends the fire without that
    // event.
    if (slot.automatic < 1 || shootCount_ < slot.automatic) return;
    if (autoStopFire) StopFire();
    SetFiring(false);
}

void Weapon::OnShoot() {
    WeaponProjectile& slot = selectedProjectile();
    const int consumed = ConsumeAmmo();
    if (!slot.infinitAmmo) slot.setClipAmmo(slot.clipAmmo() - consumed);
    ShootBulletsInstantly(consumed);
    shoot(*this, {selectedIndex_, consumed});
}

// ---- The trigger ----

bool Weapon::canFire() const {
    const WeaponProjectile& slot = selectedProjectile();
    return state_ == WeaponState::Ready && (slot.clipAmmo() > 0 || slot.isInfinite());
}

void Weapon::StartFire() {
    if (state_ != WeaponState::Ready || isFiring_) return;
    // A slot with a burst limit needs a StopFire between two starts, so holding the trigger
    // doesn't repeat the burst.
    if (selectedProjectile().automatic >= 1 && !stopFireCommand_) return;
    shootCount_ = 0;
    stopFireCommand_ = false;
    SetFiring(true);
    OnFireStarted();
}

void Weapon::StopFire() {
    stopFireCommand_ = true;
    if (!isFiring_) return;
    const WeaponProjectile& slot = selectedProjectile();
    // With automatic at 3 and one shot fired, the release is only noted and FireStep goes on. With
    // automatic at 0 this is false, and the fire stops at once.
    const bool inBurst = shootCount_ < slot.automatic && slot.clipAmmo() > 0;
    if (!inBurst) ForceStopFire();
}

void Weapon::ForceStopFire() {
    if (!isFiring_) return;
    SetFiring(false);
    OnFireStoped();
}

void Weapon::SetFiring(bool firing) {
    isFiring_ = firing;
    UpdateFlame();
}

// Switches flames so that only the selected slot's flame is on, and only while the weapon fires.
void Weapon::UpdateFlame() {
    const bool burns = isFiring_ && selectedProjectile().type == ProjectileType::Flame;
    // Putting out comes first and clears burningSlot_, so a change from one flame slot to another
    // goes on to light the new one below. Calls that change nothing have no effect.
    if (burningSlot_ && (!burns || *burningSlot_ != selectedIndex_)) {
        PutOut(projectiles.at(static_cast<size_t>(*std::exchange(burningSlot_, std::nullopt))));
    }
    if (burns && !burningSlot_) {
        burningSlot_ = selectedIndex_;
        Ignite(selectedProjectile());
    }
}

void Weapon::Ignite(const WeaponProjectile& slot) {
    if (slot.flameParticle) slot.flameParticle->StartFire();
    if (!slot.flameTrigger) return;
    WeaponDamageTrigger& trigger = *slot.flameTrigger;
    trigger.object().setTag(object().tag());
    trigger.spawnPoint = slot.spawnPoint;
    trigger.mask = slot.layerMask;
    trigger.hitType = slot.hitType;
    trigger.hitSource = source;
    trigger.userData = userData;
    trigger.damage = slot.instantHitDamage;
    trigger.interval = slot.fireInterval;
    // Enabled last, so that the volume doesn't start with the values of an earlier use.
    trigger.setEnabled(true);
}

// ---- Slots and ammunition ----

void Weapon::ChangeProjectile(int index) {
    if (index >= 0 && index < std::ssize(projectiles) && index != selectedIndex_) requestedIndex_ = index;
}

void Weapon::ChangeProjectile(std::string_view name) {
    const auto found = std::ranges::find(projectiles, name, &WeaponProjectile::name);
    // An unknown name gives the index just past the last slot, which the other overload ignores.
    ChangeProjectile(static_cast<int>(found - projectiles.begin()));
}

bool Weapon::hasAmmo() const { return selectedProjectile().totalAmmo() > 0; }

bool Weapon::hasSpare() const { return selectedProjectile().ammo() > 0 || selectedProjectile().isInfinite(); }

int Weapon::AddAmmo(int projectileIndex, int amount) {
    WeaponProjectile& slot = projectiles.at(static_cast<size_t>(projectileIndex));
    // With a maxAmmo of 100 and a total of 90, an amount of 30 adds only 10.
    const int room = slot.maxAmmo - slot.totalAmmo();
    if (room <= 0) return 0;
    const int before = slot.ammo();
    slot.setAmmo(before + std::min(amount, room));
    return slot.ammo() - before;
}

bool Weapon::RequestReload() {
    const WeaponProjectile& slot = selectedProjectile();
    if (slot.clipAmmo() < slot.clipSize && hasSpare()) requestReload_ = true;
    // Also true if an earlier request is still waiting. The reload itself begins in
    // InternalUpdate.
    return requestReload_;
}

void Weapon::ReloadEmptyClip() {
    if (!autoReload) return;
    RequestReload();
    shootCount_ = 0;
}

void Weapon::BeginReload() {
    const WeaponProjectile& slot = selectedProjectile();
    const bool isComplete = slot.clipAmmo() == 0;
    requestReload_ = false;
    BeginBusy(WeaponState::Reloading, isComplete ? slot.completeReloadTime : slot.reloadTime);
    OnReload(isComplete);
}

// Skips the checks of RequestReload and the waiting time, but still raises both reload events.
void Weapon::ReloadAtOnce() {
    BeginReload();
    EndBusy();
}

void Weapon::OnReloadCompleted() {
    WeaponProjectile& slot = selectedProjectile();
    int gap = slot.clipSize - slot.clipAmmo();
    if (!slot.infinitClip) {
        // With a clipSize of 30, 12 rounds in the clip and 10 spare, the gap of 18 shrinks to 10,
        // which leaves 22 in the clip and no spare.
        gap = std::min(gap, slot.ammo());
        slot.setAmmo(slot.ammo() - gap);
    }
    slot.setClipAmmo(slot.clipAmmo() + gap);
    reloadCompleted(*this);
}

void Weapon::CancelReload() {
    requestReload_ = false;
    if (state_ != WeaponState::Reloading) return;
    // Ends the watch directly, since EndBusy would complete the reload. No rounds are lost, as
    // they move only on completion.
    busyWatch_.End();
    state_ = WeaponState::Ready;
    OnReloadCancel();
}

} // namespace Olvex::Framework::Weapons
