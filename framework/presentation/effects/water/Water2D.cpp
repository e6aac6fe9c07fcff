/*
 * Simulates the water's surface as a sine wave plus springy splashes. MakeSplash passes an impulse
 * to a splash, FrameStep advances the splashes at most 60 times a second, and GetHeight blends the
 * wave with the active splashes at a position. The wave follows from the time and a table of
 * samples, so it needs no stepping. A splash can be reused once its time is over.
 */
#include "framework/presentation/effects/water/Water2D.h"

#include "engine/base/Errors.h"
#include "engine/math/Math.h"
#include "engine/math/Round.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework::Effects {

using namespace Engine;

namespace {

constexpr float FrameRate = 60; // updates a second, at most
constexpr int FewestSamples = 10;

} // namespace

// ---- One splash ----

void Water2D::Splash::Vertex::Update(float dampening, float tension) {
    // One step of a damped spring, without the frame time, so its pace depends on how often it is
    // called. The speed changes first: from height 1 at rest and tension 0.025, it becomes -0.025
    // and the height 0.975.
    speed += -height * tension - speed * dampening;
    height += speed;
}

Water2D::Splash::Splash(int vertexCount, float seconds) : duration(seconds) {
    if (vertexCount < 3) throw ArgumentError("vertexCount must be at least 3");
    baseVertexCount_ = static_cast<size_t>(vertexCount);
    vertices_.resize(baseVertexCount_);
    MeasureStep();
}

size_t Water2D::Splash::VertexAt(float x) const {
    const size_t last = vertices_.size() - 1;
    // Rounds down to the vertex at or left of x, which must not be left of leftX_. With leftX_ 0,
    // length 10 and 200 vertices, 2.5 gives 49.75 and so vertex 49. The limit keeps the right edge
    // inside the row.
    return std::min(Round::Down<size_t>((x - leftX_) / length() * static_cast<float>(last)), last);
}

float Water2D::Splash::GetHeight(float x) const { return vertices_[VertexAt(x)].height; }

Water2D::Splash::Index Water2D::Splash::GetIndex(float x) const {
    const size_t left = VertexAt(x);
    return {left, std::min(left + 1, vertices_.size() - 1), (x - leftX_ - stepX_ * static_cast<float>(left)) / stepX_};
}

void Water2D::Splash::Apply(float x, float length, float speed) {
    // At least 0.1, so that the length and stepX_ can't be 0.
    const float half = std::max(length * 0.5f, 0.1f);
    if (isEnable()) {
        Widen(std::min(leftX_, x - half), std::max(rightX_, x + half));
    } else {
        leftX_ = x - half;
        rightX_ = x + half;
        vertices_.resize(baseVertexCount_);
    }
    MeasureStep();

    const auto [left, right, fraction] = GetIndex(x);
    if (left == right) {
        vertices_[left].speed += speed;
    } else {
        // The nearer vertex takes the larger part: with fraction 0.75 a speed of -2 becomes -0.5
        // on the left and -1.5 on the right.
        vertices_[left].speed += (1 - fraction) * speed;
        vertices_[right].speed += fraction * speed;
    }
    watch_.Begin(duration);
}

// If a splash grows on both sides, new vertices are only added on the left, and the distances between all grow.
void Water2D::Splash::Widen(float left, float right) {
    const bool toLeft = left < leftX_;
    const float growth = toLeft ? leftX_ - left : right - rightX_;
    // A growth of 1.02 at a step of 0.05 adds 20 vertices at rest; Apply then spreads the
    // remainder by measuring the step again.
    vertices_.insert(toLeft ? vertices_.begin() : vertices_.end(), Round::Down<size_t>(growth / stepX_), Vertex());
    leftX_ = left;
    rightX_ = right;
}

void Water2D::Splash::Update(float dampening, float tension, float spread, int passes) {
    if (watch_.isEnabledAndOver()) watch_.End();
    if (!isEnable()) return;
    for (Vertex& vertex : vertices_) vertex.Update(dampening, tension);
    for (; passes > 0; --passes) {
        for (size_t i = 1; i < vertices_.size(); ++i) {
            Vertex& left = vertices_[i - 1];
            // The heights stay as they are during this loop, so all differences belong to the same
            // moment; the next loop moves them. With spread 0.3, heights 1 and 0 of two vertices
            // become 0.7 and 0.3.
            left.rightDelta = (left.height - vertices_[i].height) * spread;
            left.speed -= left.rightDelta;
            vertices_[i].speed += left.rightDelta;
        }
        for (size_t i = 1; i < vertices_.size(); ++i) {
            vertices_[i - 1].height -= vertices_[i - 1].rightDelta;
            vertices_[i].height += vertices_[i - 1].rightDelta;
        }
    }
}

// ---- The water ----

void Water2D::Created() {
    DynamicBehaviour::Created();
    waveFactors_ = CalculateWaveFactors(waveVertexCount);
}

void Water2D::Started() {
    while (static_cast<int>(splashes_.size()) < splashBuffer) splashes_.push_back(CreateSplash());
}

std::vector<float> Water2D::CalculateWaveFactors(int count) const {
    std::vector<float> factors(static_cast<size_t>(std::max(count, FewestSamples)));
    for (size_t i = 0; i < factors.size(); ++i) {
        factors[i] = std::sin(2 * Math::Pi * static_cast<float>(i) / static_cast<float>(factors.size()));
    }
    return factors;
}

void Water2D::MatchWave() {
    const auto matches = [this] { return static_cast<int>(waveFactors_.size()) == waveVertexCount; };
    if (matches()) return;
    // CalculateWaveFactors returns at least 10 samples, so a smaller setting has to be raised to
    // match. The exception is left for an override that returns another length.
    waveVertexCount = std::max(waveVertexCount, FewestSamples);
    waveFactors_ = CalculateWaveFactors(waveVertexCount);
    if (matches()) return;
    throw InvalidOperation("Invalid WaveFactors- length of WaveFactors must be equal to WaveVertexCount");
}

void Water2D::FrameStep() {
    if (Global::isGamePaused || !frameRateWatch_.isOver()) return;
    frameRateWatch_.Begin(1 / FrameRate);
    MatchWave();
    for (size_t i = 0; i < splashes_.size(); ++i) {
        splashes_[i].Update(dampening, tension, spread, splashPass);
        if (splashes_[i].isEnable() || static_cast<int>(splashes_.size()) <= splashBuffer) continue;
        splashes_.erase(splashes_.begin() + static_cast<std::ptrdiff_t>(i));
        break;
    }
}

float Water2D::GetWaveHeight(float x) const {
    const size_t count = waveFactors_.size();
    const float place =
        Math::Repeat(static_cast<float>(std::fmod(Time::exactNow() * speed, waveLength)) + x, waveLength);
    const size_t left = Round::Down<size_t>(place / waveLength * static_cast<float>(count - 1));
    const float step = waveLength / static_cast<float>(count);
    const float fraction = (place - step * static_cast<float>(left)) / step;
    return amplitude * Math::Lerp(waveFactors_[left], waveFactors_[(left + 1) % count], fraction);
}

float Water2D::GetHeight(float x) const {
    float sum = GetWaveHeight(x);
    int count = 1;
    for (const Splash& splash : splashes_) {
        if (!splash.isEnable() || !splash.Contains(x)) continue;
        sum += splash.GetHeight(x);
        ++count;
    }
    // A wave of 0.04 alone gives 0.02. With a splash of 0.1 the result is 0.07, and as the splash
    // sinks to 0 it returns to 0.02.
    return sum / static_cast<float>(std::max(count, 2));
}

Water2D::Splash& Water2D::GetFreeSplash() {
    for (Splash& splash : splashes_) {
        if (!splash.isEnable()) return splash;
    }
    return splashes_.emplace_back(CreateSplash());
}

void Water2D::MakeSplash(float x, float speed) {
    const auto stirred =
        std::ranges::find_if(splashes_, [x](const Splash& splash) { return splash.isEnable() && splash.Contains(x); });
    (stirred == splashes_.end() ? GetFreeSplash() : *stirred).Apply(x, splashLenght, speed);
}

} // namespace Olvex::Framework::Effects
