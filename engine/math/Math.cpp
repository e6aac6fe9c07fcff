/*
 * Scalar helpers that build on one another. Repeat folds a value into a range, DeltaAngle uses it
 * to find the shorter turn, and the other angle functions work from that turn. Nothing is stored
 * here: SmoothDamp keeps its state in the caller's velocity.
 */
#include "engine/math/Math.h"

namespace Engine::Math {

bool Approximately(float a, float b) {
    // The tolerance grows with the larger number, so 1000 and 1000.0005 match. The Epsilon term
    // lets 0 match 0 despite the strict comparison.
    return std::abs(b - a) < Max(1e-6f * Max(std::abs(a), std::abs(b)), Epsilon * 8);
}

float InverseLerp(float from, float to, float value) {
    return from == to ? 0.0f : Clamp01((value - from) / (to - from));
}

float SmoothStep(float from, float to, float t) {
    t = Clamp01(t);
    t = 3 * t * t - 2 * t * t * t;
    return to * t + from * (1 - t);
}

// Rounding down makes negative values wrap too: -30 with length 360 gives 330. Rounding errors can
// land just outside the range, hence the clamp, and the result may equal length.
float Repeat(float value, float length) { return Clamp(value - std::floor(value / length) * length, 0.0f, length); }

float PingPong(float value, float length) { return length - std::abs(Repeat(value, length * 2) - length); }

float DeltaAngle(float from, float to) {
    const float delta = Repeat(to - from, 360.0f);
    // From 10 to 350 the difference is 340, which becomes -20.
    return delta > 180 ? delta - 360 : delta;
}

float LerpAngle(float from, float to, float t) { return from + DeltaAngle(from, to) * Clamp01(t); }

float MoveTowards(float current, float target, float step) {
    const float delta = target - current;
    return std::abs(delta) <= step ? target : current + Sign(delta) * step;
}

float MoveTowardsAngle(float current, float target, float step) {
    const float delta = DeltaAngle(current, target);
    // Returns the target as given, which may be a full turn away from current + delta.
    if (-step < delta && delta < step) return target;
    return MoveTowards(current, current + delta, step);
}

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float maxSpeed, float frameTime) {
    smoothTime = Max(0.0001f, smoothTime);
    const float omega = 2 / smoothTime;
    const float x = omega * frameTime;
    // Approximates exp(-x), the share of the offset that remains after this frame.
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float farthest = maxSpeed * smoothTime;
    // Limiting the offset limits the pull of the spring, and with it the speed.
    const float change = Clamp(current - target, -farthest, farthest);
    const float moved = (velocity + omega * change) * frameTime;
    const float result = current - change + (change + moved) * decay;
    if ((target - current > 0) == (result > target)) { // arrived, or past it
        velocity = 0;
        return target;
    }
    velocity = (velocity - omega * moved) * decay;
    return result;
}

float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float maxSpeed, float frameTime) {
    return SmoothDamp(current, current + DeltaAngle(current, target), velocity, smoothTime, maxSpeed, frameTime);
}

} // namespace Engine::Math
