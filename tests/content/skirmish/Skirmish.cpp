/*
 * Gives the soldiers goals and targets, sends bullets out of a pool, and lets fallen soldiers
 * return. Soldiers call FindGoal, FindEnemy and Shoot from their own frames and animator states.
 * In return, a soldier who leaves the field sets his restTime and deactivates his object, and
 * FrameStep here counts that time down and activates him again.
 */
#include "tests/content/skirmish/Skirmish.h"

#include "engine/math/Math.h"
#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "tests/content/skirmish/Soldier.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr float Sight = 18;

} // namespace

Vector3 Skirmish::FindGoal(const Soldier& soldier) const {
    // The sign of x decides the side, and x = 0 counts as the negative one. With field.x = 20, a
    // soldier at x = 5 gets a goal between x = -15 and x = -19.
    const float side = soldier.place().position().x > 0 ? -1.0f : 1.0f;
    return {side * field.x * Random::Range(0.75f, 0.95f), 0, field.z * Random::Range(-0.9f, 0.9f)};
}

Soldier* Skirmish::FindEnemy(const Soldier& soldier) const {
    const Vector3 position = soldier.place().position();
    Soldier* nearest = nullptr;
    // Squared lengths are compared to save the roots, so the limit starts at 18 * 18 = 324. An
    // enemy at exactly that distance is left out.
    float least = Sight * Sight;
    for (const Ref<Soldier>& each : soldiers) {
        if (each->blue == soldier.blue || !each->stands()) continue;
        const float distance = (each->place().position() - position).squaredLength();
        if (distance >= least) continue;
        least = distance;
        nearest = each.get();
    }
    if (!nearest) return nullptr;
    // There is one cast per search, to the nearest enemy. If something else is hit first, the
    // result is null.
    const auto hit = Physics::CastLine(soldier.chest(), nearest->chest());
    return hit && hit->collider->Find<Soldier>() == nearest ? nearest : nullptr;
}

void Skirmish::Shoot(const Vector3& muzzle, const Quaternion& aim) {
    const auto waits = [](const Ref<Object>& each) { return !each->active(); };
    // An inactive bullet is free. If there is none, the pool grows by a copy that stays asleep
    // until it has its place, so it never appears at the template's place.
    auto free = std::find_if(bullets_.begin(), bullets_.end(), waits);
    if (free == bullets_.end()) free = bullets_.insert(free, &bullet->CopyAsleep());
    (*free)->place().Set(muzzle, aim);
    (*free)->setActive(true);
    ++shots_;
}

void Skirmish::FrameStep() {
    for (const Ref<Soldier>& soldier : soldiers) {
        if (soldier->object().active()) continue;
        soldier->restTime -= Time::frameTime();
        if (soldier->restTime > 0) continue;
        soldier->object().setActive(true);
        ++returns_;
    }
}

} // namespace Olvex::Content
