#include "game/battle/actors/inputs/WalkerInput.h"

#include "engine/objects/Object.h"
#include "framework/core/EventManager.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;
using Zub::MPServer::WalkerInputMSG;

namespace {

constexpr float LongestFire = 10; // seconds that are counted
constexpr float FullLift = 20;    // metres, at an offset factor of 1
constexpr float LiftSmoothing = 3;

} // namespace

bool WalkerInput::isDead() const { return health_ && health_->isDead(); }

// ---- Moving ----

Cover* WalkerInput::changeCover() const { return changeCover_.value.get(); }

void WalkerInput::setChangeCover(Cover* cover) {
    if (!isDead()) Change(changeCover_, cover);
}

void WalkerInput::setRunMode(bool run) { Change(runMode_, run && !isDead()); }

void WalkerInput::setIsPaused(bool paused) {
    if (Change(isPaused_, paused)) pause(paused);
}

void WalkerInput::setForcePosture(Posture posture) { Change(forcePosture_, posture); }

// ---- Aiming ----

void WalkerInput::setIsAim(bool aim) {
    if (isDead()) return;
    const GameWeapon* weapon = needsAmmoToAim_ ? inventory_->equippedWeapon() : nullptr;
    Change(isAim_, aim && (!weapon || weapon->hasAmmo()));
    if (!isAim()) zoomLevel_ = 0;
}

void WalkerInput::setTarget(const Vector3& point) {
    if (!isDead()) Change(target_, point);
}

void WalkerInput::setAimDirection(const Vector3& direction) {
    if (!isDead()) Change(aimDirection_, direction);
}

void WalkerInput::setAimH(float degrees) {
    if (!isDead()) Change(aimH_, degrees);
}

void WalkerInput::setAimV(float degrees) {
    if (!isDead()) Change(aimV_, degrees);
}

void WalkerInput::setZoomLevel(int level) {
    if (!isDead()) zoomLevel_ = level;
}

// ---- The weapon ----

void WalkerInput::setIsFiring(bool firing) {
    if (!Change(isFiring_, firing && !isDead())) return;
    if (isFiring()) {
        firingWatch_.Begin(LongestFire);
    } else {
        firingWatch_.End();
    }
}

float WalkerInput::fireElapsedTime() const { return firingWatch_.isOver() ? 0 : firingWatch_.elapsedTime(); }

void WalkerInput::setReload(bool reload) {
    if (isDead()) return;
    Change(reload_, reload);
    if (reload) zoomLevel_ = 0;
}

void WalkerInput::setWeaponLaser(bool on) {
    if (Change(weaponLaser_, on && !isDead())) wpLaser(weaponLaser());
}

void WalkerInput::setSelectedWeapon(WeaponClassType type) {
    if (Change(selectedWeapon_, type)) weaponChanged(type);
}

void WalkerInput::ResetParams() {
    Change(reload_, false);
    for (PropertyChange<bool>* flag : {&isAim_, &isFiring_, &runMode_, &weaponLaser_, &isPaused_}) Change(*flag, false);
    Change(changeCover_, nullptr);
    Change(aimDirection_, Vector3::Zero);
    Change(target_, Vector3::Zero);
    Change(aimH_, 0);
    Change(aimV_, 0);
    Change(selectedWeapon_, WeaponClassType::Primary);
    Change(forcePosture_, Posture::Unknown);
    zoomLevel_ = 0;
    firingWatch_.End();
}

// ---- Messages ----

void WalkerInput::Apply(const Message& message) {
    const auto* orders = std::get_if<WalkerInputMSG>(&message);
    if (!orders) return;
    if (orders->reload.isChanged) setReload(orders->reload);
    if (orders->isFiring.isChanged) setIsFiring(orders->isFiring);
    if (orders->runMode.isChanged) setRunMode(orders->runMode);
    if (orders->isAim.isChanged) setIsAim(orders->isAim);
    if (orders->coverId.isChanged) setChangeCover(CoverHost::GetCover(orders->coverId));
    if (orders->aimDirection.isChanged) setAimDirection(orders->aimDirection);
    if (orders->target.isChanged) setTarget(orders->target);
    if (orders->aimH.isChanged) setAimH(orders->aimH);
    if (orders->aimV.isChanged) setAimV(orders->aimV);
    if (orders->weaponLaser.isChanged) setWeaponLaser(orders->weaponLaser);
    const auto weapon = WeaponClassType(orders->selectedWeapon.value());
    if (orders->selectedWeapon.isChanged && weapon <= WeaponClassType::Handgun) setSelectedWeapon(weapon);
    if (orders->isPaused.isChanged) setIsPaused(orders->isPaused);
    const auto posture = Posture(orders->forcePosture.value());
    if (orders->forcePosture.isChanged && posture <= Posture::Prone) setForcePosture(posture);
}

ActorInput::Message WalkerInput::Write(Writer write) {
    WalkerInputMSG orders;
    write(reload_, orders.reload);
    write(isAim_, orders.isAim);
    write(isFiring_, orders.isFiring);
    write(runMode_, orders.runMode);
    write(changeCover_, orders.coverId);
    write(aimDirection_, orders.aimDirection);
    write(target_, orders.target);
    write(aimH_, orders.aimH);
    write(aimV_, orders.aimV);
    write(weaponLaser_, orders.weaponLaser);
    write(isPaused_, orders.isPaused);
    write(selectedWeapon_, orders.selectedWeapon);
    write(forcePosture_, orders.forcePosture);
    return orders;
}

// ---- Steps ----

void WalkerInput::Created() {
    health_ = Find<Health>();
    inventory_ = Find<WalkerInventory>();
    needsAmmoToAim_ = Find<PlayerInventory>() != nullptr;
    if (EventManager* events = Find<EventManager>()) events->die.Add(this, &WalkerInput::OnDie);
}

void WalkerInput::FrameStep() {
    if (!aimTarget) return;
    lift_.target = 0;
    GameWeapon* weapon = inventory_ ? inventory_->equippedWeapon() : nullptr;
    if (weapon && weapon->aimOffsetFactor > 0) {
        using enum Weapons::Weapon::BulletDirectType;
        lift_.target = LiftFor(*weapon);
        weapon->directBullets = lift_.target > 0 ? DirectToTargetXZ : DirectToTarget;
        weapon->target = target();
    }
    aimTarget->place().setPosition(target() + Vector3::Up * lift_.Update(LiftSmoothing));
}

// Only a target on about the same level is lobbed at: from the muzzle's height to 1.5 m below.
float WalkerInput::LiftFor(const GameWeapon& weapon) const {
    const Vector3 muzzle = weapon.spawnPosition();
    const float offLevel = std::max({muzzle.y - 1.5f - target().y, target().y - muzzle.y, 0.0f});
    const float byHeight = std::max(1 - 2 * offLevel, 0.0f);
    const float byDistance = weapon.aimOffsetRange.InverseLerp(MathHelper::HorizontalDistance(target(), muzzle));
    return weapon.aimOffsetFactor * byHeight * byDistance * FullLift;
}

} // namespace Olvex::Game
