// The base class of paths through a scene.
#pragma once

#include <vector>

#include "engine/developer/Markers.h"
#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"
#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

// A path leads through keys, each with its own time. Call Rebuild after changing the keys of an existing path.
class Path3D : public StaticBehaviour, public Engine::IMarked {
public:
    // What times and indices before the first key and after the last one mean.
    Engine::WrapMode preWrapMode = Engine::WrapMode::ClampForever;
    Engine::WrapMode postWrapMode = Engine::WrapMode::ClampForever;
    bool useWorldSpace = true; // false: the keys are in the object's local space, so that the path moves with it

    // How the path's markers look.
    Engine::Color color = Engine::Color::Blue;
    bool showPoints = true; // draw a sphere at each key
    float pointRadius = 0.1f;
    bool showPath = true; // draw straight lines between the keys

    virtual int length() const = 0;       // the number of keys
    virtual float timeLength() const = 0; // the time of the last key
    virtual void Rebuild() = 0;

    virtual Engine::Vector3 Evaluate(float time) const = 0; // in world space
    Engine::Vector3 GetDirection(float time, float deltaTime = 0.01f) const;

    // The time and the point of one key. The point is in the space of the keys, not in world space.
    virtual float GetTime(int pointIndex) const = 0;
    virtual Engine::Vector3 GetPoint(int pointIndex) const = 0;

    // Measured along `precision` straight steps: between two times, from the start to each key, from key to key.
    float CalcDistance(float startTime, float endTime, int precision = 60) const;
    std::vector<float> CalcDistances(int precision = 60) const;
    std::vector<float> CalcDeltaDistances(int precision = 60) const;

    std::vector<Engine::Vector3> CalcPoints(int count) const; // at equal intervals from time 0 to the end

    void Created() override;
    void DrawMarkers() override;

protected:
    size_t GetValidIndex(int pointIndex) const;
    Engine::Vector3 ToWorld(const Engine::Vector3& point) const;
};

} // namespace Olvex::Framework
