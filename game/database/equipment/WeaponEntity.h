// A weapon of the catalogue: its price, its values at each level, and the level that the player has reached.
#pragma once

#include "framework/core/values/MinMax.h"
#include "game/database/IGameEntity.h"
#include "game/database/IUIEntity.h"
#include "game/database/Icon.h"
#include "game/database/LevelValues.h"
#include "game/database/UpgradeTaskKind.h"
#include "game/database/equipment/WeaponType.h"

namespace Olvex::Game {

class WeaponClass;
class WeaponState;

// The weapon's object is below that of its class, and has a child "Upgrade" with at least one level. `count` is above 0
// once it is bought.
class WeaponEntity : public Entity, public IGameEntity, public IUIEntity {
public:
    struct WeaponInfo {
        float progress = 0; // value of the class's curve at this level; may lie outside 0 to 1
        int level = 0;
        int attack = 0;
        int power = 0;
        int ammo = 0;
        int magazine = 0;
        float damage = 0;
        float reloadTime = 0; // seconds
        float accuracy = 0;
        float rateOfFire = 0;
        float spread = 0;
    };
    struct WeaponUpgradeInfo {
        WeaponInfo current;
        WeaponInfo next; // equal to `current` at the last level

        int deltaAttack() const { return next.attack - current.attack; }
        int deltaPower() const { return next.power - current.power; }
        int deltaAmmo() const { return next.ammo - current.ammo; }
        int deltaMagazine() const { return next.magazine - current.magazine; }
        float deltaDamage() const { return next.damage - current.damage; }
        float deltaReload() const { return next.reloadTime - current.reloadTime; }
    };

    WeaponType type = WeaponType::AssaultRifle;
    uint8_t weaponId = 0; // in records and messages: see WeaponNames
    int unlockRank = 1;   // rank from which it can be bought; 0: owned from the start
    Icon icon;
    bool onlyUseByAI = false;
    Price buyPrice;

    // From the first level to the last. Changes after the weapon's creation have no effect.
    Framework::MinMaxInt attack;
    Framework::MinMaxInt power;
    Framework::MinMaxInt ammo; // in reserve
    Framework::MinMaxInt magazine;
    Framework::MinMax reload; // seconds; the last level has the minimum

    float accuracy = 1;
    float spread = 0.2f;
    float rateOfFire = 300; // shots a minute
    float bulletSpeed = 30;
    float extraDamageFactor = 0; // damage for each point of attack, added to that of its type
    float damageMultiplier = 1;

    std::string uiName() const override;
    std::string gamePath() const override;
    std::string menuPath() const override;
    UpgradeModeName upgradeMode() const override { return UpgradeModeName::Upgrade; }
    WeaponClass& weaponClass() const;

    // ---- Values ----

    // For battles. With equal settings the level is replaced by that of BattleBallance.
    WeaponInfo GetInfo(int level) const;
    WeaponInfo InfoAt(int level) const;  // at this level, even with equal settings
    int BattleBallance(int level) const; // `level` itself, or with equal settings the lower level of the two sides

    const WeaponUpgradeInfo& GetUpgradeInfo() const; // at the player's own level, even with equal settings
    int currentLevel() const { return GetUpgradeInfo().current.level; }
    int currentPower() const { return GetUpgradeInfo().current.power; }
    int currentAttack() const { return GetUpgradeInfo().current.attack; }
    int currentAmmo() const { return GetUpgradeInfo().current.ammo; }
    int currentMagazine() const { return GetUpgradeInfo().current.magazine; }
    float currentDamage() const { return GetUpgradeInfo().current.damage; }
    float currentReloadTime() const { return GetUpgradeInfo().current.reloadTime; }
    float currentSpread() const { return GetUpgradeInfo().current.spread; }

    int minAttack() const { return ranges_.attack.min; }
    int maxAttack() const { return ranges_.attack.max; }
    int minPower() const { return ranges_.power.min; }
    int maxPower() const { return ranges_.power.max; }
    int minAmmo() const { return ranges_.ammo.min; }
    int maxAmmo() const { return ranges_.ammo.max; }
    int minMagazine() const { return ranges_.magazine.min; }
    int maxMagazine() const { return ranges_.magazine.max; }
    float minReload() const { return ranges_.reload.min; }
    float maxReload() const { return ranges_.reload.max; }
    float minDamage() const { return DamageOf(minAttack()); } // both without the multiplier
    float maxDamage() const { return DamageOf(maxAttack()); }

    static float FireInterval(float shotsAMinute) { return 1 / (shotsAMinute / 60); } // seconds

    // ---- Owning it ----

    virtual bool isValuePack() const { return false; }
    virtual int realUnlockRank() const { return unlockRank; }
    virtual bool isBought() const { return unlockRank == 0 || count() > 0; }
    bool isLocked() const override;
    int buyPrice2() const { return buyPrice2_; } // the original price, fixed at creation

    bool isEquipped() const override;
    void Equip() override;

    int useCount() const; // a score: rises by 1 for each ranked battle with it, and falls by 10 for each one without it
    void setUseCount(int count);

    int actionCount() const; // number on its badge: a finished upgrade, and the news that it can be bought
    void ReadActions();      // the player has seen that news

    WeaponState GetState() const;
    void UpdateState(const WeaponState& state); // marks it as bought

    // ---- Upgrading it ----

    EntityUpgrade& upgrade() const;

    // The caller has checked the money, the last level, and that no other weapon is being upgraded.
    void CreateUpgradeTask() { WeaponUpgrades.Create(upgrade()); }
    std::shared_ptr<UpgradeTask> GetUpgradeTask() const { return WeaponUpgrades.Find(upgrade()); }
    static std::shared_ptr<UpgradeTask> GetActiveUpgradeTask() { return WeaponUpgrades.First(); }
    static int GetUpgradeTasksCount() { return WeaponUpgrades.Count(); }

    void Created() override;

private:
    struct Ranges {
        Framework::MinMaxInt attack, power, ammo, magazine;
        Framework::MinMax reload;
    };

    float DamageOf(int attackValue) const;
    bool isOnOffer() const;

    Ranges ranges_;
    int buyPrice2_ = 0;

    // Cached on first use.
    mutable Engine::Ref<WeaponClass> class_;
    mutable Engine::Ref<EntityUpgrade> upgrade_;

    mutable UpgradeInfoCache<WeaponUpgradeInfo> cachedInfo_;
};

} // namespace Olvex::Game
