/*
 * Answers queries and changes the rules of the physics. Rays and spheres become a Question, which
 * the current simulation's world answers through Now(). Layer masks and gravity lie in
 * Simulation::rules, and a change of layers also makes the simulation filter again.
 */
#include "engine/physics/Physics.h"

#include "engine/math/Ray.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Meeting.h"
#include "engine/physics/Simulation.h"

namespace Engine {

namespace {

std::optional<RayHit> Cast(const Vector3& from, const Vector3& direction, float length, LayerMask layers,
                           Triggers triggers) {
    RayHit hit;
    // Goes in as the greatest length and comes back as the distance of the hit.
    hit.distance = length;
    const Question question{layers, triggers == Triggers::Included};
    if (!Simulation::Current().Now().CastRay(from, direction, question, hit)) return {};
    return hit;
}

// Both numbers are used as indices into `meets`, so this comes first.
void CheckLayers(int a, int b) {
    if (a < 0 || a > 31 || b < 0 || b > 31) throw OutOfRange("layers lie between 0 and 31");
}

} // namespace

std::optional<RayHit> Physics::CastRay(const Ray& ray, float length, LayerMask layers, Triggers triggers) {
    return Cast(ray.origin, ray.direction, length, layers, triggers);
}

std::optional<RayHit> Physics::CastLine(const Vector3& from, const Vector3& to, LayerMask layers, Triggers triggers) {
    const Vector3 way = to - from;
    const float length = way.length();
    // Equal points have no direction, and the division below would give NaN.
    if (length == 0) return {};
    return Cast(from, way / length, length, layers, triggers);
}

std::vector<Collider*> Physics::FindInSphere(const Vector3& center, float radius, LayerMask layers, Triggers triggers) {
    std::vector<Collider*> found;
    Simulation::Current().Now().FindInSphere(center, radius, {layers, triggers == Triggers::Included}, found);
    // Sorting by id makes the order independent of how the search came upon the colliders.
    std::sort(found.begin(), found.end(), [](const Collider* a, const Collider* b) { return a->id() < b->id(); });
    return found;
}

bool Physics::layersMeet(int a, int b) {
    CheckLayers(a, b);
    return Simulation::rules.meets[a].Has(b);
}

void Physics::SetLayersMeet(int a, int b, bool meet) {
    CheckLayers(a, b);
    const auto set = [meet](LayerMask& mask, int layer) {
        mask = meet ? mask | LayerMask::Of(layer) : mask & ~LayerMask::Of(layer);
    };
    set(Simulation::rules.meets[a], b);
    set(Simulation::rules.meets[b], a);
    // Bullet filters a pair when its boxes begin to overlap; pairs that already do need a new
    // decision.
    Simulation::Current().Refilter();
}

void Physics::Ignore(Collider& a, Collider& b, bool ignore) {
    // Does nothing for a collider that isn't running, or for one paired with itself.
    if (a.running() && b.running() && &a != &b) Simulation::Current().Ignore(a, b, ignore);
}

const Vector3& Physics::gravity() { return Simulation::rules.gravity; }
void Physics::setGravity(const Vector3& acceleration) { Simulation::rules.gravity = acceleration; }

} // namespace Engine
