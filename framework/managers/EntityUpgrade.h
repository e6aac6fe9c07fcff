// An upgrade track of an entity.
#pragma once

#include <vector>

#include "framework/managers/DbItem.h"
#include "framework/managers/Price.h"

namespace Olvex::Framework::Managers {

// Stands on a child object of the entity's. An entity may have several, told apart by name or id.
class EntityUpgrade : public DbItem {
public:
    struct UpgradeLevel {
        float duration = 0; // seconds
        Price price;
        Price optionalPrice; // another way to pay, for the menus to offer
    };
    std::vector<UpgradeLevel> levels; // the steps: the first one leads from level 0 to level 1

    static inline float durationScale = 1; // of all upgrades

    int currentLevel() const;
    int levelCount() const { return static_cast<int>(levels.size()); }
    bool canLevelUp() const { return currentLevel() < levelCount(); }
    float progress() const; // 0 to 1

    // The next step. InvalidOperation at the last level.
    float duration() const { return next().duration * durationScale; }
    const Price& price() const { return next().price; }
    const Price& optionalPrice() const { return next().optionalPrice; }

private:
    const UpgradeLevel& next() const;
};

} // namespace Olvex::Framework::Managers
