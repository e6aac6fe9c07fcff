/*
 * Passes a collider's contacts to the virtual handlers if its tag fits, while a budget of counted
 * entries runs down.
 */
#include "framework/gameplay/triggers/Trigger.h"

#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "framework/core/values/ArrayUtil.h"

namespace Olvex::Framework {

using Engine::Collider;

void Trigger::Created() {
    StaticBehaviour::Created();
    triggerCount = std::max(triggerCount, 1);
}

bool Trigger::Accepts(const Collider& other) const {
    return enabled() && (tags.empty() || ArrayUtil::Contains(tags, other.object().tag()));
}

void Trigger::TriggerEntered(Collider& other) {
    if (triggerCount < 1 || !Accepts(other)) return;
    // With a count of 1, the first counted entry brings it to 0, so even that body's exit no
    // longer reaches OnExit.
    if (OnEnter(other) && !tags.empty() && !unlimite) --triggerCount;
}

void Trigger::TriggerStayed(Collider& other) {
    if (Accepts(other)) OnStay(other);
}

void Trigger::TriggerLeft(Collider& other) {
    if (triggerCount >= 1 && Accepts(other)) OnExit(other);
}

} // namespace Olvex::Framework
