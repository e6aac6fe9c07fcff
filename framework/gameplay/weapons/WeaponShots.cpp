// The part of Weapon that spawns and aims bullets.
#include "engine/base/Log.h"
#include "engine/math/Ray.h"
#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/EventManager.h"
#include "framework/core/battle/PhysicsHitEventArgs.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/bullets/StraightLineBullet.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

using namespace Engine;

namespace {

constexpr float LeastAccuracy = 0.02f;   // below this, every shot has spread
constexpr float LeastTimeScale = 0.001f; // slow motion below this isn't made up for
constexpr float HighTarget = 5;          // metres above the muzzle; throws at higher targets get extra speed

// Draws the two axes independently, so the results fill a rectangle: a spread of (2, 1) gives x
// from -2 to 2 and y from -1 to 1.
Vector2 DrawSpread(const Vector2& spread) {
    const float x = Random::Range(-spread.x, spread.x);
    return {x, Random::Range(-spread.y, spread.y)};
}

// Rotates around the world's axes, not around the aim.
Vector3 Turned(const Vector3& aim, const Vector2& degrees) {
    return (Quaternion::Euler(degrees.x, degrees.y, 0) * aim).normalized();
}

// The speed for throwing a body over this distance and rise. Exact on level ground; an approximation otherwise.
float ThrowSpeed(const CurveProjectileParams& params, float distance, float rise) {
    const float tangent = params.tangentThrowAngle();
    // At 45 degrees the tangent is 1: a distance of 40 and a rise of 8 give 40 + 8 + 3 = 51, where
    // 3 is the extra for a high target. A tangent of 0 would divide by zero, so the rise is left
    // out then.
    const float reach = distance + (tangent == 0 ? 0 : rise / tangent) + std::max(rise - HighTarget, 0.0f);
    // On level ground at 45 degrees, a distance of 40 with a gravity of 10 gives the root of 400,
    // a speed of 20. The result isn't finite if the reach is negative, as for a distance of 10 and
    // a rise of -20, or if the sine is 0. GetCurveLaunch deals with that.
    return std::sqrt(reach * Physics::gravity().length() / params.sin2ThrowAngle());
}

} // namespace

// The selected slot must have a spawn point, here and in spawnDirection.
Vector3 Weapon::spawnPosition() const { return selectedProjectile().spawnPoint->place().position(); }

Vector3 Weapon::spawnDirection() const { return selectedProjectile().spawnPoint->place().forward(); }

// ---- For all kinds of projectiles ----

void Weapon::ShootBulletsInstantly(int count) {
    Bullets shot = std::move(*lastShot_); // moved out, since a hit may make this weapon shoot again during the loop
    shot.clear();
    ShootBullets(count, shot);
    for (const Ref<Bullet>& bullet : shot) PrepareBullet(bullet.get());
    // Stored only after the last bullet is prepared, so this shot replaces whatever a nested shot
    // has stored in the meantime.
    lastShot_ = std::move(shot);
}

void Weapon::ShootBullets(int count, Bullets& shot) {
    if (projectiles.empty()) return Log::Warning("Invalid bullet to shoot", this);
    switch (selectedProjectile().type) {
        case ProjectileType::StraightLine:
            return ShootStraightLineBullets(count, shot);
        case ProjectileType::Raycast:
            return ShootRaycastBullets(count, shot);
        case ProjectileType::Curve:
            return ShootCurveBullets(count, shot);
        case ProjectileType::Flame:
            return;
    }
}

// Runs after the whole shot has been spawned and loaded, so range, speed and direction are already
// set when StartJourney is called. The slot's hit flags are added to those that the bullet has
// after that call.
void Weapon::PrepareBullet(Bullet* bullet) {
    if (!bullet) return;
    const WeaponProjectile& slot = selectedProjectile();
    if (slot.inheritWeaponTag) bullet->object().setTag(object().tag());
    bullet->setShooter(this);
    bullet->explosionParams = slot.explosionParams;
    bullet->source = source;
    bullet->target = target;
    bullet->StartJourney();
    bullet->hitType = bullet->hitType | slot.hitType;
    bullet->pain = slot.pain;
    bullet->object().setActive(true);
    bullet->userData = userData;
}

Object* Weapon::SpawnBullet(const Quaternion& rotation) {
    return CacheManager::Spawn(selectedProjectile().bulletPrefab.get(), spawnPosition(), rotation);
}

// Gives the bullet the slot's plain values; a damageFactor of 1.5 turns a damage of 20 into 30.
// Callers may overwrite some of them afterwards: HitAtSpawn shortens the range, and curve shots
// with a body replace speed and direction.
void Weapon::Load(Bullet& bullet, const Vector3& direction) const {
    const WeaponProjectile& slot = selectedProjectile();
    bullet.setDamage(damageFactor * slot.instantHitDamage);
    bullet.direction = direction;
    bullet.range = slot.range;
    bullet.speed = slot.initialSpeed;
}

// Decides for one bullet whether it gets spread, so bullets of the same shot can differ. With an
// accuracy of 0.7, only draws above 0.7 give spread, about three in ten.
bool Weapon::DrawSpreadTest() const {
    const float accuracy = selectedProjectile().accuracy;
    return accuracy < LeastAccuracy || Random::value() > accuracy;
}

// ---- Straight and ray-cast shots ----

Vector3 Weapon::GetBulletDirection() const {
    // Without a target the muzzle decides, whatever directBullets says.
    if (!target || directBullets == BulletDirectType::SpawnDirection) return spawnDirection();
    Vector3 direction = (*target - spawnPosition()).normalized();
    if (directBullets == BulletDirectType::DirectToTargetXZ) direction.y = spawnDirection().y;
    return direction;
}

Vector2 Weapon::GetSpread(const Vector2& spread) { return DrawSpread(spread); }

void Weapon::ShootStraightLineBullets(int count, Bullets& shot) {
    const WeaponProjectile& slot = selectedProjectile();
    const Vector3 aim = GetBulletDirection();
    const bool makesUp = ignoreTimeScale && Time::scale() > LeastTimeScale;
    // At a time scale of 0.5, a speed of 30 becomes 60, so the body crosses the same distance in
    // real time. The lower limit on the scale also prevents a division by zero. Only the body's
    // push is corrected, not the speed that Load sets.
    const float bodySpeed = makesUp ? slot.initialSpeed / Time::scale() : slot.initialSpeed;
    for (int i = 0; i < count; ++i) {
        const Vector3 direction = DrawSpreadTest() ? Turned(aim, GetSpread(slot.spread)) : aim;
        Object* spawned = SpawnBullet(Quaternion::LookRotation(direction));
        Bullet* bullet = spawned ? spawned->Find<Bullet>() : nullptr;
        // Failed spawns are stored as null, which keeps one entry for each requested bullet;
        // PrepareBullet skips them.
        shot.push_back(bullet);
        if (!bullet) continue;
        Load(*bullet, direction);

        Body* body = spawned->Find<Body>();
        // Without a body that forces can move, the bullet has only the speed and direction from
        // Load to go by.
        if (!body || body->kinematic()) continue;
        IgnoreBulletColliders(bullet->collider());
        // A bullet from the pool may still have the velocity of its last flight, and the force
        // below would be added to it.
        body->setVelocity(Vector3::Zero);
        // An impulse is divided by the mass, so 30 gives a body of mass 2 a speed of 15; a
        // velocity change ignores the mass and gives 30.
        body->AddForce(direction * bodySpeed, body->gravity() ? ForceMode::Impulse : ForceMode::VelocityChange);
    }
}

void Weapon::ShootRaycastBullets(int count, Bullets& shot) {
    const WeaponProjectile& slot = selectedProjectile();
    const Vector3 aim = GetBulletDirection();
    for (int i = 0; i < count; ++i) {
        const Vector3 direction = DrawSpreadTest() ? Turned(aim, DrawSpread(slot.spread)) : aim;
        Object* spawned = SpawnBullet(Quaternion::LookRotation(direction));
        StraightLineBullet* bullet = spawned ? spawned->Find<StraightLineBullet>() : nullptr;
        shot.push_back(bullet);
        if (!bullet) continue;
        Load(*bullet, direction);
        // A reused bullet may still hold the destination of an earlier shot, and HitAtSpawn sets a
        // new one only if its ray hits.
        bullet->raycastDestination.reset();
        bullet->layerMask = slot.layerMask;
        // Must follow Load, because it reads the bullet's direction and damage and overwrites its
        // range.
        if (slot.hitAtSpawn) HitAtSpawn(*bullet);
    }
}

// The bullet still flies for show, and ends at the point of the hit.
void Weapon::HitAtSpawn(StraightLineBullet& bullet) {
    const WeaponProjectile& slot = selectedProjectile();
    const std::optional<RayHit> found =
        Physics::CastRay(Ray(spawnPosition(), bullet.direction), slot.range, slot.layerMask);
    if (!found) return;
    // Applies to whatever the ray hits, even if nothing there takes hit events: with a range of 50
    // and a wall at 12, the bullet flies 12. If the ray hits nothing, the full range stays.
    bullet.range = found->distance;
    bullet.raycastDestination = found->point;

    EventManager* struck = found->collider->Find<EventManager>();
    if (!struck) return;
    // This hit is raised while the shot is still being built, before PrepareBullet has run. Flags,
    // pain, source and user data are therefore taken from the slot and the weapon, not from the
    // bullet.
    RaycastHitEventArgs hit(owner.get(), this, slot.hitType | HitType::Bullet | HitType::Raycast, source, nullptr);
    hit.setDamage(bullet.damage());
    hit.tag = object().tag();
    hit.raycastHit = *found;
    hit.point = found->point;
    hit.normal = found->normal;
    hit.affectedCollider = found->collider;
    hit.causeParticle = bullet.causeParticle;
    hit.pain = slot.pain;
    hit.userData = userData;
    struck->RaiseHit(this, hit);
}

// ---- Curve shots ----

void Weapon::ShootCurveBullets(int count, Bullets& shot) {
    const float torque = selectedProjectile().curveParams.torque;
    // Only the bullet's orientation at the start, shared by the whole shot; the direction of
    // flight comes from GetCurveLaunch.
    const Quaternion rotation = GetCurveRotation();
    for (int i = 0; i < count; ++i) {
        Object* spawned = SpawnBullet(rotation);
        Bullet* bullet = spawned ? spawned->Find<Bullet>() : nullptr;
        shot.push_back(bullet);
        if (bullet) Load(*bullet, spawnDirection());

        Body* body = spawned ? spawned->Find<Body>() : nullptr;
        if (!body) continue;
        IgnoreBulletColliders(spawned->Find<Collider>());
        // Worked out for each bullet, since each may draw its own spread around the target.
        const auto [direction, speed] = GetCurveLaunch(i);
        if (throwCurveProjectiles) {
            body->AddForce(direction * speed, ForceMode::Impulse);
            if (torque > 0) body->AddLocalTorque(direction * torque);
        }
        if (!bullet) continue;
        // Replaces the values from Load, even if throwCurveProjectiles is off and the body got no
        // push.
        bullet->speed = speed;
        bullet->direction = direction;
    }
}

Quaternion Weapon::GetCurveRotation() const {
    const CurveProjectileParams& params = selectedProjectile().curveParams;
    switch (params.initialRotation) {
        case InitialCurveProjectileRotation::Forward:
            return Quaternion::LookRotation(spawnDirection(), place().up());
        case InitialCurveProjectileRotation::AbsoluteCustom:
            return params.rotation;
        case InitialCurveProjectileRotation::RelativeCustom:
            return params.rotation * place().rotation();
        default:
            return Quaternion::Identity;
    }
}

Weapon::Launch Weapon::GetCurveLaunch(int bulletIndex) {
    const WeaponProjectile& slot = selectedProjectile();
    Vector3 way = spawnDirection();
    float speed = slot.initialSpeed;
    if (throwCurveProjectilesOnTarget && target) {
        way = *target - spawnPosition();
        // Moves the point aimed at before the speed is calculated, so the throw is fitted to the
        // shifted point.
        if (DrawSpreadTest()) way += GetCurveTargetSpread(slot.spread, bulletIndex);
        // The range caps the horizontal distance only: a target 80 away with a range of 50 gets
        // the speed for 50, and the throw falls short.
        speed = ThrowSpeed(slot.curveParams, std::min(MathHelper::HorizontalMagnitude(way), slot.range), way.y);
    }
    // Only the heading is taken from the way; the slot's throw angle replaces its pitch. The angle
    // is negated because positive pitch looks down.
    const Quaternion turn = Quaternion::Euler(-slot.curveParams.throwAngle, MathHelper::HorizontalAngle(way), 0);
    return {turn * Vector3::Forward, std::isfinite(speed) ? speed : Math::Epsilon}; // not finite: the target is too far
}

Vector3 Weapon::GetCurveTargetSpread(const Vector2& spread, int) {
    // The second value goes to z, so the point moves along the world's horizontal axes and keeps
    // its height.
    const Vector2 drawn = DrawSpread(spread);
    return {drawn.x, 0, drawn.y};
}

Vector3 Weapon::CalculateBestThrowSpeed(const Vector3& origin, const Vector3& target, float time) {
    const Vector3 across = MathHelper::HorizontalDirection(origin, target);
    Vector3 velocity = across == Vector3::Zero ? Vector3::Zero : across / time;
    // The second term makes up for the fall during the flight. With a rise of 4, a time of 2 and a
    // gravity of 10 this gives 2 + 10 = 12, and 12 * 2 less a fall of 20 is 4 again. The time must
    // be above 0.
    velocity.y = (target.y - origin.y) / time + Physics::gravity().length() * 0.5f * time;
    return velocity;
}

// ---- Not hitting the holder ----

void Weapon::AddIgnoreCollider(Collider& collider) {
    if (std::ranges::count(ignoreColliders_, &collider, &Ref<Collider>::get) == 0) {
        ignoreColliders_.push_back(&collider);
    }
}

// Tells whether the collider was in the list. Pairs that are already ignored aren't restored here;
// only later bullets are affected.
bool Weapon::RemoveIgnoreCollider(const Collider& collider) { return std::erase(ignoreColliders_, &collider) > 0; }

void Weapon::IgnoreBulletColliders(Collider* bulletCollider) {
    if (!bulletCollider) return;
    if (physicsBody() && collider_) Physics::Ignore(*collider_, *bulletCollider);
    for (const Ref<Collider>& collider : ignoreColliders_) {
        // An entry may have become none since it was added.
        if (collider) Physics::Ignore(*collider, *bulletCollider);
    }
}

} // namespace Olvex::Framework::Weapons
