// A wind that blows along its object's z axis.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {

class WindZone : public Component {
public:
    float strength = 1;
};

} // namespace Engine
