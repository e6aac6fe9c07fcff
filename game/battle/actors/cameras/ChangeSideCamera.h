// Takes the camera to what the boot camp points out, and back.
#pragma once

#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

// Uses real time, since the game is paused meanwhile. Each move takes a second to reach full speed.
class ChangeSideCamera : public Engine::Component {
public:
    float positionDamping = 2; // smoothing; the higher, the faster the camera arrives
    float rotationSpeed = 100; // degrees a second

    void SavePosition();
    void GoTo(const Engine::Vector3& position, const Engine::Quaternion& rotation);
    void GoToSaved() { GoTo(saved_.position, saved_.rotation); }

    void LateStep() override;

private:
    struct Pose {
        Engine::Vector3 position;
        Engine::Quaternion rotation;
    };

    Pose saved_;
    Pose destination_;
    Framework::TimeWatch startWatch_;
};

} // namespace Olvex::Game
