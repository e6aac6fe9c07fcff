/*
 * Fits the general weapon to this game. Apply fills the first projectile slot from the weapon's
 * data, FrameStep deals with spent slots and lost weapons, and the overrides at the end shape each
 * shot. Apply also stores isPlayerWeapon_, without which scopeInput yields nothing, and scopeInput
 * decides whether a shot leaves from below the camera or from the weapon.
 */
#include "game/battle/actors/weapons/GameWeapon.h"

#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/Renderer.h"
#include "framework/gameplay/bullets/Bullet.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/LayerValidator.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WeaponAnimatorManager.h"
#include "game/database/equipment/WeaponClass.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework;
using namespace Framework::Weapons;

namespace {

constexpr int ScopeZoomLevel = 2;
constexpr float BelowEye = 0.2f; // metres; a shot from the eye itself could not be seen as a line
constexpr float LostBelow = -1000;

} // namespace

// Gives null if the hit has no shooter, the shooter has no GameWeapon or that weapon has no
// entity, so callers must check.
WeaponEntity* GameWeapon::EntityOf(const HitEventArgs& hit) {
    const GameWeapon* weapon = hit.shooter ? hit.shooter->Find<GameWeapon>() : nullptr;
    return weapon ? weapon->entity.get() : nullptr;
}

void GameWeapon::GetReferences() {
    Weapon::GetReferences();
    animatorManager_ = object().FindBelow<WeaponAnimatorManager>();
    EnableLaser(false);
    if (curve) curve->setActive(false);
}

void GameWeapon::Apply(const WeaponEntity::WeaponInfo& info, bool isPlayerWeapon) {
    isPlayerWeapon_ = isPlayerWeapon;
    info_ = info;

    WeaponProjectile& slot = projectiles.at(0);
    slot.defaultAmmo = info.ammo;
    // The ammo in the data includes the first magazine: of 120 rounds with a magazine of 30, 90 go
    // into reserve and 30 into the clip.
    slot.setAmmo(info.ammo - info.magazine);
    slot.clipSize = info.magazine;
    slot.setClipAmmo(info.magazine);
    slot.instantHitDamage = info.damage;
    slot.fireInterval = WeaponEntity::FireInterval(info.rateOfFire);
    slot.reloadTime = slot.completeReloadTime = info.reloadTime;
    slot.spread = {info.spread, info.spread};
    slot.accuracy = info.accuracy;
    // An explosive projectile has a second damage value, which must match the one for direct hits.
    if (slot.explosionParams) {
        slot.explosionParams->damage = info.damage;
        LayerValidator::Validate(*slot.explosionParams, isPlayerWeapon);
    }
    if (!isPlayerWeapon) return;
    // The boot camp's first battles can't be lost or left: without a weapon that never runs out they might never end.
    const BootcampState camp = SaveGame::profile().bootcamp();
    // Camp1 makes the clip of any player weapon endless, Camp2 only a handgun's. A weapon without
    // an entity doesn't count as a handgun.
    const bool isHandgun = entity && entity->weaponClass().type == WeaponClassType::Handgun;
    if (camp == BootcampState::Camp1 || (camp == BootcampState::Camp2 && isHandgun)) slot.infinitClip = true;
}

void GameWeapon::FrameStep() {
    const bool isExtraSlotSpent = selectedProjectileIndex() != 0 && selectedProjectile().totalAmmo() == 0;
    // A handgun goes back to its first slot once the extra one is empty. Weapons of other classes
    // stay on the spent slot.
    if (isExtraSlotSpent && entity && entity->weaponClass().type == WeaponClassType::Handgun) ChangeProjectile(0);
    // A weapon with a parent is left alone at any height.
    if (!object().parent() && place().position().y < LostBelow) DestroySelf();
}

// ---- What is seen of it ----

void GameWeapon::SetVisible(bool visible) {
    // The renderers are gathered at the first call and then reused. As long as none are found,
    // each call searches again.
    if (renderers_.empty()) {
        const std::vector<Renderer*> found = object().FindAllBelow<Renderer>(true);
        renderers_.assign(found.begin(), found.end());
    }
    for (const Ref<Renderer>& renderer : renderers_) {
        if (renderer) renderer->setEnabled(visible);
    }
}

void GameWeapon::EnableLaser(bool enable) {
    if (laserSight) laserSight->setActive(enable);
}

// ---- Shots ----

const WalkerInput* GameWeapon::scopeInput() const {
    // A result other than null means that the shot goes through the scope. It also promises a main
    // camera, which spawnPosition and spawnDirection then use without a check.
    if (!isPlayerWeapon_ || !scope || !Camera::Main()) return nullptr;
    if (source == HitSource::PlayerFriend) return nullptr; // the friend in a mission has a camera of his own
    const Actor* player = ActorManager::mainPlayer();
    const WalkerInput* input = player ? player->Find<WalkerInput>() : nullptr;
    // Zoom level 1 still fires from the weapon, 2 and above from the camera.
    return input && input->zoomLevel() >= ScopeZoomLevel ? input : nullptr;
}

Vector3 GameWeapon::spawnPosition() const {
    return scopeInput() ? Camera::Main()->place().position() + Vector3::Down * BelowEye : Weapon::spawnPosition();
}

Vector3 GameWeapon::spawnDirection() const {
    const WalkerInput* input = scopeInput();
    // Measured from the camera and not from the lowered spawn point, so the shot runs parallel to
    // the line of sight, 0.2 metres below it.
    return input ? (input->target() - Camera::Main()->place().position()).normalized() : Weapon::spawnDirection();
}

void GameWeapon::PrepareBullet(Bullet* bullet) {
    Weapon::PrepareBullet(bullet);
    // The side is judged by source here, whereas Apply goes by the flag it is given.
    if (bullet) LayerValidator::Validate(bullet->object(), IsOfPlayerSide(source));
}

} // namespace Olvex::Game
