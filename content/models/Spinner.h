// Turns its object all the time, for rotors and markers.
#pragma once

#include "engine/objects/Object.h"
#include "engine/time/Time.h"

namespace Olvex::Content {

class Spinner : public Engine::Component {
public:
    Engine::Vector3 speed; // degrees a second about the object's own axes

    void FrameStep() override { place().Turn(speed * Engine::Time::frameTime()); }
};

} // namespace Olvex::Content
