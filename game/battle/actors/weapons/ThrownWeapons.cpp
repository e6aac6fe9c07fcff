#include "game/battle/actors/weapons/ThrownWeapons.h"

#include "engine/objects/Object.h"
#include "framework/core/app/Global.h"
#include "framework/gameplay/bullets/Bullet.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework;
using namespace Framework::Weapons;

namespace {

constexpr float ChargeFuse = 0.1f;
constexpr float DroppedFuse = 1;

// A grenade with a fuse below InstantFuse gets InvaderFuse if an invader throws it, so that there is time to run.
constexpr float InstantFuse = 0.2f;
constexpr MinMax InvaderFuse{1, 2};

} // namespace

// ---- All that is thrown ----

void DroppableWeapon::Enabled() {
    GameWeapon::Enabled();
    SetVisible(true);
}

void DroppableWeapon::OnShoot() {
    GameWeapon::OnShoot();
    SetVisible(false);
}

void DroppableWeapon::OnReloadCompleted() {
    GameWeapon::OnReloadCompleted();
    SetVisible(true);
}

void DroppableWeapon::GoOffInPlace() {
    if (Global::appIsClosing()) return;
    target = place().position();
    throwCurveProjectiles = false;
    OnShoot();
}

// ---- Charges ----

void ExplosionWeapon::Enabled() {
    DroppableWeapon::Enabled();
    throwCurveProjectiles = false;
}

void ExplosionWeapon::PrepareBullet(Bullet* bullet) {
    DroppableWeapon::PrepareBullet(bullet);
    if (bullet) bullet->lifeTime = ChargeFuse;
}

// ---- Grenades ----

void GrenadeWeapon::Apply(const WeaponEntity::WeaponInfo& info, bool isPlayerWeapon) {
    DroppableWeapon::Apply(info, isPlayerWeapon);
    fuseFactor = 1 - Math::Clamp01(info.progress);
    const bool isInstant = fuseTime.min < InstantFuse && fuseTime.max < InstantFuse;
    if (isInstant && !isPlayerWeapon && BattleManager::isInvasion()) fuseTime = InvaderFuse;
}

void GrenadeWeapon::Dropped() {
    if (shootOnDrop) GoOffInPlace();
}

// Starts every grenade with DroppedFuse, and sets its own fuse only afterwards. A grenade from the pool may still have
// a very short fuse from its last life, with which it would burst in the hand.
void GrenadeWeapon::PrepareBullet(Bullet* bullet) {
    if (!bullet) return;
    bullet->lifeTime = DroppedFuse;
    DroppableWeapon::PrepareBullet(bullet);
    if (throwCurveProjectiles) bullet->lifeTime = currentFuseTime();
}

void GrenadeWeaponItem::Equip() {
    WeaponItem::Equip();
    if (weapon()) weapon()->throwCurveProjectiles = true;
}

void GrenadeWeaponItem::Drop() {
    if (weapon()) {
        object().setActive(true); // comes first: activated later, a grenade that has gone off would show again
        weapon()->throwCurveProjectiles = false;
        object().Need<DroppableWeapon>().Dropped();
    }
    WeaponItem::Drop();
}

} // namespace Olvex::Game
