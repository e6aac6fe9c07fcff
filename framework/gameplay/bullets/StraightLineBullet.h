// A bullet that flies straight or in an arc.
#pragma once

#include "engine/objects/LayerMask.h"
#include "framework/gameplay/bullets/Bullet.h"

namespace Olvex::Framework::Weapons {

// Dies when it reaches its range. To hit things on its way it needs a trigger collider and a kinematic body whose
// detection isn't Discrete. If other code moves such a bullet, it also hits everything in between, unless it is
// disabled during the move. If the body isn't kinematic, physics moves the bullet.
class StraightLineBullet : public Bullet {
public:
    float damageFallOf = 0;       // damage lost with each metre
    float minDamage = 0;          // the damage never falls below this
    float gravity = 0;            // metres a second squared; negative: downwards
    float rotationFactor = 0.02f; // radians a frame by which the bullet turns into the arc
    float length = 0;             // the bullet's length; counts as travelled when it starts

    // Set by weapons that find their hit with a ray when they shoot.
    Engine::LayerMask layerMask;
    std::optional<Engine::Vector3> raycastDestination; // the point that the ray has hit

    float damage() const override;
    void StartJourney() override;

    void FrameStep() override;

protected:
    virtual float deltaTime() const; // of this frame; real time if `realTime` is set

    void Fly(); // moves the bullet by one frame, without checking the range
    bool isAtRange() const { return travelledDistance_ >= range; }
    float travelledDistance() const { return travelledDistance_; } // in an arc: the horizontal distance
    void setTravelledDistance(float distance) { travelledDistance_ = distance; }

private:
    bool movesItself() const;
    void FlyToRange();
    void FollowArc(float step, float seconds);

    float travelledDistance_ = 0;
    float horizontalSpeed_ = 0; // if it flies straight, the whole speed
    TimeWatch lastWayWatch_;    // runs from reaching the range until physics has checked the last part of the way

    // Only used for flying in an arc.
    Engine::Vector3 heading_; // the horizontal direction
    float verticalSpeed_ = 0; // at the start
    float startY_ = 0;
    float time_ = 0;
};

} // namespace Olvex::Framework::Weapons
