#include "content/models/Interior.h"

#include <algorithm>

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr float Above = 5e-4f;     // metres above a face: its points are tested there, as it may lie on another face
constexpr float Tolerance = 1e-4f; // metres

} // namespace

Vector3 AreaOf(const Face& face) {
    Vector3 sum;
    for (size_t i = 2; i < face.size(); ++i) sum += Vector3::Cross(face[i - 1] - face[0], face[i] - face[0]);
    return sum;
}

void Interior::Add(int bone, const std::vector<Face>& faces) {
    Shape shape{bone, {faces[0][0], Vector3::Zero}, {}};
    for (const Face& face : faces) {
        for (const Vector3& corner : face) shape.bounds.Encapsulate(corner);
        const Vector3 area = AreaOf(face);
        if (const float size = area.length(); size > 0) shape.planes.emplace_back(area / size, face[0]);
    }
    shape.bounds.extents += Vector3::One * Tolerance;
    shapes_.push_back(std::move(shape));
}

// Tests whether the point is behind all faces. For a shape with hollows this finds less than its whole interior.
bool Interior::Shape::Holds(const Vector3& point) const {
    return bounds.Contains(point) &&
           std::ranges::all_of(planes, [&](const Plane& plane) { return plane.signedDistance(point) < Tolerance; });
}

bool Interior::Hides(int bone, const std::array<Vector3, 3>& triangle, const Vector3& normal) const {
    return std::ranges::any_of(shapes_, [&](const Shape& shape) {
        return shape.bone == bone && std::ranges::all_of(triangle, [&](const Vector3& corner) {
                   return shape.Holds(corner + normal * Above);
               });
    });
}

} // namespace Olvex::Content
