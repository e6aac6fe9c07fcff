// Takes its object round a level circle.
#pragma once

#include <vector>

#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework::Dynamics {

// From +z towards +x, around where it was created; below a parent, around that.
class MoveAround : public DynamicBehaviour {
public:
    int resolution = 16; // corners of the circle; at least 3
    float period = 5;    // seconds of a round; with 0 it stands
    float radius = 1;
    float startTime = 0; // seconds into the round, for `ResetTime`
    bool isMoving = false;

    void Move() { isMoving = true; }
    void Stop() { isMoving = false; }
    void ResetTime() { timer_ = startTime; }

    const Engine::Vector3& center() const { return center_; } // as a local position
    void setCenter(const Engine::Vector3& center) { center_ = center; }

    void Created() override;
    void FrameStep() override;

private:
    void Advance();

    std::vector<Engine::Vector3> points_; // with a radius of 1
    Engine::Vector3 center_;
    Engine::Vector3 circlePosition_;
    float timer_ = 0;
};

} // namespace Olvex::Framework::Dynamics
