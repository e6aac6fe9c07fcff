// Draws markers that consist of several shapes: arrows, planes, colliders.
#pragma once

#include <span>

#include "engine/base/Ref.h"
#include "engine/math/Box.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix4.h"

namespace Engine {
class BoxCollider;
class Collider;
class Object;
class SphereCollider;
} // namespace Engine

// All functions restore the markers' matrix. Only DrawPlane restores their colour, too.
namespace Olvex::Framework::GizmosHelper {

using Engine::Color;
using Engine::Vector3;

enum class DrawColliderMode { None = 0, Solid = 1, Wire = 2, SolidAndWire = 3 };

void DrawArrow(const Vector3& from, const Vector3& to, const Color& color, float capSize, int capResolution);
void DrawCubeBetween(const Vector3& from, const Vector3& to, float width, float height, const Color& color);
void DrawPolyLine(std::span<const Vector3> points, const Color& color);
void DrawPolyLine(std::span<const Engine::Ref<Engine::Object>> objects, const Color& color);

void DrawCollider(const Engine::Collider* collider, const Color& color, DrawColliderMode mode); // boxes and spheres
void DrawBoxCollider(const Engine::BoxCollider& collider, const Color& color, DrawColliderMode mode);
void DrawSphereCollider(const Engine::SphereCollider& collider, const Color& color, DrawColliderMode mode);

// Drawn in the local space of an object or matrix; without one, in world space.
void DrawBound(const Engine::Object& object, const Engine::Box& bounds, const Color& color, DrawColliderMode mode);
void DrawBox(const Engine::Object& object, const Vector3& size, const Vector3& center, const Color& color,
             DrawColliderMode mode);
void DrawBox(const Engine::Matrix4& matrix, const Vector3& size, const Vector3& center, const Color& color,
             DrawColliderMode mode);
void DrawBox(const Vector3& size, const Vector3& center, const Color& color, DrawColliderMode mode);
void DrawSphere(const Engine::Object& object, float radius, const Vector3& center, const Color& color,
                DrawColliderMode mode);

// A rectangle at a right angle to the normal.
void DrawPlane(const Vector3& position, const Vector3& normal, float size, const Color& color, DrawColliderMode mode);
void DrawPlane(const Vector3& position, const Vector3& normal, float sizeX, float sizeZ, const Color& color,
               DrawColliderMode mode);

} // namespace Olvex::Framework::GizmosHelper
