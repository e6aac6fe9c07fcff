/*
 * Keeps a list of the targets inside the volume and tries to hit each of them on entry and then in
 * every PhysicsStep, where its damageWatch decides. TargetOf maps colliders to targets, so the
 * parts of a body share one entry and one interval. The first inside_ entries of infos_ are live;
 * Admit and Forget move that border and leave the rest for reuse. A target goes when its last
 * collider exits, when it is destroyed or when the reports to OnStay cease.
 */
#include "framework/gameplay/triggers/DamageTrigger.h"

#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/battle/Health.h"
#include "framework/core/battle/HealthCollider.h"
#include "framework/core/values/ArrayUtil.h"

namespace Olvex::Framework {

using Engine::Collider;
using Engine::Vector3;

namespace {

constexpr size_t UsualTargets = 5;

// A part's own link to a health comes first, so limbs that share one lead to the same target;
// other colliders need an EventManager that Find can reach.
EventManager* TargetOf(const Collider& collider) {
    const HealthCollider* part = collider.Find<HealthCollider>();
    return part && part->health ? part->health.get() : collider.Find<EventManager>();
}

struct Nearest {
    Collider* collider = nullptr;
    Vector3 toCenter; // from its bounds to the centre
};

Nearest FindNearest(const DamageTrigger::ColliderInfo& info, const Vector3& center) {
    Nearest nearest;
    for (const Engine::Ref<Collider>& collider : info.colliders()) {
        if (!collider) continue;
        const Vector3 toCenter = center - collider->bounds().Nearest(center);
        if (!nearest.collider || toCenter.squaredLength() < nearest.toCenter.squaredLength()) {
            nearest = {collider.get(), toCenter};
        }
    }
    return nearest;
}

} // namespace

// ---- A target ----

void DamageTrigger::ColliderInfo::AddCollider(Collider& collider) {
    if (!HasCollider(collider)) colliders_.push_back(&collider);
}

void DamageTrigger::ColliderInfo::RemoveCollider(const Collider& collider) { ArrayUtil::Remove(colliders_, &collider); }

bool DamageTrigger::ColliderInfo::HasCollider(const Collider& collider) const {
    return ArrayUtil::Contains(colliders_, &collider);
}

bool DamageTrigger::ColliderInfo::isDestroyed() const { return !health || health->object().doomed(); }

// ---- The targets inside ----

template <class Test>
int DamageTrigger::FindInside(const Test& test) const {
    // Entries behind inside_ may still hold former targets and must not match.
    const auto end = infos_.begin() + inside_;
    const auto found = std::find_if(infos_.begin(), end, test);
    return found == end ? -1 : static_cast<int>(found - infos_.begin());
}

int DamageTrigger::IndexOf(const Collider& collider) const {
    return FindInside([&](const ColliderInfo& info) { return info.HasCollider(collider); });
}

int DamageTrigger::IndexOf(const EventManager& target) const {
    return FindInside([&](const ColliderInfo& info) { return info.health == &target; });
}

// A reused entry still has the watches and colliders of its former target, whose interval would
// otherwise carry over to the new one.
DamageTrigger::ColliderInfo& DamageTrigger::Admit(EventManager& target) {
    if (inside_ == std::ssize(infos_)) infos_.emplace_back();
    ColliderInfo& info = at(inside_++);
    info.health = &target;
    info.damageWatch.End();
    info.ignoreWatch.End();
    info.colliders_.clear();
    return info;
}

// Rotating keeps the order of arrival and puts the freed entry just behind the live ones: from A,
// B, C, Forget(0) makes B, C, A with inside_ at 2.
void DamageTrigger::Forget(int index) {
    std::rotate(infos_.begin() + index, infos_.begin() + index + 1, infos_.begin() + inside_);
    --inside_;
}

void DamageTrigger::Created() {
    Trigger::Created();
    infos_.reserve(UsualTargets);
    thisCollider_ = Find<Collider>();
}

void DamageTrigger::Disabled() { inside_ = 0; }

bool DamageTrigger::OnEnter(Collider& other) {
    EventManager* target = TargetOf(other);
    if (!target || Contains(other)) return true;
    if (const int index = IndexOf(*target); index >= 0) {
        at(index).AddCollider(other);
    } else {
        ColliderInfo& info = Admit(*target);
        info.AddCollider(other);
        ApplyDamage(info);
    }
    return true;
}

void DamageTrigger::OnStay(Collider& other) {
    // An interval of 1 s gives 2 s, and an interval of 0 with steps of 0.02 s gives 0.04 s, so one
    // late report doesn't lose the target.
    const float patience = 2 * std::max(interval, Engine::Time::physicsStep()); // reports come once in a physics step
    if (const int index = IndexOf(other); index >= 0) at(index).ignoreWatch.Begin(patience);
}

void DamageTrigger::OnExit(Collider& other) {
    const int index = IndexOf(other);
    if (index < 0) return;
    at(index).RemoveCollider(other);
    if (at(index).count() == 0) Forget(index);
}

// ---- Hits ----

// A hit may disable or destroy the trigger, which ends the loop.
void DamageTrigger::PhysicsStep() {
    if (Global::isGamePaused) return;
    for (int i = 0; i < inside_ && !doomed() && !object().doomed();) {
        if (at(i).isDestroyed() || at(i).ignoreWatch.isOver()) {
            // The next target moves to index i, so i must not advance.
            Forget(i);
        } else {
            ApplyDamage(at(i++));
        }
    }
}

void DamageTrigger::ApplyDamage(ColliderInfo& info) {
    if ((owner && owner->isDead()) || !info.damageWatch.isOver() || !info.health) return;
    const Vector3 center = place().position();
    const Nearest nearest = FindNearest(info, center);
    if (!nearest.collider) return;

    // With a range of 3, a distance of 1.5 halves the damage and 3 or more leaves 0, though the
    // hit is still raised. As a divisor, the range must be above 0.
    const float strength = decreaseByDistance ? 1 - std::min(range, nearest.toCenter.length()) / range : 1;
    HitEventArgs hit(&object(), {}, hitType, hitSource, thisCollider_.get());
    hit.setDamage(damage * strength);
    hit.userData = userData;
    hit.tag = object().tag();
    hit.point = center;
    hit.affectedCollider = nearest.collider;
    hit.normal = nearest.toCenter.normalized();
    // Started before the hit, so that if the hit leads back here for the same target, the interval
    // is already running.
    info.damageWatch.Begin(interval);
    info.health->RaiseHit(this, hit);
}

} // namespace Olvex::Framework
