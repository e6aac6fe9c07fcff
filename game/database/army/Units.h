// All kinds of units, the limits of their tiers, and the army that the player has selected.
#pragma once

#include <array>
#include <span>
#include <vector>

#include "framework/core/Singleton.h"
#include "game/database/army/UnitEntity.h"
#include "game/state/UnitNames.h"

namespace Olvex::Game {

class EntityCurves;
class UserData;

// Units of the category Extra are found by their ids, and all other operations ignore them.
class Units : public Entity, public Framework::Singleton<Units> {
public:
    using List = std::vector<Engine::Ref<UnitEntity>>;

    static constexpr int MaxActiveUnits = 8;
    static constexpr int MaxActiveMechanical = 4;
    static constexpr int CovertSlotUnlockRank = 18;

    EntityCurves& curves() const; // on its own object

    // ---- Tiers, from 1 ----

    static constexpr int MaxTier = 8;
    using TierTable = std::array<int, MaxTier>;
    static constexpr TierTable TierStartRanks = {1, 5, 8, 13, 17, 22, 35, 42};
    // The last level that each tier allows.
    static constexpr TierTable UnitTierUpgradeLevels = {5, 15, 30, 50, 75, 100, 125, 125};
    static constexpr TierTable AbilityTierUpgradeLevels = {5, 10, 15, 20, 25, 30, 35, 35};

    static int GetTierStartRank(int tier); // throws OutOfRange for an unknown tier
    static bool IsTierOpen(int tier);      // whether the player's rank has opened it; false beyond the last

    static int GetMaxUpgradeInTier(int tier, std::span<const int> levels); // 0 below the first tier
    static int GetUnitMaxUpgradeInTier(int tier) { return GetMaxUpgradeInTier(tier, UnitTierUpgradeLevels); }
    static int GetAbilityMaxUpgradeInTier(int tier) { return GetMaxUpgradeInTier(tier, AbilityTierUpgradeLevels); }

    static int GetUpgradeLevelTier(int level, std::span<const int> levels); // the first that allows it, else the last
    static int GetUnitUpgradeLevelTier(int level) { return GetUpgradeLevelTier(level, UnitTierUpgradeLevels); }
    static int GetAbilityUpgradeLevelTier(int level) { return GetUpgradeLevelTier(level, AbilityTierUpgradeLevels); }

    // ---- Finding ----

    // In the order of their objects in the catalogue.
    const List& normalUnits() const { return normalUnits_; }
    List::const_iterator begin() const { return normalUnits_.begin(); }
    List::const_iterator end() const { return normalUnits_.end(); }

    UnitEntity* GetUnit(uint8_t unitId) const; // none for 0; also none, with a warning, for an unknown id
    UnitEntity* GetUnit(UnitNames name) const { return GetUnit(static_cast<uint8_t>(name)); }
    UnitEntity* GetFavorite() const;          // the one used most
    UnitEntity* GetMostImportantUnit() const; // one whose finished upgrade waits, else a new one, else none

    std::vector<UnitEntity*> GetUnlockedByRank(int rank) const; // units that exactly this rank unlocks
    std::vector<UnitEntity*> GetUnlockedByRank() const;         // units that the player's present rank unlocks
    std::vector<UnitEntity*> GetRankAvailableUnits() const;     // not locked
    std::vector<UnitEntity*> GetUnlockedUnits() const;          // bought

    // ---- Counting ----

    int unitCount() const { return static_cast<int>(normalUnits_.size()); }
    int numberOfUnits() const { return unitCount(); }
    int numberOfUnlockedUnits() const;                  // bought
    int GetAvailableCount(UnitCategory category) const; // bought
    int numberOfUpgrades() const;                       // of all units together
    int numberOfUnlockedUpgrades() const;               // levels that the player has reached
    int numberOfUnlockedSoldierUpgrades() const;        // levels of soldiers, without those of machines

    // ---- The player's army ----

    std::vector<UnitEntity*> GetActiveUnits() const;   // in the order of the slots
    std::vector<UnitEntity*> GetEquippedUnits() const; // with the covert unit, once its slot is open
    int currentPower() const;                          // without the covert slot
    int GetEquipCount(UnitCategory category);          // also empties slots that name no unit
    int GetEqiuppedMechanicalCount() const;

    // Two; none for Extra.
    static std::span<const uint8_t> SlotsOf(const UserData& player, UnitCategory category);
    static std::span<uint8_t> SlotsOf(UserData& player, UnitCategory category); // the record then counts as changed

    // Fills empty slots, removes units that may not be there, and replaces machines beyond the limit.
    void ValidateActiveUnits();

    // ---- The saved state ----

    std::vector<UnitState> GetStateOfBoughtUnits() const;
    void UpdateStates(std::span<const UnitState> states); // skips those of unknown units
    void ValidateErrors();                                // corrects levels and tiers that contradict each other

    void Created() override;

private:
    template <class Condition>
    std::vector<UnitEntity*> FindAll(const Condition& condition) const;
    UnitEntity* FindReserve(UnitCategory category, bool allowMechanical) const;
    void ValidateSlots(UnitCategory category);
    void ReplaceMachines(UnitCategory category);

    List normalUnits_;
    List extraUnits_;
    mutable Engine::Ref<EntityCurves> curves_;
};

} // namespace Olvex::Game
