// Marks what agents walk on and what is in their way.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {

// All solid colliders on its object and below it, but those of bodies and walkers, as they stand when the ground is
// next needed. Later changes count once a surface is switched off and on. All surfaces make one ground together, baked
// with the measures of the oldest one.
class NavigationSurface : public Component {
public:
    // Of those who walk there, in metres.
    float agentRadius = 0.4f; // what they keep from walls
    float agentHeight = 2;
    float stepHeight = 0.4f;
    float slope = 45; // the steepest, in degrees

    void Enabled() override;
    void Disabled() override;
};

} // namespace Engine
