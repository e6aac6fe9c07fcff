// Moves its object in a horizontal circle.
#pragma once

#include <vector>

#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework::Dynamics {

// Starts at +z and turns towards +x. The centre is the object's initial position, or its parent if it has one.
class MoveAround : public DynamicBehaviour {
public:
    int resolution = 16; // corners of the path, which is a polygon; at least 3
    float period = 5;    // seconds for one round; 0: no movement
    float radius = 1;
    float startTime = 0; // seconds; where in the round `ResetTime` starts
    bool isMoving = false;

    void Move() { isMoving = true; }
    void Stop() { isMoving = false; }
    void ResetTime() { timer_ = startTime; }

    const Engine::Vector3& center() const { return center_; } // in the parent's space
    void setCenter(const Engine::Vector3& center) { center_ = center; }

    void Created() override;
    void FrameStep() override;

private:
    void Advance();

    std::vector<Engine::Vector3> points_; // for a radius of 1
    Engine::Vector3 center_;
    Engine::Vector3 circlePosition_;
    float timer_ = 0;
};

} // namespace Olvex::Framework::Dynamics
