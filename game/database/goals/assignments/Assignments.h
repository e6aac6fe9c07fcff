// Chooses the assignments that are offered to the player.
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

// A new player follows a chain of starters, one at a time; his assignment points are his position in it. After that,
// the regular ones take turns in three slots. Each slot allows two claims or skips a day (by UTC), and the points lead
// to the mega reward. The assignments are on objects below this one. The screens grant the two big rewards.
class Assignments : public Entity, public Framework::Singleton<Assignments> {
public:
    static constexpr int SlotCount = 3;
    static constexpr float StarterDuration = 4; // days from the player's first start

    int megaRewardPoints = 50;
    Engine::Ref<WeaponEntity> starterRewardWeapon;
    Engine::Ref<HelmetEntity> starterRewardHelmet;
    int starterRewardMoney = 20000;
    int starterRewardPowerHealth = 1; // days of a health bonus

    AssignmentEntity* GetAssignment(int id) const; // or none
    void ActivateAssignments();                    // the current starter, or those of the open slots
    void Skip(AssignmentEntity* assignment);       // gives its slot to the next one; every claim ends with this, too

    // ---- The starters ----

    float starterTimeLeft() const; // seconds
    bool isInStartetTime() const;
    bool isStarter() const;          // in the starters' time, and the reward for all is not taken
    bool isStarterCompleted() const; // in the starters' time, and all starters are claimed
    int starterTotalCount() const { return static_cast<int>(starters_.size()); }
    AssignmentEntity* ActiveStarter(); // also activates it; none after the last one

    // ---- The slots ----

    AssignmentEntity* GetActive(int slot); // none while the slot is closed
    AssignmentEntity* GetNextAssignment(int slot);
    void Activate(int slot);
    bool IsReadyToClaim(int slot);
    bool IsAnyAssignmentReadyToClaim();

    bool IsActive(int id) const { return GetIndexOfActive(id) >= 0; } // whether a slot holds it, open or not
    int GetIndexOfActive(int id) const;                               // or -1
    int GetActiveAssignmentId(int slot) const;                        // as it is saved; -1 until one is chosen
    void SetActiveAssignmentId(int slot, int id);

    // ---- The day of the slots' counters: a new one begins when it is next asked for ----

    int GetNumberOfAvailableInSlot(int slot); // claims or skips that are left
    bool SkipAvailable(int slot) { return GetNumberOfAvailableInSlot(slot) > 0; }
    void AddClaimedSlot(int slot);
    Engine::DateTime GetSlotsReferenceTime();     // the day to which the counters belong
    Engine::DateTime GetNextAccessTime(int slot); // when the slot opens again

    // ---- The mega reward ----

    static inline Engine::Event<> rewardTaken; // also sent for the reward of the starters
    float claimProgress() const;               // 0 to 1
    std::string GetStateString() const;        // the points and the number that is needed

    // ---- In the player's record ----

    int64_t slotsReferenceTime() const; // in its stored form
    void setSlotsReferenceTime(int64_t time);
    std::vector<int32_t> GetState() const;         // the three counters, then the ids of the three assignments
    void LoadState(std::span<const int32_t> data); // ignores a list of another length than GetState gives

    void Created() override;
    void Started() override;

private:
    using List = std::vector<Engine::Ref<AssignmentEntity>>;

    void LookAgain();
    void TurnDay();
    void Put(int slot, AssignmentEntity* assignment);
    AssignmentEntity* FirstFree(int fromOrder = INT_MIN) const; // the first regular one that no slot holds

    List starters_; // both lists are sorted by `order`
    List regulars_;
};

} // namespace Olvex::Game
