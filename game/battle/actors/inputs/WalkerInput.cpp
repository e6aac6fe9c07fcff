/*
 * Guards the orders of a walking figure. The setters filter what is asked for, mostly by whether
 * the figure is alive, and store it through Change, which marks it for sending. Created finds the
 * health and inventory that they consult. Each frame the aim target is moved to the ordered
 * target, raised by a smoothed lift if the weapon lobs its shots.
 */
#include "game/battle/actors/inputs/WalkerInput.h"

#include "engine/objects/Object.h"
#include "framework/core/EventManager.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/inputs/OrderTable.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;
using Zub::MPServer::WalkerInputMSG;

namespace {

constexpr float LongestFire = 10; // seconds; after that fireElapsedTime() returns 0
constexpr float FullLift = 20;    // metres above a distant target, for a weapon whose aimOffsetFactor is 1
constexpr float LiftSmoothing = 3;

} // namespace

// Without a Health the figure counts as alive.
bool WalkerInput::isDead() const { return health_ && health_->isDead(); }

// ---- Moving ----

Cover* WalkerInput::changeCover() const { return changeCover_.value.get(); }

void WalkerInput::setChangeCover(Cover* cover) {
    if (!isDead()) Change(changeCover_, cover);
}

// For a dead figure the call is not ignored but stores false, so it can still end a run.
void WalkerInput::setRunMode(bool run) { Change(runMode_, run && !isDead()); }

void WalkerInput::setIsPaused(bool paused) {
    if (Change(isPaused_, paused)) pause(paused);
}

// The other device may send numbers that are no posture, and no class of weapons.
void WalkerInput::setForcePosture(Posture posture) {
    if (posture <= Posture::Prone) Change(forcePosture_, posture);
}

// ---- Aiming ----

void WalkerInput::setIsAim(bool aim) {
    if (isDead()) return;
    // Only a figure with a PlayerInventory is checked for ammunition: aiming with an empty weapon
    // is then stored as false. With no weapon in hand the request stands.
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
    // The zoom has no line in the order table, so it stays on this device.
    if (!isDead()) zoomLevel_ = level;
}

// ---- The weapon ----

void WalkerInput::setIsFiring(bool firing) {
    // Repeating the same value returns here, so continuous fire counts as one burst and doesn't
    // restart the watch.
    if (!Change(isFiring_, firing && !isDead())) return;
    if (isFiring()) {
        ++bursts_;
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
    // Listeners get the stored value: for a dead figure the laser is reported as off even if `on`
    // was true.
    if (Change(weaponLaser_, on && !isDead())) wpLaser(weaponLaser());
}

void WalkerInput::setSelectedWeapon(WeaponClassType type) {
    if (type <= WeaponClassType::Handgun && Change(selectedWeapon_, type)) weaponChanged(type);
}

void WalkerInput::ResetParams() {
    // The table resets values through Change and not through the setters, so the zoom and the
    // watch, which setIsAim and setIsFiring would see to, are reset here by hand.
    ActorInput::ResetParams();
    zoomLevel_ = 0;
    firingWatch_.End();
}

const OrderTable& WalkerInput::orderTable() const {
    static const OrderTableOf<WalkerInputMSG> table({
        {&WalkerInput::reload_, &WalkerInputMSG::reload, &WalkerInput::setReload},
        {&WalkerInput::isFiring_, &WalkerInputMSG::isFiring, &WalkerInput::setIsFiring},
        {&WalkerInput::runMode_, &WalkerInputMSG::runMode, &WalkerInput::setRunMode},
        {&WalkerInput::isAim_, &WalkerInputMSG::isAim, &WalkerInput::setIsAim},
        {&WalkerInput::changeCover_, &WalkerInputMSG::coverId, &WalkerInput::setChangeCover},
        {&WalkerInput::aimDirection_, &WalkerInputMSG::aimDirection, &WalkerInput::setAimDirection},
        {&WalkerInput::target_, &WalkerInputMSG::target, &WalkerInput::setTarget},
        {&WalkerInput::aimH_, &WalkerInputMSG::aimH, &WalkerInput::setAimH},
        {&WalkerInput::aimV_, &WalkerInputMSG::aimV, &WalkerInput::setAimV},
        {&WalkerInput::weaponLaser_, &WalkerInputMSG::weaponLaser, &WalkerInput::setWeaponLaser},
        {&WalkerInput::selectedWeapon_, &WalkerInputMSG::selectedWeapon, &WalkerInput::setSelectedWeapon},
        {&WalkerInput::isPaused_, &WalkerInputMSG::isPaused, &WalkerInput::setIsPaused},
        {&WalkerInput::forcePosture_, &WalkerInputMSG::forcePosture, &WalkerInput::setForcePosture},
    });
    return table;
}

// ---- Steps ----

void WalkerInput::Created() {
    health_ = Find<Health>();
    inventory_ = Find<WalkerInventory>();
    needsAmmoToAim_ = Find<PlayerInventory>() != nullptr;
    if (EventManager* events = Find<EventManager>()) events->die.Add(this, &WalkerInput::OnDie);
}

void WalkerInput::Enabled() {
    ActorInput::Enabled();
    bursts_ = 0;
}

void WalkerInput::FrameStep() {
    if (!aimTarget) return;
    // Starts from zero each frame, so that the lift sinks back smoothly after a change to a weapon
    // without an offset.
    lift_.target = 0;
    GameWeapon* weapon = inventory_ ? inventory_->equippedWeapon() : nullptr;
    if (weapon && weapon->aimOffsetFactor > 0) {
        using enum Weapons::Weapon::BulletDirectType;
        lift_.target = LiftFor(*weapon);
        weapon->directBullets = lift_.target > 0 ? DirectToTargetXZ : DirectToTarget;
        // The weapon gets the real target; only the aim target is raised.
        weapon->target = target();
    }
    aimTarget->place().setPosition(target() + Vector3::Up * lift_.Update(LiftSmoothing));
}

// Only a target on about the same level is lobbed at: from the muzzle's height to 1.5 m below.
float WalkerInput::LiftFor(const GameWeapon& weapon) const {
    const Vector3 muzzle = weapon.spawnPosition();
    // Zero within the band, else the metres outside it. With the muzzle at 1.5 m, a target at 1.75
    // m is 0.25 off.
    const float offLevel = std::max({muzzle.y - 1.5f - target().y, target().y - muzzle.y, 0.0f});
    // Being 0.25 m off halves the lift, and from 0.5 m on there is none.
    const float byHeight = std::max(1 - 2 * offLevel, 0.0f);
    const float byDistance = weapon.aimOffsetRange.InverseLerp(MathHelper::HorizontalDistance(target(), muzzle));
    // With a factor of 1, a height share of 0.5 and a target halfway through aimOffsetRange, this
    // gives 1 * 0.5 * 0.5 * 20 = 5 m.
    return weapon.aimOffsetFactor * byHeight * byDistance * FullLift;
}

} // namespace Olvex::Game
