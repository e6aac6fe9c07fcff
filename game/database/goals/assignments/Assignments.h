// Which assignments the player is offered.
#pragma once

#include <array>
#include <climits>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/time/DateTime.h"
#include "framework/core/Singleton.h"
#include "game/database/Economy.h"

namespace Olvex::Game {

class AssignmentEntity;
class HelmetEntity;
class WeaponEntity;

// A new player follows the chain of the starters, one at a time, and the profile's assignment points say how far. After
// that the regular ones take turns in three slots, each of which allows two claims or skips a day (by UTC), and the
// points lead to the mega reward. The assignments stand below this entity; the screens grant the two big rewards.
class Assignments : public Entity, public Framework::Singleton<Assignments> {
public:
    static constexpr int SlotCount = 3;
    static constexpr float StarterDuration = 4; // days from the player's first start

    int megaRewardPoints = 50;
    Engine::Ref<WeaponEntity> starterRewardWeapon;
    Engine::Ref<HelmetEntity> starterRewardHelmet;
    int starterRewardMoney = 20000;
    int starterRewardPowerHealth = 1; // days of the health band

    AssignmentEntity* GetAssignment(int id) const; // or none
    void ActivateAssignments();                    // the current starter, or those of the open slots
    void Skip(AssignmentEntity* assignment);       // its slot goes on to the next one; every claim ends so, too

    // ---- The starters ----

    float starterTimeLeft() const; // seconds
    bool isInStartetTime() const;
    bool isStarter() const;          // in that time, and their reward is not taken
    bool isStarterCompleted() const; // in that time, and all are claimed
    int starterTotalCount() const { return static_cast<int>(starters_.size()); }
    AssignmentEntity* ActiveStarter(); // activated; none after the last one

    // ---- The slots ----

    AssignmentEntity* GetActive(int slot); // none while the slot is closed
    AssignmentEntity* GetNextAssignment(int slot);
    void Activate(int slot);
    bool IsReadyToClaim(int slot);
    bool IsAnyAssignmentReadyToClaim();

    bool IsActive(int id) const { return GetIndexOfActive(id) >= 0; } // a slot holds it, open or not
    int GetIndexOfActive(int id) const;                               // or -1
    int GetActiveAssignmentId(int slot) const;                        // as it is saved; -1 until one is chosen
    void SetActiveAssignmentId(int slot, int id);

    // ---- Their day, which turns when it is next asked for ----

    int GetNumberOfAvailableInSlot(int slot); // claims or skips that are left
    bool SkipAvailable(int slot) { return GetNumberOfAvailableInSlot(slot) > 0; }
    void AddClaimedSlot(int slot);
    Engine::DateTime GetSlotsReferenceTime();     // the day to which the counters belong
    Engine::DateTime GetNextAccessTime(int slot); // when it opens again

    // ---- The mega reward ----

    static inline Engine::Event<> rewardTaken; // or that of the starters
    float claimProgress() const;               // 0 to 1
    std::string GetStateString() const;        // the points, of those needed

    // ---- In the player's record ----

    int64_t slotsReferenceTime() const; // as it is stored
    void setSlotsReferenceTime(int64_t time);
    std::vector<int32_t> GetState() const;         // the slots' counters, then their assignments' ids
    void LoadState(std::span<const int32_t> data); // ignores any other number of values

    void Created() override;
    void Started() override;

private:
    using List = std::vector<Engine::Ref<AssignmentEntity>>;

    void OnMenuMainPage();
    void TurnDay();
    void Put(int slot, AssignmentEntity* assignment);
    AssignmentEntity* FirstFree(int fromOrder = INT_MIN) const; // of the regular ones, that no slot holds

    List starters_; // both in their order
    List regulars_;
};

} // namespace Olvex::Game
