// The base class of lines that flicker or wave between two points.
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

// Controls the LineRenderer on its object. Derived classes define how far each vertex is moved sideways. They do so
// once in each interval, and the beam changes gradually from one shape to the next.
class Beam : public Engine::Component {
public:
    Engine::Ref<Engine::Object> startPivot; // none: the component's own object
    Engine::Ref<Engine::Object> endPivot;   // ignored if there is a hit point; without both, the beam points forwards
    float updateInterval = 0.1f;            // seconds between two shapes
    float length = 50;                      // set by the beam itself if it has an end point

    // Makes the beam blink: off for offTime seconds (0: never off), then on for a random time between the other two.
    float offTime = 0;
    float minOffInterval = 0.1f;
    float maxOffInterval = 0.2f;

    int resolution = 5;    // vertices for each metre
    bool billboard = true; // bends sideways as seen by the main camera; false: along its own right axis
    bool lockStart = true; // keep the first vertex at the start point
    bool lockEnd = true;
    float fadeIn = 0; // the part of the length over which the sideways movement grows
    float fadeOut = 0;

    void SetHitPoint(const Engine::Vector3& point); // makes the beam end there from the next frame on
    void FreeHit() { isHit_ = false; }
    bool isHit() const { return isHit_; }
    const Engine::Vector3& hitPoint() const { return hitPoint_; }

    // These are from the last frame.
    const Engine::Vector3& startPosition() const { return startPosition_; }
    const Engine::Vector3& endPosition() const { return endPosition_; }
    const Engine::Vector3& direction() const { return direction_; }
    int vertexCount() const { return static_cast<int>(values_.size()); }

    float CalcScale(float t) const; // the factor on sideways movement at `t`, 0 to 1 along the beam

    void Enabled() override;
    void Started() override;
    void FrameStep() override;

protected:
    virtual void ValidateParameters();
    // Sets the values from startIndex on; earlier ones must stay as they are. Random numbers don't affect the game
    // here.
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
    float preLength_ = 0; // the length for which the vertices were counted
    int preResolution_ = 0;

    std::vector<float> values_;              // how far each vertex is moved sideways
    std::vector<Engine::Vector3> prePoints_; // the previous shape
    std::vector<Engine::Vector3> newPoints_; // the next shape
    size_t staleFrom_ = 0;                   // the first value that needs an update
    bool first_ = true;                      // no shape yet since it was enabled
};

} // namespace Olvex::Framework::Effects
