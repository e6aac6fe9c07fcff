// The shapes of colliders, and tests against them. All coordinates are relative to the shape: its centre is 0, and it
// is scaled but not rotated.
#pragma once

#include <memory>

#include "engine/math/Vector3.h"

class btCollisionShape;

namespace Engine {
class Mesh;
}

namespace Engine::Shapes {

std::shared_ptr<btCollisionShape> Box(const Vector3& size);
std::shared_ptr<btCollisionShape> Sphere(float radius);
std::shared_ptr<btCollisionShape> Capsule(float radius, float halfLength, int axis);
std::shared_ptr<btCollisionShape> Surface(const Mesh* mesh, const Vector3& scale, bool wrapped);

// Where a ray enters the shape, if that is nearer than `distance`. A shape that contains the start is not entered.
bool Enters(const Vector3& from, const Vector3& direction, const btCollisionShape& shape, float& distance,
            Vector3& normal);

bool Reaches(const Vector3& center, float radius, const btCollisionShape& shape);

// The middle of a shape, and the radius of a ball around it that fits inside.
void MeasureCore(const btCollisionShape& shape, Vector3& middle, float& radius);

} // namespace Engine::Shapes
