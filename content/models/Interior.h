// What a model's solid shapes hide, from wherever it is seen: the faces that lie within others.
#pragma once

#include <array>
#include <vector>

#include "engine/math/Box.h"
#include "engine/math/Plane.h"

namespace Olvex::Content {

using Face = std::vector<Engine::Vector3>; // corners, clockwise for whoever sees it

Engine::Vector3 AreaOf(const Face& face); // along its normal, and twice as long as the area is large

class Interior {
public:
    // All faces of a closed shape. Shapes on different bones move apart, so they hide nothing of each other.
    void Add(int bone, const std::vector<Face>& faces);
    bool Hides(int bone, const std::array<Engine::Vector3, 3>& triangle, const Engine::Vector3& normal) const;

private:
    struct Shape {
        int bone;
        Engine::Box bounds;
        std::vector<Engine::Plane> planes; // of its faces

        bool Holds(const Engine::Vector3& point) const;
    };

    std::vector<Shape> shapes_;
};

} // namespace Olvex::Content
