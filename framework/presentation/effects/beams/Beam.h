// The base of lines that flicker and wave between two points.
#pragma once

#include <span>
#include <vector>

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class LineRenderer;
}

namespace Olvex::Framework::Effects {

// Steers the line renderer of its object. The derived class says how far each vertex lies to the side; it is asked
// once in each interval, and the beam glides from one shape into the next.
class Beam : public Engine::Component {
public:
    Engine::Ref<Engine::Object> startPivot; // none: its own object
    Engine::Ref<Engine::Object> endPivot;   // unless it has a hit point; without either it points forward
    float updateInterval = 0.1f;            // seconds from shape to shape
    float length = 50;                      // follows the end, where there is one

    // It blinks: so many seconds off (0: never), then on for a time between the other two.
    float offTime = 0;
    float minOffInterval = 0.1f;
    float maxOffInterval = 0.2f;

    int resolution = 5;    // vertices a metre
    bool billboard = true; // it bends across the main camera's view, else along its own right axis
    bool lockStart = true; // the first vertex lies exactly at the start
    bool lockEnd = true;
    float fadeIn = 0; // the share of its length over which the bends grow
    float fadeOut = 0;

    void SetHitPoint(const Engine::Vector3& point); // it ends there from the next frame on
    void FreeHit() { isHit_ = false; }
    bool isHit() const { return isHit_; }
    const Engine::Vector3& hitPoint() const { return hitPoint_; }

    // As of the last frame.
    const Engine::Vector3& startPosition() const { return startPosition_; }
    const Engine::Vector3& endPosition() const { return endPosition_; }
    const Engine::Vector3& direction() const { return direction_; }
    int vertexCount() const { return static_cast<int>(values_.size()); }

    float CalcScale(float t) const; // of the bends, at a share of the way

    void Enabled() override;
    void Started() override;
    void FrameStep() override;

protected:
    virtual void ValidateParameters();
    // Sets the values from an index to the last one. Those before it stay as they are. What it draws by chance is
    // for show.
    virtual void UpdatePoints(std::span<float> values, size_t startIndex) = 0;

private:
    static constexpr size_t None = SIZE_MAX;

    void Blink();
    void CountVertices();
    void BeginInterval();
    void Reshape();
    void PlacePoints(std::vector<Engine::Vector3>& points) const;
    void Draw();

    Engine::Ref<Engine::LineRenderer> line_;
    TimeWatch intervalWatch_;
    TimeWatch blinkWatch_;

    bool isHit_ = false;
    Engine::Vector3 hitPoint_;
    Engine::Vector3 startPosition_;
    Engine::Vector3 endPosition_;
    Engine::Vector3 direction_;
    float preLength_ = 0; // for which the vertices were counted
    int preResolution_ = 0;

    std::vector<float> values_;              // how far each vertex lies to the side
    std::vector<Engine::Vector3> prePoints_; // the shape that it comes from
    std::vector<Engine::Vector3> newPoints_; // and goes to
    size_t staleFrom_ = 0;                   // the first value that has to be set again
    bool first_ = true;                      // it has had no shape since it was switched on
};

} // namespace Olvex::Framework::Effects
