// Turns a running figure's body the way it runs.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Animator;
}

namespace Olvex::Game {

// A walker's object faces the enemy wherever it goes. Its animator has the way in "Angle", and in "HeadingW" how much
// of that the present states want.
class RunHeading : public Engine::Component {
public:
    Engine::Ref<Engine::Object> root; // of the skeleton
    float turnSpeed = 1080;           // degrees a second at most, or it would flip where the angle passes 180

    void Created() override;
    void Enabled() override;
    void LateStep() override;

private:
    void Turn(float yaw);

    Engine::Ref<Engine::Animator> animator_;
    float yaw_ = 0;
};

} // namespace Olvex::Game
