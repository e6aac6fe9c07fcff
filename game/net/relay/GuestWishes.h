// Lets the host check what his guest asks for, so that a manipulated game can't get more than a fair player with an
// army, a deck and a score.
#pragma once

#include <cstdint>
#include <set>
#include <vector>

#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class UnitEntity;
class WarcardEntity;
struct ScoreStreakInfo;

// Valid for one battle. The host's record of the guest may be outdated, so it isn't used for the checks.
class GuestWishes {
public:
    // Each unit is spawned as soon as there is room for it, because the guest may have seen a death before the host.
    // After a while it is dropped. Nothing is spawned before or after the battle.
    void AddUnits(uint8_t unitId, int count);
    void Step();

    // Whether the guest may have the card or the crate. If so, it is counted.
    bool TakeCard(const WarcardEntity& card);
    bool TakeCrate();

    // Call it when a crate has landed; it may contain a turret for the guest.
    void NoteCrate(const ScoreStreakInfo& box);

private:
    struct Wish {
        uint8_t unitId;
        Framework::TimeWatch patience;
    };

    bool Deploy(uint8_t unitId);
    bool IsInArmy(const UnitEntity& unit) const;

    std::vector<Wish> waiting_;
    Framework::TimeWatch paceWatch_;
    std::set<uint8_t> kinds_; // the types of units that the guest has deployed
    int turrets_ = 0;         // turrets that he has won but not deployed yet
    int cards_ = 0;           // how many cards he has played
    int copycats_ = 0;        // how many of them were copycats
    int crates_ = 0;
};

} // namespace Olvex::Game
