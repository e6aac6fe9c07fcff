// Finds the faces of a model that are never visible, because they are inside another closed shape.
#pragma once

#include <array>
#include <vector>

#include "engine/math/Box.h"
#include "engine/math/Plane.h"

namespace Olvex::Content {

using Face = std::vector<Engine::Vector3>; // corners, clockwise as seen from outside

Engine::Vector3 AreaOf(const Face& face); // points along the normal; its length is twice the area

class Interior {
public:
    // Adds a closed shape with all its faces. A shape only hides faces on its own bone, since bones move against each
    // other.
    void Add(int bone, const std::vector<Face>& faces);
    bool Hides(int bone, const std::array<Engine::Vector3, 3>& triangle, const Engine::Vector3& normal) const;

private:
    struct Shape {
        int bone;
        Engine::Box bounds;
        std::vector<Engine::Plane> planes; // those of the shape's faces

        bool Holds(const Engine::Vector3& point) const;
    };

    std::vector<Shape> shapes_;
};

} // namespace Olvex::Content
