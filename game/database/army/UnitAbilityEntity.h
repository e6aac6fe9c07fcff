// The special ability of a kind of unit: its strength, and the level that the player has reached.
#pragma once

#include "framework/core/values/MinMax.h"
#include "game/database/Icon.h"
#include "game/database/LevelValues.h"
#include "game/database/UpgradeTaskKind.h"

namespace Olvex::Game {

class UnitEntity;

// Belongs on the child "Ability" of its unit, and has an "Upgrade" of its own. Its `count` is its tier. What the
// ability does is up to the unit's controller.
class UnitAbilityEntity : public Entity {
public:
    struct AbilityInfo {
        int level = 0;
        int percent = 0;
        bool isLocked = false;
        float factor = 0; // value of the curve at this level; may lie outside 0 to 1
    };
    struct AbilityUpgradeInfo {
        AbilityInfo current;
        AbilityInfo next; // equal to `current` at the last level
    };

    Icon icon;
    Framework::MinMaxInt percent; // from level 0 to the last level but one

    UnitEntity& unit() const;
    std::string uiName() const;
    std::string uiDesc() const;

    // ---- Values ----

    AbilityInfo GetInfo(int level, int atTier) const; // not adjusted by equal settings
    const AbilityUpgradeInfo& GetUpgradeInfo() const; // at the player's own level
    int currentLevel() const { return GetUpgradeInfo().current.level; }
    int currentPercent() const { return GetUpgradeInfo().current.percent; }
    int minPercent() const { return percent.min; }
    int maxPercent() const { return percent.max; }

    // ---- Levels and tiers ----

    bool isLocked() const; // until the unit has reached the ability's base tier

    EntityUpgrade& upgrade() const;    // never below the level with which a unit of this base tier begins
    int maxAvailableUpgrades() const;  // the last level of its tier; the menus sell no more
    int requiredTierToUpgrade() const; // one more than the tier that allows the next level
    bool canUpgrade() const;

    int baseTier() const; // the unit's tier that unlocks the ability: one above its base tier
    int tier() const;
    float tierProgress() const; // 0 to 1
    bool canTierUp() const;     // whether the player's rank allows the next tier
    void TierUp();              // up to the last tier but one

    // The caller has checked the money, the level, and that no other unit or ability is being upgraded.
    void CreateUpgradeTask() { AbilityUpgrades.Create(upgrade()); }
    std::shared_ptr<UpgradeTask> GetUpgradeTask() const { return AbilityUpgrades.Find(upgrade()); }
    static std::shared_ptr<UpgradeTask> GetActiveUpgradeTask() { return AbilityUpgrades.First(); }
    static int GetUpgradeTasksCount() { return AbilityUpgrades.Count(); }
    int actionCount() const { return AbilityUpgrades.IsDue(upgrade()) ? 1 : 0; } // 1 if a finished upgrade waits

    void ValidateErrors(); // corrects a level and a tier that contradict each other

private:
    // Cached on first use.
    mutable Engine::Ref<EntityUpgrade> upgrade_;
    mutable Engine::Ref<UnitEntity> unit_;

    mutable UpgradeInfoCache<AbilityUpgradeInfo> cachedInfo_;
};

} // namespace Olvex::Game
