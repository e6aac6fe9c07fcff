/*
 * Finds the damage factor for a hit by trying the rows in order. Special rows therefore have to
 * stand before general ones.
 */
#include "framework/core/battle/DamageModifier.h"

namespace Olvex::Framework {

float DamageModifier::GetFactor(const HitEventArgs& hit) const {
    for (const Modify& row : modifies) {
        const bool sameBone = row.bone == HitBone::AnyBone || row.bone == hit.bone;
        if (sameBone && row.source == hit.source && row.Match(hit.hitType())) return row.factor;
    }
    return 1;
}

// For a row with types A and B, a hit of type A alone passes Intersect, but neither Contains nor
// Exact.
bool DamageModifier::Modify::Match(HitType hitType) const {
    switch (comparison) {
        case HitTypeComparison::Exact:
            return hitType == type;
        case HitTypeComparison::Contains:
            return (hitType & type) == type;
        case HitTypeComparison::Intersect:
            break;
    }
    return (hitType & type) != HitType::None;
}

} // namespace Olvex::Framework
