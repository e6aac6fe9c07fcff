// The marker over the point at which a rocket is aimed.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Olvex::Game {

// The object hovers at a height of 10 m; its visible part may hang down to the ground.
class RocketDirectionalTarget : public Engine::Component {
public:
    // Notes of the designer about the indicator. The game doesn't read them.
    float rotation = 10;
    float size = 7;

    Engine::Ref<Engine::Object> indicator; // the visible part

    const Engine::Vector3& target() const { return target_; }
    void setTarget(const Engine::Vector3& point); // call it each frame: an active marker moves there gradually

    void Activate();   // it appears over the target
    void Deactivate(); // it blinks out

    void Created() override;

private:
    Engine::Vector3 overTarget() const { return {target_.x, 10, target_.z}; }
    Engine::Routine Blink();

    Engine::Vector3 target_;
    bool isActive_ = false;
};

} // namespace Olvex::Game
