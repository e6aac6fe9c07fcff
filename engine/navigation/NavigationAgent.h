// Walks to where it is told, around walls, obstacles and other agents.
#pragma once

#include <memory>
#include <optional>

#include "engine/base/Transient.h"
#include "engine/navigation/NavigationLink.h"
#include "engine/navigation/NavigationPath.h"
#include "engine/objects/Component.h"

namespace Engine {

struct Walker;

// Moves its object before each frame's steps. If other code moves the object, the agent goes on from there. When it is
// disabled it forgets its destination.
class NavigationAgent : public Component {
public:
    float speed = 3.5f;         // metres a second
    float acceleration = 8;     // metres a second, each second
    float turnSpeed = 120;      // degrees a second
    float radius = 0.5f;        // other agents keep out of this circle
    int avoidancePriority = 50; // of two that meet, the one with the higher number gives way
    bool turns = true;          // turns its object in the direction in which it walks
    bool crossesLinks = true;   // walks straight across; else waits on the link until other code takes over

    // Where the agent will stop: the point of the ground nearest to the one that was set, if there is ground. Its own
    // position while it has no destination.
    Vector3 destination() const;
    void setDestination(const Vector3& point);
    void ResetPath();            // forgets the destination; on a link, it gets off where its object is
    NavigationPath path() const; // to the destination, also over links

    void Stop(); // until Resume, even if it gets a new destination
    void Resume() { state_->stopped = false; }
    bool stopped() const { return state_->stopped; }

    bool onMesh() const { return state_->onMesh; }
    const std::optional<LinkCrossing>& link() const { return state_->link; }   // while it crosses one
    const Vector3& desiredVelocity() const { return state_->desiredVelocity; } // which it accelerates or brakes towards

    void Enabled() override;
    void Disabled() override;

private:
    friend class Crowd;

    struct State {
        std::optional<Vector3> target; // as it was set
        Vector3 destination;           // on the ground
        bool planned = false;          // whether its way there has been found
        bool stopped = false;
        bool onMesh = false;
        Vector3 desiredVelocity;
        std::optional<LinkCrossing> link;
    };

    Transient<State> state_;
    Transient<std::shared_ptr<Walker>> walker_;
};

} // namespace Engine
