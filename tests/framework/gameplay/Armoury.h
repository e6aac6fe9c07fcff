// Weapons, bullets and targets for tests and benchmarks.
#pragma once

#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/time/Time.h"
#include "framework/core/EventManager.h"
#include "framework/core/battle/PhysicsHitEventArgs.h"
#include "framework/core/pool/CacheBehavior.h"
#include "framework/core/pool/CacheGroup.h"
#include "framework/gameplay/bullets/AutoTargetBullet.h"
#include "framework/gameplay/bullets/RaycastBullet.h"
#include "framework/gameplay/explosions/Explosion.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Armoury {

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Dynamics;
using namespace Olvex::Framework::Weapons;

// Runs frames with exactly one physics step each.
inline void Steps(int count = 1) {
    // The small surplus keeps rounding from leaving a frame just short of a physics step.
    for (int i = 0; i < count; ++i) World::Current().RunFrame(Time::physicsStep() * 1.0001);
}

// The time is rounded to whole frames: 0.5 seconds at 50 frames a second gives 25 frames of
// slightly more than 0.02 seconds. Zero or negative seconds run no frame.
inline void Play(double seconds, double framesASecond = 50) {
    for (long i = std::lround(seconds * framesASecond); i > 0; --i) World::Current().RunFrame(1.0001 / framesASecond);
}

// The messages since the last call.
inline std::string TakeLog() {
    // The messages are copied before the log is cleared. Each one ends with a line break, and an
    // empty log gives an empty string.
    std::string all;
    for (const LogEntry& entry : Log::recent()) all += entry.message + "\n";
    Log::Forget();
    return all;
}

// Creates a template and its pool.
inline Object& Pooled(const std::function<void(Object&)>& build, int copies = 2) {
    // `build` runs after the EventManager and the CacheBehavior have been added, so it can rely on
    // both. The result is the template itself, not one of the pool's copies.
    Object& made = Templates::Make([&] {
        Object& object = Object::Make("pooled");
        object.Add<EventManager>();
        object.Add<CacheBehavior>();
        build(object);
    });
    Object::Make("pool").Add<CacheGroup>().Add(made, copies);
    return made;
}

// T can't be deduced and has to be named by the caller. The list is a snapshot of this moment, so
// ask again after running frames.
template <class T>
std::vector<T*> Active() {
    return World::Current().FindAll<T>();
}

// ---- Bullets ----

template <class Kind>
Kind& AddRocket(Object& object) {
    // The body and the trigger capsule are in place before the bullet component is added. Keep
    // this order, so that the component finds them on its object.
    Body& body = object.Add<Body>();
    body.setKinematic(true);
    body.setDetection(Detection::Speculative);
    CapsuleCollider& shape = object.Add<CapsuleCollider>();
    shape.setAxis(2);
    shape.setRadius(0.05f);
    shape.setHeight(0.3f);
    shape.setTrigger(true);
    return object.Add<Kind>();
}

// Kind has to offer `lifeTime`, as Bullet does. Unlike the rocket, the ball has a collider that
// isn't made a trigger and a body that isn't made kinematic; `falls` decides only about gravity.
template <class Kind = Bullet>
Kind& AddBall(Object& object, bool falls) {
    Body& body = object.Add<Body>();
    body.setGravity(falls);
    body.setDetection(Detection::Continuous);
    object.Add<SphereCollider>().setRadius(0.08f);
    Kind& bullet = object.Add<Kind>();
    bullet.lifeTime = 10;
    return bullet;
}

// In contrast to the rocket and the ball, this template gets neither a body nor a collider.
inline Object& Tracer() {
    return Pooled([](Object& object) { object.Add<RaycastBullet>(); });
}

// An explosion that stays at its place until the test removes it.
inline Object& Blast(float damage = 100) {
    // `damage` is captured by value, so the lambda doesn't depend on the parameter of this call.
    // The object is switched off before its components are added, and the parameters are there
    // before the Explosion.
    return Pooled([=](Object& object) {
        object.setActive(false);
        object.Add<ExplosionParams>().damage = damage;
        object.Add<Explosion>().offset = Vector3::Zero;
    });
}

// ---- Weapons ----

// A weapon of the player with one slot. The muzzle is the weapon's own object and points along z.
inline Weapon& MakeWeapon(const std::function<void(Weapon&, WeaponProjectile&)>& configure,
                          const Vector3& position = Vector3::Zero) {
    Object& object = Object::Make("weapon");
    object.setTag("Player");
    object.place().setPosition(position);
    return object.Add<Weapon>([&](Weapon& weapon) {
        weapon.source = HitSource::Player;
        // `configure` gets a reference to the first slot and may append others. The reserved room
        // lets it add two without moving that slot; a fourth slot could reallocate the list and
        // leave the reference dangling.
        weapon.projectiles.reserve(3);
        weapon.projectiles.emplace_back().spawnPoint = &object;
        configure(weapon, weapon.projectiles.front());
    });
}

inline Weapon& MakeWeapon(ProjectileType type, Object& bullet, const Vector3& position = Vector3::Zero) {
    const auto configure = [&](Weapon&, WeaponProjectile& slot) {
        slot.type = type;
        slot.bulletPrefab = &bullet;
    };
    // The lambda isn't a ProjectileType, so this call picks the overload above and doesn't
    // recurse.
    return MakeWeapon(configure, position);
}

// Fires one bullet from the selected slot.
inline Bullet& Shoot(Weapon& weapon) {
    // ShootBullets fills the list and PrepareBullet then completes the shot, so the order matters.
    // If the weapon gives no bullet, `at(0)` throws instead of reading past the end. The returned
    // reference is to the bullet, not to an entry of this local list.
    Weapon::Bullets shot;
    weapon.ShootBullets(1, shot);
    weapon.PrepareBullet(shot.at(0).get());
    return *shot.at(0);
}

// ---- Targets ----

// Records the hits on its object.
class Target : public StaticBehaviour {
public:
    // The entries are copies of the base type, so whatever a derived hit adds is cut off. That is
    // why HandleHit keeps the ray separately in `lastRay`, which holds the latest ray hit and
    // isn't changed by other hits.
    std::vector<HitEventArgs> hits;
    RayHit lastRay;

protected:
    // This needs an EventManager on the object, which MakeTarget adds before the Target.
    void HookEvents() override { events()->hit.Add(this, &Target::HandleHit); }

private:
    void HandleHit(EventManager::Sender, HitEventArgs& hit) {
        hits.push_back(hit);
        if (const auto* byRay = dynamic_cast<RaycastHitEventArgs*>(&hit)) lastRay = byRay->raycastHit;
    }
};

inline Target& MakeTarget(const Vector3& position, const Vector3& size = Vector3::One, const char* tag = "Opponent") {
    Object& object = Object::Make("target");
    object.setTag(tag);
    object.place().setPosition(position);
    object.Add<BoxCollider>().setSize(size);
    object.Add<EventManager>();
    return object.Add<Target>();
}

// A wall of 0.2 m, with its front at this z.
inline Target& MakeWall(float z) { return MakeTarget({0, 0, z + 0.1f}, {20, 20, 0.2f}, "Untagged"); }

} // namespace Armoury
