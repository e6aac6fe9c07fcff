// Values that pass into others over a given time.
#pragma once

#include <concepts>

#include "engine/math/Color.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector4.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

// Begin it, then ask for its value: it costs nothing in between. When the time is over it stays at its end until it is
// ended or begun again.
template <class Value, auto Blend>
class TimedLerp : private TimeWatch {
public:
    bool smoothStep = false; // slow at both ends
    Value to{};

    // By value, as it may be given its own ends.
    void Begin(Value from, Value to, float duration, bool useRealTime = false) {
        from_ = from;
        this->to = to;
        TimeWatch::Begin(duration, useRealTime);
    }
    // From where it stands now.
    template <std::same_as<bool> Flag = bool>
    void Begin(Value to, float duration, Flag useRealTime = false) {
        Begin(value(), to, duration, useRealTime);
    }
    using TimeWatch::End;

    const Value& from() const { return from_; }
    Value value() const { // `to` when it is not enabled
        if (!isEnabled()) return to;
        return Blend(from_, to, smoothStep ? Engine::Math::SmoothStep(0, 1, percent()) : percent());
    }

    using TimeWatch::elapsedTime;
    using TimeWatch::isEnabled;
    using TimeWatch::isEnabledAndOver;
    using TimeWatch::isEnabledButNotOver;
    using TimeWatch::isOver;
    using TimeWatch::overTime;
    using TimeWatch::percent;
    using TimeWatch::startTime;
    using TimeWatch::timeLeft;
    using TimeWatch::useRealTime;
    float duration() const { return length(); }

private:
    Value from_{};
};

using Lerp = TimedLerp<float, &Engine::Math::Lerp>;
using Lerp2 = TimedLerp<Engine::Vector2, &Engine::Vector2::Lerp>;
using Lerp3 = TimedLerp<Engine::Vector3, &Engine::Vector3::Lerp>;
using Lerp4 = TimedLerp<Engine::Vector4, &Engine::Vector4::Lerp>;
using LerpColor = TimedLerp<Engine::Color, &Engine::Color::Lerp>;
using LerpAngle = TimedLerp<float, &Engine::Math::LerpAngle>; // the short way round, not wrapped
using LerpRotation = TimedLerp<Engine::Quaternion, &Engine::Quaternion::Lerp>;

} // namespace Olvex::Framework
