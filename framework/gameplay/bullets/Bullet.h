// The base class of bullets.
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

// When the bullet touches something, it raises a hit there and dies, with an explosion if it has one. It then returns
// to its pool. This class doesn't move the bullet: physics does, through a Body.
class Bullet : public DynamicBehaviour {
public:
    std::vector<Engine::Ref<Engine::Object>> explosions; // templates; one is chosen at random
    Engine::Ref<Engine::Object> explosionPos;            // none: at the target, or at the bullet if it has no target
    float explosionOffset = 0;                           // metres along the bullet's direction
    float lifeTime = 1.5f;                               // seconds; 0: unlimited
    bool dieOnCollision = true;                          // on any contact; false: only if IsCollisionAccepted
    bool ignoreTriggers = true;
    bool causeParticle = true;                 // show particles at the hit
    bool realTime = false;                     // ignore the time scale
    Engine::Ref<Engine::Object> trail;         // a template; its CacheLifeTime runs from the bullet's death on
    Engine::Ref<Engine::Object> trailPosition; // the trail is attached to this object

    // Set by the weapon for each flight.
    Engine::Vector3 direction;
    float speed = 0; // metres a second
    float range = 0;
    std::optional<Engine::Vector3> target;
    HitType hitType = HitType::None; // flags are only ever added
    HitSource source = HitSource::None;
    PainDegree pain = PainDegree::None;
    Engine::Ref<Dynamics::ExplosionParams> explosionParams;
    Engine::Ref<Engine::Tracked> userData;

    Engine::Event<> dead; // raised before shooter and damage are cleared

    Weapon* shooter() const { return shooter_.get(); } // also none if the weapon was destroyed meanwhile
    void setShooter(Weapon* shooter);                  // without a shooter the bullet hits nothing
    virtual float damage() const { return damage_; }
    virtual void setDamage(float damage) { damage_ = damage; }

    Engine::Collider* collider() const { return collider_.get(); }         // the bullet's own, or none
    Engine::Collider* lastCollider() const { return lastCollider_.get(); } // the last one that the bullet touched
    bool isDead() const { return isDead_; }

    virtual void StartJourney();
    void RescheduleLifeTime(float seconds); // counted from now
    void Kill() { OnDie(nullptr); }
    void Explode() { OnDie(collider()); } // dies like in a hit, but only the explosion does damage

    void Created() override;
    void FrameStep() override;
    void ContactBegan(const Engine::Contact& contact) override;
    void TriggerEntered(Engine::Collider& other) override;

protected:
    void GetReferences() override;

    // By default rejects objects of the shooter's side and triggers.
    virtual bool IsCollisionAccepted(Engine::Collider& other);
    virtual bool IsCollisionAccepted(const Engine::Contact& contact);
    // `struck` is none if nothing was hit. In that case bullets with a collider of their own don't explode.
    virtual Engine::Object* GetExplosion(Engine::Collider* struck);
    virtual void OnDie(Engine::Collider* struck); // has an effect only once per flight

    Engine::Object* DrawExplosion() const; // none if there are no templates
    Engine::Object* hitter() const;        // the owner of the weapon, or none
    // Completes the hit and raises it on the other object if that has an EventManager.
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
    std::optional<std::string> side_; // the shooter's tag; stays known if the weapon is destroyed
    float damage_ = 0;
    bool isDead_ = false;
    TimeWatch lifeTimeWatch_;
    Engine::Ref<Engine::Collider> collider_;
    Engine::Ref<Engine::Collider> lastCollider_;
    Engine::Ref<Engine::Object> trailInstance_;
};

} // namespace Olvex::Framework::Weapons
