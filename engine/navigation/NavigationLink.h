// Connects two points that agents can't walk between: over a wall, down from a roof.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Engine {

// The numbers are stored, so they must not change.
enum class LinkKind : uint8_t { Manual, Drop, Jump };

// A link that an agent crosses, from `start` to `end`.
struct LinkCrossing {
    LinkKind kind = LinkKind::Manual;
    Vector3 start; // where the agent leaves the ground, in the world
    Vector3 end;
};

// Both ends must lie on the ground or beside it, and no more than some metres from each other.
class NavigationLink : public Component {
public:
    LinkKind kind = LinkKind::Manual;
    Vector3 start; // in the object's space
    Vector3 end = Vector3::Forward;
    bool bothWays = true;

    void Enabled() override;
    void Disabled() override;
};

} // namespace Engine
