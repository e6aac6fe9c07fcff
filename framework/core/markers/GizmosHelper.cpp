/*
 * Builds compound markers from the lines, cubes and spheres of Markers. The overloads narrow down
 * to a few: boxes, planes and bars end in the DrawBox that takes a matrix, and lists of objects in
 * the DrawPolyLine that takes points. Colour and matrix are state that all markers share, so the
 * colour is set anew before each shape.
 */
#include "framework/core/markers/GizmosHelper.h"

#include "engine/developer/Markers.h"
#include "engine/objects/Object.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"

using namespace Engine;

namespace Olvex::Framework::GizmosHelper {

namespace {

constexpr float PlaneThickness = 0.0001f;

// The modes are bits: SolidAndWire (3) contains both Solid (1) and Wire (2), so it asks for both
// shapes.
bool Asks(DrawColliderMode mode, DrawColliderMode flag) { return static_cast<int>(mode) & static_cast<int>(flag); }

// The local z axis points along the direction, and callers order the sizes of their boxes to suit
// that.
Matrix4 Facing(const Vector3& position, const Vector3& direction) {
    return Matrix4::Placement(position, Quaternion::LookRotation(direction), Vector3::One);
}

} // namespace

void DrawArrow(const Vector3& from, const Vector3& to, const Color& color, float capSize, int capResolution) {
    Markers::setColor(color);
    Markers::DrawLine(from, to);
    const Vector3 direction = (to - from).normalized();
    // Without a length there is no direction in which to turn the head.
    if (direction == Vector3::Zero) return;

    const Quaternion along = Quaternion::LookRotation(direction);
    const int count = std::max(capResolution, 4);
    for (int i = 0; i < count; ++i) {
        // The lines are spread around the shaft, starting at -45 degrees. With 10 lines the step
        // is 36 degrees: -45, -9, 27 and so on. The step is a whole number, so 7 lines take steps
        // of 51 degrees and leave a gap of 54 at the end.
        const Quaternion roll = Quaternion::Euler(0, 0, static_cast<float>(360 / count * i - 45));
        // Each line starts capSize behind the tip and 0.4 * capSize beside the shaft; for a
        // capSize of 0.1 that is 0.04.
        Markers::DrawLine(to - direction * capSize + along * roll * Vector3::Up * (0.4f * capSize), to);
    }
}

void DrawCubeBetween(const Vector3& from, const Vector3& to, float width, float height, const Color& color) {
    const Vector3 way = to - from;
    // Between z = 0 and z = 4 the box is centred at 2 and is 4 long.
    DrawBox(Facing(from + way * 0.5f, way.normalized()), {width, height, way.length()}, Vector3::Zero, color,
            DrawColliderMode::Solid);
}

void DrawPolyLine(std::span<const Vector3> points, const Color& color) {
    if (points.size() < 2) return;
    Markers::setColor(color);
    for (size_t i = 1; i < points.size(); ++i) Markers::DrawLine(points[i - 1], points[i]);
}

void DrawPolyLine(std::span<const Ref<Object>> objects, const Color& color) {
    std::vector<Vector3> points;
    for (const Ref<Object>& each : objects) {
        // Empty references are left out, so the line joins their neighbours directly.
        if (each) points.push_back(each->place().position());
    }
    DrawPolyLine(points, color);
}

void DrawCollider(const Collider* collider, const Color& color, DrawColliderMode mode) {
    if (mode == DrawColliderMode::None) return;
    if (const auto* box = dynamic_cast<const BoxCollider*>(collider)) DrawBoxCollider(*box, color, mode);
    // Other kinds of collider match neither cast and draw nothing, and so does a null pointer.
    if (const auto* sphere = dynamic_cast<const SphereCollider*>(collider)) DrawSphereCollider(*sphere, color, mode);
}

void DrawBoxCollider(const BoxCollider& collider, const Color& color, DrawColliderMode mode) {
    DrawBox(collider.object(), collider.size(), collider.center(), color, mode);
}

void DrawSphereCollider(const SphereCollider& collider, const Color& color, DrawColliderMode mode) {
    DrawSphere(collider.object(), collider.radius(), collider.center(), color, mode);
}

void DrawBound(const Object& object, const Box& bounds, const Color& color, DrawColliderMode mode) {
    DrawBox(object, bounds.size(), bounds.center, color, mode);
}

void DrawBox(const Object& object, const Vector3& size, const Vector3& center, const Color& color,
             DrawColliderMode mode) {
    DrawBox(object.place().toWorld(), size, center, color, mode);
}

void DrawBox(const Matrix4& matrix, const Vector3& size, const Vector3& center, const Color& color,
             DrawColliderMode mode) {
    // If the new matrix stayed set, it would displace the markers drawn afterwards.
    const Matrix4 before = Markers::matrix();
    Markers::setColor(color);
    Markers::setMatrix(matrix);
    if (Asks(mode, DrawColliderMode::Solid)) Markers::DrawCube(center, size);
    if (Asks(mode, DrawColliderMode::Wire)) Markers::DrawWireCube(center, size);
    Markers::setMatrix(before);
}

void DrawBox(const Vector3& size, const Vector3& center, const Color& color, DrawColliderMode mode) {
    DrawBox(Matrix4::Identity, size, center, color, mode);
}

void DrawSphere(const Object& object, float radius, const Vector3& center, const Color& color, DrawColliderMode mode) {
    const Matrix4 before = Markers::matrix();
    Markers::setColor(color);
    Markers::setMatrix(object.place().toWorld());
    if (Asks(mode, DrawColliderMode::Solid)) Markers::DrawSphere(center, radius);
    if (Asks(mode, DrawColliderMode::Wire)) Markers::DrawWireSphere(center, radius);
    Markers::setMatrix(before);
}

void DrawPlane(const Vector3& position, const Vector3& normal, float size, const Color& color, DrawColliderMode mode) {
    DrawPlane(position, normal, size, size, color, mode);
}

void DrawPlane(const Vector3& position, const Vector3& normal, float sizeX, float sizeZ, const Color& color,
               DrawColliderMode mode) {
    // Has to be read before DrawBox sets its own colour.
    const Color before = Markers::color();
    // The box's z axis lies along the normal, so the thickness goes there and sizeZ becomes the
    // extent along the local y axis.
    DrawBox(Facing(position, normal), {sizeX, sizeZ, PlaneThickness}, Vector3::Zero, color, mode);
    Markers::setColor(before);
}

} // namespace Olvex::Framework::GizmosHelper
