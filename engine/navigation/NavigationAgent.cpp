/*
 * Keeps what the agent was told in `state_` and has the agent in the current Crowd while it runs.
 * A new destination only clears `planned`; no way is searched for at that moment.
 */
#include "engine/navigation/NavigationAgent.h"

#include "engine/navigation/Crowd.h"
#include "engine/navigation/Ground.h"
#include "engine/objects/Object.h"

namespace Engine {

Vector3 NavigationAgent::destination() const { return state_->target ? state_->destination : place().position(); }

void NavigationAgent::setDestination(const Vector3& point) {
    // Compares with the point as it was set, not with the one on the ground, so setting the same
    // point every frame keeps the way already found.
    if (state_->target && *state_->target == point) return;
    const Ground::Spot spot = Ground::Current().Nearest(point);
    state_->target = point;
    state_->destination = spot.polygon ? spot.point : point;
    state_->planned = false;
}

void NavigationAgent::ResetPath() {
    state_->target.reset();
    state_->planned = false;
    state_->link.reset();
}

NavigationPath NavigationAgent::path() const {
    NavigationPath path;
    // Searches anew at each call, from where the object is now.
    if (state_->target) Ground::Current().FindPath(place().position(), *state_->target, Ground::withLinks(), path);
    return path;
}

void NavigationAgent::Stop() {
    state_->stopped = true;
    state_->desiredVelocity = Vector3::Zero;
}

void NavigationAgent::Enabled() { Crowd::Current().Enter(*this); }

void NavigationAgent::Disabled() {
    Crowd::Current().Leave(*this);
    // Also forgets `stopped`, which ResetPath keeps.
    state_ = State();
}

} // namespace Engine
