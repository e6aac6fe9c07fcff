// Chooses whom a computer-led commander attacks, and in which direction he changes covers for that.
#pragma once

#include <optional>

#include "engine/base/Ref.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class SmartCommander;

class OpponentStrategy {
public:
    enum class StrategyType : int32_t {
        AttackPlayerDistance, // "player": the commander whom he fights
        AttackPlayerNear,
        AttackRushers,
        AttackExplosives, // the units that are worth an explosive
        AttackShooters,
        AttackDefenders,
        Revenge // on the unit that has just hit him
    };

    enum class CoverTravelMode : int32_t { Backward, Near, Forward };

    explicit OpponentStrategy(SmartCommander& commander) : commander_(&commander) {}

    StrategyType type() const { return type_; }
    CoverTravelMode travelMode() const { return travelMode_; }

    void Think(bool isPlayerDangerous); // once a second at most
    void GiveUpRevenge() { type_ = StrategyType::AttackPlayerDistance; }

private:
    std::optional<StrategyType> FindUrgent(bool isPlayerDangerous) const;
    bool TakeRevenge();
    std::optional<StrategyType> Draw() const;
    void Adopt(StrategyType chosen);

    Engine::Ref<SmartCommander> commander_;
    StrategyType type_ = StrategyType::AttackPlayerDistance;
    CoverTravelMode travelMode_ = CoverTravelMode::Near;
    Framework::TimeWatch thinkWatch_;
    Framework::TimeWatch revengeWatch_;
};

} // namespace Olvex::Game
