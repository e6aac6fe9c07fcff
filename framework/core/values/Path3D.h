// A way through a scene.
#pragma once

#include <vector>

#include "engine/developer/Markers.h"
#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"
#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

// It leads through keys, each with its time. It is built when created; whoever changes the keys later rebuilds it.
class Path3D : public StaticBehaviour, public Engine::IMarked {
public:
    // How times and indices go on before the first key and after the last.
    Engine::WrapMode preWrapMode = Engine::WrapMode::ClampForever;
    Engine::WrapMode postWrapMode = Engine::WrapMode::ClampForever;
    bool useWorldSpace = true; // else the keys are in the object's own space, and the path goes where it goes

    // Its markers.
    Engine::Color color = Engine::Color::Blue;
    bool showPoints = true; // a sphere at each key
    float pointRadius = 0.1f;
    bool showPath = true; // straight lines between them

    virtual int length() const = 0;       // the number of keys
    virtual float timeLength() const = 0; // the time of the last one
    virtual void Rebuild() = 0;

    virtual Engine::Vector3 Evaluate(float time) const = 0; // in the world
    Engine::Vector3 GetDirection(float time, float deltaTime = 0.01f) const;

    // Of one key; its point is as it was set.
    virtual float GetTime(int pointIndex) const = 0;
    virtual Engine::Vector3 GetPoint(int pointIndex) const = 0;

    // Measured in so many straight steps: between two times, up to each key, and from key to key.
    float CalcDistance(float startTime, float endTime, int precision = 60) const;
    std::vector<float> CalcDistances(int precision = 60) const;
    std::vector<float> CalcDeltaDistances(int precision = 60) const;

    std::vector<Engine::Vector3> CalcPoints(int count) const; // evenly over time, from the beginning to the end

    void Created() override;
    void DrawMarkers() override;

protected:
    size_t GetValidIndex(int pointIndex) const;
    Engine::Vector3 ToWorld(const Engine::Vector3& point) const;
};

} // namespace Olvex::Framework
