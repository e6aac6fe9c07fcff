// Marks what agents walk on and what is in their way.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {

// Takes all solid colliders on its object and below, except those of bodies and characters, as they are when the mesh
// is next needed. Later changes have an effect only once a surface is disabled and enabled again. All surfaces share
// one mesh, made for the agents' size that the oldest surface gives.
class NavigationSurface : public Component {
public:
    // The size of the agents, in metres.
    float agentRadius = 0.4f; // the distance that they keep from walls
    float agentHeight = 2;
    float stepHeight = 0.4f;
    float slope = 45; // the steepest, in degrees

    void Enabled() override;
    void Disabled() override;
};

} // namespace Engine
