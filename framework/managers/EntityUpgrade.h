// An upgrade of an entity, with several levels.
#pragma once

#include <vector>

#include "framework/managers/DbItem.h"
#include "framework/managers/Price.h"

namespace Olvex::Framework::Managers {

// Belongs on a child object of the entity. An entity may have several upgrades with different names and ids.
class EntityUpgrade : public DbItem {
public:
    struct UpgradeLevel {
        float duration = 0; // seconds
        Price price;
        Price optionalPrice; // a second way to pay that menus can offer
    };
    std::vector<UpgradeLevel> levels; // the first entry leads from level 0 to level 1

    static inline float durationScale = 1; // a factor for all upgrades

    int currentLevel() const;
    int levelCount() const { return static_cast<int>(levels.size()); }
    bool canLevelUp() const { return currentLevel() < levelCount(); }
    float progress() const; // the share of all levels that is reached, 0 to 1

    // About the next level. These throw InvalidOperation at the last level.
    float duration() const { return next().duration * durationScale; }
    const Price& price() const { return next().price; }
    const Price& optionalPrice() const { return next().optionalPrice; }

private:
    const UpgradeLevel& next() const;
};

} // namespace Olvex::Framework::Managers
