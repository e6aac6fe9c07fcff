// The rocket trucks and the tank.
#pragma once

#include "game/battle/ai/vehicles/ParkedVehicle.h"

namespace Olvex::Game {

// The vehicle attacks machines before soldiers, fires at where its target was when it locked on, and then reloads its
// whole clip. Its ability is to reload faster.
class ExplosiveVehicle : public ParkedVehicle {
public:
    Result SelectTarget() override;
    Result LockAtTarget(Framework::AI::Action& sender, bool begin) override;
    Result Fire(bool begin) override { return begin ? BeginBurst(salvoTime()) : ContinueWholeBurst(); }
    Result Rest(Framework::AI::Action& sender, bool begin) override;

protected:
    virtual float salvoTime() const = 0; // seconds
    virtual Engine::Vector3 PointOn(const Actor& target) const;

    void Reboot() override;
};

// The rocket truck: its rockets scatter widely, and each does less damage.
class ExplosiveKatyusha : public ExplosiveVehicle {
public:
    UnitNames unitId() const override { return UnitNames::ExplosiveKatyusha; }

protected:
    float salvoTime() const override { return 2; }
    Tree TakeTree() override;
    void Reboot() override;
};

// The tank takes longer to lock on, and aims lower at a soldier who has risen to aim.
class ExplosiveTank : public ExplosiveVehicle {
public:
    UnitNames unitId() const override { return UnitNames::ExplosiveTank; }

protected:
    float salvoTime() const override { return 1; }
    Engine::Vector3 PointOn(const Actor& target) const override;
    Tree TakeTree() override;
};

} // namespace Olvex::Game
