// The vehicles that stay where their spawner's path ends: the armoured car, the rocket trucks and the tank.
#pragma once

#include "game/battle/ai/UnitBTree.h"
#include "game/battle/ai/vehicles/WithOneGun.h"

namespace Olvex::Game {

// Once the vehicle has arrived, it picks a target, locks on to it, fires and rests, over and over.
class ParkedVehicle : public GunVehicle {
public:
    UnitFightMode fightMode() const override { return UnitFightMode::Vehicle; }
    bool isAboutFiring() const override; // it fires, or its lock on the target is almost over

    // ---- For its tree ----

    virtual Result SelectTarget() = 0;
    virtual Result LockAtTarget(Framework::AI::Action& sender, bool begin) = 0;
    virtual Result Fire(bool begin) = 0;
    virtual Result Rest(Framework::AI::Action& sender, bool begin) = 0;

protected:
    void BeginLock(const Framework::AI::Action& sender) { lockWatch_.Begin(sender.minDuration); }
    void Reboot() override;

private:
    Framework::TimeWatch lockWatch_;
};

// Each kind derives its own tree class, since trees are pooled by class.
class ParkedVehicleBTree : public UnitBTree<ParkedVehicle> {
public:
    std::string_view name() const override { return name_; }
    std::string_view defaultState() const override { return "ChangeCover"; }

protected:
    // `rest` names the node after the burst.
    ParkedVehicleBTree(const char* name, float lockTime, const char* rest)
        : name_(name), lockTime_(lockTime), rest_(rest) {}

    States CreateTree() override;

private:
    const char* name_;
    float lockTime_;
    const char* rest_;
};

} // namespace Olvex::Game
