// The accolades of one side in one battle.
#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "framework/core/TimeWatch.h"
#include "game/battle/flow/results/AccoladParameter.h"

namespace Olvex::Game {

class HumanControllerBase;
class UnitActor;

class AccoladsState {
public:
    explicit AccoladsState(bool player) : player_(player) {}

    bool player() const { return player_; }

    static int GetScoreFactor(AccoladParameter accolade); // its points; 1 for an unknown one
    int Read(AccoladParameter accolade) const { return counts_.at(static_cast<size_t>(accolade)); }
    int score() const;

    // Also raises an event. A repeated accolade within a twentieth of a second is dropped, since it comes from another
    // pellet of the same shot.
    void Add(AccoladParameter accolade, int count = 1);
    void Remove(AccoladParameter accolade, int count);

    // ---- Counts what this side has done to the other. The victim's last hit tells what it was ----
    void CountDeath(const UnitActor& unit);
    void AddKill(const UnitActor& unit); // by the commander's own hand
    void CountBulletHit(const UnitActor& unit);
    void CountHit(const HumanControllerBase& commander);

private:
    bool IsRevenge(const UnitActor& unit) const;

    bool player_;
    std::array<int32_t, static_cast<size_t>(AccoladParameter::AllAccolads) + 1> counts_{};
    std::optional<AccoladParameter> last_;
    Framework::TimeWatch repeatWatch_;
};

} // namespace Olvex::Game
