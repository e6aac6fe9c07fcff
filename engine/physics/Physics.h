// Queries to the physics world, and its rules.
#pragma once

#include <optional>
#include <vector>

#include "engine/math/Math.h"
#include "engine/objects/LayerMask.h"
#include "engine/physics/RayHit.h"

namespace Engine {

struct Ray;

enum class Triggers : uint8_t { Ignored, Included };

// All operations are static. Queries also see changes that were made in the same frame.
class Physics {
public:
    // The first collider that the ray enters. One that contains the ray's start is ignored.
    static std::optional<RayHit> CastRay(const Ray& ray, float length = Math::Infinity,
                                         LayerMask layers = LayerMask::All, Triggers triggers = Triggers::Included);
    static std::optional<RayHit> CastLine(const Vector3& from, const Vector3& to, LayerMask layers = LayerMask::All,
                                          Triggers triggers = Triggers::Included);
    // All colliders that reach into the sphere, oldest first.
    static std::vector<Collider*> FindInSphere(const Vector3& center, float radius, LayerMask layers = LayerMask::All,
                                               Triggers triggers = Triggers::Included);

    // Which layers touch each other; at first all do. Rays ignore this.
    static bool layersMeet(int a, int b);
    static void SetLayersMeet(int a, int b, bool meet);

    // Keeps two enabled colliders from touching, until either is disabled.
    static void Ignore(Collider& a, Collider& b, bool ignore = true);

    static const Vector3& gravity();
    static void setGravity(const Vector3& acceleration);
};

} // namespace Engine
