// How much hits of different kinds hurt.
#pragma once

#include <vector>

#include "engine/storage/Asset.h"
#include "framework/core/battle/HitEventArgs.h"

namespace Olvex::Framework {

class DamageModifier : public Engine::Asset {
public:
    enum class HitTypeComparison : int32_t {
        Intersect, // the hit has one of the row's types at least
        Contains,  // all of them
        Exact      // and no others
    };

    struct Modify {
        HitSource source = HitSource::None;
        HitType type = HitType::None;
        HitTypeComparison comparison = HitTypeComparison::Intersect;
        HitBone bone = HitBone::AnyBone;
        float factor = 1;

        bool Match(HitType hitType) const;
    };

    std::vector<Modify> modifies; // the first row that matches a hit counts

    virtual float GetFactor(const HitEventArgs& hit) const; // 1 when no row matches
};

} // namespace Olvex::Framework
