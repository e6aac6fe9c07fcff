// Factors that make hits of certain kinds hurt more or less.
#pragma once

#include <vector>

#include "engine/storage/Asset.h"
#include "framework/core/battle/HitEventArgs.h"

namespace Olvex::Framework {

class DamageModifier : public Engine::Asset {
public:
    enum class HitTypeComparison : int32_t {
        Intersect, // the hit has at least one of the row's types
        Contains,  // the hit has all of the row's types
        Exact      // the hit has the row's types and no others
    };

    struct Modify {
        HitSource source = HitSource::None;
        HitType type = HitType::None;
        HitTypeComparison comparison = HitTypeComparison::Intersect;
        HitBone bone = HitBone::AnyBone;
        float factor = 1;

        bool Match(HitType hitType) const;
    };

    std::vector<Modify> modifies; // the first row that matches a hit decides

    virtual float GetFactor(const HitEventArgs& hit) const; // 1 when no row matches
};

} // namespace Olvex::Framework
