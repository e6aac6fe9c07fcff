#include "engine/physics/Shapes.h"

#include <btBulletCollisionCommon.h>

#include "engine/math/Math.h"

namespace Engine::Shapes {

namespace {

Vector3 Convert(const btVector3& vector) { return {vector.x(), vector.y(), vector.z()}; }

// The beginning lies outside when the slab that is entered last is entered ahead.
bool EntersBox(const Vector3& from, const Vector3& direction, const Vector3& half, float& distance, Vector3& normal) {
    float enter = -Math::Infinity;
    float leave = Math::Infinity;
    int face = 0;
    for (int axis = 0; axis < 3; ++axis) {
        if (direction[axis] == 0) {
            if (std::abs(from[axis]) > half[axis]) return false;
            continue;
        }
        const float side = Math::Sign(direction[axis]);
        const float near = (-side * half[axis] - from[axis]) / direction[axis];
        if (near > enter) {
            enter = near;
            face = axis;
        }
        leave = Math::Min(leave, (side * half[axis] - from[axis]) / direction[axis]);
    }
    if (enter < 0 || enter > leave || enter >= distance) return false;
    distance = enter;
    normal = Vector3::Zero;
    normal[face] = -Math::Sign(direction[face]);
    return true;
}

bool EntersBall(const Vector3& from, const Vector3& direction, const Vector3& center, float radius, float& distance,
                Vector3& normal) {
    const Vector3 offset = from - center;
    const float along = Vector3::Dot(offset, direction);
    const Vector3 nearest = offset - direction * along; // of the ray's line to the centre: exact also from far away
    const float depth = radius * radius - nearest.squaredLength();
    if (depth < 0 || offset.squaredLength() < radius * radius) return false;
    const float enter = -along - std::sqrt(depth);
    if (enter < 0 || enter >= distance) return false;
    distance = enter;
    normal = (offset + direction * enter).normalized();
    return true;
}

bool EntersCapsule(const Vector3& from, const Vector3& direction, const btCapsuleShape& capsule, float& distance,
                   Vector3& normal) {
    const int axis = capsule.getUpAxis();
    const float radius = capsule.getRadius();
    const float half = capsule.getHalfHeight();
    Vector3 spine;
    spine[axis] = Math::Clamp(from[axis], -half, half);
    if ((from - spine).squaredLength() < radius * radius) return false;

    // The side, as if it had no ends.
    Vector3 flatFrom = from;
    Vector3 flatDirection = direction;
    flatFrom[axis] = flatDirection[axis] = 0;
    const float speed = flatDirection.length();
    if (speed > 0) {
        float flatDistance = Math::Infinity;
        Vector3 flatNormal;
        if (EntersBall(flatFrom, flatDirection / speed, Vector3::Zero, radius, flatDistance, flatNormal)) {
            const float enter = flatDistance / speed;
            if (std::abs(from[axis] + direction[axis] * enter) <= half) {
                if (enter >= distance) return false;
                distance = enter;
                normal = flatNormal;
                return true;
            }
        }
    }
    spine[axis] = half;
    const bool one = EntersBall(from, direction, spine, radius, distance, normal);
    return EntersBall(from, direction, -spine, radius, distance, normal) || one;
}

} // namespace

std::shared_ptr<btCollisionShape> Box(const Vector3& size) {
    return std::make_shared<btBoxShape>(btVector3(size.x, size.y, size.z) * 0.5f);
}

std::shared_ptr<btCollisionShape> Sphere(float radius) { return std::make_shared<btSphereShape>(radius); }

std::shared_ptr<btCollisionShape> Capsule(float radius, float halfLength, int axis) {
    if (axis == 0) return std::make_shared<btCapsuleShapeX>(radius, 2 * halfLength);
    if (axis == 1) return std::make_shared<btCapsuleShape>(radius, 2 * halfLength);
    return std::make_shared<btCapsuleShapeZ>(radius, 2 * halfLength);
}

bool Enters(const Vector3& from, const Vector3& direction, const btCollisionShape& shape, float& distance,
            Vector3& normal) {
    switch (shape.getShapeType()) {
        case BOX_SHAPE_PROXYTYPE: {
            const auto& box = static_cast<const btBoxShape&>(shape);
            return EntersBox(from, direction, Convert(box.getHalfExtentsWithMargin()), distance, normal);
        }
        case SPHERE_SHAPE_PROXYTYPE: {
            const float radius = static_cast<const btSphereShape&>(shape).getRadius();
            return EntersBall(from, direction, Vector3::Zero, radius, distance, normal);
        }
        case CAPSULE_SHAPE_PROXYTYPE:
            return EntersCapsule(from, direction, static_cast<const btCapsuleShape&>(shape), distance, normal);
        default:
            return false;
    }
}

bool Reaches(const Vector3& center, float radius, const btCollisionShape& shape) {
    switch (shape.getShapeType()) {
        case BOX_SHAPE_PROXYTYPE: {
            const Vector3 half = Convert(static_cast<const btBoxShape&>(shape).getHalfExtentsWithMargin());
            const Vector3 nearest = Vector3::Max(-half, Vector3::Min(center, half));
            return (center - nearest).squaredLength() <= radius * radius;
        }
        case SPHERE_SHAPE_PROXYTYPE: {
            const float reach = radius + static_cast<const btSphereShape&>(shape).getRadius();
            return center.squaredLength() <= reach * reach;
        }
        case CAPSULE_SHAPE_PROXYTYPE: {
            const auto& capsule = static_cast<const btCapsuleShape&>(shape);
            const float half = capsule.getHalfHeight();
            Vector3 spine;
            spine[capsule.getUpAxis()] = Math::Clamp(center[capsule.getUpAxis()], -half, half);
            const float reach = radius + capsule.getRadius();
            return (center - spine).squaredLength() <= reach * reach;
        }
        default:
            return false;
    }
}

float InnerRadius(const btCollisionShape& shape) {
    btVector3 min, max;
    shape.getAabb(btTransform::getIdentity(), min, max);
    const btVector3 half = (max - min) * 0.5f;
    return half[half.minAxis()];
}

} // namespace Engine::Shapes
