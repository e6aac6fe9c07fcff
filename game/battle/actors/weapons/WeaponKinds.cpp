/*
 * Each kind overrides a step of GameWeapon's firing: whether a shot must wait, how many bullets
 * leave, how they spread, or what a bullet is told before it flies.
 */
#include "game/battle/actors/weapons/WeaponKinds.h"

#include "engine/base/Errors.h"
#include "engine/time/Random.h"
#include "framework/gameplay/weapons/sounds/WeaponLoopSound.h"
#include "game/battle/actors/weapons/bullets/Rockets.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework;
using namespace Framework::Weapons;

namespace {

constexpr float ShortestRise = 0.75f; // seconds; twice that at the first level

// Throws instead of returning none, so a weapon with the wrong bullet template fails at its first
// shot.
template <class Kind>
Kind& As(Bullet& bullet) {
    auto* ofKind = dynamic_cast<Kind*>(&bullet);
    if (!ofKind) throw InvalidCast("The weapon can't fire this kind of bullet");
    return *ofKind;
}

// A spread of 4 gives 2 to 4, so the result keeps clear of the middle.
float DrawOuterHalf(float spread) { return Random::Range(0.5f * spread, spread); }

} // namespace

// ---- Guns ----

void DelayedGameWeapon::GetReferences() {
    GameWeapon::GetReferences();
    sound_ = Find<WeaponLoopSound>();
}

// Without a loop sound there is no delay.
bool DelayedGameWeapon::isShootDelayed() const { return sound_ && sound_->isDelay(); }

void ShotgunGameWeapon::ShootStraightLineBullets(int count, Bullets& shot) {
    // Two rounds with 8 pellets make 16 bullets. The same factor stands in all three ways of
    // shooting.
    GameWeapon::ShootStraightLineBullets(count * bulletCount, shot);
}

void ShotgunGameWeapon::ShootRaycastBullets(int count, Bullets& shot) {
    GameWeapon::ShootRaycastBullets(count * bulletCount, shot);
}

void ShotgunGameWeapon::ShootCurveBullets(int count, Bullets& shot) {
    GameWeapon::ShootCurveBullets(count * bulletCount, shot);
}

// ---- Launchers ----

void TitanTriple::ShootCurveBullets(int count, Bullets& shot) { GameWeapon::ShootCurveBullets(3 * count, shot); }

Vector3 TitanTriple::GetCurveTargetSpread(const Vector2& spread, int bulletIndex) {
    // Bullet 0 keeps to the target; with a spread.x of 4, bullet 1 lands 2 to 4 to the right and
    // bullet 2 as far to the left.
    if (bulletIndex != 1 && bulletIndex != 2) return Vector3::Zero;
    return (bulletIndex == 1 ? Vector3::Right : Vector3::Left) * DrawOuterHalf(spread.x);
}

void RpgWeapon::PrepareBullet(Bullet* bullet) {
    GameWeapon::PrepareBullet(bullet);
    if (!bullet) return;
    const float factor = 1 + initialSpeedFactor;
    // Calculated from the weapon's own range, so a reused rocket doesn't grow faster with each
    // shot. A factor of 1.5 turns 0.1 to 0.7 into 0.15 to 1.05.
    As<AutoTargetBullet>(*bullet).rotationSpeed = {rotationSpeed.min * factor, rotationSpeed.max * factor};
}

Vector2 CerberusWeapon::GetSpread(const Vector2& spread) {
    const float pitch = -DrawOuterHalf(spread.x);
    const float yaw = DrawOuterHalf(spread.y);
    return {pitch, Random::value() < 0.5f ? -yaw : yaw};
}

void JavelinWeapon::Apply(const WeaponEntity::WeaponInfo& info, bool isPlayerWeapon) {
    GameWeapon::Apply(info, isPlayerWeapon);
    // Progress 0 gives 1.5 seconds, 0.5 gives 1.125 and 1 gives 0.75. Other holders' weapons keep
    // the delay they have.
    if (isPlayerWeapon) delay = ShortestRise + ShortestRise * Math::Clamp01(1 - info.progress);
}

void JavelinWeapon::PrepareBullet(Bullet* bullet) {
    // Set before the base class prepares the missile, so that it already has its delay by then.
    if (bullet) As<JavelinBullet>(*bullet).delay = delay;
    GameWeapon::PrepareBullet(bullet);
}

} // namespace Olvex::Game
