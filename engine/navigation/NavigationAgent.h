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

// It moves its object before the frame steps. When others move the object, it goes on from there. Switched off, it
// forgets its destination.
class NavigationAgent : public Component {
public:
    float speed = 3.5f;         // metres a second
    float acceleration = 8;     // metres a second, each second
    float turnSpeed = 120;      // degrees a second
    float radius = 0.5f;        // that other agents keep out of
    int avoidancePriority = 50; // of two that meet, the one with the higher number gives way
    bool turns = true;          // its object towards where it goes
    bool crossesLinks = true;   // straight to the other end; else it waits on a link for somebody to take it over

    // Where it comes to a stand: on the ground near the point that was set, as far as there is any. Its own place while
    // it has nowhere to go.
    Vector3 destination() const;
    void setDestination(const Vector3& point);
    void ResetPath();            // nowhere to go; a link is left where the object stands
    NavigationPath path() const; // from here to there, also over links

    void Stop(); // until it is resumed, wherever it is sent
    void Resume() { state_->stopped = false; }
    bool stopped() const { return state_->stopped; }

    bool onMesh() const { return state_->onMesh; }
    const std::optional<LinkCrossing>& link() const { return state_->link; }   // while it is on one
    const Vector3& desiredVelocity() const { return state_->desiredVelocity; } // that it speeds up or slows down to

    void Enabled() override;
    void Disabled() override;

private:
    friend class Crowd;

    struct State {
        std::optional<Vector3> target; // as it was set
        Vector3 destination;           // on the ground
        bool planned = false;          // its way there
        bool stopped = false;
        bool onMesh = false;
        Vector3 desiredVelocity;
        std::optional<LinkCrossing> link;
    };

    Transient<State> state_;
    Transient<std::shared_ptr<Walker>> walker_;
};

} // namespace Engine
