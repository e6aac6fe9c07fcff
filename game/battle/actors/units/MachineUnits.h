// Units that fly or drive.
#pragma once

#include "game/battle/actors/units/UnitActor.h"

namespace Olvex::Game {

class FlyerLocomotion;
class TankController;
class VehicleLocomotion;

class FlyerUnit : public UnitActor {
public:
    FlyerLocomotion& flyer() const { return *flyer_; } // of the same object

    Engine::Vector3 velocity() const override;

protected:
    void GetReferences() override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    Engine::Ref<FlyerLocomotion> flyer_;
};

class VehicleUnit : public UnitActor {
public:
    VehicleLocomotion& vehicle() const { return *vehicle_; } // of the same object

    Cover* currentCover() const { return currentCover_.get(); } // the one that it holds or drives to, or none
    virtual void setCurrentCover(Cover* cover);

    Engine::Vector3 velocity() const override; // known only for vehicles on tracks

protected:
    void GetReferences() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    Engine::Ref<VehicleLocomotion> vehicle_;
    Engine::Ref<TankController> tankController_;
    Engine::Ref<Cover> currentCover_;
};

} // namespace Olvex::Game
