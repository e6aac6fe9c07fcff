// An area on the ground with straight edges.
#pragma once

#include "engine/developer/Markers.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

// The corners are the positions of its object's children, in order. Heights are ignored. An area with fewer than three
// corners contains nothing, and BringInside then returns the point itself.
class Area : public Engine::Component, public Engine::IMarked {
    using Vector3 = Engine::Vector3;

public:
    enum class PointState : int32_t { Outside, Inside, OnEdge };

    // An edge, given by the indices of its two corners.
    struct Segment {
        int p1 = 0;
        int p2 = 0;
    };

    // How its marker looks.
    Engine::Color color{0.9f, 0.9f, 0.9f, 0.4f};
    bool alwaysVisible = false; // for tools that otherwise show only the selected object

    PointState GetState(const Vector3& point) const;
    bool IsInside(const Vector3& point) const; // also true on an edge, except at the area's largest x or z
    // Moves the point to one of the two edges at the nearest corner. This isn't always the nearest edge.
    Vector3 BringInside(const Vector3& point) const;

    int ClosestPointIndex(const Vector3& point) const;  // the nearest corner; -1 if there are none
    Segment ClosestSegment(const Vector3& point) const; // one of the two edges at the nearest corner
    Vector3 GetClosestPointInSegment(const Segment& segment, const Vector3& point) const;

    static Vector3 NearestPointOnLine(const Vector3& a, const Vector3& b, const Vector3& point); // between a and b
    static float GetAngle(const Vector3& p1, const Vector3& p2, const Vector3& p3); // at p1 in radians, may exceed Pi
    static bool Between(float p, float a, float b) { return (a <= p && p <= b) || (b <= p && p <= a); }

    void DrawMarkers() override;

private:
    int cornerCount() const;
    Vector3 corner(int index) const;
};

} // namespace Olvex::Framework::Modules
