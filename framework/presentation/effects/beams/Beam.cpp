/*
 * Draws a flickering line by gliding from one set of vertex positions to the next. Each frame step
 * finds the two ends and the length, then the number of vertices. If an interval is over or the
 * beam has grown, it asks the derived class for sideways values and turns them into points. The
 * previous and the next points are kept in world space, and the drawn line is a blend of the two.
 * Nothing is drawn until Started has found a LineRenderer.
 */
#include "framework/presentation/effects/beams/Beam.h"

#include "engine/base/Log.h"
#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/time/Random.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework::Effects {

using Engine::Vector3;

namespace {

constexpr float ShortestBeam = 0.01f;
// With an interval of this length or less, Draw shows the next shape at once instead of gliding to
// it.
constexpr float ShortestGlide = 0.001f; // seconds

} // namespace

void Beam::SetHitPoint(const Vector3& point) {
    hitPoint_ = point;
    isHit_ = true;
}

// With a fadeIn of 0.2, t = 0.05 gives 0.25. The tests for more than 0 also prevent a division by
// zero.
float Beam::CalcScale(float t) const {
    if (fadeIn > 0 && t < fadeIn) return t / fadeIn;
    if (fadeOut > 0 && t > 1 - fadeOut) return (1 - t) / fadeOut;
    return 1;
}

// Clears the line, since a picture may be drawn before the next frame step and would show the old one.
void Beam::Enabled() {
    // line_ is set only in Started, so the renderer is looked up here.
    if (auto* line = Find<Engine::LineRenderer>()) line->setCount(0);
    intervalWatch_.End();
    first_ = true;
}

void Beam::Started() {
    line_ = Find<Engine::LineRenderer>();
    if (!line_) return Engine::Log::Warning("The beam \"" + object().name + "\" has no LineRenderer", this);
    line_->inWorld = true;
    ValidateParameters();
}

void Beam::ValidateParameters() {
    for (float* value : {&updateInterval, &length, &offTime, &minOffInterval}) *value = std::max(*value, 0.0f);
    maxOffInterval = std::max(maxOffInterval, minOffInterval);
    resolution = std::max(resolution, 1);

    startPosition_ = (startPivot ? startPivot->place() : place()).position();
    // A hit point wins over the pivot. With either, the measured distance replaces `length`.
    if (isHit_ || endPivot) {
        endPosition_ = isHit_ ? hitPoint_ : endPivot->place().position();
        length = Vector3::Distance(startPosition_, endPosition_);
    } else {
        endPosition_ = startPosition_ + place().forward() * length;
    }
    direction_ = (endPosition_ - startPosition_).normalized();
}

void Beam::FrameStep() {
    if (Global::isGamePaused || !line_) return;
    const Engine::Random::ForShow chance;
    Blink();
    if (!line_->enabled()) return;
    ValidateParameters();
    CountVertices();
    // Must come after CountVertices, which marks only the tail as stale, while a new interval
    // marks all values.
    if (intervalWatch_.isOver()) BeginInterval();
    if (staleFrom_ < values_.size()) Reshape();
    Draw();
}

void Beam::Blink() {
    // Also brings the line back if offTime became 0 while it was off.
    if (offTime <= 0) return line_->setEnabled(true);
    if (!blinkWatch_.isOver()) return;
    line_->setEnabled(!line_->enabled());
    blinkWatch_.Begin(line_->enabled() ? Engine::Random::Range(minOffInterval, maxOffInterval) : offTime);
}

void Beam::CountVertices() {
    length = std::max(length, ShortestBeam);
    if (length == preLength_ && resolution == preResolution_) return;
    preLength_ = length;
    preResolution_ = resolution;
    // Earlier values stay, so a growing beam keeps its shape. If the count falls, this index lies
    // past the end and nothing is reshaped until the next interval.
    staleFrom_ = values_.empty() ? 0 : values_.size() - 1;
    const float spacing = 1 / static_cast<float>(resolution);
    // A length of 1 at resolution 5 gives 5 vertices. Two are the minimum because PlacePoints
    // divides by the count less one.
    values_.resize(std::max<size_t>(2, Engine::Round::Up<size_t>(length / spacing)));
}

void Beam::BeginInterval() {
    fadeIn = Engine::Math::Clamp01(fadeIn);
    // Keeps the two fades from overlapping: 0.7 and 0.5 become 0.7 and 0.3.
    fadeOut = std::clamp(fadeOut, 0.0f, 1 - fadeIn);
    staleFrom_ = 0;
    intervalWatch_.Begin(updateInterval);
}

void Beam::Reshape() {
    const size_t from = std::exchange(staleFrom_, None);
    UpdatePoints(values_, from);
    // At first there is no previous shape, so two are made and the beam can move at once.
    if (std::exchange(first_, false)) {
        PlacePoints(prePoints_);
        UpdatePoints(values_, from);
    } else {
        // Vertices before `from` keep their starting points; the others start from their last
        // target.
        prePoints_.resize(std::min(from, newPoints_.size()));
        prePoints_.insert(prePoints_.end(), newPoints_.begin() + std::ssize(prePoints_), newPoints_.end());
    }
    PlacePoints(newPoints_);
    // If the beam has grown, its new vertices start at their final positions.
    for (size_t i = prePoints_.size(); i < newPoints_.size(); ++i) prePoints_.push_back(newPoints_[i]);
}

void Beam::PlacePoints(std::vector<Vector3>& points) const {
    const Engine::Camera* camera = billboard ? Engine::Camera::Main() : nullptr;
    // At right angles to both the view and the beam, so that the bends are seen from the side.
    const Vector3 side = camera ? Vector3::Cross(camera->place().forward(), direction_).normalized() : place().right();
    const float last = static_cast<float>(values_.size() - 1);
    points.resize(values_.size());
    for (size_t i = 0; i < points.size(); ++i) {
        const float vertex = static_cast<float>(i);
        points[i] = startPosition_ + direction_ * (vertex / static_cast<float>(resolution)) +
                    side * (values_[i] * CalcScale(vertex / last));
    }
}

void Beam::Draw() {
    line_->setCount(values_.size());
    const float glide = intervalWatch_.length() > ShortestGlide ? intervalWatch_.percent() : 1;
    for (size_t i = 0; i < values_.size(); ++i) line_->setPoint(i, Vector3::Lerp(prePoints_[i], newPoints_[i], glide));
    // The other points were placed in Reshape and may lag behind; the ends are set to this frame's
    // positions so that they stay attached to moving objects.
    if (lockStart) line_->setPoint(0, startPosition_);
    if (lockEnd) line_->setPoint(values_.size() - 1, endPosition_);
}

} // namespace Olvex::Framework::Effects
