/*
 * Reacts to the death of `explosive` by spawning a random number of pieces around this object and
 * pushing those with a body away from its centre.
 */
#include "framework/gameplay/explosions/ExplosionSpread.h"

#include "engine/physics/Body.h"
#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "framework/core/pool/CacheManager.h"

namespace Olvex::Framework::Dynamics {

using namespace Engine;

namespace {
constexpr float LeastHeight = 0.2f; // metres above the centre, so that no piece appears in the ground
}

void ExplosionSpread::HookEvents() {
    StaticBehaviour::HookEvents();
    if (explosive) explosive->die.Add(this, &ExplosionSpread::HandleDie);
}

void ExplosionSpread::HandleDie(EventManager::Sender) {
    if (spreadObjects.empty()) return;
    // With the range 2 to 6, the first two pieces are certain, a sixth needs a draw above 5, and a
    // seventh is impossible.
    for (int pieces = 0; spreadCount.Random() > static_cast<float>(pieces); ++pieces) {
        if (const Ref<Object>& drawn = Utility::Random(spreadObjects)) SpawnSpreadObject(*drawn);
    }
}

void ExplosionSpread::SpawnSpreadObject(Object& templateObject) {
    const Vector3 center = place().position();
    Vector3 offset = Random::Direction() * spreadOffset;
    // An offset of (0.12, -0.16, 0) becomes (0.12, 0.2, 0).
    offset.y = std::max(offset.y, LeastHeight);
    Object& piece = *CacheManager::Spawn(&templateObject, center + offset, templateObject.place().rotation());
    if (auto* body = piece.Find<Body>()) {
        body->AddExplosionForce(explosionForce, center, explosionRadius, upwardsModifier);
    }
}

} // namespace Olvex::Framework::Dynamics
