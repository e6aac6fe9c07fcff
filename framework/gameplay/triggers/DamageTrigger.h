// A volume that damages whoever is inside: fire, gas, a flame.
#pragma once

#include <vector>

#include "framework/core/TimeWatch.h"
#include "framework/core/battle/HitEventArgs.h"
#include "framework/gameplay/triggers/Trigger.h"

namespace Olvex::Framework {

class Health;

// A target is hit when it enters and then once in each interval while it stays. All colliders of a body count as one
// target; the hit names the one nearest to the trigger's centre. Disabling the trigger clears its list of targets.
class DamageTrigger : public Trigger {
public:
    // A target inside the volume.
    class ColliderInfo {
    public:
        using Colliders = std::vector<Engine::Ref<Engine::Collider>>;

        Engine::Ref<EventManager> health; // receives the hits
        TimeWatch damageWatch;            // until the next hit
        TimeWatch ignoreWatch;            // restarted while the target stays; when it ends, the target is forgotten

        void AddCollider(Engine::Collider& collider); // ignores one that is already there
        void RemoveCollider(const Engine::Collider& collider);
        bool HasCollider(const Engine::Collider& collider) const;

        // Colliders that were destroyed inside the volume read as none.
        const Colliders& colliders() const { return colliders_; }
        int count() const { return static_cast<int>(colliders_.size()); }
        Engine::Collider* operator[](int index) const { return colliders_.at(static_cast<size_t>(index)).get(); }

        bool isDestroyed() const; // the target is destroyed or about to be

    private:
        friend class DamageTrigger;

        Colliders colliders_;
    };

    Engine::Ref<Health> owner; // a dead owner's trigger does no damage; may be none
    float damage = 100;        // of each hit
    float interval = 1;        // seconds between two hits on the same target
    float range = 3;           // metres at which the damage has fallen to 0, if it decreases
    bool decreaseByDistance = false;
    HitSource hitSource = HitSource::Enemy;
    HitType hitType = HitType::None;
    Engine::Ref<Engine::Tracked> userData; // copied into each hit

    // These search the targets inside, which are in the order of their arrival. -1 if there is no such target.
    int IndexOf(const Engine::Collider& collider) const;
    int IndexOf(const EventManager& target) const;
    bool Contains(const Engine::Collider& collider) const { return IndexOf(collider) >= 0; }
    bool Contains(const EventManager& target) const { return IndexOf(target) >= 0; }

    void Created() override;
    void PhysicsStep() override;
    void Disabled() override;

protected:
    bool OnEnter(Engine::Collider& other) override;
    void OnExit(Engine::Collider& other) override;
    void OnStay(Engine::Collider& other) override;

    // Hits the target if its interval is over. `info` stays valid during the call, whatever the hit causes.
    virtual void ApplyDamage(ColliderInfo& info);

private:
    ColliderInfo& at(int index) { return infos_[static_cast<size_t>(index)]; }
    template <class Test>
    int FindInside(const Test& test) const;
    ColliderInfo& Admit(EventManager& target);
    void Forget(int index);

    std::vector<ColliderInfo> infos_; // `inside_` targets, then unused entries
    int inside_ = 0;
    Engine::Ref<Engine::Collider> thisCollider_;
};

} // namespace Olvex::Framework
