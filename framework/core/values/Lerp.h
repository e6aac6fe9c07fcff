// Values that change gradually to another value in a given time.
#pragma once

#include <concepts>

#include "engine/math/Color.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector4.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

// After Begin, `value` returns the present value; nothing runs in between. Once the time is over, or after End, it
// returns the target `to`.
template <class Value, auto Blend>
class TimedLerp : private TimeWatch {
public:
    bool smoothStep = false; // slower at both ends
    Value to{};

    // Takes copies, since callers may pass this object's own `from` or `to`.
    void Begin(Value from, Value to, float duration, bool useRealTime = false) {
        from_ = from;
        this->to = to;
        TimeWatch::Begin(duration, useRealTime);
    }
    // Starts from the present value.
    template <std::same_as<bool> Flag = bool>
    void Begin(Value to, float duration, Flag useRealTime = false) {
        Begin(value(), to, duration, useRealTime);
    }
    using TimeWatch::End;

    const Value& from() const { return from_; }
    Value value() const { // `to` while it is not enabled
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
using LerpAngle = TimedLerp<float, &Engine::Math::LerpAngle>; // the short way round; not kept within 0..360
using LerpRotation = TimedLerp<Engine::Quaternion, &Engine::Quaternion::Lerp>;

} // namespace Olvex::Framework
