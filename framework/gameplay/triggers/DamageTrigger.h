// A volume that hurts: fire, gas, a flame.
#pragma once

#include <vector>

#include "framework/core/TimeWatch.h"
#include "framework/core/battle/HitEventArgs.h"
#include "framework/gameplay/triggers/Trigger.h"

namespace Olvex::Framework {

class Health;

// Who enters is hit at once, and again in each interval while he stays. All colliders of a body are one target, which
// is hit at the one that is nearest to the trigger's centre. Switched off, it forgets who is inside.
class DamageTrigger : public Trigger {
public:
    // A target that is inside.
    class ColliderInfo {
    public:
        using Colliders = std::vector<Engine::Ref<Engine::Collider>>;

        Engine::Ref<EventManager> health; // takes the hits
        TimeWatch damageWatch;            // until the next one
        TimeWatch ignoreWatch;            // until the target is forgotten, unless it is reported to stay

        void AddCollider(Engine::Collider& collider); // once
        void RemoveCollider(const Engine::Collider& collider);
        bool HasCollider(const Engine::Collider& collider) const;

        // One that was destroyed inside reads as none.
        const Colliders& colliders() const { return colliders_; }
        int count() const { return static_cast<int>(colliders_.size()); }
        Engine::Collider* operator[](int index) const { return colliders_.at(static_cast<size_t>(index)).get(); }

        bool isDestroyed() const; // the target is gone, or about to go

    private:
        friend class DamageTrigger;

        Colliders colliders_;
    };

    Engine::Ref<Health> owner; // while he is dead it does no harm; may be none
    float damage = 100;        // of one hit
    float interval = 1;        // seconds between two hits on the same target
    float range = 3;           // at which the damage has fallen to nothing
    bool decreaseByDistance = false;
    HitSource hitSource = HitSource::Enemy;
    HitType hitType = HitType::None;
    Engine::Ref<Engine::Tracked> userData; // goes with each hit

    // Among the targets that are inside, in the order in which they came; -1 for none of them.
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

    // One hit, if its time has come. The record stays good for the whole call, whatever the hit brings about.
    virtual void ApplyDamage(ColliderInfo& info);

private:
    ColliderInfo& at(int index) { return infos_[static_cast<size_t>(index)]; }
    template <class Test>
    int FindInside(const Test& test) const;
    ColliderInfo& Admit(EventManager& target);
    void Forget(int index);

    std::vector<ColliderInfo> infos_; // those who are inside, then spare records
    int inside_ = 0;
    Engine::Ref<Engine::Collider> thisCollider_;
};

} // namespace Olvex::Framework
