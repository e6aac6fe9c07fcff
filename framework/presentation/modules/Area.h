// A piece of ground with straight sides.
#pragma once

#include "engine/developer/Markers.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

// Its corners are its object's children, in their order and where they are now. Heights don't count. With fewer than
// three corners nothing is inside, and nothing is brought there.
class Area : public Engine::Component, public Engine::IMarked {
    using Vector3 = Engine::Vector3;

public:
    enum class PointState : int32_t { Outside, Inside, OnEdge };

    // A side, by its two corners.
    struct Segment {
        int p1 = 0;
        int p2 = 0;
    };

    // Of its marker.
    Engine::Color color{0.9f, 0.9f, 0.9f, 0.4f};
    bool alwaysVisible = false; // in tools that show only what is selected

    PointState GetState(const Vector3& point) const;
    bool IsInside(const Vector3& point) const; // or on a side, though not at the area's greatest x or z
    // Onto one of the two sides at the nearest corner: not always the nearer one, so it may end at the corner.
    Vector3 BringInside(const Vector3& point) const;

    int ClosestPointIndex(const Vector3& point) const;  // the nearest corner; -1 without any
    Segment ClosestSegment(const Vector3& point) const; // from there
    Vector3 GetClosestPointInSegment(const Segment& segment, const Vector3& point) const;

    static Vector3 NearestPointOnLine(const Vector3& a, const Vector3& b, const Vector3& point); // between the two
    static float GetAngle(const Vector3& p1, const Vector3& p2, const Vector3& p3); // at p1, in radians, not wrapped
    static bool Between(float p, float a, float b) { return (a <= p && p <= b) || (b <= p && p <= a); }

    void DrawMarkers() override;

private:
    int cornerCount() const;
    Vector3 corner(int index) const;
};

} // namespace Olvex::Framework::Modules
