// The special ability of a kind of unit: how strong it is, and how far the player is with it.
#pragma once

#include "framework/core/values/MinMax.h"
#include "game/database/Icon.h"
#include "game/database/LevelValues.h"
#include "game/database/UpgradeTaskKind.h"

namespace Olvex::Game {

class UnitEntity;

// The child "Ability" of its unit, with an "Upgrade" and a tier (its count) of its own. What the ability does is up to
// the unit's controller.
class UnitAbilityEntity : public Entity {
public:
    struct AbilityInfo {
        int level = 0;
        int percent = 0;
        bool isLocked = false;
        float factor = 0; // the curve at this level; it may leave 0 to 1
    };
    struct AbilityUpgradeInfo {
        AbilityInfo current;
        AbilityInfo next; // the same at the last level

        int deltaPercent() const { return next.percent - current.percent; }
    };

    Icon icon;
    Framework::MinMaxInt percent; // from level 0 to the last but one

    UnitEntity& unit() const;
    std::string uiName() const;
    std::string uiDesc() const;

    // ---- Values ----

    AbilityInfo GetInfo(int level, int atTier) const; // never evened out between the sides
    const AbilityUpgradeInfo& GetUpgradeInfo() const; // the player's own
    int currentLevel() const { return GetUpgradeInfo().current.level; }
    int currentPercent() const { return GetUpgradeInfo().current.percent; }
    int minPercent() const { return percent.min; }
    int maxPercent() const { return percent.max; }

    // ---- Levels and tiers ----

    bool isLocked() const; // until the unit has reached the ability's base tier

    EntityUpgrade& upgrade() const;    // never below the level that the unit's base tier brings
    int maxAvailableUpgrades() const;  // the last level of its tier: the menus sell up to it
    int requiredTierToUpgrade() const; // one more than the tier that allows the next level
    bool canUpgrade() const;

    int baseTier() const; // the one after the unit's
    int tier() const;
    float tierProgress() const; // 0 to 1
    bool canTierUp() const;     // by the player's rank
    void TierUp();              // up to the last tier but one

    // The caller has checked the money, the level, and that no other unit or ability is being upgraded.
    void CreateUpgradeTask() { AbilityUpgrades.Create(upgrade()); }
    std::shared_ptr<UpgradeTask> GetUpgradeTask() const { return AbilityUpgrades.Find(upgrade()); }
    static std::shared_ptr<UpgradeTask> GetActiveUpgradeTask() { return AbilityUpgrades.First(); }
    static int GetUpgradeTasksCount() { return AbilityUpgrades.Count(); }
    int actionCount() const { return AbilityUpgrades.IsDue(upgrade()) ? 1 : 0; } // the badge of an upgrade that waits

    void ValidateErrors(); // brings level and tier back into line

private:
    // Found once.
    mutable Engine::Ref<EntityUpgrade> upgrade_;
    mutable Engine::Ref<UnitEntity> unit_;

    mutable UpgradeInfoCache<AbilityUpgradeInfo> cachedInfo_;
};

} // namespace Olvex::Game
