// What a weapon shoots.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/battle/HitEventArgs.h"

namespace Olvex::Framework::Dynamics {
class ExplosionParams;
}

namespace Olvex::Framework::Weapons {

class Weapon;

// Turns a touch into a hit on what it has touched; then it dies, perhaps with a blast, and goes back to its pool. This
// kind doesn't move itself: it needs a body.
class Bullet : public DynamicBehaviour {
public:
    std::vector<Engine::Ref<Engine::Object>> explosions; // templates, of which one is drawn
    Engine::Ref<Engine::Object> explosionPos;            // none: at the target, and without one at the bullet
    float explosionOffset = 0;                           // metres along the direction
    float lifeTime = 1.5f;                               // seconds; 0: no end
    bool dieOnCollision = true;                          // on any; else only on one that is accepted
    bool ignoreTriggers = true;
    bool causeParticle = true;                 // where it hits
    bool realTime = false;                     // whatever the time scale
    Engine::Ref<Engine::Object> trail;         // a template with a CacheLifeTime, which runs from the bullet's death
    Engine::Ref<Engine::Object> trailPosition; // carries it

    // Set by the weapon for each flight.
    Engine::Vector3 direction;
    float speed = 0; // metres a second
    float range = 0;
    std::optional<Engine::Vector3> target;
    HitType hitType = HitType::None; // only ever gains flags
    HitSource source = HitSource::None;
    PainDegree pain = PainDegree::None;
    Engine::Ref<Dynamics::ExplosionParams> explosionParams;
    Engine::Ref<Engine::Tracked> userData;

    Engine::Event<> dead; // its shooter and damage are still there

    Weapon* shooter() const { return shooter_.get(); } // none also when the weapon has gone since
    void setShooter(Weapon* shooter);                  // a bullet that nobody has shot hits nothing
    virtual float damage() const { return damage_; }
    virtual void setDamage(float damage) { damage_ = damage; }

    Engine::Collider* collider() const { return collider_.get(); }         // its own, or none
    Engine::Collider* lastCollider() const { return lastCollider_.get(); } // that it has touched
    bool isDead() const { return isDead_; }

    virtual void StartJourney();
    void RescheduleLifeTime(float seconds); // from now
    void Kill() { OnDie(nullptr); }
    void Explode() { OnDie(collider()); } // dies as if it had hit something, but hits only with its blast

    void Created() override;
    void FrameStep() override;
    void ContactBegan(const Engine::Contact& contact) override;
    void TriggerEntered(Engine::Collider& other) override;

protected:
    void GetReferences() override;

    // Not its own side, and as a rule no trigger.
    virtual bool IsCollisionAccepted(Engine::Collider& other);
    virtual bool IsCollisionAccepted(const Engine::Contact& contact);
    // `struck` is none when it has hit nothing. Then a bullet with a collider of its own doesn't burst.
    virtual Engine::Object* GetExplosion(Engine::Collider* struck);
    virtual void OnDie(Engine::Collider* struck); // once a flight

    Engine::Object* DrawExplosion() const; // none when it has none
    Engine::Object* hitter() const;        // who holds its weapon, or none
    // Fills in what is left of a hit and raises it on the other's object, if that listens.
    void Deliver(HitEventArgs& hit, Engine::Collider& other, const Engine::Vector3& point,
                 const Engine::Vector3& normal);

private:
    bool isArmed() const { return side_ && !isDestroyed(); }
    bool Accepts(const Engine::Collider& other) const;
    void Strike(Engine::Collider& other, const Engine::Vector3& point, const Engine::Vector3& normal);
    void Burst(Engine::Object& explosion);
    void AttachTrail();
    void ReleaseTrail();

    Engine::Ref<Weapon> shooter_;
    std::optional<std::string> side_; // the shooter's tag, which outlasts the weapon
    float damage_ = 0;
    bool isDead_ = false;
    TimeWatch lifeTimeWatch_;
    Engine::Ref<Engine::Collider> collider_;
    Engine::Ref<Engine::Collider> lastCollider_;
    Engine::Ref<Engine::Object> trailInstance_;
};

} // namespace Olvex::Framework::Weapons
