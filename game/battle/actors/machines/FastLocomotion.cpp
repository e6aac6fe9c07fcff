/*
 * Moves a unit along the corners of a path at high speed. GoTo starts a routine that waits, finds
 * a path and hands it to Dash, which enables the component; from then on FrameStep moves the unit.
 * Arriving, being thrown back or Stop disables it again, and Disabled clears the path and hides
 * the trail.
 */
#include "game/battle/actors/machines/FastLocomotion.h"

#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationPath.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/SoundCategory.h"
#include "framework/presentation/effects/CharacterTrail.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Global;

namespace {

// If the unit has been moved by more than both limits since its last dashing step, it has run into somebody who pushed
// it back.
constexpr float ThrownBack = 0.2f;         // metres
constexpr float FartherThanHeWalks = 1.5f; // times the way that the unit's agent walks in this frame

} // namespace

void FastLocomotion::GoTo(const Vector3& target) { Start(FindWay(target)); }

void FastLocomotion::Stop() {
    // Ends a FindWay that still waits, which would otherwise start a dash later on.
    StopRoutines();
    setEnabled(false);
}

Routine FastLocomotion::FindWay(Vector3 target) {
    co_await Seconds(delay);
    NavigationPath path;
    bool found = Navigation::FindPath(place().position(), target, path);
    // Up to five looks, 0.1 s apart, since the agent may still be working on its path. Only a
    // complete one is accepted.
    for (int look = 0; !found && look < 5; ++look) {
        co_await Seconds(0.1);
        if (const NavigationAgent* agent = Find<NavigationAgent>()) path = agent->path();
        found = path.status == PathStatus::Complete;
    }
    if (found) Dash(path);
}

void FastLocomotion::Dash(const NavigationPath& path) {
    corners_ = path.corners;
    next_ = 0;
    // Without this the first frame would measure from the end of an earlier dash and take the
    // distance for a push.
    reached_ = place().position();
    setEnabled(true);
    ShowTrail(true);
    if (Global::instance()) Global::instance()->PlayOneShot(source.get(), clip, Framework::SoundCategory::FX);
}

void FastLocomotion::FrameStep() {
    Vector3 position = place().position();
    // Checked before this frame's step, while the position still shows what others have done to
    // the unit since the last one.
    if (IsThrownBack()) return setEnabled(false);
    // One frame can pass several corners. At 30 m/s, 0.02 s give 0.6 m; with a corner 0.2 m away,
    // the other 0.4 m go towards the next.
    for (float left = speed * Time::frameTime(); left > 0 && next_ < corners_.size();) {
        const float away = (corners_[next_] - position).length();
        position = Vector3::MoveTowards(position, corners_[next_], left);
        if (away <= left) ++next_;
        left -= away;
    }
    place().setPosition(position);
    reached_ = position;
    if (next_ >= corners_.size()) setEnabled(false);
}

bool FastLocomotion::IsThrownBack() const {
    const NavigationAgent* agent = Find<NavigationAgent>();
    const float walked = agent ? agent->speed * Time::frameTime() : 0;
    // With an agent speed of 5, a frame of 0.02 s allows 0.2 m, a frame of 0.1 s allows 0.75 m.
    return Vector3::Distance(place().position(), reached_) > std::max(ThrownBack, FartherThanHeWalks * walked);
}

void FastLocomotion::EndDash() {
    corners_.clear();
    ShowTrail(false);
}

void FastLocomotion::ShowTrail(bool show) const {
    if (auto* trail = Find<Framework::Effects::CharacterTrail>()) trail->setIsActive(show);
}

} // namespace Olvex::Game
