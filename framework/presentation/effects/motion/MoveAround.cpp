/*
 * Moves an object along a polygon by blending between two neighbouring corners according to a
 * timer. Unless the game is paused, the position is written in each frame step, even at rest, so a
 * changed centre or radius takes effect.
 */
#include "framework/presentation/effects/motion/MoveAround.h"

#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Framework::Dynamics {

void MoveAround::Created() {
    DynamicBehaviour::Created();
    points_ = MathHelper::GetCirclePath(resolution);
    // Brings the time into a single round: with a period of 5, 12 becomes 2.
    if (period > 0 && startTime > period) startTime -= period * (std::ceil(startTime / period) - 1);
    center_ = object().parent() ? Engine::Vector3::Zero : place().position();
    circlePosition_ = points_.front();
}

void MoveAround::FrameStep() {
    if (Global::isGamePaused || points_.empty()) return;
    if (isMoving && period > 0) Advance();
    place().setLocalPosition(center_ + circlePosition_ * radius);
}

void MoveAround::Advance() {
    timer_ = Engine::Math::Repeat(timer_ + Engine::Time::frameTime(), period);
    const size_t count = points_.size();
    // With 16 corners and a period of 5, a timer of 1 gives 3.2: a fifth of the way from corner 3
    // to corner 4.
    const float corners = timer_ / period * static_cast<float>(count);
    const size_t passed = Engine::Round::Down<size_t>(corners);
    circlePosition_ = Engine::Vector3::Lerp(points_[passed % count], points_[(passed + 1) % count],
                                            corners - static_cast<float>(passed));
}

} // namespace Olvex::Framework::Dynamics
