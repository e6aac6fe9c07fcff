// A kind of unit: what it costs, how strong it is at each level, and how far the player is with it.
#pragma once

#include "framework/core/values/MinMax.h"
#include "game/database/IUIEntity.h"
#include "game/database/Icon.h"
#include "game/database/LevelValues.h"
#include "game/database/UpgradeTaskKind.h"
#include "game/database/army/UnitCategory.h"

namespace Olvex::Game {

class UnitAbilityEntity;
class UnitState;

// It has two children, "Upgrade" and "Ability". Its count is the tier that it was promoted to. A tier opens with the
// player's rank and allows levels up to a limit: see Units.
class UnitEntity : public Entity, public IUIEntity {
public:
    struct UnitInfo {
        int level = 0;
        int attack = 0;
        int power = 0;
        float damage = 0; // of one hit
        int health = 0;
        float smartFactor = 0; // the curve at this level; it may leave 0 to 1
    };
    struct UnitUpgradeInfo {
        UnitInfo current;
        UnitInfo next; // the same at the last level

        int deltaAttack() const { return next.attack - current.attack; }
        int deltaPower() const { return next.power - current.power; }
        int deltaHealth() const { return next.health - current.health; }
    };

    UnitCategory category = UnitCategory::Shooter;
    UnitCategory subCategory = UnitCategory::Shooter; // what the computer's commander takes it for
    UpgradeModeName upgradeModeName = UpgradeModeName::Train;
    uint8_t unitId = 0; // in records and messages: see UnitNames
    int unlockRank = 1; // from which it can be bought
    int baseTier = 1;
    Icon icon;
    Price buyPrice; // 0: owned from the start

    int energyCost = 2; // of its side's capacity, while it lives
    int cooldown = 2;   // seconds to make one ready
    int maxAlive = 3;   // on one side
    bool isMechanical = false;
    bool isVehicle = false;

    // From level 0 to the last.
    Framework::MinMaxInt attack;
    Framework::MinMaxInt health;
    Framework::MinMaxInt power;
    Framework::MinMax spread{0.5f, 1.8f}; // the last level has the minimum
    float damageFactor = 0;               // attack for each point of damage

    void FIX() { subCategory = category; } // for builders

    UpgradeModeName upgradeMode() const override { return upgradeModeName; }
    std::string uiName() const override;
    std::string uiDesc() const;
    std::string uiTypeName() const; // of its category
    std::string uiTypeDesc() const;
    std::string gamePath() const; // of the template for battles
    std::string menuPath() const; // and of that for the menus
    UnitAbilityEntity* ability() const;

    // ---- Values ----

    // For a battle: where both sides have equal settings, at the level of BattleBallance.
    UnitInfo GetInfo(int level) const;
    int BattleBallance(int level) const; // with equal settings the lower level of the two sides, whatever is asked

    const UnitUpgradeInfo& GetUpgradeInfo() const; // the player's own, in any battle
    int currentLevel() const { return GetUpgradeInfo().current.level; }
    int currentAttack() const { return GetUpgradeInfo().current.attack; }
    int currentPower() const { return GetUpgradeInfo().current.power; }
    int currentHealth() const { return GetUpgradeInfo().current.health; }
    float currentDamage() const { return GetUpgradeInfo().current.damage; }

    int minAttack() const { return attack.min; }
    int maxAttack() const { return attack.max; }
    int minPower() const { return power.min; }
    int maxPower() const { return power.max; }
    int minHealth() const { return health.min; }
    int maxHealth() const { return health.max; }
    float minDamage() const { return static_cast<float>(attack.min) / damageFactor; }
    float maxDamage() const { return static_cast<float>(attack.max) / damageFactor; }

    // ---- Owning it ----

    virtual bool isValuePack() const { return false; }
    bool isLocked() const; // by the player's rank, bought or not
    bool isBought() const;
    int buyPrice2() const { return buyPrice2_; } // the price's count at creation

    bool isEquipped() const;
    void Equip(); // into a free slot of its category; logs an error when there is none
    void Unequip();

    int useCount() const; // rises with the battles that it is used in, and falls with the others
    void setUseCount(int count);
    int materialIndex() const; // the skin that the player chose
    void setMaterialIndex(int index);

    int actionCount() const; // badges: upgrades that wait, and the news that it can be bought
    void ReadActions();      // the player has seen that news

    UnitState GetState() const;
    void UpdateState(const UnitState& state); // makes it bought, and promotes it as far as its levels need
    void ValidateErrors();                    // brings levels and tiers back into line

    // ---- Levels and tiers ----

    EntityUpgrade& upgrade() const;   // never below the level with which its base tier begins
    int maxAvailableUpgrades() const; // the last level of its tier
    int requiredTierToUpgrade() const;
    bool canUpgrade() const;

    int tier() const;
    float tierProgress() const; // 0 to 1
    bool canTierUp() const;     // by the player's rank
    void TierUp();

    // The caller has checked the money, the level, and that no other unit or ability is being upgraded.
    void CreateUpgradeTask() { UnitUpgrades.Create(upgrade()); }
    std::shared_ptr<UpgradeTask> GetUpgradeTask() const { return UnitUpgrades.Find(upgrade()); }
    static std::shared_ptr<UpgradeTask> GetActiveUpgradeTask() { return UnitUpgrades.First(); }
    static int GetUpgradeTasksCount() { return UnitUpgrades.Count(); }

    // ---- The living units of a side ----

    int GetAlivesCount(bool fightForPlayer) const; // of this kind
    static int GetAlivesVehicleCount(bool fightForPlayer);
    static int GetAlivesMechanicalCount(bool fightForPlayer);

    void Created() override;

private:
    UnitInfo InfoAt(int level) const;
    bool isOnOffer() const;

    int buyPrice2_ = 0;

    // Found once.
    mutable Engine::Ref<EntityUpgrade> upgrade_;
    mutable Engine::Ref<UnitAbilityEntity> ability_;

    mutable UpgradeInfoCache<UnitUpgradeInfo> cachedInfo_;
};

// Sorts pointers or Refs to units, the lowest tier first.
struct UnitEntityTierComparer {
    template <class Unit>
    bool operator()(const Unit& a, const Unit& b) const {
        return a->tier() < b->tier();
    }
};

} // namespace Olvex::Game
