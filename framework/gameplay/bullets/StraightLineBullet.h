// A bullet that moves itself.
#pragma once

#include "engine/objects/LayerMask.h"
#include "framework/gameplay/bullets/Bullet.h"

namespace Olvex::Framework::Weapons {

// Flies along its direction, or in an arc under its own gravity, and dies at its range. To meet things on the way it
// needs a trigger on a kinematic body that is not Discrete; that also meets what lies between when the bullet is put
// elsewhere, unless it is switched off meanwhile. With a body that is not kinematic it leaves the moving to that.
class StraightLineBullet : public Bullet {
public:
    float damageFallOf = 0;       // lost with each metre
    float minDamage = 0;          // down to this
    float gravity = 0;            // metres a second squared; below 0 it pulls down
    float rotationFactor = 0.02f; // radians a frame by which the direction follows the arc
    float length = 0;             // of the bullet, which counts as travelled when it sets off

    // Set by the weapon for a ray-cast shot.
    Engine::LayerMask layerMask;
    std::optional<Engine::Vector3> raycastDestination; // where it has hit at once

    float damage() const override;
    void StartJourney() override;

    void FrameStep() override;

protected:
    virtual float deltaTime() const; // of this frame, on the bullet's clock

    void Fly(); // one frame's way, whatever its range
    bool isAtRange() const { return travelledDistance_ >= range; }
    float travelledDistance() const { return travelledDistance_; } // in an arc: over the ground
    void setTravelledDistance(float distance) { travelledDistance_ = distance; }

private:
    bool movesItself() const;
    void FlyToRange();
    void FollowArc(float step, float seconds);

    float travelledDistance_ = 0;
    float horizontalSpeed_ = 0; // without an arc: all of the speed
    TimeWatch lastWayWatch_;    // from its range until physics has seen the last of its way

    // The arc.
    Engine::Vector3 heading_; // over the ground
    float verticalSpeed_ = 0; // at first
    float startY_ = 0;
    float time_ = 0;
};

} // namespace Olvex::Framework::Weapons
