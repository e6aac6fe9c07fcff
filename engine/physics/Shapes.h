// The forms that colliders take, and what meets them. All in the space of the form: centre at 0, scaled, not turned.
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

// Where a ray enters the form, if that is nearer than `distance`. A form that holds the beginning is not entered.
bool Enters(const Vector3& from, const Vector3& direction, const btCollisionShape& shape, float& distance,
            Vector3& normal);

bool Reaches(const Vector3& center, float radius, const btCollisionShape& shape);

// The middle, and the radius of a ball that fits in there.
void MeasureCore(const btCollisionShape& shape, Vector3& middle, float& radius);

} // namespace Engine::Shapes
