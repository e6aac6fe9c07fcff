// A wind along its object's z axis. The weather sets its strength, but nothing in a scene moves with it.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {

class WindZone : public Component {
public:
    float strength = 1;
};

} // namespace Engine
