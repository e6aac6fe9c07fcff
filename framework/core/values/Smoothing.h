// Values that follow a moving target smoothly. Their owner calls Update once a frame.
#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector4.h"
#include "engine/time/Time.h"

namespace Olvex::Framework {

// The distance between two values.
inline float GapBetween(float from, float to) { return std::abs(to - from); }
template <class Vector>
float GapBetween(const Vector& from, const Vector& to) {
    return (to - from).length();
}

// ---- Fast at first, then slower: each update closes a fixed part of the remaining gap ----

template <class Value, auto Blend>
class LerpSmoother {
public:
    Value target{};

    const Value& current() const { return current_; }
    void setCurrent(const Value& value) { current_ = value; }
    void Reset(const Value& value) { current_ = target = value; }

    // The remaining distance. signedDelta is for numbers only, deltaAngle for angles.
    float delta() const { return GapBetween(current_, target); }
    float signedDelta() const { return target - current_; }
    float deltaAngle() const { return Engine::Math::DeltaAngle(current_, target); }

    // Closes a share of the gap: `smoothing` times the frame time.
    const Value& Update(float smoothing, bool useRealTime = false) {
        const float frameTime = useRealTime ? Engine::Time::realFrameTime() : Engine::Time::frameTime();
        if (!(current_ == target)) current_ = Blend(current_, target, frameTime * smoothing);
        return current_;
    }

private:
    Value current_{};
};

using LerpSmoothing = LerpSmoother<float, &Engine::Math::Lerp>;
using LerpSmoothing2 = LerpSmoother<Engine::Vector2, &Engine::Vector2::Lerp>;
using LerpSmoothing3 = LerpSmoother<Engine::Vector3, &Engine::Vector3::Lerp>;
using LerpSmoothing4 = LerpSmoother<Engine::Vector4, &Engine::Vector4::Lerp>;
using LerpSmoothingColor = LerpSmoother<Engine::Color, &Engine::Color::Lerp>;
using LerpSmoothingAngle = LerpSmoother<float, &Engine::Math::LerpAngle>; // the short way round; not within 0..360

// ---- At a constant speed, stopping exactly at the target ----

template <class Value, auto Move>
class LinearSmoother {
public:
    Value target{};

    const Value& current() const { return current_; }
    void setCurrent(const Value& value) { current_ = value; }
    void Reset(const Value& value) { current_ = target = value; }

    // What remains: the distance for numbers, the difference for vectors.
    Value delta() const {
        if constexpr (std::is_same_v<Value, float>) {
            return GapBetween(current_, target);
        } else {
            return target - current_;
        }
    }

    const Value& Update(float speed) { return current_ = Move(current_, target, Engine::Time::frameTime() * speed); }

private:
    Value current_{};
};

using LinearSmoothing = LinearSmoother<float, &Engine::Math::MoveTowards>;
using LinearSmoothing2 = LinearSmoother<Engine::Vector2, &Engine::Vector2::MoveTowards>;
using LinearSmoothing3 = LinearSmoother<Engine::Vector3, &Engine::Vector3::MoveTowards>;

class LinearSmoothingAngle : public LinearSmoother<float, &Engine::Math::MoveTowardsAngle> {
public:
    // From the target to the current value, so the sign is opposite to that of `deltaAngle` in the other classes.
    float delta() const { return Engine::Math::DeltaAngle(target, current()); }
};

// ---- Like a damped spring: starts slowly and doesn't overshoot ----

enum class SmoothType { Damp = 0, DampSpeed = 1, DampSpeedAndTime = 2 };

struct SmoothingParameters {
    SmoothType smoothType = SmoothType::Damp;
    float smoothTime = 0.3f;                 // roughly the seconds until it reaches the target
    float maxSpeed = Engine::Math::Infinity; // change in a second; unused with Damp
    float deltaTimeFactor = 1;               // a factor on time; only used with DampSpeedAndTime
};

template <class Value, auto Damp>
class SpringSmoother {
public:
    Value target{};

    const Value& current() const { return current_; }
    void setCurrent(const Value& value) { // also stops its motion
        current_ = value;
        velocity_ = {};
    }
    void Reset(const Value& value) { setCurrent(target = value); }

    // The remaining distance. deltaAngle is for angles.
    float delta() const { return GapBetween(current_, target); }
    float deltaAngle() const { return Engine::Math::DeltaAngle(current_, target); }

    const Value& Update(const SmoothingParameters& parameters) {
        if (current_ == target || Engine::Time::scale() == 0) return current_;
        const auto& [type, smoothTime, maxSpeed, factor] = parameters;
        return current_ = Damp(current_, target, velocity_, smoothTime,
                               type == SmoothType::Damp ? Engine::Math::Infinity : maxSpeed,
                               Engine::Time::frameTime() * (type == SmoothType::DampSpeedAndTime ? factor : 1));
    }

private:
    Value velocity_{};
    Value current_{};
};

template <class Vector>
Vector SmoothDampByAxis(const Vector& current, const Vector& target, Vector& velocity, float smoothTime, float maxSpeed,
                        float frameTime) {
    Vector result;
    for (int axis = 0; axis < static_cast<int>(sizeof(Vector) / sizeof(float)); ++axis) {
        result[axis] =
            Engine::Math::SmoothDamp(current[axis], target[axis], velocity[axis], smoothTime, maxSpeed, frameTime);
    }
    return result;
}

using Smoothing = SpringSmoother<float, &Engine::Math::SmoothDamp>;
using Smoothing2 = SpringSmoother<Engine::Vector2, &SmoothDampByAxis<Engine::Vector2>>;
using Smoothing3 = SpringSmoother<Engine::Vector3, &Engine::Vector3::SmoothDamp>;
using Smoothing4 = SpringSmoother<Engine::Vector4, &SmoothDampByAxis<Engine::Vector4>>;
using SmoothingAngle = SpringSmoother<float, &Engine::Math::SmoothDampAngle>;

} // namespace Olvex::Framework
