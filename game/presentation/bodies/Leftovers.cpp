/*
 * Small components that let things drop, fade or vanish without further control. Most are driven
 * by a time watch checked in the frame step or at a contact, while DeadFallObject waits for the
 * death of its wearer. ParticleFadeout is made for reuse: it restores on the return to the pool
 * what it changed while fading.
 */
#include "game/presentation/bodies/Leftovers.h"

#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"

namespace Olvex::Game {

using namespace Engine;

// ---- DeadFallObject ----

void DeadFallObject::Created() {
    for (Collider* collider : object().FindAllBelow<Collider>()) colliders_.push_back(collider);
    // Until the wearer dies the body is kinematic and its colliders are off, so it neither falls
    // nor collides while it is carried.
    SetLoose(false);
}

void DeadFallObject::Started() {
    const auto* wearer = object().FindAbove<HumanControllerBase>();
    if (wearer && wearer->events()) wearer->events()->die.Add(this, &DeadFallObject::HandleDie);
}

void DeadFallObject::HandleDie(Framework::EventManager::Sender) {
    auto* body = Find<Body>();
    if (!body) return;
    // Detached before it is made loose, so that the body is not yet dynamic while the wearer's
    // transform still carries it.
    object().setParent(nullptr);
    SetLoose(true);
    const Random::ForShow forShow;
    body->AddForce((forceDirection ? forceDirection->place() : place()).forward() * force);
    body->AddTorque(Random::Direction() * 2, ForceMode::VelocityChange);
}

void DeadFallObject::SetLoose(bool loose) {
    if (auto* body = Find<Body>()) body->setKinematic(!loose);
    for (const Ref<Collider>& collider : colliders_) {
        if (collider) collider->setEnabled(loose);
    }
}

// ---- Parachute ----

void Parachute::Created() {
    for (MeshRenderer* renderer : object().FindAllBelow<MeshRenderer>()) renderers_.push_back(renderer);
}

void Parachute::FrameStep() {
    if (object().parent()) return;
    if (!fadeWatch_.isEnabled()) fadeWatch_.Begin(2);
    for (const Ref<MeshRenderer>& renderer : renderers_) {
        if (renderer && renderer->material()) renderer->OwnMaterial().setColor({1, 1, 1, 1 - fadeWatch_.percent()});
    }
    const float tilt = rotateSpeed * Time::frameTime();
    if (child) child->place().Turn({tilt, 0, 0});
    // The sum uses the absolute tilt, so a negative rotateSpeed ends as well, and it grows even
    // without a child. At 5 degrees a second the limit of 75 is reached after 15 seconds, long
    // after the fade of 2 seconds.
    rotation_ += std::abs(tilt);
    if (rotation_ > 75) object().Destroy();
    place().Move({0, -0.5f * Time::frameTime(), 0});
}

// ---- ParticleFadeout ----

void ParticleFadeout::GetReferences() {
    DynamicBehaviour::GetReferences();
    // The rate found here is kept as the full one. SetStrength scales from it and not from the
    // current rate, so repeated calls don't add up.
    for (ParticleSystem* system : object().FindAllBelow<ParticleSystem>(true))
        emitters_.push_back({system, system->rate});
}

void ParticleFadeout::HookEvents() {
    if (events()) events()->cached.Add(this, &ParticleFadeout::HandleCached);
}

void ParticleFadeout::Enabled() {
    DynamicBehaviour::Enabled();
    age_.Begin(delay);
}

void ParticleFadeout::FrameStep() {
    if (!age_.isOver()) return;
    // With both settings at 2, the strength is 0.5 at an age of 3 seconds and 0 at 4. The object
    // goes back at 6, which gives the last particles time to die away.
    const float fading = age_.elapsedTime() - delay;
    if (fading >= 2 * fadeDuration) return DestroySelf();
    SetStrength(1 - Math::InverseLerp(0, fadeDuration, fading));
}

void ParticleFadeout::SetStrength(float share) {
    for (const auto& [system, fullRate] : emitters_) {
        if (system) system->rate = fullRate * share;
    }
}

// ---- The others ----

void AutoDestroy::FrameStep() {
    if (watch_.isOver()) object().Destroy();
}

void StopOnCollide::ContactBegan(const Contact&) {
    auto* body = Find<Body>();
    if (body && watch_.isOver()) body->setVelocity(body->velocity() * 0.01f);
}

void RagdollMass::Set(Object& bone) {
    auto* body = bone.Find<Body>();
    if (!body) return;
    body->setDrag(1);
    body->setAngularDrag(1);
    for (Object* child : bone.children()) Set(*child);
}

} // namespace Olvex::Game
