// What the host of a battle grants his guest: as much as a fair player could do with an army, a deck and a score.
#pragma once

#include <cstdint>
#include <set>
#include <vector>

#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class UnitEntity;
class WarcardEntity;
struct ScoreStreakInfo;

// Of one battle. The host's record of the guest may be older than what he brings, so it doesn't count here.
class GuestWishes {
public:
    // Each comes as soon as there is room for it: the guest may have seen a death before his host. After a while it is
    // forgotten. Nobody comes before the battle or after it.
    void AddUnits(uint8_t unitId, int count);
    void Step();

    // Whether he can have it now.
    bool TakeCard(const WarcardEntity& card);
    bool TakeCrate();

    void NoteCrate(const ScoreStreakInfo& box); // has landed: there may be a turret for him in it

private:
    struct Wish {
        uint8_t unitId;
        Framework::TimeWatch patience;
    };

    bool Deploy(uint8_t unitId);
    bool IsInArmy(const UnitEntity& unit) const;

    std::vector<Wish> waiting_;
    Framework::TimeWatch paceWatch_;
    std::set<uint8_t> kinds_; // that he has deployed
    int turrets_ = 0;         // that he has won and not yet got
    int cards_ = 0;           // that he has played
    int copycats_ = 0;        // of these
    int crates_ = 0;
};

} // namespace Olvex::Game
