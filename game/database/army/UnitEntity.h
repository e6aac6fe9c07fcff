// A kind of unit: its price, its strength at each level, and the level and tier that the player has reached.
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

// The child "Upgrade" of its object has the unit's levels, and the child "Ability", if there is one, those of its
// ability. `count` is the tier to which the unit was promoted. The player's rank opens the tiers, and each tier allows
// levels up to a limit: see Units.
class UnitEntity : public Entity, public IUIEntity {
public:
    struct UnitInfo {
        int level = 0;
        int attack = 0;
        int power = 0;
        float damage = 0; // of one hit
        int health = 0;
        float smartFactor = 0; // value of the curve at this level; may lie outside 0 to 1
    };
    struct UnitUpgradeInfo {
        UnitInfo current;
        UnitInfo next; // equal to `current` at the last level

        int deltaAttack() const { return next.attack - current.attack; }
        int deltaPower() const { return next.power - current.power; }
        int deltaHealth() const { return next.health - current.health; }
    };

    UnitCategory category = UnitCategory::Shooter;
    UnitCategory subCategory = UnitCategory::Shooter; // how the computer's commander treats it
    UpgradeModeName upgradeModeName = UpgradeModeName::Train;
    uint8_t unitId = 0; // in records and messages: see UnitNames
    int unlockRank = 1; // rank from which it can be bought
    int baseTier = 1;
    Icon icon;
    Price buyPrice; // 0: owned from the start

    int energyCost = 2; // energy that it binds while it is alive; see SceneUnitState
    int cooldown = 2;   // seconds that its side has to wait after each unit of this kind
    int maxAlive = 3;   // on one side
    bool isMechanical = false;
    bool isVehicle = false;

    // From level 0 to the last.
    Framework::MinMaxInt attack;
    Framework::MinMaxInt health;
    Framework::MinMaxInt power;
    Framework::MinMax spread{0.5f, 1.8f}; // the last level has the minimum
    float damageFactor = 0;               // attack for each point of damage

    void FIX() { subCategory = category; } // for code that builds the catalogue

    UpgradeModeName upgradeMode() const override { return upgradeModeName; }
    std::string uiName() const override;
    std::string uiDesc() const;
    std::string uiTypeName() const; // of its category
    std::string uiTypeDesc() const;
    std::string gamePath() const; // of the template for battles
    std::string menuPath() const; // of the template for the menus
    UnitAbilityEntity* ability() const;

    // ---- Values ----

    // With equal settings the level is replaced by that of BattleBallance.
    UnitInfo GetInfo(int level) const;
    UnitInfo InfoAt(int level) const;    // at this level, even with equal settings
    int BattleBallance(int level) const; // `level` itself, or with equal settings the lower level of the two sides

    const UnitUpgradeInfo& GetUpgradeInfo() const; // at the player's own level, even with equal settings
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
    bool isLocked() const; // whether the player's rank is too low, even if it is bought
    bool isBought() const;
    int buyPrice2() const { return buyPrice2_; } // the original price, fixed at creation

    bool isEquipped() const;
    void Equip(); // into a free slot of its category; logs an error when there is none
    void Unequip();

    int useCount() const; // a score: rises with each use in ranked battles, and falls by 10 for each one without it
    void setUseCount(int count);
    int materialIndex() const; // the skin that the player chose
    void setMaterialIndex(int index);

    int actionCount() const; // number on its badge: finished upgrades, and the news that it can be bought
    void ReadActions();      // the player has seen that news

    UnitState GetState() const;
    void UpdateState(const UnitState& state); // marks it as bought, and promotes it as far as its level needs
    void ValidateErrors();                    // corrects levels and tiers that contradict each other

    // ---- Levels and tiers ----

    EntityUpgrade& upgrade() const;   // never below the last level of the tier before its base tier
    int maxAvailableUpgrades() const; // the last level of its tier
    int requiredTierToUpgrade() const;
    bool canUpgrade() const;

    int tier() const;
    float tierProgress() const; // 0 to 1
    bool canTierUp() const;     // whether the player's rank allows the next tier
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
    bool isOnOffer() const;

    int buyPrice2_ = 0;

    // Cached on first use.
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
