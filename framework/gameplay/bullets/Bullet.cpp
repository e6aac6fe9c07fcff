/*
 * Takes a bullet through one flight: StartJourney resets what the last flight left behind,
 * contacts and triggers lead to Strike, and every death ends in OnDie. A hit is delivered to the
 * struck object before the bullet dies, because dying clears the shooter and the damage that the
 * hit needs. The shooter's tag doubles as the sign that the bullet is armed, so a bullet without a
 * shooter ignores whatever it touches.
 */
#include "framework/gameplay/bullets/Bullet.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Contact.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/EventManager.h"
#include "framework/core/Utility.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/gameplay/explosions/Explosion.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

using namespace Engine;

void Bullet::Created() {
    DynamicBehaviour::Created();
    hitType = hitType | HitType::Bullet; // already here, since a bullet may hit something before it is started
}

void Bullet::GetReferences() {
    DynamicBehaviour::GetReferences();
    collider_ = Find<Collider>();
}

void Bullet::setShooter(Weapon* shooter) {
    shooter_ = shooter;
    side_ = shooter ? std::optional(shooter->object().tag()) : std::nullopt;
}

Object* Bullet::hitter() const { return shooter_ ? shooter_->owner.get() : nullptr; }

// ---- The flight ----

void Bullet::StartJourney() {
    // Ended even if no new lifetime follows; otherwise a reused bullet with unlimited life could
    // still die by the timer of its former flight.
    lifeTimeWatch_.End();
    if (lifeTime > 0) RescheduleLifeTime(lifeTime);
    setEnabled(true);
    isDead_ = false;
    lastCollider_ = nullptr;
    AttachTrail();
}

void Bullet::RescheduleLifeTime(float seconds) { lifeTimeWatch_.Begin(seconds, realTime); }

void Bullet::FrameStep() {
    if (!lifeTimeWatch_.isEnabledAndOver()) return;
    // Stopped before dying, so that this timer can't report its end again in later frames.
    lifeTimeWatch_.End();
    OnDie(nullptr);
}

// ---- Hits ----

void Bullet::ContactBegan(const Contact& contact) {
    if (!isArmed() || !contact.other) return;
    // With dieOnCollision the filter is skipped, so a contact with the shooter's own side is a
    // strike too.
    if (dieOnCollision || IsCollisionAccepted(contact)) Strike(*contact.other, contact.point, contact.normal);
}

void Bullet::TriggerEntered(Collider& other) {
    // A trigger supplies no contact point or normal, so the bullet's position and the reverse of
    // its direction stand in for them.
    if (isArmed() && IsCollisionAccepted(other)) Strike(other, place().position(), -direction);
}

bool Bullet::IsCollisionAccepted(Collider& other) { return Accepts(other); }

bool Bullet::IsCollisionAccepted(const Contact& contact) { return Accepts(*contact.other); }

bool Bullet::Accepts(const Collider& other) const {
    return !(ignoreTriggers && other.trigger()) && side_ != other.object().tag();
}

void Bullet::Strike(Collider& other, const Vector3& point, const Vector3& normal) {
    lastCollider_ = &other;
    // Without a collider of its own the bullet raises no hit here, but still dies.
    if (collider_) {
        HitEventArgs hit(hitter(), shooter_, hitType, source, collider());
        Deliver(hit, other, point, normal);
    }
    OnDie(&other);
}

void Bullet::Deliver(HitEventArgs& hit, Collider& other, const Vector3& point, const Vector3& normal) {
    EventManager* struck = other.Find<EventManager>();
    if (!struck) return;
    hit.setDamage(damage());
    hit.tag = object().tag();
    hit.point = point;
    hit.normal = normal;
    hit.affectedCollider = &other;
    hit.causeParticle = causeParticle;
    hit.pain = pain;
    hit.userData = userData;
    struck->RaiseHit(this, hit);
}

// ---- Death ----

void Bullet::OnDie(Collider* struck) {
    // Explosion effects and event handlers may cause another call while this one is still at work;
    // the flag, set first, makes that call return at once. StartJourney clears it.
    if (std::exchange(isDead_, true)) return;
    if (physicsBody()) physicsBody()->setVelocity(Vector3::Zero);
    // The explosion and both events come before the clearing below, since they may need the
    // shooter, the damage or the target.
    if (Object* explosion = GetExplosion(struck)) Burst(*explosion);
    if (events()) events()->RaiseDie(this);
    ReleaseTrail();
    dead();
    setShooter(nullptr);
    setDamage(0);
    target.reset();
    DestroySelf();
}

// A bullet with a collider that merely runs out of lifetime gets no explosion; one without a
// collider explodes then as well.
Object* Bullet::GetExplosion(Collider* struck) { return struck || !collider_ ? DrawExplosion() : nullptr; }

Object* Bullet::DrawExplosion() const { return explosions.empty() ? nullptr : Utility::Random(explosions).get(); }

void Bullet::Burst(Object& explosion) {
    const Vector3 position = explosionPos ? explosionPos->place().position() : target.value_or(place().position());
    Dynamics::Explosion::SetOff(explosion, position + direction * explosionOffset, explosion.place().rotation(),
                                {hitter(), shooter(), source, object().tag(), explosionParams.get(), userData.get()});
}

// ---- The trail ----

void Bullet::AttachTrail() {
    ReleaseTrail(); // there still is one if a full pool has reused the bullet in mid-flight
    if (!trail || !trailPosition) return;
    const Place& at = trailPosition->place();
    Object& spawned = *CacheManager::Spawn(trail.get(), at.position(), at.rotation());
    trailInstance_ = &spawned;
    // The trail's own timer is off while it is attached, so that it can't expire in mid-flight;
    // ReleaseTrail turns it on again.
    if (auto* life = spawned.Find<CacheLifeTime>()) life->setEnabled(false);
    spawned.setParent(trailPosition.get());
    if (auto* particles = spawned.Find<ParticleSystem>()) {
        // A trail from the pool may still show particles of its last use.
        particles->Clear();
        particles->emitting = true;
    }
}

// The trail stays where it is until it has faded.
void Bullet::ReleaseTrail() {
    Object* released = std::exchange(trailInstance_, nullptr).get();
    if (!released) return;
    // Detached before the bullet goes, so that the trail doesn't share its parent's fate.
    released->setParent(nullptr);
    if (auto* life = released->Find<CacheLifeTime>()) life->setEnabled(true);
    if (auto* particles = released->Find<ParticleSystem>()) particles->emitting = false;
    // A looping sound would not end by itself, whereas others may play out.
    if (auto* sound = released->Find<SoundSource>(); sound && sound->loop()) sound->Stop();
}

} // namespace Olvex::Framework::Weapons
