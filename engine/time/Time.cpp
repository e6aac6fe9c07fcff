/*
 * Moves game time on once a frame, then lets physics catch up in fixed steps. BeginFrame comes
 * first, then BeginPhysicsStep until it returns false, then EndPhysicsSteps, which restores the
 * frame's own time.
 */
#include "engine/time/Time.h"

namespace Engine {

void Time::setScale(float scale) { scale_ = scale > 0 ? scale : 0; }

void Time::setPhysicsStep(float seconds) { physicsStep_ = seconds > 0 ? seconds : 0; }

void Time::BeginFrame(double realSeconds, double gameSeconds) {
    ++frame_;
    realNow_ += realSeconds;
    realFrameTime_ = static_cast<float>(realSeconds);
    frameLength_ = static_cast<float>(gameSeconds * scale_);
    frameTime_ = frameLength_;
    now_ += gameSeconds * scale_;
    frameEnd_ = now_;
}

bool Time::BeginPhysicsStep() {
    if (physicsStep_ <= 0) {
        physicsNow_ = frameEnd_;
        return false;
    }
    // With steps of 0.02 s, a first frame of 0.05 s runs two; the rest waits for the next frame.
    if (physicsNow_ + physicsStep_ > frameEnd_) return false;
    physicsNow_ += physicsStep_;
    now_ = physicsNow_;
    frameTime_ = physicsStep_;
    return true;
}

void Time::EndPhysicsSteps() {
    now_ = frameEnd_;
    frameTime_ = frameLength_;
}

} // namespace Engine
