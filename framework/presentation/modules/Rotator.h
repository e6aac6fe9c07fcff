// Turns an object round and round.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

class Rotator : public Engine::Component {
public:
    enum class Space { World, Self };

    Space space = Space::Self;   // whose axes
    Engine::Vector3 eulerAngles; // degrees a second, at a speed of 1
    float speed = 1;
    bool realTime = false;
    Engine::Ref<Engine::Object> target; // none: its own object

    void Created() override { ValuesEdited(); }
    void FrameStep() override;
    void ValuesEdited() override;
};

} // namespace Olvex::Framework::Modules
