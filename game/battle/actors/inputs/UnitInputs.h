// The orders of units that don't walk from cover to cover.
#pragma once

#include "engine/base/Event.h"
#include "game/battle/actors/inputs/ActorInput.h"

namespace Olvex::Game {

class Cover;

// The orders that all these units have.
class FiringInput : public ActorInput {
public:
    bool isFiring() const { return isFiring_.value; }
    void setIsFiring(bool firing) { Change(isFiring_, firing); }
    Engine::Vector3 target() const { return target_.value; }
    virtual void setTarget(const Engine::Vector3& point) { Change(target_, point); }

protected:
    PropertyChange<bool> isFiring_;
    PropertyChange<Engine::Vector3> target_;
};

// The orders of a helicopter or a drone.
class FlyerInput : public FiringInput {
public:
    static constexpr float UsualHeight = 8;

    float firstHeight = UsualHeight; // the flying height at the start of each life
    Engine::Event<const Engine::Vector3&> destinationChanged;

    float flyHeight() const { return flyHeight_.value; }
    void setFlyHeight(float height) { Change(flyHeight_, height); }
    Engine::Vector3 destination() const { return destination_.value; }
    void setDestination(const Engine::Vector3& point); // flyHeight replaces the point's own height

    // The point that it faces, even when it flies elsewhere. Without one it faces its destination.
    Engine::Vector3 heading() const { return heading_.value; }
    void setHeading(const Engine::Vector3& point); // a changed point clears `noHeading`
    bool noHeading() const { return noHeading_.value; }
    void setNoHeading(bool none) { Change(noHeading_, none); }

    void setTarget(const Engine::Vector3& point) override; // a changed point clears `noTarget`
    bool noTarget() const { return noTarget_.value; }
    void setNoTarget(bool none) { Change(noTarget_, none); }
    std::optional<Engine::Vector3> aim() const; // for its guns: the target, unless it has none

protected:
    const OrderTable& orderTable() const override;

private:
    PropertyChange<float> flyHeight_{UsualHeight, true};
    PropertyChange<Engine::Vector3> destination_;
    PropertyChange<Engine::Vector3> heading_;
    PropertyChange<bool> noHeading_;
    PropertyChange<bool> noTarget_;
};

// The orders of a soldier who sits at a gun.
class GunnerInput : public FiringInput {
public:
    float aimWeight() const { return aimWeight_.value; } // 0 to 1: how far he turns to the target
    void setAimWeight(float weight) { Change(aimWeight_, weight); }

protected:
    const OrderTable& orderTable() const override;

private:
    PropertyChange<float> aimWeight_;
};

// The orders of a machine on the ground.
class GroundInput : public FiringInput {
public:
    Engine::Event<> destinationChanged;

    Engine::Vector3 destination() const { return destination_.value; }
    void setDestination(const Engine::Vector3& point);
    Cover* changeCover() const; // or none
    void setChangeCover(Cover* cover);

protected:
    PropertyChange<Engine::Vector3> destination_;
    PropertyChange<Engine::Ref<Cover>> changeCover_;
};

class VehicleInput : public GroundInput {
protected:
    const OrderTable& orderTable() const override;
};

class ShooterRobotInput : public GroundInput {
public:
    bool fireRocket() const { return fireRocket_.isActive; } // asked for and not yet fired
    void setFireRocket(bool fire) { Change(fireRocket_, fire); }

protected:
    const OrderTable& orderTable() const override;

private:
    Trigger fireRocket_;
};

} // namespace Olvex::Game
