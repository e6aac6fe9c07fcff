/*
 * Works out the path of a throw under constant acceleration and writes it to a LineRenderer. Both
 * Simulate methods reduce their input to a heading, a pitch and a speed for Draw, which places the
 * vertices at equal steps of time. Each call replaces the whole line; without a renderer, no line
 * is drawn.
 */
#include "framework/presentation/effects/beams/ProjectileCurve.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Framework::Effects {

using Engine::Vector3;

void ProjectileCurve::GetReferences() {
    StaticBehaviour::GetReferences();
    line_ = Find<Engine::LineRenderer>();
}

void ProjectileCurve::Started() {
    line_ = Find<Engine::LineRenderer>();
    if (!line_) Engine::Log::Error("No LineRenderer was found for the ProjectileCurve \"" + object().name + "\"", this);
}

void ProjectileCurve::Simulate(const Vector3& direction, const Vector3& offset, float speed, float gravity,
                               float time) {
    Draw({direction.x, 0, direction.z}, MathHelper::VerticalAngle(direction), offset, speed, gravity, time);
}

void ProjectileCurve::Simulate(float yaw, float pitch, const Vector3& offset, float distance, float gravity,
                               float time) {
    const Vector3 heading = Engine::Quaternion::Euler(0, yaw, 0) * Vector3::Forward;
    // At 45 degrees the range is the speed squared divided by gravity: 40 m at a gravity of -10
    // needs a speed of 20.
    Draw(heading, pitch, offset, std::sqrt(std::abs(gravity * distance)), gravity, time);
}

void ProjectileCurve::Draw(Vector3 heading, float pitch, const Vector3& offset, float speed, float gravity,
                           float time) {
    if (!line_) return;
    Vector3 start = offset;
    if (line_->inWorld) {
        start = place().position() + place().DirectionToWorld(offset);
    } else {
        // A local line turns with its object, so after this the heading is simply the object's own
        // z axis.
        place().setEulerAngles({0, MathHelper::HorizontalAngle(heading), 0});
        heading = Vector3::Forward;
    }

    Vector3 velocity = heading * speed;
    if (gravity != 0) {
        const float angle = pitch * Engine::Math::RadiansPerDegree;
        velocity = (heading.normalized() * std::cos(angle) + Vector3::Up * std::sin(angle)) * speed;
        // The time to rise and fall back: 14.1 m/s upwards at a gravity of -10 gives 2.82 s. A
        // downward pitch gives a negative time, which the loop treats as 0.
        if (time <= 0) time = 2 * velocity.y / std::abs(gravity);
    }

    const size_t count = static_cast<size_t>(std::max(vertexCount, 0));
    line_->setCount(count);
    for (size_t i = 0; i < count; ++i) {
        const float t = std::max(time, 0.0f) / static_cast<float>(count) * static_cast<float>(i);
        line_->setPoint(i, start + (velocity + Vector3::Up * (0.5f * gravity * t)) * t);
    }
}

} // namespace Olvex::Framework::Effects
