// The armoured car.
#pragma once

#include "framework/core/values/Smoothing.h"
#include "game/battle/ai/vehicles/ParkedVehicle.h"

namespace Olvex::Game {

// The car fires bursts at the head of the nearest commander, and at units only if there is no commander. Its ability is
// to fire faster.
class ShooterPredator : public ParkedVehicle {
public:
    Framework::MinMax fireTime{1, 2};     // seconds of a burst
    Framework::MinMax fireInterval{1, 3}; // seconds after each
    float targetSmoothing = 3;            // smoothing of its aim

    UnitNames unitId() const override { return UnitNames::ShooterPredator; }

    Result SelectTarget() override;
    Result LockAtTarget(Framework::AI::Action& sender, bool begin) override; // runs until its gun points at the target
    Result Fire(bool begin) override;
    Result Rest(Framework::AI::Action& sender, bool begin) override { return Pause(sender, begin, fireInterval); }

protected:
    Tree TakeTree() override;
    void Steer() override;
    void Reboot() override;

private:
    Framework::LerpSmoothing3 aim_;
};

} // namespace Olvex::Game
