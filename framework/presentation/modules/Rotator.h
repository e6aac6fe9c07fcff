// Rotates an object continuously.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

class Rotator : public Engine::Component {
public:
    enum class Space { World, Self };

    Space space = Space::Self;   // the space of the axes
    Engine::Vector3 eulerAngles; // degrees a second, multiplied by speed
    float speed = 1;
    bool realTime = false;
    Engine::Ref<Engine::Object> target; // none: its own object

    void Created() override { ValuesEdited(); }
    void FrameStep() override;
    void ValuesEdited() override;
};

} // namespace Olvex::Framework::Modules
